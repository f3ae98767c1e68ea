/** What the simulated phone takes from a browser. */
const texts = new Map<string, string>();

Object.assign(globalThis, {
  localStorage: {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => void texts.set(key, text),
    removeItem: (key: string) => void texts.delete(key),
    clear: () => texts.clear(),
  },
});

// The preset's clock is a mock that remembers each call, and React asks it thousands of times a second.
performance.now = () => Date.now();
