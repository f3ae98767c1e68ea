import { useLayoutEffect, useRef } from 'react';
import { openLayer } from './openLayers';

/** While `step` is set, going back calls it instead of closing the page. */
export function useStepBack(step?: () => void) {
  const latest = useRef(step);
  latest.current = step;
  const isWanted = !!step;
  useLayoutEffect(() => (isWanted ? openLayer(() => latest.current?.()) : undefined), [isWanted]);
}
