import {
  action,
  compareStructural,
  computed,
  observable,
  observableRef,
  reaction,
  runInAction,
  when,
} from 'mobx';
import { askModal, tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import { computerMallMerchandise, offerOver } from '#/api/mallOrder';
import { getOrderUsableCoupon } from '#/api/member';
import type { DeliveryAddress } from '#/api/records/address';
import type { OrderCoupon } from '#/api/records/coupon';
import type { MallCalculation, MallCoupon } from '#/api/records/mallOrder';
import { logInAndGoOn } from '#/components/login/askLogin';
import { chooseMallAddress } from '#/components/UserAddress';
import { reasonOf } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { mallCouponQueryOf } from '#/rules/checkout/couponQuery';
import {
  addsUp,
  getComputerMallMerchandiseParams,
  getMallGoodsInfo,
} from '#/rules/checkout/mallPrices';
import type { MallGoods } from '#/rules/checkout/records';
import { refreshMallGoods } from '#/store/bag/mallGoods';
import { tellGone } from '#/store/bag/notices';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import type { Checkout } from './context';
import { pickAgain } from './pickAgain';
import { SaleLimits } from './SaleLimits';

const mallCouponOf = ({ discount, name, codeId, id }: OrderCoupon): MallCoupon => ({
  couponDiscount: discount,
  couponName: name,
  couponNo: codeId,
  couponId: id,
});

const noMallGoods: MallGoods = {
  mallShoppingcart: [],
  totalPrice: 0,
  paymentPrice: 0,
  deliveryPrice: 0,
  mallActivityLists: [],
  mallCoupons: [],
  goodsQuantity: 0,
  mallAddress: null,
};

/** The department store's goods in the order. The server computes their prices. */
export class MallShare {
  /** The amounts are outdated while `isPriced` is false. */
  @observableRef accessor mallGoods = noMallGoods;
  /** Coupons that the customer chose. The server decides which of them apply. */
  @observableRef accessor chosenCoupons: OrderCoupon[] = [];
  /** Coupons of the department store end no other discounts. */
  readonly orderPrices = undefined;
  @observable accessor shoppingMallRemark = '';
  /** Number of coupons that fit the order. Undefined until the server has answered. */
  @observable accessor useMallCoupons: number | undefined;
  @observable accessor isPricing = false;
  @observable accessor hasFailed = false;
  /** Goods that are being paid. They stay on the page even if the bag changes. */
  @observableRef private accessor frozenItems: readonly MallShoppingBagItem[] | null = null;
  /** The goods are bought directly, without the bag. */
  readonly isBoughtAtOnce: boolean;
  readonly limits: SaleLimits;
  private isTellingActivityOver = false;
  /** Numbers of coupons that are chosen as soon as the server offers them. */
  again: readonly string[] = [];

  constructor(protected readonly checkout: Checkout) {
    this.isBoughtAtOnce = this.bags.mallFusionImmediatelyBuyBagList.length > 0;
    this.limits = new SaleLimits(checkout, this);
  }

  protected get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  protected get texts() {
    return LangStore.getLang(this.checkout.stores.user.lang, 'settlement');
  }

  @computed get items(): readonly MallShoppingBagItem[] {
    if (this.frozenItems) return this.frozenItems;
    if (this.checkout.isParty) return [];
    return this.isBoughtAtOnce
      ? this.bags.mallFusionImmediatelyBuyBagList
      : this.bags.selectedMallFusionBagList;
  }

  get mallAddress(): DeliveryAddress | null {
    return this.bags.departmentAddress ?? null;
  }

  /** The amounts are up to date with the goods, the address and the coupons. */
  get isPriced() {
    return !this.isPricing && !this.hasFailed;
  }

  /** Reprices the goods whenever they or their address change, also from another window. */
  open() {
    return reaction(
      () => ({ items: this.items, address: this.bags.departmentAddress }),
      () => void this.follow(),
      { equals: compareStructural, fireImmediately: true },
    );
  }

  @action freezeItems(isFrozen: boolean) {
    this.frozenItems = isFrozen ? this.items : null;
  }

  private async follow() {
    this.showGoods();
    if (!this.items.length) return;
    // `follow` runs again when the address has been looked up.
    if (this.bags.departmentAddress === undefined) return this.bags.findDepartmentAddress();
    // An unpaid order counts towards the purchase limits until it is cancelled.
    await this.checkout.cancelUnpaid();
    void this.limits.checkDepartmentStrategy();
    await this.price();
    await this.getMallCoupons();
  }

  retry = () => void this.follow();

  /** Repeats the requests that failed. */
  renew() {
    if (!this.items.length || this.isPricing) return;
    if (this.hasFailed) this.retry();
    else if (this.useMallCoupons === undefined) void this.getMallCoupons();
  }

  componentDidShow() {}

  chooseAddress = () => chooseMallAddress(this.mallAddress);

  takeAddress(address: DeliveryAddress) {
    this.bags.setDepartmentAddress(address);
  }

  // Prices

  /** Shows the goods while their prices are still being loaded. */
  @action protected showGoods() {
    const { items, mallAddress, chosenCoupons } = this;
    this.isPricing = items.length > 0;
    this.hasFailed = false;
    if (!items.length) {
      this.mallGoods = noMallGoods;
      return;
    }
    const { newMallFusionBagList, goodsQuantity } = getMallGoodsInfo(items);
    this.mallGoods = {
      ...this.mallGoods,
      mallShoppingcart: newMallFusionBagList,
      goodsQuantity,
      mallAddress,
      mallCoupons: chosenCoupons.map(mallCouponOf),
    };
  }

  price = async () => {
    const isAwaited = this.checkout.awaits('mallPrice');
    this.showGoods();
    if (!this.items.length) return;
    await this.checkout.cancelUnpaid();
    const { mallGoods: asked } = this;
    const answer = await computerMallMerchandise(getComputerMallMerchandiseParams(asked));
    if (!isAwaited()) return;
    const isOver = answer.code === offerOver;
    const data = answer.code === 0 || isOver ? answer.data : undefined;
    const isExpected = !!data && addsUp(asked.mallShoppingcart, data);
    // The server leaves out an amount of 0, which is trusted only if the prices add up to it.
    const isKnown = !!data && (isExpected || data.actuallyPayment !== undefined);
    // The prices have changed since the goods were chosen. Refreshing the goods prices them again.
    if (isKnown && !isExpected) {
      await refreshMallGoods(this.bags);
      if (!isAwaited()) return;
    }
    runInAction(() => {
      this.isPricing = false;
      this.hasFailed = !isKnown;
      if (isKnown) this.takePrices(data);
    });
    if (!isKnown) await this.tellUnpriced(answer);
    else if (isOver) await this.tellActivityOver();
  };

  /** Prices the goods again, and returns whether their total has changed. */
  async hasNewTotal() {
    if (!this.items.length) return false;
    const { paymentPrice } = this.mallGoods;
    if (this.isPriced) void this.price();
    await when(() => !this.isPricing);
    return this.mallGoods.paymentPrice !== paymentPrice;
  }

  /** Names and removes goods that are no longer sold, and prices the rest again. */
  private async tellUnpriced(answer: ApiResponse) {
    if (asksForLogin(answer.code)) {
      return logInAndGoOn(this.checkout.stores.user, () => this.follow());
    }
    this.freezeItems(true);
    const gone = isBusy(answer.code) ? [] : await refreshMallGoods(this.bags, { isRefused: true });
    const { selectedBagListCount, mallFusionImmediatelyBuyBagList } = this.bags;
    const isAllGone = !(this.isBoughtAtOnce
      ? mallFusionImmediatelyBuyBagList.length
      : selectedBagListCount);
    if (!isAllGone) this.freezeItems(false);
    if (!gone.length) {
      // The server prices nothing with a coupon that was used elsewhere.
      const dropsCoupons = !isBusy(answer.code) && this.chosenCoupons.length > 0;
      const { common_reload_failed } = this.texts;
      tell(reasonOf(answer) ?? (dropsCoupons ? checkoutTexts.couponDropped : common_reload_failed));
      if (dropsCoupons) this.takeCoupons([]);
      return undefined;
    }
    const names = gone.map(({ name }) => name);
    tellGone(names, { leadsToMenu: false, onRead: () => isAllGone && Navigator.back() });
  }

  private takePrices({
    actuallyPayment = 0,
    shippingFee,
    activities,
    coupons: applied,
    preOrderNo,
  }: MallCalculation) {
    const kept = this.chosenCoupons.filter(({ id }) =>
      applied.some(({ couponId }) => Number(couponId) === Number(id)),
    );
    if (kept.length < this.chosenCoupons.length) tell(checkoutTexts.couponDropped, 3000);
    this.chosenCoupons = kept;
    this.mallGoods = {
      ...this.mallGoods,
      totalPrice: actuallyPayment,
      paymentPrice: actuallyPayment,
      deliveryPrice: shippingFee,
      mallActivityLists: activities,
      mallCoupons: applied,
      preOrderNo,
    };
  }

  /** Shows the goods at their new prices after an offer has ended. */
  private async tellActivityOver() {
    if (this.isTellingActivityOver) return;
    this.isTellingActivityOver = true;
    await refreshMallGoods(this.bags, { areOffersWanted: true });
    await askModal({
      title: checkoutTexts.offerOver,
      content: menuTexts.pricesChanged,
      showCancel: false,
      confirmText: this.texts.common_know,
    });
    this.isTellingActivityOver = false;
  }

  // Coupons

  @computed get couponQuery() {
    return mallCouponQueryOf(this.items, this.bags.shop.id ?? 0, this.mallGoods.deliveryPrice);
  }

  private async getMallCoupons() {
    const isAwaited = this.checkout.awaits('mallCoupons');
    const { code, data } = await getOrderUsableCoupon(this.couponQuery);
    // The total stays as it is while it is ordered and paid.
    if (this.again.length) await this.checkout.tapEnded();
    if (code !== 0 || !data || !isAwaited()) return undefined;
    runInAction(() => {
      this.useMallCoupons = data.length;
    });
    const again = pickAgain(data, this.again);
    this.again = [];
    if (again.length) this.takeCoupons(again);
    return data;
  }

  /** Chooses the coupons of an earlier order that is cancelled now, unless there are others. */
  chooseAgain(numbers: readonly string[]) {
    if (!numbers.length || this.chosenCoupons.length || !this.items.length) return;
    this.again = numbers;
    if (this.isPriced) void this.getMallCoupons();
  }

  /** Drops chosen coupons that can't be used any more. */
  async checkCoupons() {
    const { chosenCoupons } = this;
    const usable = chosenCoupons.length ? await this.getMallCoupons() : undefined;
    if (!usable || chosenCoupons !== this.chosenCoupons) return;
    const left = chosenCoupons.filter(({ id }) => usable.some((coupon) => coupon.id === id));
    if (left.length === chosenCoupons.length) return;
    this.takeCoupons(left);
    tell(checkoutTexts.couponDropped, 3000);
  }

  takeCoupons(coupons: OrderCoupon[]) {
    this.again = [];
    runInAction(() => {
      this.chosenCoupons = coupons;
    });
    void this.price();
  }

  onRemark = action((remark: string) => {
    this.shoppingMallRemark = remark;
  });

  /** Joins the queue of a flash sale. Returns false if the goods can be ordered at once. */
  async joinQueue() {
    return false;
  }
}
