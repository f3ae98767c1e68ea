/** What the simulated phone keeps in the browser. Where the storage is blocked or full, it begins anew. */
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
      // It lasts as long as the page.
    }
  },
};
