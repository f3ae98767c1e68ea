import { parse, type Shape } from '#/utils/shape';

/** Calls `listen` when another window of the app has stored a value for `key`. */
export function onStoredElsewhere<T>(key: string, shape: Shape<T>, listen: (value: T) => void) {
  // An event's value may be outdated, as any window may have replaced it since.
  const read = () => {
    const text = localStorage.getItem(key);
    const value = text === null ? undefined : parse(text, shape);
    if (value !== undefined) listen(value);
  };
  globalThis.addEventListener?.('storage', (event) => event.key === key && read());
  // Pages that the browser keeps for its back button hear of nothing in the meantime.
  globalThis.addEventListener?.('pageshow', ({ persisted }) => persisted && read());
}
