import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

const places = [0, 1, 2, 3];

/** Placeholder for the store's first page. It leaves room on the screen for the reload button. */
export const HomeSkeleton = () => (
  <View style={styles.page}>
    <View style={[styles.block, styles.banner]} />
    <View style={styles.row}>
      {places.map((place) => (
        <View key={place} style={[styles.block, styles.icon]} />
      ))}
    </View>
    <View style={styles.row}>
      {places.slice(2).map((place) => (
        <View key={place} style={[styles.block, styles.goods]} />
      ))}
    </View>
  </View>
);

const styles = createStyles({
  page: { alignSelf: 'stretch', padding: 12, gap: 16 },
  block: { borderRadius: 8, backgroundColor: colors.awaited },
  banner: { height: 160 },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
  icon: { width: 76, height: 76 },
  goods: { width: 170, height: 170 },
});
