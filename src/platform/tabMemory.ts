import type { Shape } from '#/utils/shape';

/**
 * What outlives a reload, as the open pages do, and ends with them. A phone has no reload: its app begins
 * anew.
 */
export const tabMemory = {
  read: <T>(_key: string, _shape: Shape<T>): T | undefined => undefined,
  write(_key: string, _value: unknown) {},
  /** Written when the page goes, as it is then. */
  keep(_key: string, _value: object) {},
};
