import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

interface Props {
  indicatorIndex: number;
  indicatorTotal: number;
  /** False hides the dots, but keeps their space. */
  visible: boolean;
}

export const BannerIndicator = ({ indicatorIndex, indicatorTotal, visible }: Props) => (
  <View style={styles.row} aria-hidden>
    {visible &&
      Array.from({ length: indicatorTotal }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
        <View key={index} style={[styles.dot, index === indicatorIndex && styles.current]} />
      ))}
  </View>
);

const styles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center', height: 8, pointerEvents: 'none' },
  dot: {
    width: 8,
    height: 8,
    marginHorizontal: 4,
    borderRadius: 4,
    backgroundColor: 'rgba(52, 52, 52, 0.3)',
  },
  current: { backgroundColor: colors.ink },
});
