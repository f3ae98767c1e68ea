import { action, observable, observableRef, runInAction } from 'mobx';

/** A function follows what it reads, such as the texts of the language of the moment. */
export type Title = string | (() => string | undefined);

/** What surrounds a page: the header's text and colours, and whether the tab bar stands below it. */
export class PageFrame {
  @observableRef private accessor given: Title = '';
  @observable accessor background = '#fff';
  @observable accessor color = '#000';
  /** How many parts of the page want the room of the tab bar. */
  @observable private accessor tabBarHidden = 0;
  @observableRef private accessor feet: readonly { color: string }[] = [];
  /** Whether the tab bar slides when it comes or goes. */
  isTabBarAnimated = true;

  /**
   * `path`: the route path of the page, "/pages/…"; `key`: which of its openings this is, also after a reload;
   * `isForeign`: a link from outside the app has written its parameters.
   */
  constructor(
    readonly path = '',
    readonly key = path,
    readonly isForeign = false,
  ) {}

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

  /** Of the bar at the foot of the page, if it has one. */
  get footColor() {
    return this.feet.at(-1)?.color;
  }

  /** A bar of the page's own stands at its foot, until the answer is called. */
  @action addFoot(color: string) {
    const foot = { color };
    this.feet = [...this.feet, foot];
    return action(() => {
      this.feet = this.feet.filter((other) => other !== foot);
    });
  }

  get isTabBarHidden() {
    return this.tabBarHidden > 0;
  }

  /** Hides the tab bar while this page is in view, until the answer is called. */
  hideTabBar(animated = true) {
    const change = (by: number) =>
      runInAction(() => {
        this.isTabBarAnimated = animated;
        this.tabBarHidden += by;
      });
    change(1);
    let isOver = false;
    return () => {
      if (!isOver) change(-1);
      isOver = true;
    };
  }
}

const current = observable.box<PageFrame | undefined>(undefined, { deep: false });

/** The frame of the page in view. */
export const currentFrame = () => current.get();
/** Its route path, as `routes` has it. */
export const pathInView = () => `/${currentFrame()?.path ?? ''}`;
export const setCurrentFrame = (frame: PageFrame) => runInAction(() => current.set(frame));

export const setNavigationBarTitle = ({ title }: { title: string }) =>
  currentFrame()?.setTitle(title);
