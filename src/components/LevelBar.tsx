import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

interface Props {
  value: number;
  /** 0 while unknown. */
  max: number;
  color?: string;
}

/**
 * The member's progress to the next level. Hidden from screen readers, as the text beside it says
 * the same.
 */
export function LevelBar({ value, max, color = colors.ink }: Props) {
  const percent = max > 0 ? Math.min(100, Math.round((value / max) * 100)) : 0;
  return (
    <View style={styles.track}>
      <View style={[styles.fill, { width: `${percent}%`, backgroundColor: color }]} />
    </View>
  );
}

const styles = createStyles({
  track: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: '#EBEBEB' },
  fill: { height: '100%', borderRadius: 2 },
});
