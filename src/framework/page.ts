import type { ReactNode } from 'react';
import { isAppInView } from '#/platform/appReturn';
import { currentFrame, PageFrame, type Title } from './frame';
import { onReconnect } from './reconnect';
import { type Repeated, repeat } from './repeat';

export interface PageSettings {
  /** With "custom", the page draws its own header, up to the top of the window. */
  navigationStyle?: 'custom';
  navigationBarTitleText?: string;
  /** For pages that don't scroll, or scroll by themselves. Their scroll hooks are not called. */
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
 * Base of all pages. The stack creates one each time an address is opened; a tab page lives as long
 * as the app. `render` runs again when an observable that it read changes.
 */
export abstract class Page<Params extends object = object> {
  static settings: PageSettings = {};

  /** Decoded parameters of the address. Each page has its own copy, which it may change. */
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

  /** Called once, after the first render. */
  componentDidMount(): void {}
  /** Called after mounting, and each time the page comes back into view. */
  componentDidShow(): void {}
  componentDidHide(): void {}
  componentWillUnmount(): void {}
  /** The refresh indicator stays until the promise settles. */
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

  /** False once the customer has left the page. Late responses must not navigate then. */
  protected get isInView() {
    return currentFrame() === this.frame;
  }

  setTitle(title: Title) {
    this.frame.setTitle(title);
  }

  /**
   * Calls `run` repeatedly until stopped or until the page closes. Pauses while the page is out of
   * view, and longer after each failed request.
   */
  protected every(ms: number, run: Repeated): Stop {
    return this.keep(repeat(ms, () => this.isInView && isAppInView(), run));
  }

  /** Calls `run` once, unless stopped or the page closes before. */
  protected after(ms: number, run: () => void): Stop {
    const timer = setTimeout(() => {
      stop();
      run();
    }, ms);
    const stop = this.keep(() => clearTimeout(timer));
    return stop;
  }

  /**
   * Calls `run` once after the phone has got a new connection, if the page is in view then. Only for
   * what fails silently: what shows its failure repeats itself.
   */
  protected onReconnect(run: () => void): Stop {
    return this.listen(onReconnect(() => this.isInView && run()));
  }

  /** Removes a subscription when the page closes: `this.listen(events.on(name, handler))`. */
  protected listen(subscription: { remove: () => void }): Stop {
    return this.keep(() => subscription.remove());
  }

  /**
   * Registers a request of the page. The returned function tells whether the page still waits for
   * it: not after another request with the same name, nor after the page has closed.
   */
  protected awaits(name: string, wanted: unknown = {}): () => boolean {
    this.wanted.set(name, wanted);
    return () => !this.isGone && this.wanted.get(name) === wanted;
  }

  /** The responses to these requests no longer count. */
  protected ignores(...names: string[]) {
    for (const name of names) this.wanted.delete(name);
  }

  private keep(stop: Stop): Stop {
    const once = () => {
      if (this.stops.delete(once)) stop();
    };
    this.stops.add(once);
    // A late response may still start a timer or subscription after the page has closed.
    if (this.isGone) once();
    return once;
  }

  /** Called by the stack when the page has closed. */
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
