import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics, track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isBusy, isLost } from '#/api/client';
import type { ShopAd } from '#/api/records/ad';
import type { MenuReply } from '#/api/records/menu';
import type { ShopNotices, ShopRecord } from '#/api/records/shop';
import { getClosetStore, getStoreAds, getStoreMenu, getStoreNotices } from '#/api/shop';
import { measureShop } from '#/components/shop/measureShop';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { currentPages } from '#/framework/stack';
import { reasonOf, refusalIn } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import {
  hasProducts,
  type MenuCategoryEntry,
  MenuData,
  type MenuProductRow,
  type MenuSection,
} from '#/rules/menu/menuData';
import type { ComboCategory } from '#/rules/menu/productDetail';
import { isSamePlace, locationOf, type Position } from '#/rules/shop/position';
import { getShopState } from '#/rules/shop/shopState';
import type { Wish } from '#/store/menu/menuProductCache';
import { settleOrders } from '#/store/orders/settleOrders';
import type { Stores } from '#/store/registry';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import type { MenuAd } from './list/ListAds';
import { sortAds } from './list/productAds';
import type { MenuWishes } from './MenuWishes';
import type { ShopTips } from './ShopTips';

/** Error codes of shops and menus. All other errors are shown alike on every page. */
const codes = {
  noShopInCity: 1206,
  opensSoon: 1125,
  noMenu: [1202, 1703],
  /** The current shop and its menu stay in view, without a message. */
  silent: [1207, 401],
};
/** Stands for errors that the app can't explain. */
const anyFailure: ApiResponse = { code: 500000 };
/** Milliseconds after which the first shop is requested once more if that has failed. */
const firstLoadTimeout = 6000;
const locationTimeout = 800;
/** Milliseconds that a menu, once it has arrived, waits for the ads above it. */
const adsTimeout = 600;
const tipsDelay = 400;
/** Milliseconds after which a menu is reloaded when the customer returns to it. */
const maxMenuAge = 60_000;

/** Errors that every page shows in the same way. */
const isObstacle = ({ code }: ApiResponse) => isBusy(code) || asksForLogin(code);

/** Why a shop has no menu. */
interface Outcome {
  shopId?: number;
  /** Failed response that takes the place of the menu. */
  failure?: ApiResponse;
  emptiness?: 'none' | 'failed';
  opensSoon?: boolean;
  /** The server's explanation. */
  reason?: string;
}

/** Functions and stores of the page that `ShopMenu` needs. */
interface Host {
  stores: Stores;
  isParty: boolean;
  wishes: MenuWishes;
  tips: ShopTips;
  isInView: () => boolean;
  awaits: (name: string, wanted?: unknown) => () => boolean;
  after: (ms: number, run: () => void) => void;
  /** Called when the menu is ready for what links and other pages have asked for. */
  onMenu: () => void;
}

/** Loads a shop and its menu, and keeps the reason if there is none. */
export class ShopMenu {
  @observable accessor loading = true;
  @observable accessor isLocating = false;
  /** No shop was asked for, and the customer's position is unknown. */
  @observable accessor isPlaceUnknown = false;
  @observable accessor curCityNoShop = false;
  /** Last failed response for a shop. */
  @observableRef private accessor shopFailure: ApiResponse | undefined;
  /** How the last request for a menu has ended. */
  @observableRef private accessor outcome: Outcome = {};

  @observableRef accessor categories: MenuCategoryEntry[] = [];
  @observableRef accessor products: MenuSection[] = [];
  @observableRef accessor soldOutList: Record<number, MenuProductRow[]> = {};
  @observableRef accessor comboData: ComboCategory | null = null;
  /** The notices, and the shop that they belong to. */
  @observableRef accessor news: ShopNotices & { shopId?: number } = {};
  @observableRef accessor ads: ShopAd[] = [];
  @observableRef accessor viewProductsAds: MenuAd[] = [];
  shared = { title: '', imageUrl: AppConfig.shareImgURL };

