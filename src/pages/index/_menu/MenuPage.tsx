import { action, observable, observableRef, reaction, runInAction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics, track } from '#/api/analytics';
import { type ApiResponse, noAnswer } from '#/api/client';
import type { ShopAd } from '#/api/records/ad';
import type { MenuReply } from '#/api/records/menu';
import type { ShopNotices, ShopRecord } from '#/api/records/shop';
import { getClosetStore, getStoreAds, getStoreMenu, getStoreNotices } from '#/api/shop';
import { RedemptionSelect } from '#/components/bag/RedemptionSelect';
import { ShoppingBag } from '#/components/bag/ShoppingBag';
import { ShoppingBagDetail } from '#/components/bag/ShoppingBagDetail';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { FallingEffectOverlay } from '#/components/menu/FallingEffectOverlay';
import type { ProductAdEntry } from '#/components/menu/ListAds';
import { anchorOf } from '#/components/menu/listLayout';
import { MenuAgreementModal } from '#/components/menu/MenuAgreementModal';
import { MenuHeader } from '#/components/menu/MenuHeader';
import { MenuSearch } from '#/components/menu/MenuSearch';
import { OpenScreenCoupons } from '#/components/menu/OpenScreenCoupons';
import { PartyTypeModal } from '#/components/menu/PartyTypeModal';
import { MenuProductList } from '#/components/menu/ProductList';
import { QrCouponsModal } from '#/components/menu/QrCouponsModal';
import { ShopFeverTip } from '#/components/menu/ShopFeverTip';
import { ShopStateTip } from '#/components/menu/ShopStateTip';
import { ShopStatusModal } from '#/components/menu/ShopStatusModal';
import {
  CityNoStoreView,
  ComingSoonStoreView,
  LocationAccessTip,
  MenuLoadingView,
  NoMenuView,
} from '#/components/menu/StateViews';
import { StoreHeader } from '#/components/menu/StoreHeader';
import { StoreNotices } from '#/components/menu/StoreNotices';
import { ProductDetailPanel } from '#/components/sheet/ProductDetailPanel';
import { askDeliveryShops } from '#/components/shop/delivery';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import type { ShareMessage } from '#/framework/page';
import { currentPages } from '#/framework/stack';
import { FailedPage } from '#/kit/FailedPage';
import { MaintainPage } from '#/kit/MaintainPage';
import { reasonOf } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import {
  type MenuCategoryEntry,
  MenuData,
  type MenuProductRow,
  type MenuSection,
} from '#/rules/menu/menuData';
import type { ComboCategory } from '#/rules/menu/productDetail';
import { locationOf } from '#/rules/shop/position';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { MenuProductCache, showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { soon } from '#/utils/asyncUtil';
import { PartyStart } from './PartyStart';
import { heightOfAds, sortAds } from './productAds';
import { ShopTips } from './ShopTips';
import { StaffCardStrip } from './StaffCardStrip';

/** What a scanned code, or a link to the menu, says. */
interface ScannedParam {
  shopId?: string;
  productId?: string;
  qrcodeId?: string;
  coupon_id?: string;
  tips?: string;
}

const codes = {
  noShopInCity: 1206,
  opensSoon: 1125,
  noMenu: [1202, 1703],
  busy: [500001, 500002, 503001],
  /** Shown by the login gate, or nothing to show. */
  silent: [1207, 1002, 401],
};
/** Nobody can make anything of what the server said. */
const anyFailure: ApiResponse = { code: 500000 };
const firstLoadPatience = 6000;
const locationPatience = 800;
/** The menu is held back so long for what stands above it. */
const newsPatience = 800;
const tipsDelay = 400;
const openShared = 1200;
/** Whoever stays on the menu for as long sees it no younger. */
const menuLasts = 60_000;

const wholeNumber = (value: unknown) =>
  /^\d+$/.test(String(value ?? '')) ? Number(value) : undefined;

/** The ordering screen: a shop, its menu, and the bag. */
export class MenuPage extends Page<RouteParams['/pages/index/index']> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  /** The menu of a group order. */
  protected get isParty() {
    return false;
  }

  @observable accessor loading = true;
  @observable accessor isLocating = false;
  @observable accessor curCityNoShop = false;
  @observable accessor curShopIsComingSoon = false;
  @observable accessor showNetworkBlockTip = false;
  @observableRef private accessor networkFailure = anyFailure;
  @observable accessor isShowRnPermissionPop = false;
  @observable accessor isShowSearch = false;
  @observable accessor isShowCard = true;
  @observable accessor showAgreementBox = false;
  @observable accessor initTakeawayStatus = 0;
  /** Of the scanned code whose coupons are offered. */
  @observable accessor couponId = 0;
  @observableRef accessor menu: MenuCategoryEntry[] = [];
  @observableRef accessor products: MenuSection[] = [];
  @observableRef accessor soldOutList: Record<number, MenuProductRow[]> = {};
  @observableRef accessor news: ShopNotices = {};
  @observableRef accessor ads: ShopAd[] = [];
  @observableRef accessor viewProductsAds: ProductAdEntry[] = [];
  @observableRef accessor comboData: ComboCategory | null = null;
  /** Why there is nothing in the menu. */
  @observable accessor emptiness: 'none' | 'failed' | undefined;
  /** What the server said of it. */
  @observable accessor reason: string | undefined;
  /** The latest answer of a server that is too busy. */
  @observableRef accessor shopMaintainResData: ApiResponse | null = null;
  @observableRef accessor menuMaintainResData: ApiResponse | null = null;

  readonly party = new PartyStart(this, () => this.isInView);
  private readonly tips = new ShopTips(
    this,
    () => this.isInView,
    this.isParty,
    action((isWanted) => {
      this.showAgreementBox = isWanted;
    }),
  );

  private menuHashCode: unknown = 0;
  /** Whose menu was told last, and when. */
  private told = { shopId: 0, at: 0 };
  /** The customer has left for a page over the tabs, such as the checkout: what they did there can change the menu. */
  private wasCovered = false;
  /** The shop about which the server was asked in this load. */
  private askedAbout?: number;
  /** The language of this load. */
  private askedIn?: string;
  private adsHash: unknown;
  private isFirstLoad = true;
  /** From a scanned code or a link, until the customer is in the shop that it names or chooses another one. */
  private scanned: ScannedParam = {};
  private linkedShopId?: number;
  private isPartyChecked = false;
  private cardShopId?: number;
  private shared = { title: '', imageUrl: AppConfig.shareImgURL };

  override componentDidMount() {
    const { events } = AppEvents.getInstance();
    this.listen(events.on(eventNames.refreshMenu, () => this.isCurrent && this.refreshMenu()));
    // A shop can bring another language along, also while it is waited for: all is asked for again.
    const follow = reaction(
      () => this.user.lang,
      () => {
        this.menuHashCode = 0;
        if (!this.isCurrent) return;
        if (!this.loading || this.askedIn !== LangStore.wanted) void this.fetchData();
      },
    );
    this.listen({ remove: follow });
    // Its offers to members belong to whoever it was asked for, at their level.
    const forget = reaction(
      () => {
        const { level, star_level } = this.user.userInfo;
        return `${this.user.customerId} ${level} ${star_level}`;
      },
      () => {
        this.menuHashCode = 0;
      },
    );
    this.listen({ remove: forget });
    this.readWishes();
    void this.fetchData();
  }

  @action override componentDidShow() {
    const way = GetRoutePassParamSingleton().getIndexTakeawayStatus();
    if (way !== null) this.initTakeawayStatus = Number(way) || 0;
    if (this.readWishes()) void this.fetchData();
    else if (!this.loading) void this.fetchData({ isReturn: true });
    this.checkCardStatus();
  }

  override componentDidHide() {
    this.wasCovered = currentPages().length > 1;
    if (this.shoppingBagStore.bagOf(this.isParty).isShowDetail) {
      this.shoppingBagStore.toggleDetail(this.isParty);
    }
  }

  override onPullDownRefresh() {
    void UiFeedback.showLoading({ title: this.texts('index').common_loading });
    return this.fetchData();
  }

  override onShareAppMessage(): ShareMessage {
    const { title, imageUrl } = this.shared;
    return { title: title || this.texts('index').index_share_content, path: routes.menu, imageUrl };
  }

  /** False below a group order, whose shop isn't that of this menu. */
  private get isCurrent() {
    return this.isParty || !this.shoppingBagStore.ownPlace;
  }

  /** The customer is in another shop. */
  @action private refreshMenu() {
    this.forgetWishes();
    this.linkedShopId = undefined;
    this.tips.rearm();
    this.after(500, () => this.tips.showBusyPreMadeModal(true));
    this.loading = true;
    void this.fetchData();
  }

  // Which shop

  async fetchData({ isReturn = false } = {}) {
    UiFeedback.hideLoading();
    const startedAt = Date.now();
    const shopId = await this.chooseShop();
    this.askedIn = LangStore.wanted;
    const isAwaited = this.awaitsShop(shopId ?? 'nearest');
    const location = this.findLocation();
    runInAction(() => {
      this.isLocating = !shopId;
    });
    this.askedAbout = undefined;
    if (shopId) {
      const isKnown = isReturn && shopId === this.shoppingBagStore.shop.id;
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
      this.isShowRnPermissionPop = true;
    });
    if (!place) return;
    const shop = await this.getShop(undefined, place, isAwaited);
    if (!shop) return;
    this.loadMenu(shop.id, Promise.resolve(shop), this.awaitsShop(shop.id));
    this.reportLoaded(startedAt, shop);
  }

  /** Until the page asks for another one, or for the same in another language. */
  private awaitsShop(shopId: number | 'nearest') {
    return this.awaits('shop', `${shopId} ${this.askedIn}`);
  }

  private get isMenuFresh() {
    const { isChecked } = this.shoppingBagStore.bagOf(this.isParty);
    const { shopId, at } = this.told;
    const isPresent = shopId === this.shoppingBagStore.shop.id && Date.now() - at < menuLasts;
    return !!this.menuHashCode && isPresent && isChecked && !this.wasCovered;
  }

  /** The menu stays, and with it what the bag was held against, unless the shop now sells otherwise. */
  private async keepMenu(
    shopId: number,
    shopLoad: Promise<ShopRecord | null>,
    isAwaited: () => boolean,
  ) {
    const stateOf = (shop: Partial<ShopRecord>) => [getShopState(shop, 0), getShopState(shop, 1)];
    const before = String(stateOf(this.shoppingBagStore.shop));
    const shop = await shopLoad;
    if (!shop || !isAwaited()) return;
    if (String(stateOf(shop)) === before) await this.fulfilWishes(shopId);
    else this.loadMenu(shopId, shopLoad, isAwaited);
  }

  private loadMenu(shopId: number, shop: Promise<ShopRecord | null>, isAwaited: () => boolean) {
    const news = Promise.all([this.getNotices(shopId, isAwaited), this.getAds(shopId, isAwaited)]);
    void this.getMenu(shopId, shop, soon<unknown>(news, undefined, newsPatience), isAwaited);
  }

  /** Of a scanned code, else of an order that is to be repeated, the address, the current shop, or the bag. */
  private async chooseShop() {
    await this.shoppingBagStore.restored;
    const again = await this.shopOfOrderAgain();
    const named = wholeNumber(this.scanned.shopId) || again || this.linkedShopId;
    if (named) return named;
    const { shop, shoppingBagList } = this.shoppingBagStore;
    return shop.id || shoppingBagList[0]?.shopId || undefined;
  }

  /** True: there is something new. */
  private readWishes() {
    const scanned = AppEvents.getInstance().inspirationParam;
    const isScanned = !!scanned && typeof scanned === 'object';
    if (isScanned) this.scanned = scanned as ScannedParam;
    const shopId = wholeNumber(this.params.shopId);
    if (shopId) this.linkedShopId = shopId;
    const couponId = wholeNumber(this.params.coupon_id ?? this.scanned.coupon_id);
    if (couponId) this.offerCoupons(couponId);
    const productId = wholeNumber(
      this.params.productId ?? (isScanned ? this.scanned.productId : undefined),
    );
    if (productId) GetRoutePassParamSingleton().shareProductId = productId;
    this.params.shopId = undefined;
    this.params.productId = undefined;
    this.params.coupon_id = undefined;
    return isScanned || !!shopId || !!productId;
  }

  @action private offerCoupons(couponId: number) {
    this.couponId = couponId;
  }

  /** The menu of a group order stays in the shop of its address, until the group moves. */
  private forgetWishes() {
    this.scanned = {};
    if (!this.isParty) this.linkedShopId = undefined;
  }

  private async shopOfOrderAgain() {
    const { oneMoreOrderItems: items, oneMoreOrderAddress: address } =
      MenuProductCache.getInstance().getOMOItems();
    if (!items?.length) return undefined;
    if (!address) return items[0]?.shopId;
    const { code, data } = await askDeliveryShops(address);
    const shop = code === 0 ? data?.[0] : undefined;
    const { BusySupportPreMade, SupportTakeaway, SupportAppointment } = ShopState;
    const delivers = [BusySupportPreMade, SupportTakeaway, SupportAppointment];
    if (shop && delivers.includes(getShopState(shop, 1))) {
      this.shoppingBagStore.setTakeoutAddress(address);
      return shop.id;
    }
    const title = this.texts('index').index_address_change_failed ?? '';
    void UiFeedback.showToast({ title, duration: 3000 });
    return undefined;
  }

  /** "longitude,latitude"; empty: nobody knows. */
  private async findLocation() {
    const fix = await LocationAdapter.getLocation();
    if (!fix) return '';
    const { longitude, latitude } = fix;
    this.user.setUserLocation({ longitude, latitude });
    return locationOf(fix);
  }

  /** Makes the shop current. Null: there is none, or the customer has gone to another one. */
  private async getShop(shopId: number | undefined, location: string, isAwaited: () => boolean) {
    if (this.isFirstLoad) {
      this.after(firstLoadPatience, () => {
        if (!this.isFirstLoad) return;
        this.isFirstLoad = false;
        void this.fetchData();
      });
    }
    const isLatest = this.awaits('closest');
    const answer = await getClosetStore({ shopId, location });
    const code = Number(answer.code);
    // The answer to an earlier call counts, but not its failure.
    if (!isAwaited() || (code !== 0 && !isLatest())) return null;
    UiFeedback.hideLoading();
    if (code === 0 || code === codes.noShopInCity) this.isFirstLoad = false;
    const shop = code === 0 ? answer.data : undefined;
    if (shop) {
      const isAsked = this.askedAbout === shop.id;
      const options = this.isParty || isAsked ? { isParty: this.isParty } : undefined;
      void this.shoppingBagStore.setShop(shop, options);
    }
    const isBusy = codes.busy.includes(code);
    const isSilent = codes.silent.includes(code) && !!this.shoppingBagStore.shop.id;
    const isKnown = !!shop || isBusy || code === codes.noShopInCity || isSilent;
    runInAction(() => {
      this.shopMaintainResData = isBusy ? answer : null;
      this.curCityNoShop = code === codes.noShopInCity;
      if (shop) {
        this.curShopIsComingSoon = this.shoppingBagStore.shopIsComingSoon;
        this.isShowRnPermissionPop = false;
      } else this.loading = false;
      if (!isKnown && this.showNetworkBlockTip) {
        void UiFeedback.showToast({ title: this.texts('index').common_reload_failed ?? '' });
      }
      this.showNetworkBlockTip = !isKnown;
      this.networkFailure = code === noAnswer ? answer : anyFailure;
    });
    if (!shop) return null;
    this.tellAbout(shop);
    const { shopId: scannedShopId, qrcodeId } = this.scanned;
    if (scannedShopId && qrcodeId) void this.scanQrcodePoint(qrcodeId, shop.id);
    this.forgetWishes();
    // Nobody knows the shop that was asked for: the server names the nearest, whose menu is another.
    if (shopId && shop.id !== shopId) {
      this.loadMenu(shop.id, Promise.resolve(shop), this.awaitsShop(shop.id));
    }
    return shop;
  }

  private tellAbout(shop: ShopRecord) {
    this.after(tipsDelay, () => {
      // Whoever has gone to another page is told when they are back.
      if (!this.showAgreementBox && this.isInView) this.tips.showState();
    });
    if (this.askedAbout !== shop.id) this.askAbout(shop.id);
    void this.tips.showBoxes(shop, this.scanned.tips);
    const { id: shop_id, name: shop_name } = shop;
    Analytics.postUserBase({ type: 'show', data: { shop_id, shop_name, action_type: 'menu' } });
  }

  /** What the server has to say to this customer in this shop. */
  private askAbout(shopId: number, isMenuFresh = false) {
    this.askedAbout = shopId;
    void this.tips.checkShopBeforeClosed(shopId);
    if (isMenuFresh) return;
    void this.tips.checkBindState();
    void this.user.refreshUser();
  }

  private reportLoaded(startedAt: number, shop: ShopRecord | null) {
    const data = {
      loadTime_var: (Date.now() - startedAt) / 1000,
      ...(shop && { storeId_var: String(shop.id), storeName_var: shop.name }),
    };
    track(IEventName.LOAD_SUCCEDD, '小程序首页加载完成', data);
  }

  private async scanQrcodePoint(qrcodeId: string, shopId: number) {
    if (!this.user.userInfo.id) await this.user.refreshUser();
    const data = {
      sales_plat: 'rn',
      storeId_var: shopId,
      user_id: this.user.userInfo.id || '',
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
    const isLatest = this.awaits('menu');
    const answer = await getStoreMenu({ shopId, menuType: this.isParty });
    // Notices and ads have their place before the first product is seen: none moves away under the finger.
    if (this.loading) await news;
    // Its prices and buttons need the shop; one that is current already needn't be waited for.
    if (this.shoppingBagStore.shop.id !== shopId) await shopLoad;
    if (!isAwaited() || (answer.code !== 0 && !isLatest())) return;
    UiFeedback.hideLoading();
    this.showMenu(answer);
    this.told = { shopId, at: Date.now() };
    const shop = await shopLoad;
    if (!isAwaited() || !shop) return;

    const code = Number(answer.code);
    if (code === 0) await this.fulfilWishes(shopId);
    const { shoppingBagStore: bags, products, isParty } = this;
    const { activities } = bags.bagOf(isParty);
    // An answer without products is no menu: nothing leaves the bag for it.
    const hasNone = code === codes.opensSoon || codes.noMenu.includes(code);
    if (products.length || hasNone) {
      const options = { activities: activities.memberActivities, isParty };
      void bags.checkShoppingBagList(shopId, products, options);
    }
    void bags.getRedemptionsActivity({ isParty });
  }

  /** What the customer has asked for elsewhere, and needs the menu. */
  private async fulfilWishes(shopId: number) {
    const { shoppingBagStore: bags, products, isParty } = this;
    const { memberActivities } = bags.bagOf(isParty).activities;
    await bags.checkOneMoreOrder(shopId, products, memberActivities);
    this.checkPartyOrder();
    this.openSharedProduct();
  }

  @action private showMenu(answer: ApiResponse<MenuReply>) {
    const code = Number(answer.code);
    this.loading = false;
    this.menuMaintainResData = codes.busy.includes(code) ? answer : null;
    if (code !== 0 || !answer.data) {
      this.menuHashCode = 0;
      if (codes.busy.includes(code)) return;
      const hasNone = codes.noMenu.includes(code);
      const opensSoon = code === codes.opensSoon;
      if (!hasNone) this.curShopIsComingSoon = opensSoon;
      this.emptiness = hasNone || opensSoon ? 'none' : 'failed';
      this.reason = reasonOf(answer);
      this.menu = [];
      this.products = [];
      this.soldOutList = {};
      return;
    }
    const { hash_code } = answer.data;
    if (hash_code && hash_code === this.menuHashCode) return;
    this.menuHashCode = hash_code;
    const data = new MenuData(answer.data, this.shoppingBagStore.shop.currency);
    const { activities } = this.shoppingBagStore.bagOf(this.isParty);
    activities.setOrderActivities(data.actived);
    activities.setMemberActivities(data.memberActivities);
    this.comboData = data.combData;
    this.menu = data.menu;
    this.products = data.productsArr;
    this.emptiness = data.productsArr.length ? undefined : 'none';
    this.soldOutList = data.soldOutList;
  }

  /** A link can ask for a group order, and so can another page. */
  private checkPartyOrder() {
    const isAsked = !this.isPartyChecked && this.params.partyOrder === 'auto';
    if (!isAsked && !this.user.autoPartyOrder) return;
    this.isPartyChecked = true;
    this.user.setAutoPartyOrder(false);
    void this.party.clickPartyButton();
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

  // Around the list

  @action handleToggleSearch = (open: boolean) => {
    this.isShowSearch = open;
  };

  /** Scrolls the menu to a product, or to what the anchor names. */
  onProductPositioning = (productId: number, anchor?: string) => {
    const { events } = AppEvents.getInstance();
    const hidden = anchor || !productId ? undefined : this.foldedCategoryOf(productId);
    if (hidden === undefined) {
      events.trigger(eventNames.rnOnProductPostioning, anchor ?? anchorOf(productId, true));
      return;
    }
    const place = { category_id: hidden, product_id: productId };
    events.trigger(eventNames.openCategorySoldOutMore, place);
  };

  /** Of what is sold out, only the first of a category is seen. */
  private foldedCategoryOf(productId: number) {
    return this.products.find(({ id }) =>
      this.soldOutList[id]?.slice(1).some((row) => row.id === productId),
    )?.id;
  }

  /** A product that another page wants to be opened here. */
  private openSharedProduct() {
    const passed = GetRoutePassParamSingleton();
    const productId = wholeNumber(passed.shareProductId);
    passed.shareProductId = null;
    if (!productId) return;
    this.after(openShared, () => {
      this.onProductPositioning(productId);
      showSelectSpecificationView({ productId });
    });
  }

  @action private checkCardStatus() {
    const { id } = this.shoppingBagStore.shop;
    if (id !== this.cardShopId && this.cardShopId !== undefined) this.isShowCard = true;
    this.cardShopId = id;
  }

  @action private closeCard = () => {
    this.isShowCard = false;
  };

  @action private leaveLocationTip = () => {
    this.isShowRnPermissionPop = false;
  };

  /** What else there is to tell has waited for it. */
  private acceptAgreement = () => {
    this.tips.agreementSure();
    this.tips.showState();
  };

  @action private reload = () => {
    this.loading = !this.products.length;
    void this.fetchData();
  };

  render() {
    const { isParty, products, news, party, isShowSearch } = this;
    const { notice = [], license = [], attachments = [], activity_texts = [] } = news;
    const { shop, takeoutAddress, shopIsInService, shopIsOnlyTakeaway } = this.shoppingBagStore;
    const banners = this.ads.filter(({ position }) => position === 'index');
    const effects = this.ads.filter(({ position }) => position === 'special-effect');
    const isFestive = shopIsInService && !shopIsOnlyTakeaway && !this.loading;
    const toggle = this.handleToggleSearch;
    const needCode = this.params.needCode === '1';
    const busy = this.shopMaintainResData ?? this.menuMaintainResData;
    return (
      <LoginWrapper>
        <View style={styles.page}>
          <MenuHeader
            isParty={isParty}
            isShowSearch={isShowSearch}
            handleToggleSearch={toggle}
            curCityNoShop={this.curCityNoShop}
            clickPartyButton={party.onClickPartyButton}
          />
          <StoreHeader
            isParty={isParty}
            isShowSearch={isShowSearch}
            handleToggleSearch={toggle}
            notices={notice}
            initTakeawayStatus={this.initTakeawayStatus}
          />
          {attachments.length && !this.loading && this.isShowCard ? (
            <StaffCardStrip onClose={this.closeCard} />
          ) : null}
          {this.emptiness === 'failed' ? (
            <FailedPage reason={this.reason} retry={this.reload} />
          ) : null}
          {this.emptiness === 'none' ? <NoMenuView /> : null}
          {this.emptiness ? null : (
            <MenuProductList
              // Another shop's menu begins at its top.
              key={shop.id}
              menu={this.menu}
              products={products}
              soldOutList={this.soldOutList}
              viewProductsAds={this.viewProductsAds}
              adsTotalHeight={heightOfAds(this.viewProductsAds)}
              banners={banners}
              onProductPositioning={this.onProductPositioning}
              isParty={isParty}
            />
          )}
          <StoreNotices
            isParty={isParty}
            licenses={license}
            notices={notice}
            attachments={attachments}
            orderActivityContents={activity_texts}
          />
          <ShopFeverTip />
          <ShopStateTip />
          <ShoppingBagDetail isParty={isParty} needCode={needCode} />
          <RedemptionSelect products={products} isParty={isParty} needCode={needCode} />
          <ShoppingBag isParty={isParty} needCode={needCode} products={products} />
          {isShowSearch ? (
            <MenuSearch
              products={products}
              onProductPositioning={this.onProductPositioning}
              handleToggleSearch={toggle}
            />
          ) : null}
          <ProductDetailPanel isParty={isParty} />
          <ShopStatusModal
            shop={this.showAgreementBox ? undefined : shop}
            orderState={takeoutAddress ? 1 : 0}
            comboData={this.comboData}
          />
          {isParty ? null : <OpenScreenCoupons />}
          <QrCouponsModal couponId={this.couponId} />
          <MenuAgreementModal show={this.showAgreementBox} sureAction={this.acceptAgreement} />
          {this.curShopIsComingSoon ? <ComingSoonStoreView /> : null}
          {this.isShowRnPermissionPop ? (
            <LocationAccessTip
              handleCloseRnPremissToSetting={this.leaveLocationTip}
              handleRedierctChooseStore={() => {
                this.leaveLocationTip();
                Navigator.to(routes.chooseShop);
              }}
            />
          ) : null}
          {this.curCityNoShop ? <CityNoStoreView /> : null}
          <MenuLoadingView
            loading={this.loading}
            isLocating={this.isLocating}
            retry={this.reload}
          />
          {this.showNetworkBlockTip ? (
            <MaintainPage result={this.networkFailure} reFetchData={this.reload} />
          ) : null}
          {busy ? <MaintainPage result={busy} reFetchData={this.reload} /> : null}
          <PartyTypeModal
            shop={shop.id ? shop : null}
            takeoutAddress={takeoutAddress}
            showPartModel={party.showPartModel}
            hidePartTypeModel={party.hidePartTypeModel}
            clickSelfPart={party.clickSelfPart}
            clickTakeawayPart={party.clickTakeawayPart}
          />
          {isFestive && effects.length ? (
            <FallingEffectOverlay data={effects} update={shop.id ?? 0} />
          ) : null}
        </View>
      </LoginWrapper>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: '#fff' },
});
