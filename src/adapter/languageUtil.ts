import { localStorageKeys } from '#/config/names';
import { getStorage } from '#/platform/storageUtil';
import { like } from '#/utils/shape';
import { type AppLanguage, DeviceLocale } from './deviceLocale';
import { getSimCountryIso } from './nativeUtil';
import { session } from './session';
import { getSystemInfoSync } from './systemUtil';

type Table<T> = [marks: string[], value: T][];

/** Returns the value of the first row with a matching mark. */
const find = <T>(table: Table<T>, matches: (mark: string) => boolean, otherwise: T) =>
  table.find(([marks]) => marks.some(matches))?.[1] ?? otherwise;

const simLanguages: Table<AppLanguage> = [
  [['cn'], 'zh-CN'],
  [['en', 'sg'], 'en-US'],
  [['hk', 'tw'], 'zh-HK'],
  [['ja', 'jp'], 'ja-JP'],
  [['mo'], 'zh-MO'],
];

const systemLanguages: Table<AppLanguage> = [
  [['cn', 'hans', 'chinese'], 'zh-CN'],
  [['en', 'sg'], 'en-US'],
  [['hant', 'hk', 'tw'], 'zh-HK'],
  [['ja'], 'ja-JP'],
  [['mo'], 'zh-MO'],
];

const regions: Table<string> = [
  [['cn', 'CN'], 'CN'],
  [['en', 'EN'], 'SG'],
  [['hk', 'HK'], 'HK'],
  [['ja', 'JP'], 'JP'],
  [['mo', 'MO'], 'MO'],
];

const elepayLanguages: Table<string> = [
  [['cn', 'CN'], 'simplifiedchinise'],
  [['en', 'EN'], 'english'],
  [['hk', 'HK', 'tw'], 'traditionalchinese'],
  [['ja', 'JP'], 'japanese'],
];

export async function getSystemDefaultLanguage(): Promise<AppLanguage> {
  const country = ((await getSimCountryIso()) ?? '').toLowerCase();
  if (!country) return DeviceLocale.getLanguage();
  return find(simLanguages, (mark) => mark.includes(country), 'zh-CN');
}

/** The language that the customer chose in the settings, otherwise the phone's. */
export async function getUserSettingLanguage(): Promise<string> {
  const stored = await getStorage(localStorageKeys.userLang, like<string>(''));
  return stored && stored !== 'system' ? stored : getSystemDefaultLanguage();
}

/** The language that the app speaks, which can be that of a shop. */
export const getCurrentLanguage = async () =>
  session().askedLang ?? (await getUserSettingLanguage());

export async function getRegionFromCurrentLanguage(): Promise<string> {
  const language = await getCurrentLanguage();
  return find(regions, (mark) => language.includes(mark), 'CN');
}

export const getRegionFromCurrentShops = async () => session().shopRegion || 'CN';

export function getMiniSystemLanguage(): AppLanguage {
  const language = String(getSystemInfoSync().language ?? '').toLowerCase();
  if (language === 'zh' || !language) return 'zh-CN';
  return find(systemLanguages, (mark) => mark.includes(language), 'zh-CN');
}

export const getElepayLanguage = (language: string) =>
  find(elepayLanguages, (mark) => language.includes(mark), 'simplifiedchinise');
