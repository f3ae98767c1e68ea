import type { ReactNode } from 'react';
import { isAppInView } from '#/platform/appReturn';
import { currentFrame, PageFrame, type Title } from './frame';
import { on, type PageResults, takeUnheard } from './pageResults';

export interface PageSettings {
  /** "custom": the page draws its own header, up to the top of the window. */
  navigationStyle?: 'custom';
  navigationBarTitleText?: string;
  /** The page scrolls by itself, or not at all; its scroll hooks are then not called. */
  disableScroll?: boolean;
  enablePullDownRefresh?: boolean;
  backgroundColor?: string;
}

export interface TabItemTap {
  index: number;
  pagePath: string;
  text: string;
}

export interface ShareMessage {
  title?: string;
  path?: string;
  imageUrl?: string;
}

type Stop = () => void;

/**
 * A screen: its state, its hooks, what it can do, and how it draws. The stack makes one for each opening
 * of its address; a tab page lives as long as the app. `render` is redrawn when an observable that it read
 * changes.
 */
export abstract class Page<Params extends object = object> {
  static settings: PageSettings = {};

  /** The texts of the address. The record is the page's own and may be written to. */
  params: Params;

  private stops = new Set<Stop>();
  private wanted = new Map<string, unknown>();
  private isGone = false;

  constructor(
    params: Params,
    readonly frame = new PageFrame(),
  ) {
    this.params = params;
  }

  /** Once, after the first drawing. */
  componentDidMount(): void {}
  /** After mounting, and each time the page comes back into view. */
  componentDidShow(): void {}
  componentDidHide(): void {}
  componentWillUnmount(): void {}
  /** The refresh indicator stays until the answer settles. */
  async onPullDownRefresh(): Promise<unknown> {
    return undefined;
  }
  onReachBottom(): void {}
  onPageScroll(_scroll: { scrollTop: number }): void {}
  onTabItemTap(_item: TabItemTap): void {}
  onShareAppMessage(): ShareMessage {
    return {};
  }

  abstract render(): ReactNode;

  /** False once the customer has gone elsewhere: a late answer then moves them no more. */
  protected get isInView() {
    return currentFrame() === this.frame;
  }

  setTitle(title: Title) {
    this.frame.setTitle(title);
  }

  /** Runs again and again until stopped or until the page is gone. It rests while nobody sees the page. */
  protected every(ms: number, run: () => void): Stop {
    const timer = setInterval(() => {
      if (this.isInView && isAppInView()) run();
    }, ms);
    return this.keep(() => clearInterval(timer));
  }

  /** Runs once, unless stopped or the page is gone by then. */
  protected after(ms: number, run: () => void): Stop {
    const timer = setTimeout(run, ms);
    return this.keep(() => clearTimeout(timer));
  }

  /** Ends a subscription with the page: `this.listen(events.on(name, handler))`. */
  protected listen(subscription: { remove: () => void }): Stop {
    return this.keep(() => subscription.remove());
  }

  /** What a page above this one hands back. */
  protected takes<Name extends keyof PageResults>(
    name: Name,
    take: (...values: PageResults[Name]) => void,
  ) {
    this.listen(on(name, take));
    const unheard = takeUnheard(name, this.frame.key);
    if (unheard) take(...unheard);
  }

  /**
   * Notes that the page asks for something, and answers whether it still waits for that later on: not once it
   * has asked for something else under the same name, nor once it is gone.
   */
  protected awaits(name: string, wanted: unknown = {}): () => boolean {
    this.wanted.set(name, wanted);
    return () => !this.isGone && this.wanted.get(name) === wanted;
  }

  private keep(stop: Stop): Stop {
    const once = () => {
      if (this.stops.delete(once)) stop();
    };
    this.stops.add(once);
    // A late answer begins nothing on a page that is closed.
    if (this.isGone) once();
    return once;
  }

  /** The stack's last word to a page. */
  dispose() {
    this.isGone = true;
    for (const stop of [...this.stops]) stop();
  }
}

// biome-ignore lint/suspicious/noExplicitAny: the table holds pages of every kind of parameters
export type AnyPage = Page<any>;
export interface PageClass {
  // biome-ignore lint/suspicious/noExplicitAny: each page names the parameters that it reads
  new (params: any, frame?: PageFrame): AnyPage;
  settings: PageSettings;
}
export type PageTable = Record<string, () => Promise<{ default: PageClass }>>;
