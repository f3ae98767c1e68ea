import { useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';

/** While there is a `step`, it is what a step back does: the page stays. */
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
