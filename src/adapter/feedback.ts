import { session } from './session';
import { type ModalOptions, UiFeedback } from './uiFeedback';

/** Asks, and answers whether the customer said yes. */
export const askModal = (options: ModalOptions) =>
  new Promise<boolean>((resolve) => {
    void UiFeedback.showModal({
      ...options,
      onConfirmPress: () => resolve(true),
      onCancelPress: () => resolve(false),
    });
  });

/** Tells it, and goes on. Where a server refuses without a word, it says at least that. */
export const tell = (title?: string, duration?: number) =>
  void UiFeedback.showToast({
    title: title || session().commonText('common_request_error') || '',
    duration,
  });

/** Says what the customer waits for, and takes their taps meanwhile. */
export async function waiting<T>(title: string | undefined, answer: Promise<T>): Promise<T> {
  void UiFeedback.showLoading({ title, mask: true });
  try {
    return await answer;
  } finally {
    UiFeedback.hideLoading();
  }
}
