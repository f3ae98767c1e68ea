import { parse, type Shape } from '#/utils/shape';

/** Tells what another window of the app has stored. */
export const onStoredElsewhere = <T>(key: string, shape: Shape<T>, listen: (value: T) => void) =>
  globalThis.addEventListener?.('storage', (event) => {
    if (event.key !== key) return;
    // What the event tells may have been replaced since, also by this window.
    const text = localStorage.getItem(key);
    if (text === null) return;
    const value = parse(text, shape);
    if (value !== undefined) listen(value);
  });
