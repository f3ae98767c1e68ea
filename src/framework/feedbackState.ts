import { action, observableRef } from 'mobx';

export interface ToastOptions {
  title: string;
  icon?: 'none' | 'success' | 'error' | 'loading';
  /** A picture's address, in place of the icon. */
  image?: string;
  duration?: number;
  /** Takes all touches while it shows. */
  mask?: boolean;
}

interface Shown extends ToastOptions {
  kind: 'toast' | 'loading';
}

/** One slot for both: a toast takes the place of the loading indicator, and hiding either empties it. */
class FeedbackState {
  @observableRef accessor shown: Shown | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;

  @action show(shown: Shown | undefined) {
    clearTimeout(this.timer);
    this.shown = shown;
    if (shown?.kind !== 'toast') return;
    this.timer = setTimeout(() => this.show(undefined), shown.duration ?? 1500);
  }
}

export const feedbackState = new FeedbackState();

export const showToast = async (options: ToastOptions) =>
  feedbackState.show({ ...options, kind: 'toast' });

export const showLoading = async (options: { title: string; mask?: boolean }) =>
  feedbackState.show({ ...options, icon: 'loading', kind: 'loading' });

export const hideToast = () => feedbackState.show(undefined);
export const hideLoading = () => feedbackState.show(undefined);
