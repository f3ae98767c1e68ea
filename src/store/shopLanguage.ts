import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { AppConfig } from '#/config/appConfig';
import { LangStore } from '#/lang/langStore';
import type { CurrentShop } from './currentShop';

const { isHKshop, isSingapore, isJapan, isAomen } = AppConfig;

/** Mainland shops speak Chinese. Elsewhere and without a shop, the customer's choice applies. */
export async function languageIn({ id, city_code, country_code }: CurrentShop) {
  const isElsewhere =
    isHKshop(city_code) || isSingapore(country_code) || isJapan(country_code) || isAomen(city_code);
  return !id || isElsewhere ? getUserSettingLanguage() : 'zh-CN';
}

export const speakAsIn = async (shop: CurrentShop) => LangStore.setLang(await languageIn(shop));
