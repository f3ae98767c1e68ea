import { Dialog } from '#/platform/Dialog';
import { openOverlay } from '#/platform/overlay';

export interface FrameworkModal {
  title?: string;
  content?: string;
  showCancel?: boolean;
  cancelText?: string;
  confirmText?: string;
  cancelColor?: string;
  confirmColor?: string;
  /** Reads observables. The modal closes without an answer when this becomes false. */
  isValid?: () => boolean;
}

/** The button that was pressed. Neither is set if the modal was closed without one. */
interface ModalAnswer {
  confirm: boolean;
  cancel: boolean;
}

export async function showModal(options: FrameworkModal): Promise<ModalAnswer> {
  const { title, content, showCancel = true, cancelText = '取消', confirmText = '确定' } = options;
  const pressed = await openOverlay<'confirm' | 'cancel' | undefined>(
    (close) => (
      <Dialog
        title={title}
        content={content}
        // With a single button, the back key counts as pressing it.
        onBack={() => close(showCancel ? undefined : 'confirm')}
        buttons={[
          ...(showCancel
            ? [{ text: cancelText, color: options.cancelColor, onPress: () => close('cancel') }]
            : []),
          {
            text: confirmText,
            color: options.confirmColor,
            strong: true,
            onPress: () => close('confirm'),
          },
        ]}
      />
    ),
    { cancelled: undefined, isValid: options.isValid },
  );
  return { confirm: pressed === 'confirm', cancel: pressed === 'cancel' };
}
