import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

/** Small label at the upper right of a benefit's icon. */
export const CornerMark = ({ text }: { text?: string }) => (
  <View style={styles.corner}>
    <Text maxFontSizeMultiplier={1.3} style={styles.mark}>
      {text}
    </Text>
  </View>
);

const styles = createStyles({
  /** Wider than the room beside the icon, so that the text stays on one line. */
  corner: { position: 'absolute', top: -8, left: '55%', width: 90, alignItems: 'flex-start' },
  mark: {
    ...type.mark,
    paddingHorizontal: 5,
    borderRadius: 7,
    borderBottomLeftRadius: 0,
    overflow: 'hidden',
    color: '#fff',
    backgroundColor: colors.red,
  },
});
