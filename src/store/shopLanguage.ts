import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { LangStore } from '#/lang/langStore';
import { getStorage, setStorage } from '#/platform/storageUtil';
import type { CurrentShop } from './currentShop';

const { isHKshop, isSingapore, isJapan, isAomen } = AppConfig;
const { languageSetting, userLang } = localStorageKeys;
const mainland = 'zh-CN';

/** Mainland shops speak the mainland's language, others the phone's; what the customer chose in the settings stays. */
export async function speakAsIn({ city_code, country_code }: CurrentShop) {
  const isElsewhere =
    isHKshop(city_code) || isSingapore(country_code) || isJapan(country_code) || isAomen(city_code);
  if (!(await getStorage(languageSetting))) {
    if (!isElsewhere) await setStorage(userLang, mainland);
    else if ((await getStorage(userLang)) === mainland) await setStorage(userLang, 'system');
  }
  await LangStore.setLang(await getUserSettingLanguage());
}
