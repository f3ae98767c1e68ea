import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';

interface Props {
  /** Percent. */
  progress?: number;
  text?: string;
  color?: string;
}

/** How busy a shop's counter is. */
export const TeaProgress = ({ progress = 50, text = '', color = '#A5D785' }: Props) => (
  <View style={styles.row}>
    <View style={styles.track}>
      <View
        testID="busy"
        style={[
          styles.fill,
          { width: `${Math.min(100, Math.max(10, progress))}%`, backgroundColor: color },
        ]}
      />
      <Text numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  </View>
);

const styles = createStyles({
  // As wide as its text, wherever it stands.
  row: { flexDirection: 'row', flexShrink: 1, marginRight: 8 },
  track: {
    minWidth: 96,
    flexShrink: 1,
    height: 12,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: '#f0f0f0',
  },
  fill: { position: 'absolute', top: 0, left: 0, height: 12, borderRadius: 6 },
  text: {
    height: 12,
    marginLeft: 12,
    marginRight: 8,
    fontSize: 8,
    lineHeight: 12,
    fontWeight: '500',
    color: '#343434',
  },
});
