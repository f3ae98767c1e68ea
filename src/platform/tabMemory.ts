import type { Shape } from '#/utils/shape';

/**
 * Data that survives a reload, but ends with the browser tab. Phones have no reload, so nothing is
 * stored.
 */
export const tabMemory = {
  read: <T>(_key: string, _shape: Shape<T>): T | undefined => undefined,
  write(_key: string, _value: unknown) {},
  /** Stores `value` when the page is unloaded, as it is at that time. */
  keep(_key: string, _value: object) {},
};
