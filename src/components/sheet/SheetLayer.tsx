import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { PageModal } from '#/framework/PageModal';
import { useSeenTaps } from '#/platform/doubleTap';

interface Props {
  /** Name of the product. */
  name: string;
  onClose: () => void;
  children: ReactNode;
}

/** Dims the page below the product sheet. A tap beside the sheet closes it. */
export const SheetLayer = ({ name, onClose, children }: Props) => (
  <PageModal name={name} onClose={onClose}>
    <Pressable aria-hidden tabIndex={-1} style={styles.cover} onPress={useSeenTaps(onClose)} />
    {children}
  </PageModal>
);

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(56, 58, 60, 0.5)' },
});
