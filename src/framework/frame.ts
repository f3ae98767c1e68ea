import { action, observable, observableRef, runInAction } from 'mobx';
import type { ReactNode } from 'react';

/** A function is observed, so that a title can follow the language. */
export type Title = string | (() => string | undefined);

/** What surrounds a page: its header, its lower end, and whether the tab bar is shown. */
export class PageFrame {
  @observableRef private accessor given: Title = '';
  @observable accessor background = '#fff';
  @observable accessor color = '#000';
  /** Number of components that hide the tab bar at the moment. */
  @observable private accessor tabBarHidden = 0;
  @observableRef private accessor feet: readonly { color: string }[] = [];
  /** Number of scroll views that reach the lower end of the window. */
  @observable private accessor scrollers = 0;
  /** Number of notes that float over the lower end of the page. */
  @observable private accessor notes = 0;
  /** Shown at the end of the header. */
  @observableRef accessor headerEnd: ReactNode = null;
  /** Whether the tab bar slides when it is hidden or shown. */
  isTabBarAnimated = true;

  /**
   * `path` is the page's route without its leading slash. `key` distinguishes several openings of
   * one page, and stays the same over a reload. `isForeign` means that a link from outside the app
   * set the parameters.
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

  @action setHeaderEnd(end: ReactNode) {
    this.headerEnd = end;
  }

  /** Whether the page scrolls on beneath the phone's own bar. Nothing does beneath a foot. */
  get runsOn() {
    return this.scrollers > 0 && !this.feet.length;
  }

  /** Registers a scroll view at the end of the page. Returns a function that removes it. */
  @action addScroller() {
    this.scrollers += 1;
    return action(() => {
      this.scrollers -= 1;
    });
  }

  get hasNote() {
    return this.notes > 0;
  }

  /** Registers a note that floats over the page. Returns a function that removes it. */
  @action addNote() {
    this.notes += 1;
    return action(() => {
      this.notes -= 1;
    });
  }

  /** Colour of the bar at the foot of the page, if it has one. */
  get footColor() {
    return this.feet.at(-1)?.color;
  }

  /** Registers a bar at the foot of the page. Returns a function that removes it. */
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

  /** Hides the tab bar while this page is in view. Returns a function that shows it again. */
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

export const currentFrame = () => current.get();
/** Route of the page in view, as written in `routes`. */
export const pathInView = () => `/${currentFrame()?.path ?? ''}`;
export const setCurrentFrame = (frame: PageFrame) => runInAction(() => current.set(frame));

export const setNavigationBarTitle = ({ title }: { title: string }) =>
  currentFrame()?.setTitle(title);
