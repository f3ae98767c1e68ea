import { View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

interface Props {
  value: number;
  /** 0: not known yet. */
  max: number;
  color?: string;
}

/** A thin line that shows how far the member has come. The text beside it says so. */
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
