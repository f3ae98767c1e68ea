import { useEffect, useState } from 'react';
import { AccessibilityInfo, Animated, Easing, Platform } from 'react-native';
import { useIsPageInView } from '#/framework/shown';

/**
 * Animates from 0 to 1, starting `after` milliseconds after the page is first in view. It is 1 at
 * once if the phone is set to reduce motion.
 */
export function useReveal(after: number, duration = 600) {
  const isPageInView = useIsPageInView();
  const [hasBegun, setHasBegun] = useState(false);
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (!isPageInView || hasBegun) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isGone = false;
    void AccessibilityInfo.isReduceMotionEnabled().then((isCalm) => {
      if (isGone) return;
      const begin = () => {
        setHasBegun(true);
        Animated.timing(progress, {
          toValue: 1,
          duration: isCalm ? 0 : duration,
          easing: Easing.out(Easing.cubic),
          useNativeDriver: Platform.OS !== 'web',
        }).start();
      };
      if (isCalm) begin();
      else timer = setTimeout(begin, after);
    });
    return () => {
      isGone = true;
      clearTimeout(timer);
    };
  }, [isPageInView, hasBegun, progress, after, duration]);

  return { progress, hasBegun };
}
