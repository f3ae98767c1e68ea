import type { ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { u } from '#/framework/units';
import { useReveal } from '#/kit/useReveal';

interface Props {
  /** Milliseconds, from when the page is first in view. */
  after: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Rises into sight after a while. */
export function Reveal({ after, style, children }: Props) {
  const { progress, hasBegun } = useReveal(after);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [u(24), 0] });
  const motion = { opacity: progress, transform: [{ translateY }] };
  return (
    // What can't be seen yet takes no tap.
    <Animated.View style={[style, motion, { pointerEvents: hasBegun ? 'auto' : 'none' }]}>
      {children}
    </Animated.View>
  );
}
