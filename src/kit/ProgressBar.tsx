import { StyleSheet, Text, View } from 'react-native';
import { scalePx2dp } from '#/adapter/systemUtil';
import { type } from './type';

interface Props {
  /** Label for screen readers. Without `name` and `text`, the bar is hidden from them. */
  name?: string;
  progress?: number;
  text?: string;
  color?: string;
  /** `width` and `height` are in design units; a screen is 750 units wide. */
  width?: number;
  height?: number;
}

/** A progress bar that is always filled by at least 5%. */
export function ProgressBar({
  name,
  progress = 50,
  text,
  color = '#A5D785',
  width = 192,
  height = 24,
}: Props) {
  const shown = Math.min(Math.max(progress, 5), 100);
  const said = name ?? text;
  const round = { height: scalePx2dp(height), borderRadius: scalePx2dp(height) / 2 };
  return (
    <View
      {...(said && {
        role: 'progressbar',
        'aria-label': said,
        'aria-valuenow': Math.round(progress),
      })}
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
