import type { ReactNode } from 'react';
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { useSeenTaps } from './doubleTap';

interface Props extends Omit<PressableProps, 'children' | 'style'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * Whatever the customer taps; it fades under the finger. `disabled` lets the tap through to what lies around it.
 * `aria-disabled` only looks so: the tap still arrives, to be told why nothing happens.
 */
export const Tappable = ({ role = 'button', style, ...props }: Props) => (
  <Pressable
    {...props}
    role={role}
    style={({ pressed }) => [style, pressed && !props['aria-disabled'] && styles.pressed]}
    onPress={useSeenTaps(props.onPress, props['aria-label'])}
  />
);

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
