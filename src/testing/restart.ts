import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, cleanup } from '@testing-library/react-native';
import { connect, settled } from './setup';

/** What a browser keeps over a reload, until its tab is closed. */
const tab = new Map<string, string>();
Object.assign(globalThis, {
  sessionStorage: {
    getItem: (key: string) => tab.get(key) ?? null,
    setItem: (key: string, text: string) => void tab.set(key, text),
    removeItem: (key: string) => void tab.delete(key),
    clear: () => tab.clear(),
  },
});

/** The phone's components, before an app has changed how they draw. */
const components = Object.getOwnPropertyDescriptors(require('react-native'));

/** Modules that don't end with the app: libraries, the stand-in server, and what tests share. */
const isLasting = (path: string) =>
  /[\\/](node_modules|server)[\\/]|[\\/]testing[\\/](setup|restart)\./.test(path);

/**
 * Ends the app as a phone does: at once, with all that it holds in memory. What is imported
 * afterwards starts anew, and finds only what was stored. A reload in a browser keeps the memory of
 * the tab, too.
 */
export async function endApp({ isReload = false } = {}) {
  const stored = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
  const inTab = isReload ? [...tab] : [];
  globalThis.fetch = () => new Promise(() => {});
  await act(async () => {
    cleanup();
    await settled();
  });
  // This sets the clock back, too.
  const now = Date.now();
  jest.clearAllTimers();
  jest.setSystemTime(now);
  // The preset's phone remembers its calls, and with them all that the app had in memory.
  jest.clearAllMocks();
  // Pages that close have stored something that an app without a warning couldn't.
  await AsyncStorage.clear();
  await AsyncStorage.multiSet(stored.map(([key, text]) => [key, text ?? '']));
  tab.clear();
  for (const [key, text] of inTab) tab.set(key, text);

  Object.defineProperties(require('react-native'), components);

  const lasting = Object.keys(require.cache).filter(isLasting);
  const modules = lasting.map((path) => [path, require(path)] as const);
  jest.resetModules();
  for (const [path, module] of modules) jest.doMock(path, () => module);
  connect();
}
