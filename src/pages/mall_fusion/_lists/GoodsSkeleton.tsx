import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Bar } from '#/kit/SkeletonBars';

const places = [0, 1, 2, 3];

export const GoodsTiles = () => (
  <View style={styles.goods}>
    {places.map((place) => (
      <View key={place} style={styles.tile} />
    ))}
  </View>
);

export const GoodsSkeleton = ({ hasBanner = false }: { hasBanner?: boolean }) => (
  <View style={styles.page}>
    {hasBanner && <View style={styles.banner} />}
    <View style={styles.menu}>
      <Bar width={220} height={18} />
      <Bar width={160} />
    </View>
    <GoodsTiles />
  </View>
);

const styles = createStyles({
  page: { alignSelf: 'stretch' },
  banner: { height: 250, backgroundColor: colors.awaited },
  menu: {
    height: 96,
    marginBottom: 12,
    padding: 16,
    justifyContent: 'space-between',
    backgroundColor: '#fff',
  },
  goods: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 11,
    paddingHorizontal: 16,
  },
  tile: { width: 166, height: 258, borderRadius: 8, backgroundColor: colors.awaited },
});
