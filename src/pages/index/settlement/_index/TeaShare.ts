import {
  action,
  compareStructural,
  computed,
  observable,
  observableRef,
  reaction,
  runInAction,
} from 'mobx';
import { Navigator } from '../../../../adapter/navigate';
import { getOrderUsableCoupon } from '../../../../api/member';
import { getOrderCount } from '../../../../api/order';
import type { DeliveryAddress } from '../../../../api/records/address';
import type { QueueEstimate } from '../../../../api/records/checkout';
import type { OrderCoupon } from '../../../../api/records/coupon';
import { AppConfig } from '../../../../config/appConfig';
import { routes } from '../../../../config/routes';
import { url } from '../../../../framework/address';
import { getStorage, setStorage } from '../../../../platform/storageUtil';
import { getDeliveryFee } from '../../../../store/bag/deliveryFee';
import { isProduct, type TeaBagItem } from '../../../../store/bag/records';
import { LangStore } from '../../../../store/lang';
import { couponQueryOf } from '../_utils/couponQuery';
import { tell } from '../_utils/feedback';
import { valueIds } from '../_utils/orderForms';
import { priceTeaOrder } from '../_utils/prices';
import { type ModeType, modeType } from '../_utils/records';
import type { Checkout } from './context';
import { PickupTimes } from './PickupTimes';

const { localStorageKeys: keys, isAomen, isChina, isHKshop, isJapan } = AppConfig;
const { STORE, TAKEOUT, CANTEEN } = modeType;

const noQueue: QueueEstimate = {
  mins: 0,
  takeaway_mins: 80,
  total_orders: 1,
  total_cups: 1,
  expect_cups: 0,
  efficiency: 0,
  wait_time: 0,
  expect_time: 0,
  shop_limit_time: 0,
};

const text = (stored: unknown) => (typeof stored === 'string' ? stored : undefined);

/** The drinks of the order: how they come to the customer, when, and what they cost. */
export class TeaShare {
  /** In Japan it tells drinking there from taking away. */
  @observable accessor mode: ModeType;
  /** Where they were delivered last, also while they are picked up. */
  @observableRef accessor zolveaAddress: DeliveryAddress | null;
  @observableRef accessor zolveaCoupons: OrderCoupon[] = [];
  /** Coupons that fit the order. */
  @observable accessor useZolveaCoupons = 0;
  @observable accessor phone = '';
  @observable accessor zolveaRemark = '';
  @observableRef accessor orderMakeWaitInfo = noQueue;
  @observable accessor isQueueLoading = false;
  /** What is being paid, whatever becomes of the bag meanwhile. */
  @observableRef private accessor ordered: readonly TeaBagItem[] | null = null;

  readonly times: PickupTimes;
  /** The coupons are being held against the order as it is now. */
  couponsChecked: Promise<void> = Promise.resolve();

  constructor(private readonly checkout: Checkout) {
    const { takeoutAddress } = this.bags;
    this.zolveaAddress = takeoutAddress;
    this.mode = takeoutAddress ? TAKEOUT : this.isJapanShop ? CANTEEN : STORE;
    this.times = new PickupTimes(checkout, this);
  }

  private get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  private get texts() {
    return LangStore.getLang(this.checkout.stores.user.lang, 'settlement');
  }

  get isJapanShop() {
    return isJapan(this.bags.shop.country_code);
  }

  /** Coupons are for the mainland. */
  get takesCoupons() {
    const { country_code, city_code } = this.bags.shop;
    return isChina(country_code) && !isHKshop(city_code) && !isAomen(city_code);
  }

  /** Picked up or delivered. */
  @computed get selectMode() {
    return this.mode === TAKEOUT ? TAKEOUT : STORE;
  }

  /** In Japan the prices tell drinking there from taking away. */
  get priceMode() {
    return this.isJapanShop ? this.mode : this.selectMode;
  }

  @computed get items(): readonly TeaBagItem[] {
    if (this.ordered) return this.ordered;
    if (this.bags.mallFusionImmediatelyBuyBagList.length) return [];
    return this.checkout.isParty ? this.bags.partyBagList : this.bags.selectedShoppingBagList;
  }

  @computed get packingFee() {
    return Math.max(0, this.checkout.isParty ? this.bags.partyPackingFee : this.bags.packingFee);
  }

  /** Of that, what the customer pays. */
  @computed get boxFee() {
    return this.bags.isSelectPackingFee ? this.packingFee : 0;
  }

  @computed get deliveryFee() {
    if (this.mode !== TAKEOUT) return 0;
    const { activityStore, user } = this.checkout.stores;
    return getDeliveryFee({
      shop: this.bags.shop,
      items: this.items,
      activities: activityStore.memberActivities,
      starLevel: user.userInfo.star_level,
      slot: this.times.pickupTimePeriod,
    });
  }

  @computed get zolveaGoods() {
    return priceTeaOrder({
      items: this.items,
      mode: this.priceMode,
      boxFee: this.boxFee,
      deliveryFee: this.deliveryFee,
      coupons: this.zolveaCoupons,
      activities: this.checkout.stores.activityStore.orderActivities,
      isJapan: this.isJapanShop,
    });
  }

  @computed get isMakeQueue() {
    return this.items.some((item) => isProduct(item) && Number(item.isJoinQueue) === 1);
  }

