import { StyleSheet, Text, View } from 'react-native';
import { scalePx2dp } from '#/adapter/systemUtil';
import { type } from './type';

interface Props {
  /** What goes on, for those who hear it. */
  name?: string;
  progress?: number;
  text?: string;
  color?: string;
  /** Both in units of a 750-wide design. */
  width?: number;
  height?: number;
}

/** Never looks empty: the fill is at least a twentieth. */
export function ProgressBar({
  name,
  progress = 50,
  text,
  color = '#A5D785',
  width = 192,
  height = 24,
}: Props) {
  const shown = Math.min(Math.max(progress, 5), 100);
  const round = { height: scalePx2dp(height), borderRadius: scalePx2dp(height) / 2 };
  return (
    <View
      role="progressbar"
      aria-label={name ?? text}
      aria-valuenow={Math.round(progress)}
      style={[styles.track, round, { width: scalePx2dp(width) }]}
    >
      <View
        testID="progress-fill"
        style={[round, { width: scalePx2dp((width * shown) / 100), backgroundColor: color }]}
      />
      {!!text && <Text style={styles.text}>{text}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { backgroundColor: '#F0EDE9', overflow: 'hidden', justifyContent: 'center' },
  text: { ...type.mark, position: 'absolute', alignSelf: 'center', color: '#fff' },
});
