import { View } from 'react-native';
import { createStyles, u } from '../../../../framework/units';
import { DetailCard } from '../../order_detail/_parts/DetailCard';

const Bar = ({ width, height = 16 }: { width: number; height?: number }) => (
  <View style={[styles.bar, { width: u(width), height: u(height) }]} />
);

const Goods = () => (
  <View style={styles.goods}>
    <Bar width={56} height={56} />
    <View style={styles.lines}>
      <Bar width={120} />
      <Bar width={200} height={14} />
    </View>
  </View>
);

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
        <Goods />
        <Goods />
        <Goods />
      </View>
    </DetailCard>
  </View>
);

const styles = createStyles({
  status: { alignItems: 'center', gap: 12, paddingVertical: 28, backgroundColor: '#fff' },
  lines: { gap: 12, paddingVertical: 10 },
  goods: { flexDirection: 'row', gap: 15 },
  bar: { maxWidth: '100%', borderRadius: 4, backgroundColor: '#F2F0ED' },
});
