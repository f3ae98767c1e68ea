import { parse, type Shape } from '#/utils/shape';

/** Reads and writes JSON in a browser's storage, synchronously. */
export const memoryIn = (storage: () => Storage) => ({
  read<T>(key: string, shape: Shape<T>): T | undefined {
    try {
      return parse(storage().getItem(key) ?? '', shape);
    } catch {
      return undefined;
    }
  },
  write(key: string, value: unknown) {
    try {
      storage().setItem(key, JSON.stringify(value ?? null));
    } catch {
      // The storage may be blocked or full.
    }
  },
  clear() {
    try {
      storage().clear();
    } catch {
      // A blocked storage holds nothing.
    }
  },
});
