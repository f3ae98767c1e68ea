import { type ReactNode, useLayoutEffect, useRef } from 'react';
import {
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';
import { useSeenTaps } from './doubleTap';
import { hitRoom } from './hitRoom';

interface Props extends Omit<PressableProps, 'children' | 'style'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A quick tap is over before a browser has drawn it: the look stays on, as phones do it. */
const lastingLook = Platform.OS === 'web' && { delayPressOut: 130 };

/** A button can't be "selected" in a browser: it is the current one of several. */
const saidCurrent = (isSelected?: boolean) =>
  Platform.OS === 'web' &&
  isSelected !== undefined && { 'aria-selected': undefined, 'aria-current': isSelected };

/** In a browser, `Pressable` says of itself only whether it is `disabled`. */
function useSaidDisabled(isDisabled = false) {
  const element = useRef<View>(null);
  useLayoutEffect(() => {
    if (Platform.OS !== 'web' || !isDisabled) return;
    const said = element.current as unknown as HTMLElement;
    said.setAttribute('aria-disabled', 'true');
    return () => said.removeAttribute('aria-disabled');
  }, [isDisabled]);
  return element;
}

/**
 * Whatever the customer taps; it fades under the finger. `disabled` lets the tap through to what lies around it.
 * `aria-disabled` only looks so: the tap still arrives, to be told why nothing happens.
 */
export const Tappable = ({ role = 'button', style, children, ...props }: Props) => (
  <Pressable
    {...lastingLook}
    {...props}
    {...(role === 'button' && saidCurrent(props['aria-selected']))}
    ref={useSaidDisabled(!!props['aria-disabled'])}
    role={role}
    style={({ pressed }) => [style, pressed && !props['aria-disabled'] && styles.pressed]}
    onPress={useSeenTaps(props.onPress, props['aria-label'], props['aria-expanded'] !== undefined)}
  >
    {!props.disabled && hitRoom(props.hitSlop)}
    {children}
  </Pressable>
);

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
