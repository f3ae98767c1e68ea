import AsyncStorage from '@react-native-async-storage/async-storage';

/** True when the value was stored. */
export async function setStorage(key: string, value: unknown): Promise<boolean> {
  try {
    await AsyncStorage.setItem(key, JSON.stringify(value));
    return true;
  } catch {
    return false;
  }
}

/** Null when nothing was ever stored; undefined when the store failed or holds a broken text. */
export async function getStorage<T = unknown>(key: string): Promise<T | null | undefined> {
  try {
    const text = await AsyncStorage.getItem(key);
    return text === null ? null : JSON.parse(text);
  } catch {
    return undefined;
  }
}

export async function removeStorage(key: string): Promise<boolean> {
  try {
    await AsyncStorage.removeItem(key);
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
  AsyncStorage.clear().catch(() => {});
}