  /** Shop and language that were asked for last. */
  @observable private accessor asked = '';
  /** Shop of the menu in view, what it was loaded for, and when (milliseconds). */
  @observableRef private accessor lastMenu = { shopId: 0, wanted: '', at: 0, isForGuests: true };
  private menuHashCode: string | undefined;
  /** Shop and hash of the ads in view. */
  private shownAds: { shopId?: number; hash?: unknown } = {};
  /** A page above the tabs was open, such as the checkout. Orders there can change the menu. */
  private wasCovered = false;
  /** Shop whose notices were requested during this load. */
  private askedAbout?: number;
  /** Language requested during this load. */
  private askedIn?: string;
  private isFirst = true;
  /** What the customer wanted when the shop was asked for last. */
  private wish?: Wish;

  constructor(private readonly host: Host) {}

  private get bags() {
    return this.host.stores.shoppingBagStore;
  }

  private get bag() {
    return this.bags.bagOf(this.host.isParty);
  }

  /** A menu depends on the shop, the language and the customer. */
  private get wanted() {
    return `${this.asked} ${this.host.stores.user.getToken().token}`;
  }

  /** Shop of the menu in view. */
  @computed get shopId() {
    return this.lastMenu.shopId;
  }

  /** The menu in view is the wanted one, but couldn't be updated. */
  @computed get isOutOfDate() {
    if (!isLost(this.failure?.code) || !this.products.length) return false;
    return this.shopId === this.bags.shop.id && this.lastMenu.wanted === this.wanted;
  }

  /** The shop has changed, and its own menu hasn't arrived yet. */
  @computed get isOfOtherShop() {
    const { id } = this.bags.shop;
    return this.products.length
      ? this.shopId !== id
      : !!this.outcome.emptiness && this.outcome.shopId !== id;
  }

  /** Another shop can have a menu. */
  @computed private get ownOutcome(): Outcome {
    return this.outcome.shopId === this.bags.shop.id ? this.outcome : {};
  }

  get emptiness() {
    return this.ownOutcome.emptiness;
  }

  get reason() {
    return this.ownOutcome.reason;
  }

  get curShopIsComingSoon() {
    return this.ownOutcome.opensSoon ?? this.bags.shopIsComingSoon;
  }

  private get failure() {
    return this.shopFailure ?? this.ownOutcome.failure;
  }

  /** The response that takes the place of the menu. A current shop that has closed for good can be left. */
  get obstacle() {
    const canLeave = this.shopFailure === anyFailure && !!this.emptiness;
    return this.isOutOfDate || canLeave ? undefined : this.failure;
  }

  /** Why the menu couldn't be updated, or undefined if the server was out of reach. */
  get refusal() {
    return refusalIn(this.failure);
  }

  get loadedAt() {
    return this.lastMenu.at;
  }

  /** Members have other offers than guests. */
  get isForGuests() {
    return this.lastMenu.isForGuests;
  }

  /** Shows the next response even if the menu is the same. */
  distrust() {
    this.menuHashCode = undefined;
  }

  /** Whether the menu is loading in the current language. */
  get isInTime() {
    return this.loading && this.askedIn === LangStore.wanted;
  }

  leave() {
    this.wasCovered = currentPages().length > 1;
  }

  /** The customer has chosen another place since the last request. */
  get isOvertaken() {
    return this.wish !== this.host.wishes.latest;
  }

  @action hide() {
    this.loading = true;
  }

  /** Returns whether the menu is up to date. */
  @action again = async () => {
    this.loading = !this.products.length;
    await this.start();
    return !this.failure && this.emptiness !== 'failed';
  };

  @action leaveLocationTip = () => {
    this.isPlaceUnknown = false;
  };

  /** The page above may be waiting for something else. */
  private hideLoading() {
    if (this.host.isInView()) UiFeedback.hideLoading();
  }

  // Which shop

