import { action, observable } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { askDeliveryShops } from '#/components/shop/delivery';
import type { RouteParams } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { MenuProductCache } from '#/store/menu/menuProductCache';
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

/** Requests to the menu from links, scanned codes and other pages. */
export class MenuWishes {
  /** Id of the scanned code whose coupons are offered. */
  @observable accessor couponId = 0;
  @observable accessor couponScans = 0;
  /** Kept until the customer is in the shop that it names, or chooses another one. */
  scanned: ScannedParam = {};
  private linkedShopId?: number;

  constructor(
    private readonly stores: Stores,
    private readonly isParty: boolean,
  ) {}

  /** Returns whether there is a new request. */
  @action read(params: RouteParams['/pages/index/index']) {
    const scanned = AppEvents.getInstance().inspirationParam;
    const isScanned = !!scanned && typeof scanned === 'object';
    if (isScanned) this.scanned = scanned as ScannedParam;
    const shopId = wholeNumber(params.shopId);
    if (shopId) this.linkedShopId = shopId;
    const couponId = wholeNumber(
      params.coupon_id ?? (isScanned ? this.scanned.coupon_id : undefined),
    );
    if (couponId) {
      this.couponId = couponId;
      this.couponScans += 1;
    }
    const productId = wholeNumber(
      params.productId ?? (isScanned ? this.scanned.productId : undefined),
    );
    if (productId) GetRoutePassParamSingleton().shareProductId = productId;
    params.shopId = undefined;
    params.productId = undefined;
    params.coupon_id = undefined;
    return isScanned || !!shopId || !!productId;
  }

  /** Called when the customer has chosen another shop. */
  drop() {
    this.scanned = {};
    this.linkedShopId = undefined;
  }

  /** Called once a shop has loaded. Group orders stay in the shop of their address. */
  forget() {
    this.scanned = {};
    if (!this.isParty) this.linkedShopId = undefined;
  }

  /** Shop of a scanned code, a repeated order, the address or the bag; undefined: the nearest. */
  async chooseShop() {
    const { shoppingBagStore: bags } = this.stores;
    // The bag will be checked against the menu, so it has to be complete.
    await bags.restored;
    const again = await this.shopOfOrderAgain();
    const named = wholeNumber(this.scanned.shopId) || again || this.linkedShopId;
    return named || bags.shop.id || undefined;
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
      this.stores.shoppingBagStore.setTakeoutAddress(address);
      return shop.id;
    }
    const texts = LangStore.getLang(this.stores.user.lang, 'index');
    void UiFeedback.showToast({ title: texts.index_address_change_failed ?? '', duration: 3000 });
    return undefined;
  }

  /** Product that another page wants to open. It is returned only once. */
  takeProduct() {
    const passed = GetRoutePassParamSingleton();
    const productId = wholeNumber(passed.shareProductId);
    passed.shareProductId = null;
    return productId;
  }
}
