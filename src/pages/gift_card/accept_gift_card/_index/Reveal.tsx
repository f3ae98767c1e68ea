import type { ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { u } from '#/framework/units';
import { useReveal } from '#/kit/useReveal';

interface Props {
  /** Delay in milliseconds after the page first appears. */
  after: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Fades its content in after a delay. */
export function Reveal({ after, style, children }: Props) {
  const { progress, hasBegun } = useReveal(after);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [u(24), 0] });
  const motion = { opacity: progress, transform: [{ translateY }] };
  return (
    // Invisible content must not react to taps.
    <Animated.View style={[style, motion, { pointerEvents: hasBegun ? 'auto' : 'none' }]}>
      {children}
    </Animated.View>
  );
}
