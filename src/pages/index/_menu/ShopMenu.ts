import { action, observable, observableRef, runInAction } from 'mobx';
import { LocationAdapter } from '#/adapter/location';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics, track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import type { ShopAd } from '#/api/records/ad';
import type { MenuReply } from '#/api/records/menu';
import type { ShopNotices, ShopRecord } from '#/api/records/shop';
import { getClosetStore, getStoreAds, getStoreMenu, getStoreNotices } from '#/api/shop';
import type { ProductAdEntry } from '#/components/menu/ListAds';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { currentPages } from '#/framework/stack';
import { reasonOf } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import {
  hasProducts,
  type MenuCategoryEntry,
  MenuData,
  type MenuProductRow,
  type MenuSection,
} from '#/rules/menu/menuData';
import type { ComboCategory } from '#/rules/menu/productDetail';
import { locationOf } from '#/rules/shop/position';
import { getShopState } from '#/rules/shop/shopState';
import type { Stores } from '#/store/registry';
import { soon } from '#/utils/asyncUtil';
import type { MenuWishes } from './MenuWishes';
import { sortAds } from './productAds';
import type { ShopTips } from './ShopTips';

/** What only shops and menus answer; what else fails, all pages tell alike. */
const codes = {
  noShopInCity: 1206,
  opensSoon: 1125,
  noMenu: [1202, 1703],
  /** The shop in view stays. */
  silent: [1207, 401],
};
/** Nobody can make anything of what the server said. */
const anyFailure: ApiResponse = { code: 500000 };
const firstLoadPatience = 6000;
const locationPatience = 800;
/** The menu is held back so long for what stands above it. */
const newsPatience = 800;
const tipsDelay = 400;
/** Whoever stays on the menu for as long sees it no younger. */
const menuLasts = 60_000;

/** Guests see a menu, too: whose session is over sees it as one of them, and logs in before they order. */
async function evenAsGuest<T>(ask: () => Promise<ApiResponse<T>>) {
  const answer = await ask();
  return asksForLogin(answer.code) ? ask() : answer;
}

/** All pages know what to do about it. */
const isObstacle = ({ code }: ApiResponse) => isBusy(code) || asksForLogin(code);

/** What loading needs of its page. */
interface Host {
  stores: Stores;
  isParty: boolean;
  wishes: MenuWishes;
  tips: ShopTips;
  isInView: () => boolean;
  awaits: (name: string, wanted?: unknown) => () => boolean;
  after: (ms: number, run: () => void) => void;
  /** What the customer has asked for elsewhere can be done now. */
  onMenu: () => void;
}

/** The shop that the page shows, its menu, and why there is none. */
export class ShopMenu {
  @observable accessor loading = true;
  @observable accessor isLocating = false;
  /** Nobody knows where the customer is. */
  @observable accessor isPlaceUnknown = false;
  @observable accessor curCityNoShop = false;
  @observable accessor curShopIsComingSoon = false;
  /** The latest answer that brought no shop, or no menu. */
  @observableRef private accessor shopObstacle: ApiResponse | undefined;
  @observableRef private accessor menuObstacle: ApiResponse | undefined;
  /** Why there is nothing in the menu. */
  @observable accessor emptiness: 'none' | 'failed' | undefined;
  /** What the server said of it. */
  @observable accessor reason: string | undefined;

  @observableRef accessor categories: MenuCategoryEntry[] = [];
  @observableRef accessor products: MenuSection[] = [];
  @observableRef accessor soldOutList: Record<number, MenuProductRow[]> = {};
  @observableRef accessor comboData: ComboCategory | null = null;
  @observableRef accessor news: ShopNotices = {};
  @observableRef accessor ads: ShopAd[] = [];
  @observableRef accessor viewProductsAds: ProductAdEntry[] = [];
  shared = { title: '', imageUrl: AppConfig.shareImgURL };

  private menuHashCode: unknown = 0;
  private adsHash: unknown;
  /** Whose menu was told last, and when. */
  private told = { shopId: 0, at: 0 };
  /** The customer has left for a page over the tabs, such as the checkout: what they did there can change the menu. */
  private wasCovered = false;
  /** The shop about which the server was asked in this load. */
  private askedAbout?: number;
  /** The language of this load. */
  private askedIn?: string;
  private isFirst = true;

