import { useEffect, useRef } from 'react';
import { onLayersChange } from './openLayers';

/** Not in a sheet: those are gone by the time the customer comes back. */
let last: HTMLElement | undefined;

globalThis.document?.addEventListener('focusin', ({ target }) => {
  if (target instanceof HTMLElement && target.closest('#root')) last = target;
});

/** Whoever uses a keyboard comes back to a page where they left it, not at its top. */
export function useKeptFocus(isInView: boolean) {
  const kept = useRef<HTMLElement>(undefined);
  useEffect(() => {
    if (!isInView || !globalThis.document) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const takeUp = () => {
      const { activeElement, body, documentElement } = document;
      if (documentElement.classList.contains('taps') || activeElement !== body) return;
      kept.current?.focus({ preventScroll: true });
      kept.current = undefined;
    };
    // The page above takes the focus with it when it goes, and so does a sheet that outlasts it.
    const takeUpSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(takeUp, 50);
    };
    takeUpSoon();
    const unwatch = onLayersChange(takeUpSoon);
    return () => {
      unwatch();
      clearTimeout(timer);
      kept.current = last;
    };
  }, [isInView]);
}
