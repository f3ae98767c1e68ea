import { useLayoutEffect, useRef } from 'react';
import { openLayer } from './openLayers';

/** While there is a `step`, it is what a step back does: the page stays. */
export function useStepBack(step?: () => void) {
  const latest = useRef(step);
  latest.current = step;
  const isWanted = !!step;
  useLayoutEffect(() => (isWanted ? openLayer(() => latest.current?.()) : undefined), [isWanted]);
}