  constructor(private readonly host: Host) {}

  private get bags() {
    return this.host.stores.shoppingBagStore;
  }

  private get bag() {
    return this.bags.bagOf(this.host.isParty);
  }

  get obstacle() {
    return this.shopObstacle ?? this.menuObstacle;
  }

  /** What the next answer says is drawn, also if it is the same menu. */
  distrust() {
    this.menuHashCode = 0;
  }

  /** It is under way in the language that the customer wants. */
  get isInTime() {
    return this.loading && this.askedIn === LangStore.wanted;
  }

  leave() {
    this.wasCovered = currentPages().length > 1;
  }

  @action hide() {
    this.loading = true;
  }

  @action again = () => {
    this.loading = !this.products.length;
    void this.start();
  };

  @action leaveLocationTip = () => {
    this.isPlaceUnknown = false;
  };

  // Which shop

  async start({ isReturn = false } = {}) {
    UiFeedback.hideLoading();
    const startedAt = Date.now();
    const shopId = await this.host.wishes.chooseShop();
    this.askedIn = LangStore.wanted;
    const isAwaited = this.awaitsShop(shopId ?? 'nearest');
    const location = this.findLocation();
    runInAction(() => {
      this.isLocating = !shopId;
    });
    this.askedAbout = undefined;
    if (shopId) {
      const isKnown = isReturn && shopId === this.bags.shop.id;
      const isMenuFresh = isKnown && this.isMenuFresh;
      if (isKnown) this.askAbout(shopId, isMenuFresh);
      // An order needs the menu, not the distance: the position may come later.
      const shop = soon(location, '', locationPatience).then((place) =>
        this.getShop(shopId, place, isAwaited),
      );
      if (isMenuFresh) void this.keepMenu(shopId, shop, isAwaited);
      else this.loadMenu(shopId, shop, isAwaited);
      return this.reportLoaded(startedAt, await shop);
    }
    const place = await location;
    if (!isAwaited()) return;
    runInAction(() => {
      this.isLocating = false;
      if (place) return;
      this.loading = false;
      this.isPlaceUnknown = true;
    });
    if (!place) return;
    const shop = await this.getShop(undefined, place, isAwaited);
    if (!shop) return;
    this.loadMenu(shop.id, Promise.resolve(shop), this.awaitsShop(shop.id));
    this.reportLoaded(startedAt, shop);
  }

  /** Until the page asks for another one, or for the same in another language. */
  private awaitsShop(shopId: number | 'nearest') {
    return this.host.awaits('shop', `${shopId} ${this.askedIn}`);
  }

  private get isMenuFresh() {
    const { shopId, at } = this.told;
    const isPresent = shopId === this.bags.shop.id && Date.now() - at < menuLasts;
    return !!this.menuHashCode && isPresent && this.bag.isChecked && !this.wasCovered;
  }

  /** The menu stays, and with it what the bag was held against, unless the shop now sells otherwise. */
  private async keepMenu(
    shopId: number,
    shopLoad: Promise<ShopRecord | null>,
    isAwaited: () => boolean,
  ) {
    const stateOf = (shop: Partial<ShopRecord>) => [getShopState(shop, 0), getShopState(shop, 1)];
    const before = String(stateOf(this.bags.shop));
    const shop = await shopLoad;
    if (!shop || !isAwaited()) return;
    if (String(stateOf(shop)) === before) await this.fulfilWishes(shopId);
    else this.loadMenu(shopId, shopLoad, isAwaited);
  }

  private loadMenu(shopId: number, shop: Promise<ShopRecord | null>, isAwaited: () => boolean) {
    const news = Promise.all([this.getNotices(shopId, isAwaited), this.getAds(shopId, isAwaited)]);
    void this.getMenu(shopId, shop, soon<unknown>(news, undefined, newsPatience), isAwaited);
  }

