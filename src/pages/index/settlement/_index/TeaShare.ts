import { action, compareStructural, computed, observable, observableRef, reaction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { getOrderUsableCoupon } from '#/api/member';
import { getOrderCount } from '#/api/order';
import type { DeliveryAddress } from '#/api/records/address';
import type { QueueEstimate } from '#/api/records/checkout';
import type { OrderCoupon } from '#/api/records/coupon';
import { serverTime } from '#/api/serverTime';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { getDeliveryFee } from '#/rules/bag/deliveryFee';
import { isProduct, type TeaBagItem } from '#/rules/bag/records';
import { chosenPrices, unitPrice } from '#/rules/bag/unitPrice';
import { couponQueryOf } from '#/rules/checkout/couponQuery';
import { valueIds } from '#/rules/checkout/orderForms';
import { priceTeaOrder } from '#/rules/checkout/prices';
import { type ModeType, modeType } from '#/rules/checkout/records';
import { locationOf } from '#/rules/shop/position';
import { checkoutTexts } from '#/texts/checkout';
import { soon } from '#/utils/asyncUtil';
import { fieldsOf, like, number, recordOf } from '#/utils/shape';
import type { Checkout } from './context';
import { PickupTimes } from './PickupTimes';

const { localStorageKeys: keys } = AppConfig;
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

const estimateIn = recordOf<QueueEstimate>({ ...noQueue, total: 0, efficiency_time: 0 });
const minutesIn = fieldsOf<Partial<Pick<QueueEstimate, 'mins' | 'wait_time' | 'takeaway_mins'>>>({
  mins: number,
  wait_time: number,
  takeaway_mins: number,
});

/** Without any minutes it is none. */
const soundEstimate = (sent: unknown) =>
  Object.keys(minutesIn(sent) ?? {}).length ? estimateIn(sent) : undefined;

const isQueued = ({ isJoinQueue }: TeaBagItem) => Number(isJoinQueue) === 1;

/** After that the order is sent as it is: the server looks at its coupons, too. */
const couponPatience = 3000;

/** The drinks of the order: how they come to the customer, when, and what they cost. */
export class TeaShare {
  /** In Japan it tells drinking there from taking away. */
  @observable accessor mode: ModeType;
  /** Where they were to be delivered before the customer chose to pick them up. */
  private lastAddress: DeliveryAddress | null = null;
  /** Whether the drinks are packed, for each way in which the customer has had them here. */
  private readonly packing = new Map<ModeType, boolean>();
  @observableRef accessor zolveaCoupons: OrderCoupon[] = [];
  /** Coupons that fit the order; undefined: nobody knows. */
  @observable accessor useZolveaCoupons: number | undefined;
  @observable accessor phone = '';
  @observable accessor zolveaRemark = '';
  @observableRef accessor orderMakeWaitInfo = noQueue;
  /** When the estimate came: what it promises is counted from then. */
  @observable accessor estimatedAt = 0;
  @observable accessor isQueueLoading = false;
  /** What is being paid, whatever becomes of the bag meanwhile. */
  @observableRef private accessor ordered: readonly TeaBagItem[] | null = null;

  readonly times: PickupTimes;
  /** The coupons are being held against the order as it is now. */
  couponsChecked: Promise<void> = Promise.resolve();

  constructor(private readonly checkout: Checkout) {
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

  /** Coupons are for the mainland. */
  get takesCoupons() {
    return AppConfig.isMainland(this.bags.shop);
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
    const isSeckill = this.checkout.seckillNo !== undefined;
    if (isSeckill || this.bags.mallFusionImmediatelyBuyBagList.length) return [];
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
    const { user } = this.checkout.stores;
    return getDeliveryFee({
      shop: this.bags.shop,
      items: this.items,
      activities: this.bag.activities.memberActivities,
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
      activities: this.bag.activities.orderActivities,
      isJapan: this.isJapanShop,
    });
  }

  /** Its amounts are those of the present menu, or were when it was ordered. */
  get isPriced() {
    return !this.items.length || !!this.ordered || this.bag.isChecked;
  }

  /** Asks what the server knows of the order, and again whenever that depends on a change. */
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

  @action hold(isHeld: boolean) {
    this.ordered = isHeld ? this.items : null;
  }

  // How they come to the customer

  /** Another window may have chosen an address, or the one in use was deleted in the book. */
  @action componentDidShow() {
    if (this.zolveaAddress) return this.onSelectMode(TAKEOUT);
    if (this.mode !== TAKEOUT) return;
    this.onSelectMode(this.pickup);
    this.lastAddress = null;
  }

  onSelectMode = action((mode: ModeType) => {
    if (mode === this.mode) return;
    const address = this.zolveaAddress ?? this.lastAddress;
    // Until there is one, all stays as it is: whoever comes back without it only had a look.
    if (mode === TAKEOUT && !address) {
      return void Navigator.to(url(routes.shoppingAddress, { isShowUselessAddress: 1 }));
    }
    const isPickedUp = mode !== TAKEOUT && this.mode !== TAKEOUT;
    this.packing.set(this.selectMode, this.bags.isSelectPackingFee);
    this.mode = mode;
    this.zolveaCoupons = [];
    this.useZolveaCoupons = undefined;
    this.times.choose();
    // There or taken away: only the tax is another.
    if (isPickedUp) return;
    this.zolveaRemark = '';
    this.lastAddress = address;
    this.bags.setTakeoutAddress(mode === TAKEOUT ? address : null);
    // Until the customer chooses, it is as the shop proposes.
    this.bags.setIsSelectPackingFee(
      this.packing.get(this.selectMode) ?? this.bags.isSelectPackingFee,
    );
  });

  @action takeAddress(address: DeliveryAddress) {
    if (this.mode === TAKEOUT) return this.bags.setTakeoutAddress(address);
    this.lastAddress = address;
    this.onSelectMode(TAKEOUT);
  }

  onSelectPacking = () => this.bags.setIsSelectPackingFee();

  onRemark = action((remark: string) => {
    this.zolveaRemark = remark;
  });

  // Whom to call

  private async getUserPhone() {
    const stored = await getStorage(keys.settPhone, like<string>(''));
    const phone = stored || this.checkout.stores.user.userInfo.phone;
    if (phone && !this.phone) this.onGetPhone(phone);
  }

  onGetPhone = action((phone: string) => {
    this.phone = phone;
    void setStorage(keys.settPhone, phone);
  });

  // How long it takes

  /** What waits its turn in the kitchen; null: nothing does. Sets do, too, though only single drinks are named. */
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

  /** Nothing is said of a queue that nobody knows. */
  get isWaitKnown() {
    return !this.isMakeQueue || this.isQueueLoading || this.orderMakeWaitInfo !== noQueue;
  }

  /** Time has passed: the queue is another one, and some of the times are over. */
  renew() {
    void this.estimate();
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
    if (isAwaited()) this.takeEstimate((code === 0 && soundEstimate(data)) || noQueue);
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

  /** Holds the chosen ones against the order as it is now. Nobody waits for it without any. */
  checkCoupons() {
    const check = this.getZolveaCoupons(this.couponQuery);
    this.couponsChecked = this.zolveaCoupons.length
      ? soon(check, undefined, couponPatience)
      : Promise.resolve();
  }

  /** How many fit; a chosen one that no longer does, or takes off another amount, is put back. */
  private async getZolveaCoupons(query: TeaShare['couponQuery']) {
    const isAwaited = this.checkout.awaits('coupons');
    if (!query?.items.length) return this.takeUsable([]);
    await this.checkout.giveUpTried?.();
    const { code, data } = await getOrderUsableCoupon(query);
    if (code !== 0 || !data || !isAwaited()) return;
    const isKept = !this.areUsable(data) && (await this.checkout.isMade?.());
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
    this.zolveaCoupons = [];
    tell(checkoutTexts.couponDropped);
  }

  /** They take the place of every other offer: sets and drinks that were cheaper aren't any more. */
  @action takeCoupons(coupons: OrderCoupon[]) {
    const hasOffers =
      this.zolveaGoods.activityLists.length > 0 ||
      this.items.some((item) => unitPrice(chosenPrices(item), 'inShop').reduced !== undefined);
    this.zolveaCoupons = coupons;
    if (coupons.length && hasOffers) tell(this.texts.sett_tip_no_share);
  }
}
