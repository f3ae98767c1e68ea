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

/** What a scanned code, or a link to the menu, says. */
interface ScannedParam {
  shopId?: string;
  productId?: string;
  qrcodeId?: string;
  coupon_id?: string;
  tips?: string;
}

const wholeNumber = (value: unknown) =>
  /^\d+$/.test(String(value ?? '')) ? Number(value) : undefined;

/** What a link, a scanned code or another page wants of the menu. */
export class MenuWishes {
  /** Of the scanned code whose coupons are offered. */
  @observable accessor couponId = 0;
  @observable accessor couponScans = 0;
  /** Until the customer is in the shop that it names, or chooses another one. */
  scanned: ScannedParam = {};
  private linkedShopId?: number;

  constructor(
    private readonly stores: Stores,
    private readonly isParty: boolean,
  ) {}

  /** True: there is something new. */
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

  /** The customer has chosen another shop. */
  drop() {
    this.scanned = {};
    this.linkedShopId = undefined;
  }

  /** The customer is in a shop. The menu of a group order stays in that of its address, until the group moves. */
  forget() {
    this.scanned = {};
    if (!this.isParty) this.linkedShopId = undefined;
  }

  /** Of a scanned code, an order that is to be repeated, the address, or the current shop. Undefined: the nearest. */
  async chooseShop() {
    const { shoppingBagStore: bags } = this.stores;
    // The menu will be held against it.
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

  /** A product that another page wants to be opened here: told once. */
  takeProduct() {
    const passed = GetRoutePassParamSingleton();
    const productId = wholeNumber(passed.shareProductId);
    passed.shareProductId = null;
    return productId;
  }
}
