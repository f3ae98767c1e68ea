import { useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';

/** While `step` is set, going back calls it instead of closing the page. */
export function useStepBack(step?: () => void) {
  const latest = useRef(step);
  latest.current = step;
  const isWanted = !!step;
  useEffect(() => {
    if (!isWanted) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      latest.current?.();
      return true;
    });
    return () => subscription.remove();
  }, [isWanted]);
}
