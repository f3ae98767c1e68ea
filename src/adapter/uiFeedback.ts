import { platformName } from '#/config/platformName';
import * as feedback from '#/framework/feedbackState';
import { type FrameworkModal, showModal as showFrameworkModal } from '#/framework/modal';
import { session } from './session';

export interface ModalOptions extends FrameworkModal {
  onConfirmPress?: () => void;
  /** Runs only for the button. */
  onCancelPress?: () => void;
  /** Runs if the question was closed without a button, or together with its page. */
  onClose?: () => void;
  /** Concerns only the current shop. Closes when another one takes its place. */
  isAboutShop?: boolean;
}

/** Returns whether the shop is still the same. */
function followShop() {
  const { shopId } = session();
  return () => session().shopId === shopId;
}

/**
 * Uses the phone's alert on Android, which has no colours, and the framework's modal elsewhere. An
 * app can't close the phone's alert, so questions about a shop never use it.
 */
function showModal(options: ModalOptions) {
  // A toast would cover the question.
  feedback.hideToast();
  const { onConfirmPress, onCancelPress, onClose, isAboutShop, isValid, ...rest } = options;
  const isSameShop = isAboutShop ? followShop() : undefined;
  const isPhones = platformName() === 'android' && !isAboutShop;
  const answered = showFrameworkModal(
    {
      ...rest,
      cancelText: options.cancelText || session().commonText('common_cancel'),
      confirmText: options.confirmText || session().commonText('common_confirm'),
      isValid: () => isValid?.() !== false && isSameShop?.() !== false,
    },
    { isPhones },
  ).then((answer) => {
    if (answer.confirm) onConfirmPress?.();
    else if (answer.cancel) onCancelPress?.();
    else onClose?.();
    return answer;
  });
  return isPhones ? undefined : answered;
}

export const UiFeedback = {
  showModal,
  showToast: (options: feedback.ToastOptions) => feedback.showToast({ icon: 'none', ...options }),
  hideToast: () => feedback.hideToast(),
  /** Shows nothing without a title. */
  showLoading: async (options: Partial<feedback.LoadingOptions> = {}) => {
    const { title } = options;
    if (!title) return false;
    return feedback.showLoading({ ...options, title });
  },
  hideLoading: feedback.hideLoading,
};
