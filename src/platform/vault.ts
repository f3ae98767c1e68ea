import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';
import { oneByOne } from '#/utils/asyncUtil';

/** Entries can only be read while the phone is unlocked, and aren't copied to other phones. */
const access = { keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY };

/**
 * Marks in the usual storage that a value is in the keychain. An iPhone's keychain survives
 * uninstalling the app: entries without this mark are from an earlier installation.
 */
const kept = 'in the vault';

/** Values that were read or written since the app started, because decrypting is slow. */
const known = new Map<string, string | null>();

/**
 * Runs one operation at a time, so that logging out also removes a token that is still being moved.
 */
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
  // Earlier versions of the app stored the value here. If the keychain fails, it is moved at the
  // next start.
  else await put(key, text).catch(() => {});
  return text;
}

/**
 * Keeps secrets in the phone's keychain or keystore. If that fails, they are lost, and the customer
 * has to log in again.
 */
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
        // Otherwise the previous customer would be logged in at the next start.
        await remove(key);
        throw error;
      }
    }),

  removeItem: (key: string) => inTurn(() => remove(key)),
};
