import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Bar, GoodsBars } from '#/kit/SkeletonBars';
import { DetailCard } from '#/pages/code/_order/DetailCard';

/** Stands where the order will be. */
export const MallOrderSkeleton = () => (
  <View aria-busy>
    <View style={styles.status}>
      <Bar width={120} height={28} />
      <Bar width={200} />
    </View>
    <DetailCard>
      <View style={styles.lines}>
        <Bar width={260} height={20} />
        <Bar width={200} />
      </View>
    </DetailCard>
    <DetailCard>
      <View style={styles.lines}>
        <GoodsBars />
        <GoodsBars />
        <GoodsBars />
      </View>
    </DetailCard>
  </View>
);

const styles = createStyles({
  status: { alignItems: 'center', gap: 12, paddingVertical: 28, backgroundColor: '#fff' },
  lines: { gap: 12, paddingVertical: 10 },
});
