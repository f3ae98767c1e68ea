import { Dialog } from '../platform/Dialog';
import { openOverlay } from '../platform/overlay';

export interface FrameworkModal {
  title?: string;
  content?: string;
  showCancel?: boolean;
  cancelText?: string;
  confirmText?: string;
  cancelColor?: string;
  confirmColor?: string;
}

/** Answers which button closed it; the Android back key counts as cancelling. */
export async function showModal(
  options: FrameworkModal,
): Promise<{ confirm: boolean; cancel: boolean }> {
  const { title, content, showCancel = true, cancelText = '取消', confirmText = '确定' } = options;
  const confirm = await openOverlay<boolean>(
    (close) => (
      <Dialog
        title={title}
        content={content}
        onBack={() => close(false)}
        buttons={[
          ...(showCancel
            ? [{ text: cancelText, color: options.cancelColor, onPress: () => close(false) }]
            : []),
          {
            text: confirmText,
            color: options.confirmColor,
            strong: true,
            onPress: () => close(true),
          },
        ]}
      />
    ),
    { cancelled: false },
  );
  return { confirm, cancel: !confirm };
}
