import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

interface Props {
  /** How busy the shop is, in percent. */
  progress?: number;
  text?: string;
  color?: string;
}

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
    </View>
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = createStyles({
  row: { flexDirection: 'row', flexShrink: 1, alignItems: 'center', gap: 6 },
  track: {
    width: 40,
    height: 6,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: '#f0f0f0',
  },
  fill: { height: 6, borderRadius: 3 },
  text: { ...type.note, flexShrink: 1 },
});
