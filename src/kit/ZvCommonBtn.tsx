import {
  ActivityIndicator,
  type StyleProp,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';

/** Set for other hosts of the same pages; on a phone they change nothing. */
interface OtherHosts {
  plain?: boolean;
  openType?: string;
}

interface Props extends OtherHosts {
  text?: string;
  btStyle?: 'light' | 'dark';
  disabled?: boolean;
  /** Shows that something is under way; the button still takes taps. */
  loading?: boolean;
  compStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  onClick?: () => void;
}

/** The brand's button, as wide as its place. */
export function ZvCommonBtn({
  text = '',
  btStyle = 'light',
  disabled = false,
  loading = false,
  compStyle,
  textStyle,
  onClick,
}: Props) {
  const dark = btStyle === 'dark';
  const color = disabled ? colors.quiet : dark ? '#fff' : colors.ink;
  return (
    <Tappable
      aria-busy={loading}
      disabled={disabled}
      style={[styles.button, dark && styles.dark, disabled && styles.disabled, compStyle]}
      onPress={() => onClick?.()}
    >
      {loading && <ActivityIndicator size="small" color={color} />}
      <Text numberOfLines={1} style={[styles.text, { color }, textStyle]}>
        {text}
      </Text>
    </Tappable>
  );
}

const styles = createStyles({
  button: {
    width: '100%',
    height: 50,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    borderColor: colors.ink,
    borderRadius: 8,
  },
  dark: { backgroundColor: colors.ink },
  disabled: { borderWidth: 0, backgroundColor: colors.disabled },
  text: { flexShrink: 1, fontSize: 16, fontWeight: '500' },
});
