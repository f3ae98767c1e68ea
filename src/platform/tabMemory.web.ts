/** What outlives a reload, as the open pages do, and ends with them. */
export const tabMemory = {
  read(key: string): unknown {
    try {
      return JSON.parse(sessionStorage.getItem(key) ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  },
  write(key: string, value: unknown) {
    try {
      sessionStorage.setItem(key, JSON.stringify(value ?? null));
    } catch {
      // A blocked storage: a reload begins anew.
    }
  },
};
