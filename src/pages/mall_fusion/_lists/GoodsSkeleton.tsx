import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Bar } from '#/kit/SkeletonBars';

const places = [0, 1, 2, 3];

/** In the shape of a list of goods: tabs, orders, and goods side by side. */
export const GoodsSkeleton = ({ hasBanner = false }: { hasBanner?: boolean }) => (
  <View style={styles.page}>
    {hasBanner && <View style={styles.banner} />}
    <View style={styles.menu}>
      <Bar width={220} height={18} />
      <Bar width={160} />
    </View>
    <View style={styles.goods}>
      {places.map((place) => (
        <View key={place} style={styles.tile} />
      ))}
    </View>
  </View>
);

const styles = createStyles({
  page: { alignSelf: 'stretch' },
  banner: { height: 250, backgroundColor: '#ECE8E3' },
  menu: { height: 96, padding: 16, justifyContent: 'space-between', backgroundColor: '#fff' },
  goods: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 11,
    paddingHorizontal: 16,
    paddingTop: 12,
  },
  tile: { width: 166, height: 258, borderRadius: 8, backgroundColor: '#ECE8E3' },
});