  /** "longitude,latitude"; empty: nobody knows. */
  private async findLocation() {
    const fix = await LocationAdapter.getLocation();
    if (!fix) return '';
    const { longitude, latitude } = fix;
    this.host.stores.user.setUserLocation({ longitude, latitude });
    return locationOf(fix);
  }

  /** Makes the shop current. Null: there is none, or the customer has gone to another one. */
  private async getShop(shopId: number | undefined, location: string, isAwaited: () => boolean) {
    if (this.isFirst) {
      this.host.after(firstLoadPatience, () => {
        if (!this.isFirst) return;
        this.isFirst = false;
        void this.start();
      });
    }
    const isLatest = this.host.awaits('closest');
    const answer = await evenAsGuest(() => getClosetStore({ shopId, location }));
    const code = Number(answer.code);
    // The answer to an earlier call counts, but not its failure.
    if (!isAwaited() || (code !== 0 && !isLatest())) return null;
    UiFeedback.hideLoading();
    const { isParty, wishes } = this.host;
    const shop = code === 0 ? answer.data : undefined;
    if (code === 0 || code === codes.noShopInCity) this.isFirst = false;
    if (shop) {
      const isAsked = this.askedAbout === shop.id;
      void this.bags.setShop(shop, isParty || isAsked ? { isParty } : undefined);
    }
    this.showShop(shop, answer);
    if (!shop) return null;
    this.tellAbout(shop);
    const { shopId: scannedShopId, qrcodeId } = wishes.scanned;
    if (scannedShopId && qrcodeId) void this.scanQrcodePoint(qrcodeId, shop.id);
    wishes.forget();
    // Nobody knows the shop that was asked for: the server names the nearest, whose menu is another.
    if (shopId && shop.id !== shopId) {
      this.loadMenu(shop.id, Promise.resolve(shop), this.awaitsShop(shop.id));
    }
    return shop;
  }

  @action private showShop(shop: ShopRecord | undefined, answer: ApiResponse) {
    const code = Number(answer.code);
    this.curCityNoShop = code === codes.noShopInCity;
    if (shop) {
      this.shopObstacle = undefined;
      this.curShopIsComingSoon = this.bags.shopIsComingSoon;
      this.isPlaceUnknown = false;
      return;
    }
    this.loading = false;
    const isSilent = codes.silent.includes(code) && !!this.bags.shop.id;
    const before = this.shopObstacle;
    const failure = isObstacle(answer) ? answer : anyFailure;
    this.shopObstacle = this.curCityNoShop || isSilent ? undefined : failure;
    if (!before || !this.shopObstacle) return;
    const { common_reload_failed } = LangStore.getLang(this.host.stores.user.lang, 'index');
    void UiFeedback.showToast({ title: common_reload_failed ?? '' });
  }

  private tellAbout(shop: ShopRecord) {
    const { tips, wishes, isInView } = this.host;
    this.host.after(tipsDelay, () => {
      // Whoever has gone to another page is told when they are back.
      if (!tips.isAgreementAsked && isInView()) tips.showState();
    });
    if (this.askedAbout !== shop.id) this.askAbout(shop.id);
    void tips.showBoxes(shop, wishes.scanned.tips);
    const { id: shop_id, name: shop_name } = shop;
    Analytics.postUserBase({ type: 'show', data: { shop_id, shop_name, action_type: 'menu' } });
  }

  /** What the server has to say to this customer in this shop. */
  private askAbout(shopId: number, isMenuFresh = false) {
    const { tips, stores } = this.host;
    this.askedAbout = shopId;
    void tips.checkShopBeforeClosed(shopId);
    if (isMenuFresh) return;
    void tips.checkBindState();
    void stores.user.refreshUser();
  }

  private reportLoaded(startedAt: number, shop: ShopRecord | null) {
    const data = {
      loadTime_var: (Date.now() - startedAt) / 1000,
      ...(shop && { storeId_var: String(shop.id), storeName_var: shop.name }),
    };
    track(IEventName.LOAD_SUCCEDD, '小程序首页加载完成', data);
  }

