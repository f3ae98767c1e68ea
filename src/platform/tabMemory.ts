import type { Shape } from '#/utils/shape';

/**
 * Data that survives a reload, but ends with the browser tab. Phones have no reload, so nothing is
 * stored.
 */
export const tabMemory = {
  read: <T>(_key: string, _shape: Shape<T>): T | undefined => undefined,
  write(_key: string, _value: unknown) {},
  /** Restores a record after a reload, but not if the tab has opened another address. */
  keep<T extends object>(_key: string, _record: T, _shape: Shape<T>) {},
};
