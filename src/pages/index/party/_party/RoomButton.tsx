import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';

interface Props {
  text?: string;
  /** What the room wants the customer to do next. */
  isMain?: boolean;
  /** It shares its row with others. */
  isWide?: boolean;
  onPress: () => void;
}

export const RoomButton = ({ text, isMain, isWide, onPress }: Props) => (
  <Tappable
    hitSlop={6}
    style={[styles.button, isMain && styles.main, isWide && styles.wide]}
    onPress={onPress}
  >
    <Text numberOfLines={1} style={[styles.text, isMain && styles.mainText]}>
      {text}
    </Text>
  </Tappable>
);

const styles = createStyles({
  button: {
    minHeight: 32,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: '#D9D4CE',
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  main: { borderColor: colors.gold, backgroundColor: colors.gold },
  wide: { flex: 1, minHeight: 40, borderRadius: 20 },
  text: { fontSize: 13, lineHeight: 18, color: colors.ink },
  mainText: { fontWeight: '600', color: '#fff' },
});
