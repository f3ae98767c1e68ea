import { session } from './session';
import { type ModalOptions, UiFeedback } from './uiFeedback';

/** Resolves to whether the customer agreed; false if another customer has logged in meanwhile. */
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

/** Shows a toast without waiting for it to close. */
export const tell = (title?: string, duration?: number) =>
  void UiFeedback.showToast({ title: title ?? '', duration });

/** Shows a loading message that blocks all taps until the answer arrives. */
export async function waiting<T>(title: string | undefined, answer: Promise<T>): Promise<T> {
  void UiFeedback.showLoading({ title, mask: true });
  try {
    return await answer;
  } finally {
    UiFeedback.hideLoading();
  }
}
