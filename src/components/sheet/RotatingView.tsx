import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, Easing, Platform } from 'react-native';
import { useIsPageInView } from '#/framework/shown';

interface Props {
  enable?: boolean;
  /** Seconds, like `duration`. */
  delay?: number;
  duration: number;
  iterationCount?: number | 'infinite';
  width: number;
  height: number;
  children?: ReactNode;
}

export function RotatingView(props: Props) {
  const { enable, delay = 0, duration, iterationCount = 1, width, height, children } = props;
  const turn = useRef(new Animated.Value(0)).current;
  const isTurning = useIsPageInView() && enable;

  useEffect(() => {
    if (!isTurning) return;
    const animation = Animated.loop(
      Animated.timing(turn, {
        toValue: 1,
        duration: duration * 1000,
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== 'web',
      }),
      { iterations: iterationCount === 'infinite' ? -1 : iterationCount },
    );
    const timer = setTimeout(() => animation.start(), delay * 1000);
    return () => {
      clearTimeout(timer);
      animation.stop();
    };
  }, [turn, isTurning, delay, duration, iterationCount]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View style={{ width, height, transform: [{ rotate }] }}>{children}</Animated.View>
  );
}
