import { action, computed, observable, observableRef } from 'mobx';
import { textWidth } from '#/utils/textWidth';
import { currentFrame, type PageFrame } from './frame';

export interface ToastOptions {
  title: string;
  icon?: 'none' | 'success' | 'error' | 'loading';
  /** Address of a picture that replaces the icon. */
  image?: string;
  /** Milliseconds. By default, as long as it takes to read the title. */
  duration?: number;
  /** Blocks all touches while the toast is shown. */
  mask?: boolean;
  /** Shows the toast over the page's header instead of in the middle, where it would cover content. */
  isHigh?: boolean;
}

export interface LoadingOptions {
  title: string;
  mask?: boolean;
  /** Replaces the title after a long wait, and says what is being looked up. */
  lookingUp?: string;
  /** Customers who stop waiting stay on the page, because they can go on without the response. */
  keepsPage?: boolean;
  /** Runs if the customer stops waiting. */
  onLeave?: () => void;
}

interface Shown extends ToastOptions {
  kind: 'toast' | 'loading';
}

/** Milliseconds that it takes to read a toast, within limits. Servers may send a number as text. */
const readingTime = (title: string) =>
  Math.min(Math.max(60 * textWidth(String(title)), 1500), 6000);

/** Milliseconds after which customers can leave a loading indicator. */
export const longWait = 10_000;
/** Indicators that follow each other within these milliseconds are one wait. */
const pause = 500;

/**
 * A toast stays when the page that showed it closes. The loading indicator blocks all taps, so it
 * is only shown on the page that asked for it. A toast reports how something ended, so it replaces
 * the indicator.
 */
class FeedbackState {
  @observableRef private accessor toast: Shown | undefined;
  @observableRef private accessor loading:
    | { shown: Shown; frame?: PageFrame; options: LoadingOptions }
    | undefined;
  @observable private accessor isLong = false;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private longTimer: ReturnType<typeof setTimeout> | undefined;
  /** When the present wait began. */
  waitingSince: number | undefined;
  private endTimer: ReturnType<typeof setTimeout> | undefined;

  @computed get isWaiting() {
    return !!this.loading && this.loading.frame === currentFrame();
  }

  /** Whether the customer has waited long enough to be offered a way out. */
  @computed get mayLeave() {
    return this.isLong && !this.toast && this.isWaiting;
  }

  @computed get shown(): Shown | undefined {
    if (this.toast || !this.loading || !this.isWaiting) return this.toast;
    const { shown, options } = this.loading;
    return this.isLong && options.lookingUp ? { ...shown, title: options.lookingUp } : shown;
  }

  @action showToast(options: ToastOptions) {
    clearTimeout(this.timer);
    this.hideLoading();
    this.toast = { ...options, kind: 'toast' };
    this.timer = setTimeout(() => this.hideToast(), options.duration ?? readingTime(options.title));
  }

  @action hideToast() {
    clearTimeout(this.timer);
    this.toast = undefined;
  }

  @action showLoading(options: LoadingOptions) {
    const { title, mask } = options;
    const frame = currentFrame();
    if (this.loading && this.loading.frame !== frame) this.endWait();
    clearTimeout(this.endTimer);
    this.waitingSince ??= Date.now();
    this.longTimer ??= setTimeout(() => this.setLong(true), longWait);
    this.loading = { shown: { title, mask, icon: 'loading', kind: 'loading' }, frame, options };
  }

  @action private setLong(isLong: boolean) {
    this.isLong = isLong;
  }

  private endWait = () => {
    clearTimeout(this.longTimer);
    this.longTimer = undefined;
    this.waitingSince = undefined;
    this.setLong(false);
  };

  /** Given a page, leaves the indicator of any other page alone. */
  @action hideLoading(frame = this.loading?.frame) {
    if (frame !== this.loading?.frame) return;
    this.loading = undefined;
    clearTimeout(this.endTimer);
    this.endTimer = setTimeout(this.endWait, pause);
  }

  get keepsPage() {
    return !!this.loading?.options.keepsPage;
  }

  /** Ends the indicator, but not what it waits for. */
  leave() {
    const onLeave = this.loading?.options.onLeave;
    this.hideLoading();
    this.endWait();
    onLeave?.();
  }

  clear() {
    this.hideToast();
    this.hideLoading();
    this.endWait();
  }
}

export const feedbackState = new FeedbackState();

export const showToast = async (options: ToastOptions) => feedbackState.showToast(options);
export const showLoading = async (options: LoadingOptions) => feedbackState.showLoading(options);
export const hideToast = () => feedbackState.hideToast();
export const hideLoading = (frame?: PageFrame) => feedbackState.hideLoading(frame);