  async start({ isReturn = false } = {}) {
    this.hideLoading();
    const startedAt = Date.now();
    const { wishes } = this.host;
    const known = this.host.stores.user.userLocation;
    this.wish = wishes.latest;
    // Nobody should choose from the menu that they are leaving.
    if (wishes.isLeaving(this.shopId)) this.hide();
    const wished = await wishes.findShop();
    if (!wished) return;
    if (wished.failure) return this.showShop(undefined, wished.failure);
    const shopId = wished.id;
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
      // The menu needs no distances, so the position may arrive later.
      const shop = soon(location, null, locationTimeout).then(async (now) => {
        const place = now ?? known;
        const found = await this.getShop(shopId, place, isAwaited);
        void location.then(
          (later) => later && !isSamePlace(place, later) && measureShop(this.host.stores, later),
        );
        return found;
      });
      const menu = isMenuFresh
        ? this.keepMenu(shopId, shop, isAwaited)
        : this.loadMenu(shopId, shop, isAwaited);
      this.reportLoaded(startedAt, await shop);
      return menu;
    }
    const hasKnown = !!known.latitude;
    const place = hasKnown
      ? ((await soon(location, null, locationTimeout)) ?? known)
      : await location;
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
    this.reportLoaded(startedAt, shop);
    return this.loadMenu(shop.id, Promise.resolve(shop), this.awaitsShop(shop.id));
  }

  /** Returns a function that tells whether this shop is still wanted in this language. */
  @action private awaitsShop(shopId: number | 'nearest') {
    const { wish } = this;
    this.asked = `${shopId} ${this.askedIn}`;
    const isAwaited = this.host.awaits('shop', this.asked);
    return () => isAwaited() && wish === this.host.wishes.latest;
  }

  private get isMenuFresh() {
    const { shopId, at } = this.lastMenu;
    const isPresent = shopId === this.bags.shop.id && Date.now() - at < maxMenuAge;
    const isKnown = !!this.menuHashCode && this.bag.isChecked;
    return isKnown && isPresent && !this.wasCovered && !this.loading;
  }

  /** Keeps the menu and the checked bag, unless the state of the shop has changed. */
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
    else await this.loadMenu(shopId, shopLoad, isAwaited);
  }

  private loadMenu(shopId: number, shop: Promise<ShopRecord | null>, isAwaited: () => boolean) {
    // The page would otherwise stay blank after a search for the nearest shop.
    if (this.outcome.shopId !== shopId) this.hide();
    this.held = [];
    void this.getNotices(shopId, isAwaited);
    return this.getMenu(shopId, shop, this.getAds(shopId, isAwaited), isAwaited);
  }

  private async findLocation() {
    const fix = await LocationAdapter.getLocation();
    if (!fix) return null;
    const { longitude, latitude } = fix;
    this.host.stores.user.setUserLocation({ longitude, latitude });
    return { longitude, latitude };
  }

  /** Makes a shop current. Null if there is none, or if the customer has changed shops since. */
  private async getShop(shopId: number | undefined, place: Position, isAwaited: () => boolean) {
    const askedAt = Date.now();
    const isLatest = this.host.awaits('closest');
    const answer = await getClosetStore({ shopId, location: locationOf(place) });
    const code = Number(answer.code);
    // The response to an earlier request counts only if it succeeded.
    if (!isAwaited() || (code !== 0 && !isLatest())) return null;
    const { isParty, wishes } = this.host;
    const own = this.bags.ownPlace?.shop ?? this.bags.shop;
    const isPaying = currentPages().some(({ path }) => `/${path}` === routes.settlement);
    // A checkout that was opened meanwhile has entered the shop of the bag.
    if (!shopId && !wishes.latest.place && own.id && isPaying) {
      this.wish = undefined;
      return null;
    }
    this.hideLoading();
    const shop = code === 0 ? answer.data : undefined;
    if (code === 0 || code === codes.noShopInCity) this.isFirst = false;
    if (this.isFirst) {
      this.host.after(Math.max(0, askedAt + firstLoadTimeout - Date.now()), () => {
        if (!isLatest()) return;
        this.isFirst = false;
        void this.start();
      });
    }
    // Otherwise, a link or a past order would lead to a shop that has closed for good again and again.
    if (!shop && wishes.latest.place?.shopId && !isObstacle(answer) && !this.isSilent(code)) {
      tell(menuTexts.shopIsGone, 3000);
      wishes.giveUp();
      void this.start();
      return null;
    }
    if (shop) {
      const isAsked = this.askedAbout === shop.id;
      wishes.enter(shop, isParty || isAsked ? { isParty } : undefined);
    }
    this.showShop(shop, answer);
    // The customer stays in a shop whose menu was given up when they chose the refused one.
    const isStuck = this.isSilent(code) && this.isOfOtherShop && shopId !== this.bags.shop.id;
    if (isStuck) void this.start();
    if (!shop) return null;
    this.tellAbout(shop);
    const { shopId: scannedShopId, qrcodeId } = wishes.latest.code ?? {};
    if (scannedShopId && qrcodeId) void this.scanQrcodePoint(qrcodeId, shop.id);
    wishes.latest.code = undefined;
    // For an unknown shop the server returns the nearest one, which has another menu.
    if (shopId && shop.id !== shopId) {
      void this.loadMenu(shop.id, Promise.resolve(shop), this.awaitsShop(shop.id));
    }
    return shop;
  }

  private isSilent = (code: number) => codes.silent.includes(code) && !!this.bags.shop.id;

  @action private showShop(shop: ShopRecord | undefined, answer: ApiResponse) {
    const code = Number(answer.code);
    this.curCityNoShop = code === codes.noShopInCity;
    if (shop) {
      this.shopFailure = undefined;
      this.isPlaceUnknown = false;
      return;
    }
    this.loading = false;
    const isSilent = this.isSilent(code);
    if (this.curCityNoShop || isSilent) this.host.wishes.giveUp();
    const before = this.shopFailure;
    const failure = isObstacle(answer) ? answer : anyFailure;
    this.shopFailure = this.curCityNoShop || isSilent ? undefined : failure;
    if (isSilent && !this.products.length) {
      this.outcome = { shopId: this.bags.shop.id, emptiness: 'failed' };
    }
    if (!before || !this.shopFailure || this.isOutOfDate) return;
    const { common_reload_failed } = LangStore.getLang(this.host.stores.user.lang, 'index');
    void UiFeedback.showToast({ title: common_reload_failed ?? '' });
  }

  private tellAbout(shop: ShopRecord) {
    const { tips, wishes, isInView } = this.host;
    this.host.after(tipsDelay, () => {
      // If another page is open, the notices wait until the customer returns.
      if (!tips.isAgreementAsked && isInView()) tips.showState();
    });
    if (this.askedAbout !== shop.id) this.askAbout(shop.id);
    void tips.showBoxes(shop, wishes.latest.code?.tips);
    const { id: shop_id, name: shop_name } = shop;
    Analytics.postUserBase({ type: 'show', data: { shop_id, shop_name, action_type: 'menu' } });
  }

  /** Requests the notices for this customer and shop. */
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
    const { id } = await this.host.stores.user.identify();
    const data = {
      sales_plat: 'rn',
      storeId_var: shopId,
      user_id: id || '',
      qr_code_id: qrcodeId,
    };
    track(IEventName.QRCODE, '扫二维码进入小程序', data);
  }

  // Its menu

  private async getMenu(
    shopId: number,
    shopLoad: Promise<ShopRecord | null>,
    ads: Promise<void>,
    isAwaited: () => boolean,
  ) {
    const { isParty } = this.host;
    const isLatest = this.host.awaits('menu');
    await settleOrders();
    const answer = await getStoreMenu({ shopId, menuType: isParty });
    // Ads come first. Later ones would move the products, so they stay hidden until the customer returns.
    if (this.loading) await soon(ads, undefined, adsTimeout);
    // Prices and buttons depend on the shop, which may still be loading.
    if (this.bags.shop.id !== shopId && !(await shopLoad)) return;
    if (!isAwaited() || (answer.code !== 0 && !isLatest())) return;
    this.hideLoading();
    // Another shop's menu can have the same hash.
    if (shopId !== this.lastMenu.shopId) this.distrust();
    this.showMenu(answer, shopId);
    void this.applyMenu(shopId, Number(answer.code), shopLoad, isAwaited);
  }

  /** Does what waits for the menu, and checks the bag against it. */
  private async applyMenu(
    shopId: number,
    code: number,
    shopLoad: Promise<ShopRecord | null>,
    isAwaited: () => boolean,
  ) {
    const shop = await shopLoad;
    if (!isAwaited() || !shop) return;

    const { isParty } = this.host;
    if (code === 0) await this.fulfilWishes(shopId);
    // What is in the bag waits for a shop that is open.
    if (code === codes.opensSoon) return;
    const { bags, products } = this;
    const { activities } = this.bag;
    if ((code === 0 && hasProducts(products)) || codes.noMenu.includes(code)) {
      const isInUse = !this.host.isInView();
      const options = { activities: activities.memberActivities, isParty, isInUse };
      void bags.checkShoppingBagList(shopId, products, options);
    }
    void bags.getRedemptionsActivity({ isParty });
  }

  /** Handles requests from other pages that need the menu. */
  private async fulfilWishes(shopId: number) {
    const { memberActivities } = this.bag.activities;
    if (!this.host.isParty) {
      await this.bags.checkOneMoreOrder(shopId, this.products, memberActivities);
    }
    this.host.onMenu();
  }

  @action private showMenu(answer: ApiResponse<MenuReply>, shopId: number) {
    const code = Number(answer.code);
    this.loading = false;
    for (const change of this.held.splice(0)) change();
    // Ads and notices of the shop before don't stay until this shop's arrive.
    if (this.shownAds.shopId !== shopId) this.showAds();
    if (this.news.shopId !== shopId) this.news = {};
    this.outcome = { shopId };
    if (code !== 0 || !answer.data) {
      this.menuHashCode = undefined;
      if (isObstacle(answer)) {
        this.outcome = { shopId, failure: answer };
        return;
      }
      const hasNone = codes.noMenu.includes(code);
      const opensSoon = code === codes.opensSoon;
      this.outcome = {
        shopId,
        emptiness: hasNone || opensSoon ? 'none' : 'failed',
        opensSoon: hasNone ? undefined : opensSoon,
        reason: reasonOf(answer),
      };
      this.categories = [];
      this.products = [];
      this.soldOutList = {};
      return;
    }
    this.lastMenu = {
      shopId,
      wanted: this.wanted,
      at: Date.now(),
      isForGuests: !this.host.stores.user.isMember,
    };
    const { hash_code } = answer.data;
    if (hash_code && hash_code === this.menuHashCode && this.products.length) return;
    this.menuHashCode = hash_code;
    const data = new MenuData(answer.data, this.bags.shop.currency);
    const { activities } = this.bag;
    activities.setOrderActivities(data.actived);
    activities.setMemberActivities(data.memberActivities);
    this.comboData = data.combData;
    this.categories = data.menu;
    this.products = data.productsArr;
    if (!data.productsArr.length) this.outcome = { shopId, emptiness: 'none' };
    this.soldOutList = data.soldOutList;
  }

  /** Changes around a menu that is still loading. */
  private held: (() => void)[] = [];

  /** Shows a change together with the shop's menu, because phones take long to draw the page. */
  private show(shopId: number, change: () => void) {
    if (this.loading || this.outcome.shopId !== shopId) this.held.push(change);
    else runInAction(change);
  }

  // Notices and ads that can't be updated stay, unless they are another shop's.

  private async getNotices(shopId: number, isAwaited: () => boolean) {
    const { code, data } = await getStoreNotices({ shopId });
    if (!isAwaited() || (code !== 0 && shopId === this.news.shopId)) return;
    this.show(shopId, () => {
      this.news = { ...data, shopId };
    });
  }

  private async getAds(shopId: number, isAwaited: () => boolean) {
    const { data } = await getStoreAds({ shopId });
    const { hash_code: hash, shop_advertise } = data ?? {};
    const isNew = shop_advertise && hash !== this.shownAds.hash;
    if (!isAwaited() || (!isNew && shopId === this.shownAds.shopId)) return;
    this.show(shopId, () => this.showAds(shop_advertise, { shopId, hash }));
  }

  private showAds(ads: ShopAd[] = [], from: typeof this.shownAds = {}) {
    const share = ads.findLast(({ position }) => position === 'share');
    this.shownAds = from;
    this.ads = ads;
    this.viewProductsAds = sortAds(ads);
    this.shared = {
      title: share?.content ?? '',
      imageUrl: share?.image_url || AppConfig.shareImgURL,
    };
  }
}
