import { action, observable } from 'mobx';
import type { ImageRequireSource, ImageSourcePropType } from 'react-native';
import { PageFrame } from './frame';

export interface TabItem {
  pagePath: string;
  text: string;
  iconPath: ImageRequireSource;
  selectedIconPath: ImageSourcePropType;
}

export interface TabBarConfig {
  color: string;
  selectedColor: string;
  borderStyle: string;
  backgroundColor: string;
  list: TabItem[];
}

/** Height in points, without the space for the phone's home indicator. */
export const tabBarHeight = 50;

class TabBarState {
  @observable accessor texts: string[] = [];
  @observable accessor redDots: boolean[] = [];
  /** Frames of the tab pages by path. */
  frames: Record<string, PageFrame> = {};

  isTab(frame: PageFrame | undefined) {
    return !!frame && this.frames[frame.path] === frame;
  }

  @action setText(index: number, text: string) {
    this.texts = this.texts.map((old, at) => (at === index ? text : old));
  }

  @action setRedDot(index: number, shown: boolean) {
    this.redDots = this.redDots.map((old, at) => (at === index ? shown : old));
  }

  @action start(list: TabItem[]) {
    this.texts = list.map(({ text }) => text);
    this.redDots = list.map(() => false);
    this.frames = Object.fromEntries(
      list.map(({ pagePath }) => [pagePath, new PageFrame(pagePath)]),
    );
  }
}

export const tabBarState = new TabBarState();

const check = (operation: string, index: number) => {
  if (!(index in tabBarState.texts)) throw { errMsg: `${operation}:fail tabbar item not found` };
};

export async function setTabBarItem({ index, text }: { index: number; text: string }) {
  check('setTabBarItem', index);
  tabBarState.setText(index, text);
}
