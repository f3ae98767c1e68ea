import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import { PageModal } from '#/framework/PageModal';
import type { LayerProps } from '#/platform/layerProps';
import { getSystemInfoSync } from '#/platform/systemInfo';

export interface SlideModalHandle {
  /** Does the same as Android's back key. */
  dismiss: () => void;
}

export interface SlideModalProps extends Pick<LayerProps, 'name' | 'role'> {
  ref?: Ref<SlideModalHandle>;
  visible?: boolean;
  /** "slide" moves the content up from below the window. Other values show it in place. */
  animationType?: 'slide' | 'fade' | 'none';
  /** Leaves out the backdrop colour. */
  transparent?: boolean;
  backgroundColor?: string;
  /** The back key hides the modal. */
  cancelable?: boolean;
  onBackPress?: () => void;
  children?: ReactNode;
}

const duration = 300;

/**
 * Content above the whole window. The owner controls `visible`, and must reset it when the modal
 * closes.
 */
export function SlideModal(props: SlideModalProps) {
  const {
    ref,
    name,
    role,
    visible = false,
    animationType = 'none',
    transparent = false,
    backgroundColor = 'rgba(0, 0, 0, 0.38)',
    cancelable = true,
    onBackPress,
    children,
  } = props;
  // After the back key, the modal stays hidden until the owner rerenders, which brings new props.
  const [hiddenFor, setHiddenFor] = useState<SlideModalProps>();
  const slides = animationType === 'slide';
  const below = slides ? getSystemInfoSync().windowHeight : 0;
  const offset = useRef(new Animated.Value(below)).current;

  useEffect(() => {
    Animated.timing(offset, {
      toValue: visible ? 0 : below,
      duration: slides ? duration : 0,
      useNativeDriver: Platform.OS !== 'web',
    }).start();
  }, [offset, visible, below, slides]);

  const dismiss = () => {
    onBackPress?.();
    if (cancelable) setHiddenFor(props);
  };
  useImperativeHandle(ref, () => ({ dismiss }));

  return (
    <PageModal
      name={name}
      role={role}
      visible={visible && hiddenFor !== props}
      onClose={cancelable || onBackPress ? dismiss : undefined}
    >
      <View style={[StyleSheet.absoluteFill, !transparent && { backgroundColor }]}>
        <Animated.View style={[styles.content, { transform: [{ translateY: offset }] }]}>
          {children}
        </Animated.View>
      </View>
    </PageModal>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
