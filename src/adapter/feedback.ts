import { session } from './session';
import { type ModalOptions, UiFeedback } from './uiFeedback';

/** Asks, and answers whether the customer said yes. Nobody says it for the one who was asked. */
export const askModal = (options: ModalOptions) => {
  const { customerId } = session();
  return new Promise<boolean>((resolve) => {
    void UiFeedback.showModal({
      ...options,
      onConfirmPress: () => resolve(customerId === session().customerId),
      onCancelPress: () => resolve(false),
    });
  });
};

/** Tells it, and goes on. */
export const tell = (title?: string, duration?: number) =>
  void UiFeedback.showToast({ title: title ?? '', duration });

/** Says what the customer waits for, and takes their taps meanwhile. */
export async function waiting<T>(title: string | undefined, answer: Promise<T>): Promise<T> {
  void UiFeedback.showLoading({ title, mask: true });
  try {
    return await answer;
  } finally {
    UiFeedback.hideLoading();
  }
}
