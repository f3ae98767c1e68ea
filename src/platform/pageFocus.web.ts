import { useEffect, useRef } from 'react';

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
    // The page above takes the focus with it when it goes.
    const timer = setTimeout(() => {
      const { activeElement, body, documentElement } = document;
      const usesKeys = !documentElement.classList.contains('taps');
      if (usesKeys && activeElement === body) kept.current?.focus({ preventScroll: true });
    }, 50);
    return () => {
      clearTimeout(timer);
      kept.current = last;
    };
  }, [isInView]);
}
