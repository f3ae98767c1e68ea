import AsyncStorage from '@react-native-async-storage/async-storage';
import { localStorageKeys } from '#/config/names';
import { parse, type Shape } from '#/utils/shape';
import { vault } from './vault';

/** Whoever has a gift's code can take the card. */
const secrets: string[] = [localStorageKeys.token, localStorageKeys.giftLetters];
const placeOf = (key: string) => (secrets.includes(key) ? vault : AsyncStorage);

/** Values that a full or blocked storage refused, kept until the app ends. */
const unstored = new Map<string, string>();

/** Returns whether the value was stored. */
export async function setStorage(key: string, value: unknown): Promise<boolean> {
  let text: string | undefined;
  try {
    text = JSON.stringify(value);
    await placeOf(key).setItem(key, text);
    unstored.delete(key);
    return true;
  } catch {
    if (text) unstored.set(key, text);
    return false;
  }
}

/**
 * Null if nothing is stored. Undefined if the storage failed, or if the value doesn't match
 * `shape`: an earlier version of the app may have written it.
 */
export async function getStorage(key: string): Promise<unknown>;
export async function getStorage<T>(key: string, shape: Shape<T>): Promise<T | null | undefined>;
export async function getStorage(key: string, shape: Shape<unknown> = (stored) => stored) {
  try {
    const text = unstored.get(key) ?? (await placeOf(key).getItem(key));
    return text === null ? null : parse(text, shape);
  } catch {
    return undefined;
  }
}

export async function removeStorage(key: string): Promise<boolean> {
  unstored.delete(key);
  try {
    await placeOf(key).removeItem(key);
    return true;
  } catch {
    return false;
  }
}

export async function getStorageInfo(): Promise<readonly string[] | null> {
  try {
    return await AsyncStorage.getAllKeys();
  } catch {
    return null;
  }
}

export function clearStorage(): void {
  unstored.clear();
  for (const key of secrets) void removeStorage(key);
  AsyncStorage.clear().catch(() => {});
}
