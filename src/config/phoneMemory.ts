/** State of the simulated phone in the browser's storage. */
export const phoneMemory = {
  read(name: string): string | null {
    try {
      return globalThis.localStorage.getItem(`phone.${name}`);
    } catch {
      return null;
    }
  },
  write(name: string, text: string) {
    try {
      globalThis.localStorage.setItem(`phone.${name}`, text);
    } catch {
      // The storage is blocked or full: the state lasts until the page is reloaded.
    }
  },
};
