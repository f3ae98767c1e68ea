import { type ReactNode, useLayoutEffect, useRef } from 'react';
import {
  Platform,
  Pressable,
  type PressableProps,
  type Role,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';
import { useSeenTaps } from './doubleTap';
import { hitRoom } from './hitRoom';
import { tapsOnly } from './tapsOnly';

interface Props extends Omit<PressableProps, 'children' | 'style'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Keeps the pressed look for a moment: a quick tap can end before a browser has painted it. */
const lastingLook = Platform.OS === 'web' && { delayPressOut: 130 };

/** In a browser, buttons can't be `aria-selected`. `aria-current` marks one of several instead. */
const saidCurrent = (isSelected?: boolean) =>
  Platform.OS === 'web' &&
  isSelected !== undefined && { 'aria-selected': undefined, 'aria-current': isSelected };

function useAriaDisabled(isDisabled: boolean) {
  const element = useRef<View>(null);
  useLayoutEffect(() => {
    if (!isDisabled) return;
    const said = element.current as unknown as HTMLElement;
    said.setAttribute('aria-disabled', 'true');
    return () => said.removeAttribute('aria-disabled');
  }, [isDisabled]);
  return element;
}

/**
 * In a browser, `Pressable` only sets `aria-disabled` when it is `disabled`, so it is set here. Phones are spared the
 * work, because a menu has hundreds of buttons.
 */
const useSaidDisabled = Platform.OS === 'web' ? useAriaDisabled : () => undefined;

/** iPhones say "radio button", "checkbox" and "checked" in English only. They know these instead. */
function inEachLanguage(
  role: Role,
  isChecked: PressableProps['aria-checked'],
): PressableProps | undefined {
  if (Platform.OS !== 'ios') return;
  if (role === 'checkbox') return { role: 'switch' };
  if (role !== 'radio') return;
  return { role: 'button', 'aria-checked': undefined, 'aria-selected': !!isChecked };
}

/** On phones, `disabled={false}` would outweigh `aria-disabled`. */
const saidOff = ({ disabled, 'aria-disabled': isSaidOff }: PressableProps) =>
  isSaidOff && !disabled && { disabled: undefined };

/**
 * Base of everything that can be tapped; it fades while pressed. With `disabled`, taps go to the
 * surrounding element. `aria-disabled` only looks disabled: `onPress` is still called, so that the
 * app can say why nothing happens.
 */
export const Tappable = ({ role = 'button', style, children, ...props }: Props) => (
  <Pressable
    {...lastingLook}
    {...props}
    {...saidOff(props)}
    {...(role === 'button' && saidCurrent(props['aria-selected']))}
    ref={useSaidDisabled(!!props['aria-disabled'])}
    role={role}
    {...inEachLanguage(role, props['aria-checked'])}
    style={({ pressed }) => [style, pressed && !props['aria-disabled'] && styles.pressed]}
    onPress={tapsOnly(
      useSeenTaps(props.onPress, props['aria-label'], props['aria-expanded'] !== undefined),
    )}
  >
    {!props.disabled && hitRoom(props.hitSlop, props['aria-disabled'])}
    {children}
  </Pressable>
);

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
