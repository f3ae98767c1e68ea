import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Bar } from '#/kit/SkeletonBars';

const Theme = () => (
  <View style={styles.theme}>
    <Bar width={110} height={22} />
    <View style={styles.card} />
  </View>
);

/** Stands where the shop will be. */
export const ShopSkeleton = () => (
  <>
    <View style={styles.ads} />
    <Theme />
    <Theme />
  </>
);

const styles = createStyles({
  ads: { height: 150, backgroundColor: colors.awaited },
  theme: { gap: 18, paddingTop: 24, paddingHorizontal: 16 },
  card: { width: 268, height: 168, borderRadius: 12, backgroundColor: colors.awaited },
});
