import type { Shape } from '#/utils/shape';

/**
 * Data that survives a reload, but ends with the browser tab, or when its customer changes. Phones
 * have no reload, so nothing is stored.
 */
export const tabMemory = {
  read: <T>(_key: string, _shape: Shape<T>): T | undefined => undefined,
  write(_key: string, _value: unknown) {},
  /** Keeps a record that belongs to the open pages: a reload restores it together with them. */
  keep<T extends object>(_key: string, _record: T, _shape: Shape<T>) {},
};
