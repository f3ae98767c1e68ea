import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Bar } from '#/kit/SkeletonBars';

const rows = [1, 2, 3];

/** Stands where the order will be. */
export const OrderDetailSkeleton = () => (
  <View testID="skeleton" style={styles.page}>
    <View style={[styles.block, styles.centred]}>
      <Bar width={55} />
      <Bar width={225} />
    </View>
    <View style={styles.band} />
    <View style={styles.block}>
      <Bar width={146} />
      <Bar width={342} />
    </View>
    <View style={styles.band} />
    <View style={styles.block}>
      <Bar width={55} />
      {rows.map((row) => (
        <View key={row} style={styles.row}>
          <Bar width={56} height={56} />
          <View style={styles.names}>
            <Bar width={75} />
            <Bar width={270} />
          </View>
        </View>
      ))}
      <Bar width={146} />
      <Bar width={225} />
      <Bar width={342} />
    </View>
  </View>
);

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  block: { padding: 16, gap: 12 },
  centred: { alignItems: 'center', paddingVertical: 28 },
  band: { height: 8, backgroundColor: '#F6F6F6' },
  row: { flexDirection: 'row', gap: 16 },
  names: { flex: 1, justifyContent: 'center', gap: 8 },
});
