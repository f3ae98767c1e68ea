import { action, computed, observableRef } from 'mobx';
import { currentFrame, type PageFrame } from './frame';

export interface ToastOptions {
  title: string;
  icon?: 'none' | 'success' | 'error' | 'loading';
  /** Address of a picture that replaces the icon. */
  image?: string;
  duration?: number;
  /** Blocks all touches while the toast is shown. */
  mask?: boolean;
  /** Shows the toast over the page's header instead of in the middle, where it would cover content. */
  isHigh?: boolean;
}

interface Shown extends ToastOptions {
  kind: 'toast' | 'loading';
}

/**
 * A toast stays when the page that showed it closes. The loading indicator blocks all taps, so it
 * is only shown on the page that asked for it. A toast reports how something ended, so it replaces
 * the indicator.
 */
class FeedbackState {
  @observableRef private accessor toast: Shown | undefined;
  @observableRef private accessor loading: { shown: Shown; frame?: PageFrame } | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;

  @computed get isWaiting() {
    return !!this.loading && this.loading.frame === currentFrame();
  }

  @computed get shown(): Shown | undefined {
    return this.toast ?? (this.isWaiting ? this.loading?.shown : undefined);
  }

  @action showToast(options: ToastOptions) {
    clearTimeout(this.timer);
    this.loading = undefined;
    this.toast = { ...options, kind: 'toast' };
    this.timer = setTimeout(() => this.hideToast(), options.duration ?? 1500);
  }

  @action hideToast() {
    clearTimeout(this.timer);
    this.toast = undefined;
  }

  @action showLoading(options: { title: string; mask?: boolean }) {
    const shown: Shown = { ...options, icon: 'loading', kind: 'loading' };
    this.loading = { shown, frame: currentFrame() };
  }

  @action hideLoading() {
    this.loading = undefined;
  }

  clear() {
    this.hideToast();
    this.hideLoading();
  }
}

export const feedbackState = new FeedbackState();

export const showToast = async (options: ToastOptions) => feedbackState.showToast(options);
export const showLoading = async (options: { title: string; mask?: boolean }) =>
  feedbackState.showLoading(options);
export const hideToast = () => feedbackState.hideToast();
export const hideLoading = () => feedbackState.hideLoading();
