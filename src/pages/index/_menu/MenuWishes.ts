import { action, observable } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, isBusy } from '#/api/client';
import type { ShopRecord } from '#/api/records/shop';
import { askDeliveryShops } from '#/components/shop/delivery';
import type { RouteParams } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { MenuProductCache, type Wish } from '#/store/menu/menuProductCache';
import type { Stores } from '#/store/registry';

/** Parameters of a scanned code, or of a link to the menu. */
interface ScannedParam {
  shopId?: string;
  productId?: string;
  qrcodeId?: string;
  coupon_id?: string;
  tips?: string;
}

const wholeNumber = (value: unknown) =>
  /^\d+$/.test(String(value ?? '')) ? Number(value) : undefined;

const { BusySupportPreMade, SupportTakeaway, SupportAppointment } = ShopState;

const delivers = (shop: ShopRecord) =>
  [BusySupportPreMade, SupportTakeaway, SupportAppointment].includes(getShopState(shop, 1));

/** Requests to the menu from links, scanned codes and other pages. */
export class MenuWishes {
  /** Id of the scanned code whose coupons are offered. */
  @observable accessor couponId = 0;
  @observable accessor couponScans = 0;
  private readonly cache = MenuProductCache.getInstance();
  /** Group orders have a place of their own. */
  private readonly groupWish: Wish = {};

  constructor(
    private readonly stores: Stores,
    private readonly isParty: boolean,
  ) {}

  get latest() {
    return this.isParty ? this.groupWish : this.cache.wish;
  }

  /** The customer wants to go from this shop to another one, or doesn't know to which yet. */
  isLeaving(shopId: number) {
    const { place } = this.latest;
    return !!place && place.shopId !== shopId;
  }

  /** Returns whether there is a new request. */
  @action read(params: RouteParams['/pages/index/index']) {
    if (this.isParty) return false;
    const scanned = AppEvents.getInstance().inspirationParam;
    const code = scanned && typeof scanned === 'object' ? (scanned as ScannedParam) : undefined;
    const asked: ScannedParam = { ...params, ...code };
    const shopId = wholeNumber(asked.shopId);
    const productId = wholeNumber(asked.productId);
    const couponId = wholeNumber(asked.coupon_id);
    if (shopId) this.cache.want({ place: { shopId, address: null } });
    if (code) this.latest.code = code;
    if (productId) GetRoutePassParamSingleton().shareProductId = productId;
    if (couponId) {
      this.couponId = couponId;
      this.couponScans += 1;
    }
    params.shopId = undefined;
    params.productId = undefined;
    params.coupon_id = undefined;
    return !!code || !!shopId || !!productId;
  }

  /**
   * Returns the wished shop, otherwise the current one. Without an id, the nearest is meant. Returns undefined
   * if the customer chooses another place meanwhile, and the response if it can't be found out now.
   */
  async findShop(): Promise<{ id?: number; failure?: ApiResponse } | undefined> {
    const { shoppingBagStore: bags, user } = this.stores;
    const wish = this.latest;
    const { place } = wish;
    // The bag will be checked against the menu, so it has to be complete.
    await bags.restored;
    if (this.isParty) return { id: user.partyOrder?.shopId ?? bags.shop.id };
    if (place?.address && !place.shopId) {
      const answer = await askDeliveryShops(place.address);
      if (wish !== this.latest) return undefined;
      const shops = (answer.code === 0 && answer.data) || [];
      const { takeoutAddress } = bags.ownPlace ?? bags;
      const hasMoved = takeoutAddress === place.address;
      // A corrected address can still be in reach of the shop that the customer is in.
      const isKept = (shop: ShopRecord) => hasMoved && shop.id === this.ownShop.id;
      const shop = shops.find(isKept) ?? shops[0];
      // A corrected address stays a delivery, even if the shop is busy now.
      if (shop && (hasMoved || delivers(shop))) place.shopId = shop.id;
      else if (hasMoved && isBusy(answer.code)) return { failure: answer };
      else this.stay(hasMoved);
    }
    if (wish !== this.latest) return undefined;
    return wish.place ? { id: wish.place.shopId } : this.ownShop;
  }

  private get ownShop() {
    const { ownPlace, shop } = this.stores.shoppingBagStore;
    return ownPlace?.shop ?? shop;
  }

  /** Gives up a delivery that nobody brings. If the address in use has moved, pickup remains. */
  private stay(hasMoved: boolean) {
    this.latest.place = undefined;
    if (hasMoved) this.stores.shoppingBagStore.enterPlace(this.ownShop, null);
    const texts = LangStore.getLang(this.stores.user.lang, 'index');
    void UiFeedback.showToast({ title: texts.index_address_change_failed ?? '', duration: 3000 });
  }

  /** Called if the server knows no such place. */
  giveUp() {
    this.stores.shoppingBagStore.foundShopId = undefined;
    this.latest.place = undefined;
  }

  /** Makes a shop current, together with the wished way of ordering. */
  enter(shop: ShopRecord, options?: { isParty?: boolean }) {
    const { shoppingBagStore: bags } = this.stores;
    const wish = this.latest;
    const { place } = wish;
    if (!place) return void bags.setShop(shop, options);
    wish.place = undefined;
    // For an unknown shop the server returns the nearest one.
    const isMeant = !place.shopId || place.shopId === shop.id;
    const address = isMeant ? place.address : null;
    bags.enterPlace(shop, address, { isFound: !!address });
  }

  /** Product that another page wants to open. It is returned only once. */
  takeProduct() {
    const passed = GetRoutePassParamSingleton();
    const productId = wholeNumber(passed.shareProductId);
    passed.shareProductId = null;
    return productId;
  }
}
