import { View } from 'react-native';
import { createStyles, u } from '#/framework/units';

/** Placeholder of a text line. */
export const Bar = ({ width, height = 16 }: { width: number; height?: number }) => (
  <View style={[styles.bar, { width: u(width), height: u(height) }]} />
);

/** Placeholder of ordered goods, with a picture, a name and options. */
export const GoodsBars = () => (
  <View style={styles.goods}>
    <Bar width={56} height={56} />
    <View style={styles.lines}>
      <Bar width={100} />
      <Bar width={200} height={14} />
    </View>
  </View>
);

const styles = createStyles({
  goods: { flexDirection: 'row', gap: 15 },
  lines: { flex: 1, gap: 12, paddingVertical: 8 },
  bar: { maxWidth: '100%', borderRadius: 4, backgroundColor: '#F2F0ED' },
});
