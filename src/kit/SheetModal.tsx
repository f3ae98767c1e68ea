import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef } from 'react';
import { AboveSheet } from './AboveSheet';
import { SlideModal, type SlideModalHandle, type SlideModalProps } from './SlideModal';

interface Props {
  /** Label for screen readers. */
  name?: string;
  visible?: boolean;
  animationType?: SlideModalProps['animationType'];
  /** A tap above the sheet closes it. */
  cancelable?: boolean;
  hasCross?: boolean;
  onCancel?: () => void;
  /** Runs after "back" or a tap above the sheet has closed it. */
  onDismiss?: () => void;
  children?: ReactNode;
}

/** An animated layer with content at the foot of the window. `Sheet` adds the white panel. */
export const SheetModal = observer(
  ({
    name,
    visible = false,
    animationType = 'slide',
    cancelable = true,
    hasCross,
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
        <AboveSheet hasCross={hasCross} onPress={cancelable ? cancel : undefined} />
        {children}
      </SlideModal>
    );
  },
);
