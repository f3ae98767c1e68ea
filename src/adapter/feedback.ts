import type { LoadingOptions } from '#/framework/feedbackState';
import { currentFrame } from '#/framework/frame';
import type { FrameworkModal } from '#/framework/modal';
import { isStill, session } from './session';
import { UiFeedback } from './uiFeedback';

/**
 * Resolves to true if the customer agreed, and to false if they pressed the other button. Closing
 * the question decides nothing, so that the answer is undefined. It is also undefined if another
 * customer has logged in meanwhile.
 */
export const askModal = (options: FrameworkModal) => {
  const { customerId } = session();
  return new Promise<boolean | undefined>((resolve) => {
    const decide = (hasAgreed: boolean) => resolve(isStill(customerId) ? hasAgreed : undefined);
    void UiFeedback.showModal({
      ...options,
      isValid: () => isStill(customerId) && options.isValid?.() !== false,
      onConfirmPress: () => decide(true),
      onCancelPress: () => decide(false),
      onClose: () => resolve(undefined),
    });
  });
};

/** Shows a toast without waiting for it to close. */
export const tell = (title?: string, duration?: number) =>
  void UiFeedback.showToast({ title: title ?? '', duration });

/**
 * Shows a loading message that blocks all taps until the answer arrives. After a long wait, the
 * customer can leave the page, as with the back key. With `keepsPage`, they only stop waiting.
 */
export async function waiting<T>(
  title: string | undefined,
  answer: Promise<T>,
  options?: Pick<LoadingOptions, 'lookingUp' | 'keepsPage' | 'onLeave'>,
): Promise<T> {
  const page = currentFrame();
  let hasLeft = false;
  const onLeave = () => {
    hasLeft = true;
    options?.onLeave?.();
  };
  void UiFeedback.showLoading({ title, mask: true, ...options, onLeave });
  try {
    return await answer;
  } finally {
    // The next message on the same page belongs to another answer.
    if (!hasLeft) UiFeedback.hideLoading(page);
  }
}
