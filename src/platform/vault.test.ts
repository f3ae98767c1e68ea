import AsyncStorage from '@react-native-async-storage/async-storage';

/** The phone's keychain. It survives uninstalling the app, and may fail. */
const mockKeychain = new Map<string, string>();
let mockIsBroken = false;
const mockAsk = async <T>(answer: () => T) => {
  if (mockIsBroken) throw new Error('Keystore failed');
  return answer();
};
jest.mock('expo-secure-store', () => ({
  getItemAsync: (key: string) => mockAsk(() => mockKeychain.get(key) ?? null),
  setItemAsync: (key: string, text: string) => mockAsk(() => void mockKeychain.set(key, text)),
  deleteItemAsync: (key: string) => mockAsk(() => void mockKeychain.delete(key)),
}));

/** Loads the module anew, as when the app starts. */
function start() {
  let app: typeof import('./vault') | undefined;
  jest.isolateModules(() => {
    jest.doMock('@react-native-async-storage/async-storage', () => AsyncStorage);
    app = require('./vault.ts');
  });
  if (!app) throw new Error('No vault');
  return app.vault;
}

const stored = () => AsyncStorage.getItem('token');

beforeEach(async () => {
  mockIsBroken = false;
  mockKeychain.clear();
  await AsyncStorage.clear();
});

test('a token of an earlier version moves into the keychain, and is there at the next start', async () => {
  await AsyncStorage.setItem('token', 'T');
  expect(await start().getItem('token')).toBe('T');
  expect([await stored(), mockKeychain.get('token')]).toEqual([
    expect.not.stringContaining('T'),
    'T',
  ]);
  expect(await start().getItem('token')).toBe('T');
});

test('a new installation ignores the token of the previous one, and keeps its own', async () => {
  mockKeychain.set('token', 'earlier');
  expect(await start().getItem('token')).toBeNull();
  expect(mockKeychain.size).toBe(0);
  await start().setItem('token', 'T');
  expect(await start().getItem('token')).toBe('T');
});

test('a customer who logs out while the token is being moved stays logged out', async () => {
  for (let moment = 0; moment < 10; moment += 1) {
    await AsyncStorage.setItem('token', 'T');
    const vault = start();
    const read = vault.getItem('token');
    for (let turn = 0; turn < moment; turn += 1) await null;
    await Promise.all([read, vault.removeItem('token')]);
    expect([await vault.getItem('token'), await stored(), mockKeychain.size]).toEqual([
      null,
      null,
      0,
    ]);
  }
});

test('a failing keychain neither loses an earlier token nor restores a removed one', async () => {
  await AsyncStorage.setItem('token', 'T');
  mockIsBroken = true;
  expect(await start().getItem('token')).toBe('T');
  mockIsBroken = false;
  expect(await start().getItem('token')).toBe('T');

  mockIsBroken = true;
  const vault = start();
  await expect(vault.getItem('token')).rejects.toThrow();
  await expect(vault.setItem('token', 'none')).rejects.toThrow();
  mockIsBroken = false;
  expect(await start().getItem('token')).toBeNull();
});
