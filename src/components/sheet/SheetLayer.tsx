import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { layers } from '#/config/layers';
import { useSeenTaps } from '#/platform/doubleTap';

interface Props {
  onClose: () => void;
  children: ReactNode;
}

/** Dims the page below the product sheet; a tap beside the sheet closes it. */
export const SheetLayer = ({ onClose, children }: Props) => (
  <View style={styles.layer}>
    <Pressable aria-hidden style={styles.cover} onPress={useSeenTaps(onClose)} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: layers.sheet },
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(56, 58, 60, 0.5)' },
});
