import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Bar, GoodsBars } from '#/kit/SkeletonBars';

/** Placeholder for an order or refund that is loading. */
export const OrderSkeleton = () => (
  <View aria-busy testID="skeleton" style={styles.blocks}>
    <Block style={styles.status}>
      <Bar width={120} height={28} />
      <Bar width={225} />
    </Block>
    <Block style={styles.lines}>
      <Bar width={146} />
      <Bar width={342} />
    </Block>
    <Block style={styles.lines}>
      <Bar width={55} />
      <GoodsBars />
      <GoodsBars />
      <GoodsBars />
      <Bar width={146} />
      <Bar width={342} />
    </Block>
  </View>
);

const styles = createStyles({
  blocks: { gap: 8, paddingTop: 8 },
  status: { alignItems: 'center', gap: 12, paddingVertical: 28 },
  lines: { gap: 12 },
});
