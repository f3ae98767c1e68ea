import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useLang } from '#/store/context';
import { SlideModal, type SlideModalHandle, type SlideModalProps } from './SlideModal';

interface Props {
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
    visible = false,
    animationType = 'slide',
    cancelable = true,
    onCancel,
    onDismiss,
    children,
  }: Props) => {
    const texts = useLang('common');
    const modal = useRef<SlideModalHandle>(null);
    const cancel = () => {
      modal.current?.dismiss();
      onCancel?.();
    };
    return (
      <SlideModal
        ref={modal}
        visible={visible}
        animationType={animationType}
        onBackPress={onDismiss}
      >
        <Pressable
          style={styles.free}
          aria-label={texts.common_close}
          onPress={cancelable ? cancel : undefined}
        />
        {children}
      </SlideModal>
    );
  },
);

const styles = StyleSheet.create({ free: { flex: 1 } });