  /** Its drinks wait their turn in the kitchen. */
  open() {
    void this.getUserPhone();
    void this.getOrderMakeAndWait();
    void this.times.getOrderPeriodTime();
    return [
      reaction(
        () => this.couponQuery,
        () => this.checkCoupons(),
        { equals: compareStructural, fireImmediately: true },
      ),
      reaction(
        () => this.zolveaAddress?.id,
        () => void this.getOrderMakeAndWait(),
      ),
    ];
  }

  @action hold(isHeld: boolean) {
    this.ordered = isHeld ? this.items : null;
  }

  // How they come to the customer

  /** The customer may have corrected the address in their book. Without one they pick the drinks up. */
  @action componentDidShow() {
    if (this.mode !== TAKEOUT) return;
    this.zolveaAddress = this.bags.takeoutAddress;
    if (!this.zolveaAddress) this.onSelectMode(this.isJapanShop ? CANTEEN : STORE);
  }

  onSelectMode = action((mode: ModeType) => {
    if (mode === this.mode) return;
    const isPickedUp = mode !== TAKEOUT && this.mode !== TAKEOUT;
    this.mode = mode;
    this.zolveaCoupons = [];
    this.times.choose();
    // There or taken away: only the tax is another.
    if (isPickedUp) return;
    this.zolveaRemark = '';
    this.bags.setTakeoutAddress(mode === TAKEOUT ? this.zolveaAddress : null);
    void this.times.getOrderPeriodTime();
    if (mode === TAKEOUT && !this.zolveaAddress) {
      Navigator.to(url(routes.shoppingAddress, { isShowUselessAddress: 1 }));
    }
  });

  @action takeAddress(address: DeliveryAddress) {
    this.zolveaAddress = address;
    this.bags.setTakeoutAddress(address);
  }

  onSelectPacking = () => this.bags.setIsSelectPackingFee();

  onRemark = action((remark: string) => {
    this.zolveaRemark = remark;
  });

  // Whom to call

  private async getUserPhone() {
    const stored = await getStorage(keys.settPhone, text);
    const phone = stored || this.checkout.stores.user.userInfo.phone;
    if (phone && !this.phone) this.onGetPhone(String(phone));
  }

  onGetPhone = action((phone: string) => {
    this.phone = phone;
    void setStorage(keys.settPhone, phone);
  });

  // How long it takes

  private async getOrderMakeAndWait() {
    if (!this.isMakeQueue) return;
    const { shop, takeoutAddress } = this.bags;
    const isAwaited = this.checkout.awaits('queue');
    runInAction(() => {
      this.isQueueLoading = true;
    });
    const { code, data } = await getOrderCount({
      shop_id: shop.id ?? 0,
      location: takeoutAddress?.longitude
        ? `${takeoutAddress.longitude},${takeoutAddress.latitude}`
        : '',
      skus: this.items
        .filter(isProduct)
        .filter(({ isJoinQueue }) => Number(isJoinQueue) === 1)
        .map(({ skuId, attributeIds, materialIds, quantity }) => ({
          sku_id: skuId,
          attribute_values_id: valueIds(attributeIds),
          material_id: valueIds(materialIds),
          quantity,
        })),
    });
    if (!isAwaited()) return;
    runInAction(() => {
      if (code === 0 && typeof data?.mins === 'number') this.orderMakeWaitInfo = data;
      this.isQueueLoading = false;
    });
  }

  // Coupons

  get chosenCoupons() {
    return this.zolveaCoupons;
  }

  @computed get couponQuery() {
    if (!this.takesCoupons || !this.items.length) return null;
    return couponQueryOf({
      items: this.items,
      mode: this.priceMode,
      shopId: this.bags.shop.id ?? 0,
      boxFee: this.boxFee,
      deliveryFee: this.deliveryFee,
    });
  }

  /** Holds the chosen ones against the order as it is now. */
  checkCoupons() {
    this.couponsChecked = this.getZolveaCoupons(this.couponQuery);
  }

  /** How many fit; a chosen one that no longer does, or takes off another amount, is put back. */
  private async getZolveaCoupons(query: TeaShare['couponQuery']) {
    const isAwaited = this.checkout.awaits('coupons');
    if (!query?.items.length) return this.dropCoupons();
    const { code, data } = await getOrderUsableCoupon(query);
    if (code !== 0 || !Array.isArray(data) || !isAwaited()) return;
    runInAction(() => {
      this.useZolveaCoupons = data.length;
      const isUsable = this.zolveaCoupons.every((chosen) =>
        data.some(
          ({ id, discount }) => id === chosen.id && Number(discount) === Number(chosen.discount),
        ),
      );
      if (!isUsable) this.dropCoupons();
    });
  }

  /** They take the place of every other offer. */
  @action takeCoupons(coupons: OrderCoupon[]) {
    const { shoppingcart, activityLists } = this.zolveaGoods;
    const hasOffers =
      activityLists.length > 0 ||
      shoppingcart.some((item) => isProduct(item) && item.activityId > 0);
    this.zolveaCoupons = coupons;
    if (coupons.length && hasOffers) {
      tell(this.texts.sett_tip_no_share);
    }
  }

  @action private dropCoupons() {
    if (!this.zolveaCoupons.length) return;
    this.zolveaCoupons = [];
    tell(this.texts.sett_coupon_dropped);
  }
}
