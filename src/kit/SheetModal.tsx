import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef } from 'react';
import { AboveSheet } from './AboveSheet';
import { SlideModal, type SlideModalHandle, type SlideModalProps } from './SlideModal';

interface Props {
  /** What it is about, for those who hear it. */
  name?: string;
  visible?: boolean;
  animationType?: SlideModalProps['animationType'];
  /** A tap above the sheet cancels it. */
  cancelable?: boolean;
  onCancel?: () => void;
  /** The sheet has closed itself, by the back key or a tap above it. */
  onDismiss?: () => void;
  children?: ReactNode;
}

/** A sheet at the foot of the window. */
export const SheetModal = observer(
  ({
    name,
    visible = false,
    animationType = 'slide',
    cancelable = true,
    onCancel,
    onDismiss,
    children,
  }: Props) => {
    const modal = useRef<SlideModalHandle>(null);
    const cancel = () => {
      modal.current?.dismiss();
      onCancel?.();
    };
    return (
      <SlideModal
        ref={modal}
        name={name}
        visible={visible}
        animationType={animationType}
        onBackPress={onDismiss}
      >
        <AboveSheet onPress={cancelable ? cancel : undefined} />
        {children}
      </SlideModal>
    );
  },
);
