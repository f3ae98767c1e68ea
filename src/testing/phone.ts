// What newer versions of Node.js have, and phones don't. Its locks, for example, outlive a test.
for (const name of ['navigator', 'localStorage', 'sessionStorage', 'Temporal'])
  Reflect.deleteProperty(globalThis, name);

/** In-memory replacement for the browser storage that the simulated phone uses. */
const texts = new Map<string, string>();

Object.assign(globalThis, {
  localStorage: {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => void texts.set(key, text),
    removeItem: (key: string) => void texts.delete(key),
    clear: () => texts.clear(),
  },
});

// The preset mocks the clock with a jest.fn, which remembers each of React's thousands of calls per second.
performance.now = () => Date.now();
