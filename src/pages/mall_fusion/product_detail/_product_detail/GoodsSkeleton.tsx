import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Bar } from '#/kit/SkeletonBars';

export const GoodsSkeleton = () => (
  <View style={styles.page}>
    <View style={styles.picture} />
    <View style={styles.head}>
      <Bar width={96} height={26} />
      <Bar width={220} height={20} />
      <Bar width={160} />
    </View>
    <View style={styles.head}>
      {[180, 240, 200].map((width) => (
        <View key={width} style={styles.fact}>
          <Bar width={48} />
          <Bar width={width} />
        </View>
      ))}
    </View>
  </View>
);

const styles = createStyles({
  page: { flexShrink: 1, overflow: 'hidden' },
  picture: { width: 375, height: 375, backgroundColor: colors.disabled },
  head: { marginBottom: 8, padding: 16, gap: 12, backgroundColor: '#fff' },
  fact: { height: 28, flexDirection: 'row', gap: 24 },
});
