/**
 * What outlives a reload, as the open pages do, and ends with them. A phone has no reload: its app begins
 * anew.
 */
export const tabMemory = {
  read: (_key: string): unknown => undefined,
  write(_key: string, _value: unknown) {},
};
