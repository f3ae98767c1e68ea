import { useEffect, useRef } from 'react';
import { onLayersChange } from './openLayers';

/** The last focused element outside of sheets, which are gone when the customer returns. */
let last: HTMLElement | undefined;

globalThis.document?.addEventListener('focusin', ({ target }) => {
  if (target instanceof HTMLElement && target.closest('#root')) last = target;
});

/** Restores the keyboard focus when the customer returns to a page. */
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
    // Delayed: a page or sheet that is just closing still has the focus, and takes it along.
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
