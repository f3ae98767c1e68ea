import { platformName } from '#/config/platformName';
import * as feedback from '#/framework/feedbackState';
import { type FrameworkModal, showModal as showFrameworkModal } from '#/framework/modal';
import { showAlert } from '#/platform/nativeUtility';
import { session } from './session';

export interface ModalOptions extends FrameworkModal {
  onConfirmPress?: () => void;
  /** `isPressed` is false if the question was closed without a button. */
  onCancelPress?: (isPressed: boolean) => void;
}

/** Uses the phone's alert on Android, which has no colours, and the framework's modal elsewhere. */
function showModal(options: ModalOptions) {
  // A toast would cover the question.
  feedback.hideToast();
  const { onConfirmPress, onCancelPress, ...rest } = options;
  const modal = {
    ...rest,
    showCancel: options.showCancel ?? true,
    cancelText: options.cancelText || session().commonText('common_cancel'),
    confirmText: options.confirmText || session().commonText('common_confirm'),
  };
  if (platformName() === 'android') {
    showAlert({
      title: modal.title ?? '',
      content: modal.content ?? '',
      cancelText: modal.cancelText ?? '',
      confirmText: modal.confirmText ?? '',
      showCancel: modal.showCancel,
      onCancel: (isPressed) => onCancelPress?.(isPressed),
      onConfirm: () => onConfirmPress?.(),
    });
    return undefined;
  }
  return showFrameworkModal(modal).then((answer) => {
    if (answer.confirm) onConfirmPress?.();
    else onCancelPress?.(answer.isPressed);
    return answer;
  });
}

export const UiFeedback = {
  showModal,
  showToast: (options: feedback.ToastOptions) => feedback.showToast({ icon: 'none', ...options }),
  hideToast: () => feedback.hideToast(),
  /** Shows nothing without a title. */
  showLoading: async (options: { title?: string; mask?: boolean } = {}) => {
    const { title } = options;
    if (!title) return false;
    return feedback.showLoading({ ...options, title });
  },
  hideLoading: () => feedback.hideLoading(),
};
