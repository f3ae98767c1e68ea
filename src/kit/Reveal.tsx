import { type ReactNode, useEffect, useState } from 'react';
import {
  AccessibilityInfo,
  Animated,
  Easing,
  Platform,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useIsPageInView } from '#/framework/shown';
import { u } from '#/framework/units';

interface Props {
  /** Milliseconds, from when the page is first in view. */
  after?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Rises into sight after a while. Who has asked their phone for less motion finds it there at once. */
export function Reveal({ after = 0, style, children }: Props) {
  const isPageInView = useIsPageInView();
  const [isThere, setIsThere] = useState(false);
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (!isPageInView || isThere) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isGone = false;
    void AccessibilityInfo.isReduceMotionEnabled().then((isCalm) => {
      if (isGone) return;
      const rise = () => {
        setIsThere(true);
        Animated.timing(progress, {
          toValue: 1,
          duration: isCalm ? 0 : 600,
          easing: Easing.out(Easing.cubic),
          useNativeDriver: Platform.OS !== 'web',
        }).start();
      };
      if (isCalm) rise();
      else timer = setTimeout(rise, after);
    });
    return () => {
      isGone = true;
      clearTimeout(timer);
    };
  }, [isPageInView, isThere, progress, after]);

  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [u(28), 0] });
  return (
    // What can't be seen yet takes no tap.
    <Animated.View
      style={[
        style,
        {
          opacity: progress,
          transform: [{ translateY }],
          pointerEvents: isThere ? 'auto' : 'none',
        },
      ]}
    >
      {children}
    </Animated.View>
  );
}
