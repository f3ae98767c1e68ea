import { parse, type Shape } from '#/utils/shape';

/** Calls `listen` when another window of the app has stored a value for `key`. */
export const onStoredElsewhere = <T>(key: string, shape: Shape<T>, listen: (value: T) => void) =>
  globalThis.addEventListener?.('storage', (event) => {
    if (event.key !== key) return;
    // The event's value may be outdated, as any window may have replaced it since.
    const text = localStorage.getItem(key);
    if (text === null) return;
    const value = parse(text, shape);
    if (value !== undefined) listen(value);
  });
