import { View } from 'react-native';
import { AdapterButton } from '../../../../components/AdapterButton';
import { createStyles, u } from '../../../../framework/units';
import { Card } from './Card';

const Bar = ({ width, height = 16 }: { width: number; height?: number }) => (
  <View style={[styles.bar, { width: u(width), height: u(height) }]} />
);

const Goods = () => (
  <View style={styles.goods}>
    <Bar width={56} height={56} />
    <View style={styles.lines}>
      <Bar width={100} />
      <Bar width={200} height={14} />
    </View>
  </View>
);

/** Stands where the order will be, until its prices are known. */
export const Skeleton = () => (
  <View aria-busy style={styles.page}>
    <View style={styles.content}>
      <Card>
        <View style={styles.lines}>
          <Bar width={319} height={36} />
          <Bar width={200} height={26} />
          <Bar width={260} />
        </View>
      </Card>
      <Card>
        <View style={styles.lines}>
          <Bar width={100} />
          <Goods />
          <Goods />
          <Bar width={150} height={20} />
          <Bar width={150} height={20} />
        </View>
      </Card>
    </View>
    <View style={styles.foot} />
    <AdapterButton isOnlyEmpty />
  </View>
);

const styles = createStyles({
  page: { flex: 1 },
  content: { flex: 1 },
  lines: { gap: 12, paddingVertical: 8 },
  goods: { flexDirection: 'row', gap: 15 },
  bar: { maxWidth: '100%', borderRadius: 4, backgroundColor: '#F2F0ED' },
  foot: { height: 60, backgroundColor: '#fff' },
});
