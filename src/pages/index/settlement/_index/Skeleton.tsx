import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { Bar, GoodsBars } from '#/kit/SkeletonBars';
import { Card } from './Card';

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
          <GoodsBars />
          <GoodsBars />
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
  foot: { height: 60, backgroundColor: '#fff' },
});
