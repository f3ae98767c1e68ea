import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { PageModal } from '#/framework/PageModal';
import { useSeenTaps } from '#/platform/doubleTap';
import { tapsOnly } from '#/platform/tapsOnly';

interface Props {
  /** Name of the product. */
  name: string;
  onClose: () => void;
  children: ReactNode;
}

/**
 * Dims the page below the product sheet. A tap beside the sheet closes it. A swipe doesn't, because the chosen options
 * would be lost.
 */
export const SheetLayer = ({ name, onClose, children }: Props) => (
  <PageModal name={name} onClose={onClose}>
    <Pressable
      aria-hidden
      tabIndex={-1}
      style={styles.cover}
      onPress={tapsOnly(useSeenTaps(onClose))}
    />
    {children}
  </PageModal>
);

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(56, 58, 60, 0.5)' },
});
