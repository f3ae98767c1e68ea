import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { PageModal } from '#/framework/PageModal';
import { useTabBarHeight } from '#/framework/shown';
import { FootRoom } from '#/kit/FootRoom';
import { useSeenTaps } from '#/platform/doubleTap';
import { type BarProps, ShoppingBagBar } from './ShoppingBagBar';

interface Props extends BarProps {
  /** Label for screen readers. */
  name?: string;
  onClose: () => void;
  children: ReactNode;
}

/**
 * A panel that unfolds above the bag bar. The bar is drawn again below it, so that the checkout
 * stays in reach.
 */
export const BagLayer = observer(({ name, onClose, children, ...bar }: Props) => {
  const marginBottom = useTabBarHeight();
  const close = useSeenTaps(onClose);
  return (
    <PageModal name={name} onClose={onClose}>
      <Pressable
        aria-hidden
        testID="bag-background"
        tabIndex={-1}
        style={styles.cover}
        onPress={close}
      />
      <View style={{ marginTop: 'auto', marginBottom }}>
        {children}
        <ShoppingBagBar {...bar} />
        {/* A tab bar already keeps this space free. */}
        {marginBottom ? null : <FootRoom />}
      </View>
    </PageModal>
  );
});

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(52, 52, 52, 0.5)' },
});
