import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';
import { oneByOne } from '#/utils/asyncUtil';

/** The app reads it only while it is in use, and what it holds belongs to this phone. */
const access = { keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY };

/**
 * Stands in the usual storage for what the vault holds. An iPhone's keychain outlives the app: without this mark, what
 * is there was left by an earlier installation.
 */
const kept = 'in the vault';

/** A phone takes its time to decrypt: it is asked once a start. */
const known = new Map<string, string | null>();

/** Whoever logs out while the last token is still being read or moved finds it gone afterwards. */
const inTurn = oneByOne();

async function put(key: string, text: string) {
  await SecureStore.setItemAsync(key, text, access);
  await AsyncStorage.setItem(key, kept);
}

async function remove(key: string) {
  known.set(key, null);
  await AsyncStorage.removeItem(key);
  await SecureStore.deleteItemAsync(key);
}

async function read(key: string) {
  const text = await AsyncStorage.getItem(key);
  if (text === kept) return SecureStore.getItemAsync(key);
  if (text === null) await remove(key);
  // Earlier versions of the app kept it there. A vault that refuses it is tried again at the next start.
  else await put(key, text).catch(() => {});
  return text;
}

/** What opens an account, in the phone's keychain or keystore. Either may fail: its user then has to log in. */
export const vault = {
  getItem: (key: string) =>
    inTurn(async () => {
      const held = known.get(key);
      if (held !== undefined) return held;
      const text = await read(key);
      known.set(key, text);
      return text;
    }),

  setItem: (key: string, text: string) =>
    inTurn(async () => {
      try {
        await put(key, text);
        known.set(key, text);
      } catch (error) {
        // Nobody comes back as whoever was there before.
        await remove(key);
        throw error;
      }
    }),

  removeItem: (key: string) => inTurn(() => remove(key)),
};
