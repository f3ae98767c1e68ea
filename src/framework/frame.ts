import { action, observable, observableRef, runInAction } from 'mobx';

/** A function follows what it reads, such as the texts of the language of the moment. */
export type Title = string | (() => string | undefined);

/** What surrounds a page: the header's text and colours. */
export class PageFrame {
  @observableRef private accessor given: Title = '';
  @observable accessor background = '#fff';
  @observable accessor color = '#000';

  get title() {
    return typeof this.given === 'string' ? this.given : (this.given() ?? '');
  }

  @action setTitle(title: Title) {
    this.given = title;
  }

  @action setColors(background: string, color: string) {
    this.background = background;
    this.color = color;
  }
}

const current = observable.box<PageFrame | undefined>(undefined, { deep: false });

/** The frame of the page in view, or of the one that is just being opened. */
export const currentFrame = () => current.get();
export const setCurrentFrame = (frame: PageFrame) => runInAction(() => current.set(frame));

export const setNavigationBarTitle = ({ title }: { title: string }) =>
  currentFrame()?.setTitle(title);

export const setNavigationBarColor = (colors: { backgroundColor: string; frontColor: string }) =>
  currentFrame()?.setColors(colors.backgroundColor, colors.frontColor);
