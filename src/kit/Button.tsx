import { ActivityIndicator, Platform, type StyleProp, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { PlainButton, PlainText } from '#/platform/Plain';
import { type } from './type';

interface Props {
  text?: string;
  /**
   * "main" is for the page's purpose, and each page has only one. "second" is for alternatives,
   * "quiet" for rarely used ones.
   */
  kind?: 'main' | 'second' | 'quiet';
  /** "large" at the foot of a page or sheet, "medium" within content, "small" in a row. */
  size?: 'large' | 'medium' | 'small';
  disabled?: boolean;
  /** Looks disabled but stays tappable, so that the page can say what is missing. */
  'aria-disabled'?: boolean;
  /** Shows a spinner and ignores taps while the action runs. */
  isAtWork?: boolean;
  /**
   * Needed if screen readers should hear more than `text`, or if the button is mounted again under
   * the finger after a tap.
   */
  'aria-label'?: string;
  /** Text colour. */
  color?: string;
  /** Width and margins only. */
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

/** Swallows the tap, which would otherwise reach the element around the button. */
const ignore = () => {};

/**
 * Android adds "busy" to a label. Without one, it would replace the text, and stay. By an
 * `aria-label`, `useSeenTaps` would take two buttons with this text for one.
 */
const saidAtWork = (text?: string) => Platform.OS === 'android' && { accessibilityLabel: text };

/** The app's standard button. Long texts take a second line. */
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
      {...('isAtWork' in props && saidAtWork(text))}
      aria-disabled={isWaiting || undefined}
      disabled={disabled}
      hitSlop={size === 'small' ? 6 : undefined}
      style={[styles.button, styles[size], styles[kind], isOff && styles[`${kind}Off`], style]}
      onPress={isAtWork ? ignore : onPress}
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
  second: { borderColor: colors.ink },
  quiet: {},
  mainOff: { backgroundColor: colors.disabled },
  secondOff: { borderColor: colors.disabled },
  quietOff: {},
  text: { ...type.item, flexShrink: 1, textAlign: 'center' },
  smallText: { ...type.label, flexShrink: 1, textAlign: 'center' },
});
