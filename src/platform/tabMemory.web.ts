import { memoryIn } from './browserMemory';

/** Data that survives a reload, but ends with the browser tab. */
export const tabMemory = {
  ...memoryIn(() => sessionStorage),
  /** Stores `value` when the page is unloaded, as it is at that time. */
  keep(key: string, value: object) {
    globalThis.addEventListener?.('pagehide', () => tabMemory.write(key, value));
  },
};
