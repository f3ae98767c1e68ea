import { parse, type Shape } from '#/utils/shape';

/** What outlives a reload, as the open pages do, and ends with them. */
export const tabMemory = {
  read<T>(key: string, shape: Shape<T>): T | undefined {
    try {
      return parse(sessionStorage.getItem(key) ?? '', shape);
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
  /** Written when the page goes, as it is then. */
  keep(key: string, value: object) {
    globalThis.addEventListener?.('pagehide', () => tabMemory.write(key, value));
  },
};
