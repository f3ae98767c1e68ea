import { memoryIn } from './browserMemory';

/** What outlives a reload, as the open pages do, and ends with them. */
export const tabMemory = {
  ...memoryIn(() => sessionStorage),
  /** Written when the page goes, as it is then. */
  keep(key: string, value: object) {
    globalThis.addEventListener?.('pagehide', () => tabMemory.write(key, value));
  },
};
