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

export const ShopSkeleton = () => (
  <>
    <View style={styles.ads} />
    <Theme />
    <Theme />
  </>
);

const styles = createStyles({
  ads: { height: 150, marginBottom: 10, backgroundColor: colors.awaited },
  theme: { gap: 14, paddingTop: 6, paddingBottom: 26, paddingHorizontal: 16 },
  card: { width: 208, height: 130, borderRadius: 12, backgroundColor: colors.awaited },
});