  private async scanQrcodePoint(qrcodeId: string, shopId: number) {
    const { user } = this.host.stores;
    if (!user.userInfo.id) await user.refreshUser();
    const data = {
      sales_plat: 'rn',
      storeId_var: shopId,
      user_id: user.userInfo.id || '',
      qr_code_id: qrcodeId,
    };
    track(IEventName.QRCODE, '扫二维码进入小程序', data);
  }

  // Its menu

  private async getMenu(
    shopId: number,
    shopLoad: Promise<ShopRecord | null>,
    news: Promise<unknown>,
    isAwaited: () => boolean,
  ) {
    const { isParty } = this.host;
    const isLatest = this.host.awaits('menu');
    const answer = await evenAsGuest(() => getStoreMenu({ shopId, menuType: isParty }));
    // Notices and ads have their place before the first product is seen: none moves away under the finger.
    if (this.loading) await news;
    // Its prices and buttons need the shop; one that is current already needn't be waited for.
    if (this.bags.shop.id !== shopId) await shopLoad;
    if (!isAwaited() || (answer.code !== 0 && !isLatest())) return;
    UiFeedback.hideLoading();
    this.showMenu(answer);
    this.told = { shopId, at: Date.now() };
    const shop = await shopLoad;
    if (!isAwaited() || !shop) return;

    const code = Number(answer.code);
    if (code === 0) await this.fulfilWishes(shopId);
    const { bags, products } = this;
    const { activities } = this.bag;
    const hasNone = code === codes.opensSoon || codes.noMenu.includes(code);
    if (hasProducts(products) || hasNone) {
      const options = { activities: activities.memberActivities, isParty };
      void bags.checkShoppingBagList(shopId, products, options);
    }
    void bags.getRedemptionsActivity({ isParty });
  }

  /** What the customer has asked for elsewhere, and needs the menu. */
  private async fulfilWishes(shopId: number) {
    const { memberActivities } = this.bag.activities;
    await this.bags.checkOneMoreOrder(shopId, this.products, memberActivities);
    this.host.onMenu();
  }

  @action private showMenu(answer: ApiResponse<MenuReply>) {
    const code = Number(answer.code);
    this.loading = false;
    this.menuObstacle = isObstacle(answer) ? answer : undefined;
    if (code !== 0 || !answer.data) {
      this.menuHashCode = 0;
      if (this.menuObstacle) return;
      const hasNone = codes.noMenu.includes(code);
      const opensSoon = code === codes.opensSoon;
      if (!hasNone) this.curShopIsComingSoon = opensSoon;
      this.emptiness = hasNone || opensSoon ? 'none' : 'failed';
      this.reason = reasonOf(answer);
      this.categories = [];
      this.products = [];
      this.soldOutList = {};
      return;
    }
    const { hash_code } = answer.data;
    if (hash_code && hash_code === this.menuHashCode) return;
    this.menuHashCode = hash_code;
    const data = new MenuData(answer.data, this.bags.shop.currency);
    const { activities } = this.bag;
    activities.setOrderActivities(data.actived);
    activities.setMemberActivities(data.memberActivities);
    this.comboData = data.combData;
    this.categories = data.menu;
    this.products = data.productsArr;
    this.emptiness = data.productsArr.length ? undefined : 'none';
    this.soldOutList = data.soldOutList;
  }

  private async getNotices(shopId: number, isAwaited: () => boolean) {
    const { code, data } = await getStoreNotices({ shopId });
    if (code !== 0 || !isAwaited()) return;
    runInAction(() => {
      this.news = data ?? {};
    });
  }

  private async getAds(shopId: number, isAwaited: () => boolean) {
    const { code, data } = await getStoreAds({ shopId });
    if (code !== 0 || !data?.shop_advertise || !isAwaited()) return;
    if (data.hash_code === this.adsHash) return;
    this.adsHash = data.hash_code;
    const ads = data.shop_advertise;
    const share = ads.findLast(({ position }) => position === 'share');
    this.shared = {
      title: share?.content ?? '',
      imageUrl: share?.image_url ?? AppConfig.shareImgURL,
    };
    runInAction(() => {
      this.ads = ads;
      this.viewProductsAds = sortAds(ads);
    });
  }
}
