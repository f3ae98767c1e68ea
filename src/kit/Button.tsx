import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { PlainButton, PlainText } from '#/platform/Plain';
import { type } from './type';

interface Props {
  text?: string;
  /**
   * What the customer is here for, another way, or a way that few take. A page has one main button. It is gold where
   * the brand itself speaks: in its welcome and its notices, and for what it gives or sells.
   */
  kind?: 'main' | 'gold' | 'second' | 'quiet';
  /** At the foot of a page or a sheet; among its content; in a row. */
  size?: 'large' | 'medium' | 'small';
  disabled?: boolean;
  /** It looks disabled and takes the tap all the same: the page says what is missing. */
  'aria-disabled'?: boolean;
  /** Its tap is being carried out; another one does nothing. */
  isAtWork?: boolean;
  /** For a button that comes up again at once under the finger, and for those who hear more than is written. */
  'aria-label'?: string;
  /** Of its text, where that says something. */
  color?: string;
  /** Its place: width and margins. */
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

/** What lies around it doesn't get the tap, either. */
const rest = () => {};

/** Every button with a ground or a frame of its own. A long text takes a second line. */
export function Button(props: Props) {
  const { text, kind = 'main', size = 'large', isAtWork = false, style, onPress } = props;
  const { disabled = false, 'aria-disabled': isWaiting = false } = props;
  const isOff = disabled || isWaiting;
  const own = props.color ?? (kind === 'main' ? '#fff' : colors.ink);
  const color = isOff ? colors.quiet : own;
  return (
    <PlainButton
      aria-label={props['aria-label']}
      aria-busy={isAtWork}
      aria-disabled={isWaiting || undefined}
      disabled={disabled}
      hitSlop={size === 'small' ? 6 : undefined}
      style={[styles.button, styles[size], styles[kind], isOff && styles[`${kind}Off`], style]}
      onPress={isAtWork ? rest : onPress}
    >
      {isAtWork && <ActivityIndicator size="small" color={color} />}
      <PlainText style={[size === 'small' ? styles.smallText : styles.text, { color }]}>
        {text}
      </PlainText>
    </PlainButton>
  );
}

const styles = createStyles({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  large: {
    alignSelf: 'stretch',
    minHeight: 50,
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: 8,
  },
  medium: { minHeight: 40, paddingVertical: 4, paddingHorizontal: 20, borderRadius: 8 },
  small: { minHeight: 30, paddingVertical: 2, paddingHorizontal: 12, borderRadius: 6 },
  main: { backgroundColor: colors.ink },
  gold: { backgroundColor: colors.gold },
  second: { borderColor: colors.ink },
  quiet: {},
  mainOff: { backgroundColor: colors.disabled },
  goldOff: { backgroundColor: '#F3E4D3' },
  secondOff: { borderColor: colors.disabled },
  quietOff: {},
  text: { ...type.item, flexShrink: 1, textAlign: 'center' },
  smallText: { ...type.label, flexShrink: 1, textAlign: 'center' },
});
