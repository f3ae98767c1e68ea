import { localStorageKeys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { like, listOf } from '#/utils/shape';

const key = localStorageKeys.userInputPhone;
const phones = listOf(like<string>(''));

/** Phone numbers from the customer's addresses, the oldest first. */
export const historyPhones = async () => (await getStorage(key, phones)) ?? [];

export async function rememberPhones(used: readonly string[]) {
  const known = await historyPhones();
  await setStorage(key, [...new Set([...known, ...used.filter(Boolean)])]);
}
