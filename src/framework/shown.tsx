import { createContext, useContext, useEffect, useRef } from 'react';

/** Tells the parts of a page when it comes into view and when it leaves. */
export class Shown {
  value = false;
  private parts = new Set<(shown: boolean) => void>();

  set(value: boolean) {
    this.value = value;
    for (const part of [...this.parts]) part(value);
  }

  watch(part: (shown: boolean) => void) {
    this.parts.add(part);
    return () => void this.parts.delete(part);
  }
}

const ShownContext = createContext(new Shown());
export const ShownProvider = ShownContext.Provider;

function useShown(wanted: boolean, run: () => void) {
  const shown = useContext(ShownContext);
  const latest = useRef(run);
  latest.current = run;
  useEffect(() => {
    if (wanted && shown.value) latest.current();
    return shown.watch((value) => {
      if (value === wanted) latest.current();
    });
  }, [shown, wanted]);
}

/** For a component deeper in a page: each time the page is shown, also when the component comes later. */
export const usePageShow = (run: () => void) => useShown(true, run);
export const usePageHide = (run: () => void) => useShown(false, run);
