import { action, observable, observableRef, runInAction } from 'mobx';
import { getUserSettingLanguage } from '../adapter/languageUtil';
import { AppConfig } from '../config/appConfig';
import { getStorage, setStorage } from '../platform/storageUtil';
import { LangStore } from './lang';

const { isHKshop, isSingapore, isJapan, isAomen, localStorageKeys: keys } = AppConfig;

/** What the shop's region decides; the full record is the shop API's. */
export interface CurrentShop {
  id: number | string;
  region_code?: string;
  city_code?: string;
  country_code?: string;
  latitude?: number | string;
  longitude?: number | string;
}

function shopLanguage({ city_code, country_code }: CurrentShop) {
  if (isHKshop(city_code)) return 'zh-HK';
  if (isSingapore(country_code)) return 'en-US';
  if (isJapan(country_code)) return 'ja-JP';
  if (isAomen(city_code)) return 'zh-MO';
  return 'zh-CN';
}

/** The bags, and the shop that they are filled in. */
export class ShoppingBagStore {
  @observableRef accessor shop: CurrentShop | undefined;
  @observableRef accessor shoppingBag: unknown[] = [];
  @observableRef accessor mallFusionBag: unknown[] = [];
  @observableRef accessor selectedBagItemUniqueIds: unknown[] = [];
  @observableRef accessor failBagList: unknown[] = [];
  /** False until the stored bags were read: before that, writing would lose them. */
  @observable accessor hasLocalStorage = false;

  constructor() {
    void this.restore();
  }

  private async restore() {
    const [shoppingBag, mallFusionBag, selected, fail] = await Promise.all([
      getStorage<unknown[]>(keys.shoppingBag),
      getStorage<unknown[]>(keys.mallFusionBag),
      getStorage<unknown[]>(keys.selectedBagItemUniqueIds),
      getStorage<{ failBagList?: unknown[] }>(keys.failBagList),
    ]);
    runInAction(() => {
      this.shoppingBag = shoppingBag ?? [];
      this.mallFusionBag = mallFusionBag ?? [];
      this.selectedBagItemUniqueIds = selected ?? [];
      this.failBagList = fail?.failBagList ?? [];
      this.hasLocalStorage = true;
    });
  }

  /** The app speaks the language of a shop abroad, at home the customer's own. */
  @action async setShop(shop: CurrentShop) {
    this.shop = shop;
    const language = shopLanguage(shop);
    if (language === 'zh-CN') return LangStore.setLang(await getUserSettingLanguage());
    await Promise.all([setStorage(keys.userLang, language), LangStore.setLang(language)]);
  }
}
