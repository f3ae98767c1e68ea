import { useEffect, useRef } from 'react';
import { Dialog } from '#/platform/Dialog';
import { showAlert } from '#/platform/nativeUtility';
import { openOverlay } from '#/platform/overlay';

export interface FrameworkModal {
  title?: string;
  content?: string;
  showCancel?: boolean;
  cancelText?: string;
  confirmText?: string;
  cancelColor?: string;
  confirmColor?: string;
  /**
   * Reads observables. The modal closes without an answer when this becomes false. The phone's own
   * alert can't be closed any more, only taken back while it waits for its turn.
   */
  isValid?: () => boolean;
}

/** The button that was pressed. Neither is set if the modal was closed without one. */
interface ModalAnswer {
  confirm: boolean;
  cancel: boolean;
}

/** Lets the phone show its own alert. */
function PhoneAlert({ show }: { show: () => void }) {
  const first = useRef(show);
  useEffect(() => first.current(), []);
  return null;
}

/**
 * Asks a question, once those before it are answered. `isPhones` uses the phone's own alert, of which
 * Android shows only one at a time.
 */
export async function showModal(
  options: FrameworkModal,
  { isPhones = false } = {},
): Promise<ModalAnswer> {
  const { title, content, showCancel = true, cancelText = '取消', confirmText = '确定' } = options;
  let isShown = false;
  const pressed = await openOverlay<'confirm' | 'cancel' | undefined>(
    (close, fix) => {
      const texts = { title, content, showCancel, cancelText, confirmText };
      const answers = {
        onConfirm: () => close('confirm'),
        onCancel: () => close('cancel'),
        onClose: () => close(undefined),
      };
      const show = () => {
        if (isShown) return;
        isShown = true;
        if (fix()) showAlert({ ...texts, ...answers });
      };
      return isPhones ? (
        <PhoneAlert show={show} />
      ) : (
        <Dialog
          title={title}
          content={content}
          // With a single button, the back key counts as pressing it.
          onBack={showCancel ? answers.onClose : answers.onConfirm}
          buttons={[
            ...(showCancel
              ? [{ text: cancelText, color: options.cancelColor, onPress: answers.onCancel }]
              : []),
            {
              text: confirmText,
              color: options.confirmColor,
              strong: true,
              onPress: answers.onConfirm,
            },
          ]}
        />
      );
    },
    { cancelled: undefined, isValid: options.isValid, isQuestion: true },
  );
  return { confirm: pressed === 'confirm', cancel: pressed === 'cancel' };
}
