import { action, computed, observableRef } from 'mobx';
import { currentFrame, type PageFrame } from './frame';

export interface ToastOptions {
  title: string;
  icon?: 'none' | 'success' | 'error' | 'loading';
  /** A picture's address, in place of the icon. */
  image?: string;
  duration?: number;
  /** Takes all touches while it shows. */
  mask?: boolean;
  /** It stands low on the page, clear of what the customer reads first. */
  isLow?: boolean;
}

interface Shown extends ToastOptions {
  kind: 'toast' | 'loading';
}

/**
 * A toast outlives the page that showed it; the loading indicator, which takes every tap, is seen on the
 * page that waits and nowhere else. A toast tells how it ended, so it takes the indicator's place.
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
