import { parse, type Shape } from '../utils/shape';

/** Tells what another window of the app has stored. */
export const onStoredElsewhere = <T>(key: string, shape: Shape<T>, listen: (value: T) => void) =>
  globalThis.addEventListener?.('storage', (event) => {
    if (event.key !== key || event.newValue === null) return;
    const value = parse(event.newValue, shape);
    if (value !== undefined) listen(value);
  });
