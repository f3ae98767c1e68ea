import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { LangStore } from '#/lang/langStore';
import { setStorage } from '#/platform/storageUtil';
import type { CurrentShop } from './currentShop';

const { isHKshop, isSingapore, isJapan, isAomen } = AppConfig;
const mainland = 'zh-CN';

/** Switches to Chinese in mainland shops, and to the customer's chosen language elsewhere. */
export async function speakAsIn({ city_code, country_code }: CurrentShop) {
  const isElsewhere =
    isHKshop(city_code) || isSingapore(country_code) || isJapan(country_code) || isAomen(city_code);
  if (isElsewhere) return LangStore.setLang(await getUserSettingLanguage());
  await Promise.all([setStorage(localStorageKeys.userLang, mainland), LangStore.setLang(mainland)]);
}
