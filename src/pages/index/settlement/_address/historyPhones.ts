import { AppConfig } from '#/config/appConfig';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { like, listOf } from '#/utils/shape';

const key = AppConfig.localStorageKeys.userInputPhone;
const phones = listOf(like<string>(''));

/** The numbers that the customer's orders were delivered to, the oldest first. */
export const historyPhones = async () => (await getStorage(key, phones)) ?? [];

export async function rememberPhones(used: readonly string[]) {
  const known = await historyPhones();
  await setStorage(key, [...new Set([...known, ...used.filter(Boolean)])]);
}
