import { parse, type Shape } from '#/utils/shape';

/** What a browser keeps, and tells at once. */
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
      // A blocked storage keeps nothing.
    }
  },
});
