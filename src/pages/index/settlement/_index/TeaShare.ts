import { action, compareStructural, computed, observable, observableRef, reaction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { getOrderCount } from '#/api/checkout';
import { getOrderUsableCoupon } from '#/api/member';
import type { DeliveryAddress } from '#/api/records/address';
import { noQueue, type QueueEstimate } from '#/api/records/checkout';
import type { OrderCoupon } from '#/api/records/coupon';
import { serverTime } from '#/api/serverTime';
import { pickUp } from '#/components/shop/pickUp';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { isProduct, type TeaBagItem } from '#/rules/bag/records';
import { chosenPrices, unitPrice } from '#/rules/bag/unitPrice';
import type { DrinksOrder } from '#/rules/checkout/cost';
import { couponQueryOf } from '#/rules/checkout/couponQuery';
import { valueIds } from '#/rules/checkout/orderForms';
import { type ModeType, modeType } from '#/rules/checkout/records';
import { locationOf } from '#/rules/shop/position';
import { MenuProductCache, type Wish } from '#/store/menu/menuProductCache';
import { checkoutTexts } from '#/texts/checkout';
import { soon } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import type { Checkout } from './context';
import { justNow, PickupTimes } from './PickupTimes';
import { pickAgain } from './pickAgain';

const { STORE, TAKEOUT, CANTEEN } = modeType;

const isQueued = ({ isJoinQueue }: TeaBagItem) => Number(isJoinQueue) === 1;

/** Milliseconds to wait for the check of the coupons, which the server repeats with the order. */
const couponPatience = 3000;

/** The drinks in the order: how and when the customer gets them, and what they cost. */
export class TeaShare {
  @observable accessor mode: ModeType;
  /** Delivery address to return to if the customer changes from pickup back to delivery. */
  private lastAddress: DeliveryAddress | null = null;
  /** Where the menu has yet to go for it. */
  private lastPlace: Wish['place'];
  /** The customer's choice of packing for pickup and for delivery. */
  private readonly packing = new Map<ModeType, boolean>();
  /** Goods of the department store are bought directly, so that the drinks stay in the bag. */
  private readonly isMallBoughtAtOnce: boolean;
  @observableRef accessor zolveaCoupons: OrderCoupon[] = [];
  /** Number of coupons that fit the order. Undefined until the server has answered. */
  @observable accessor useZolveaCoupons: number | undefined;
  @observable accessor phone = '';
  @observable accessor zolveaRemark = '';
  @observableRef accessor orderMakeWaitInfo = noQueue;
  /** Time of the last estimate. Its minutes count from then. */
  @observable accessor estimatedAt = 0;
  @observable accessor isQueueLoading = false;
  /** Drinks that are being paid. They stay on the page even if the bag changes. */
  @observableRef private accessor frozenItems: readonly TeaBagItem[] | null = null;

  readonly times: PickupTimes;
  /** Ids of coupons that are chosen as soon as the server offers them. */
  again: readonly string[] = [];
  /** Ends when the chosen coupons have been checked against the current order. */
  couponsChecked: Promise<void> = Promise.resolve();

  private readonly cache = MenuProductCache.getInstance();

  constructor(private readonly checkout: Checkout) {
    this.isMallBoughtAtOnce = this.bags.mallFusionImmediatelyBuyBagList.length > 0;
    this.mode = this.zolveaAddress ? TAKEOUT : this.pickup;
    this.times = new PickupTimes(checkout, this);
  }

  private get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  private get bag() {
    return this.bags.bagOf(this.checkout.isParty);
  }

  private get texts() {
    return LangStore.getLang(this.checkout.stores.user.lang, 'settlement');
  }

  get isJapanShop() {
    return AppConfig.isJapan(this.bags.shop.country_code);
  }

  private get pickup() {
    return this.isJapanShop ? CANTEEN : STORE;
  }

  get zolveaAddress() {
    return this.bags.takeoutAddress;
  }

  get takesCoupons() {
    return AppConfig.isMainland(this.bags.shop);
  }

  /** Pickup or delivery. Drinking in the shop counts as pickup. */
  @computed get selectMode() {
    return this.mode === TAKEOUT ? TAKEOUT : STORE;
  }

  /** In Japan the tax differs between drinking in the shop and taking away. */
  get priceMode() {
    return this.isJapanShop ? this.mode : this.selectMode;
  }

  @computed get items(): readonly TeaBagItem[] {
    if (this.frozenItems) return this.frozenItems;
    const isSeckill = this.checkout.seckillNo !== undefined;
    if (isSeckill || this.isMallBoughtAtOnce) return [];
    return this.checkout.isParty ? this.bags.partyBagList : this.bags.selectedShoppingBagList;
  }

  /** What the order costs, by default at the chosen time and with the chosen coupons. */
  costAt(slot: DrinksOrder['slot'] = this.times.pickupTimePeriod, coupons = this.zolveaCoupons) {
    const { items, priceMode: mode } = this;
    return this.bag.costOf({ items, mode, slot, coupons });
  }

  @computed get zolveaGoods() {
    return this.costAt();
  }

  get deliveryFee() {
    return this.zolveaGoods.deliveryPrice;
  }

  /** The amounts are up to date with the menu, or fixed because the drinks are being paid. */
  get isPriced() {
    return !this.items.length || !!this.frozenItems || this.bag.isChecked;
  }

  /** Ends with the check of the drinks against a menu that has just arrived. */
  get drinksChecked() {
    return Promise.allSettled([this.items.length > 0 && this.bag.checked]);
  }

  /** Loads coupons, queue and pickup times, and reloads each when its query changes. */
  open() {
    void this.getUserPhone();
    const whenever = { equals: compareStructural, fireImmediately: true };
    return [
      reaction(
        () => this.couponQuery,
        () => this.checkCoupons(),
        whenever,
      ),
      reaction(
        () => this.queueQuery,
        () => void this.getOrderMakeAndWait(),
        whenever,
      ),
      reaction(
        () => this.times.query,
        () => void this.times.getOrderPeriodTime(this.times.pickupTimePeriod),
        whenever,
      ),
    ];
  }

  @action freezeItems(isFrozen: boolean) {
    this.frozenItems = isFrozen ? this.items : null;
  }

  // Pickup or delivery

  /** The address may have been chosen in another window, or deleted in the address book. */
  @action componentDidShow() {
    if (this.zolveaAddress) return this.onSelectMode(TAKEOUT);
    if (this.mode !== TAKEOUT) return;
    this.onSelectMode(this.pickup);
    this.lastAddress = null;
  }

  onSelectMode = action((mode: ModeType) => {
    if (mode === this.mode) return;
    const address = this.zolveaAddress ?? this.lastAddress;
    // Nothing changes until there is an address, as the customer may come back without one.
    if (mode === TAKEOUT && !address) {
      return void Navigator.to(url(routes.shoppingAddress, { isShowUselessAddress: 1 }));
    }
    this.packing.set(this.selectMode, this.bags.isSelectPackingFee);
    if (this.mode === TAKEOUT) this.lastPlace = this.cache.wish.place;
    const change = () => this.change(mode, address);
    // Only the customer's own drinks can move to another shop, and only before they are paid.
    const canMove = this.items.length && !this.frozenItems && !this.checkout.isParty;
    if (this.mode !== TAKEOUT || !canMove) return change();
    const goOn = (isElsewhere: boolean) => (isElsewhere ? Navigator.tab(routes.menu) : change());
    pickUp(this.checkout.stores, goOn);
  });

  @action private change(mode: ModeType, address: DeliveryAddress | null) {
    const isPickedUp = mode !== TAKEOUT && this.mode !== TAKEOUT;
    this.mode = mode;
    if (this.zolveaCoupons.length) tell(checkoutTexts.couponBack, 3000);
    this.zolveaCoupons = [];
    this.useZolveaCoupons = undefined;
    this.times.choose();
    // Between drinking in the shop and taking away only the tax changes.
    if (isPickedUp) return;
    // Pickup in Japan keeps what was written for the delivery.
    if (mode === TAKEOUT || !this.isJapanShop) this.zolveaRemark = '';
    this.lastAddress = address;
    this.bags.setTakeoutAddress(mode === TAKEOUT ? address : null);
    const { lastPlace: place } = this;
    if (mode === TAKEOUT && place?.address === address) {
      this.cache.want({ place, drinks: this.cache.wish.drinks });
    }
    // Keep the packing that the shop proposes until the customer has chosen.
    this.bags.setIsSelectPackingFee(
      this.packing.get(this.selectMode) ?? this.bags.isSelectPackingFee,
    );
  }

  @action takeAddress(address: DeliveryAddress) {
    if (this.mode === TAKEOUT) return this.bags.setTakeoutAddress(address);
    this.lastAddress = address;
    this.onSelectMode(TAKEOUT);
  }

  onSelectPacking = () => this.bags.setIsSelectPackingFee();

  onRemark = action((remark: string) => {
    this.zolveaRemark = remark;
  });

  // The phone number

  private async getUserPhone() {
    const stored = await getStorage(keys.settPhone, like<string>(''));
    const phone = stored || this.checkout.stores.user.userInfo.phone;
    if (phone && !this.phone) this.onGetPhone(phone);
  }

  /** The member's own number isn't stored, as it may be another one at the next order. */
  onGetPhone = action((phone: string) => {
    const isOwn = phone === this.checkout.stores.user.userInfo.phone;
    this.phone = phone;
    void setStorage(keys.settPhone, isOwn ? '' : phone);
  });

  // The queue

  /** Null if nothing queues in the kitchen. Sets queue too, but only single drinks are sent. */
  @computed private get queueQuery(): Parameters<typeof getOrderCount>[0] | null {
    const queued = this.items.filter(isQueued);
    if (!queued.length) return null;
    return {
      shop_id: this.bags.shop.id ?? 0,
      location: this.zolveaAddress?.longitude ? locationOf(this.zolveaAddress) : '',
      skus: queued.filter(isProduct).map(({ skuId, attributeIds, materialIds, quantity }) => ({
        sku_id: skuId,
        attribute_values_id: valueIds(attributeIds),
        material_id: valueIds(materialIds),
        quantity,
      })),
    };
  }

  get isMakeQueue() {
    return !!this.queueQuery;
  }

  get isWaitKnown() {
    return !this.isMakeQueue || this.isQueueLoading || this.orderMakeWaitInfo !== noQueue;
  }

  /** Updates what changes with time: the prices, the queue and the pickup times. */
  renew() {
    this.bag.renew();
    const isNew = serverTime() - this.estimatedAt < justNow && this.isWaitKnown;
    if (!isNew) void this.estimate();
    void this.times.renew();
    if (this.useZolveaCoupons === undefined) this.checkCoupons();
  }

  private async getOrderMakeAndWait() {
    this.takeEstimate(noQueue, !!this.queueQuery);
    await this.estimate();
  }

  private async estimate() {
    const { queueQuery } = this;
    const isAwaited = this.checkout.awaits('queue');
    if (!queueQuery) return;
    const { code, data } = await getOrderCount(queueQuery);
    // If an update fails, the wait is taken to be as long as before.
    if (isAwaited()) this.takeEstimate((code === 0 && data) || this.orderMakeWaitInfo);
  }

  @action private takeEstimate(estimate: QueueEstimate, isLoading = false) {
    this.orderMakeWaitInfo = estimate;
    this.estimatedAt = serverTime();
    this.isQueueLoading = isLoading;
  }

  // Coupons

  get chosenCoupons() {
    return this.zolveaCoupons;
  }

  /** Prices without coupons, which would end all other discounts. */
  @computed get orderPrices() {
    const { totalPrice, paymentPrice } = this.costAt(undefined, []);
    return { totalPrice, paymentPrice };
  }

  @computed get couponQuery() {
    if (!this.takesCoupons || !this.items.length) return null;
    return couponQueryOf({
      items: this.items,
      mode: this.priceMode,
      shopId: this.bags.shop.id ?? 0,
      boxFee: this.zolveaGoods.boxFee,
      deliveryFee: this.deliveryFee,
    });
  }

  /** Checks the chosen coupons against the current order. */
  checkCoupons() {
    const check = this.getZolveaCoupons(this.couponQuery);
    this.couponsChecked = this.zolveaCoupons.length
      ? soon(check, undefined, couponPatience)
      : Promise.resolve();
  }

  /** Chooses the coupons of an earlier order that is cancelled now, unless there are others. */
  chooseAgain(ids: readonly string[]) {
    if (!ids.length || this.zolveaCoupons.length) return;
    this.again = ids;
    this.checkCoupons();
  }

  /** Counts the coupons that fit. Drops the chosen ones if one no longer fits as it was. */
  private async getZolveaCoupons(query: TeaShare['couponQuery']) {
    const isAwaited = this.checkout.awaits('coupons');
    // With sets alone, only coupons that were chosen are looked for.
    const chosen = [...this.zolveaCoupons, ...this.again];
    if (!query || (!query.items.length && !chosen.length)) return this.takeUsable([]);
    await this.checkout.cancelUnpaid();
    const { code, data } = await getOrderUsableCoupon(query);
    // The total stays as it is while it is ordered and paid.
    if (this.again.length) await this.checkout.tapEnded();
    if (code !== 0 || !data || !isAwaited()) return;
    const again = pickAgain(data, this.again);
    this.again = [];
    // Other offers may be better by now. Whoever wanted priority at any price can choose it anew.
    const { paymentPrice } = this.costAt(undefined, again);
    if (paymentPrice > this.orderPrices.paymentPrice) tell(checkoutTexts.couponBack, 3000);
    else if (again.length) this.takeCoupons(again);
    // The server doesn't offer coupons that this same order, made before a reload, already holds.
    const isKept = !this.areUsable(data) && (await this.checkout.takesOver());
    if (isAwaited()) this.takeUsable(data, isKept);
  }

  private areUsable = (usable: readonly OrderCoupon[]) =>
    this.zolveaCoupons.every((chosen) =>
      usable.some(
        ({ id, discount }) => id === chosen.id && Number(discount) === Number(chosen.discount),
      ),
    );

  @action private takeUsable(usable: readonly OrderCoupon[], isKept = false) {
    this.useZolveaCoupons = usable.length;
    if (isKept || this.areUsable(usable)) return;
    const isThere = this.zolveaCoupons.every((chosen) => usable.some(({ id }) => id === chosen.id));
    this.zolveaCoupons = [];
    // Drinks that have left may have been ordered in another window, with the coupon.
    if (!this.items.length) return;
    tell(isThere ? checkoutTexts.couponBack : checkoutTexts.couponDropped, 3000);
  }

  /** Coupons replace every other offer: reduced sets and drinks go back to their list prices. */
  @action takeCoupons(coupons: OrderCoupon[]) {
    const hasOffers =
      this.zolveaGoods.activityLists.length > 0 ||
      this.items.some((item) => unitPrice(chosenPrices(item), 'inShop').reduced !== undefined);
    const isKept = coupons.some(({ id }) => this.zolveaCoupons.some((one) => one.id === id));
    this.again = [];
    this.zolveaCoupons = coupons;
    if (coupons.length && hasOffers) tell(this.texts.sett_tip_no_share);
    // The customer may have kept a coupon that has run out.
    if (isKept) this.checkCoupons();
  }
}
