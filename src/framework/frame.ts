import { action, observable } from 'mobx';

/** What surrounds a page: the header's text and colours. */
export class PageFrame {
  @observable accessor title = '';
  @observable accessor background = '#fff';
  @observable accessor color = '#000';

  @action setTitle(title: string) {
    this.title = title;
  }

  @action setColors(background: string, color: string) {
    this.background = background;
    this.color = color;
  }
}

let current: PageFrame | undefined;

/** The frame of the page in view, or of the one that is just being opened. */
export const currentFrame = () => current;
export const setCurrentFrame = (frame: PageFrame) => {
  current = frame;
};

export const setNavigationBarTitle = ({ title }: { title: string }) => current?.setTitle(title);

export const setNavigationBarColor = (colors: { backgroundColor: string; frontColor: string }) =>
  current?.setColors(colors.backgroundColor, colors.frontColor);
