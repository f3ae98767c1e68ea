import {
  action,
  compareStructural,
  computed,
  observable,
  observableRef,
  reaction,
  runInAction,
} from 'mobx';
import { askModal, tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import { computerMallMerchandise } from '#/api/mallOrder';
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
import { number, recordOf, text } from '#/utils/shape';
import type { Checkout } from './context';
import { SaleLimits } from './SaleLimits';

const activityOver = 403012;

const calculationIn = recordOf<MallCalculation>({
  actuallyPayment: number,
  shippingFee: 0,
  activities: [{ activityNo: '', activityDiscount: 0 }],
  coupons: [{ couponName: '', couponNo: '', couponDiscount: 0 }],
  preOrderNo: text,
});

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

/** Goods of the department store in the order: they are sent to an address, and the server says what they cost. */
export class MallShare {
  /** While `isPriced` is false, its amounts are those of before. */
  @observableRef accessor mallGoods = noMallGoods;
  /** What the customer wants to use; the server decides which of them apply. */
  @observableRef accessor chosenCoupons: OrderCoupon[] = [];
  @observable accessor shoppingMallRemark = '';
  /** Undefined: nobody knows. */
  @observable accessor useMallCoupons: number | undefined;
  @observable accessor isPricing = false;
  @observable accessor hasFailed = false;
  /** What is being paid, whatever becomes of the bag meanwhile. */
  @observableRef private accessor ordered: readonly MallShoppingBagItem[] | null = null;
  /** In place of what is in the bag. */
  readonly isBoughtAtOnce: boolean;
  readonly limits: SaleLimits;
  private isTellingActivityOver = false;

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
    if (this.ordered) return this.ordered;
    if (this.checkout.isParty) return [];
    return this.isBoughtAtOnce
      ? this.bags.mallFusionImmediatelyBuyBagList
      : this.bags.selectedMallFusionBagList;
  }

  get mallAddress(): DeliveryAddress | null {
    return this.bags.departmentAddress ?? null;
  }

  /** The amounts are those of the goods, the address and the coupons as they are now. */
  get isPriced() {
    return !this.isPricing && !this.hasFailed;
  }

  /** Another window may change the bag, the address book an address. */
  open() {
    return reaction(
      () => ({ items: this.items, address: this.bags.departmentAddress }),
      () => void this.follow(),
      { equals: compareStructural, fireImmediately: true },
    );
  }

  @action hold(isHeld: boolean) {
    this.ordered = isHeld ? this.items : null;
  }

  private async follow() {
    this.showGoods();
    if (!this.items.length) return;
    // Once there is an address, or none, this runs again.
    if (this.bags.departmentAddress === undefined) return this.bags.findDepartmentAddress();
    // What couldn't be paid counts as bought until it is given up.
    await this.checkout.giveUpTried?.();
    void this.limits.checkDepartmentStrategy();
    await this.price();
    await this.getMallCoupons();
  }

  /** Asks for all that the server owes. */
  retry = () => void this.follow();

  /** What didn't come may come now. */
  renew() {
    if (!this.items.length || this.isPricing) return;
    if (this.hasFailed) this.retry();
    else if (this.useMallCoupons === undefined) void this.getMallCoupons();
  }

  /** The page is shown, again perhaps. */
  componentDidShow() {}

  chooseAddress = () => chooseMallAddress(this.mallAddress);

  takeAddress(address: DeliveryAddress) {
    this.bags.setDepartmentAddress(address);
  }

  // What they cost

  /** The goods are known before their prices are. */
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

  /** The order waits for the answer. */
  price = async () => {
    const isAwaited = this.checkout.awaits('mallPrice');
    this.showGoods();
    if (!this.items.length) return;
    await this.checkout.giveUpTried?.();
    const { mallGoods: asked } = this;
    const answer = await computerMallMerchandise(getComputerMallMerchandiseParams(asked));
    if (!isAwaited()) return;
    const isOver = Number(answer.code) === activityOver;
    const data = answer.code === 0 || isOver ? calculationIn(answer.data) : undefined;
    const isExpected = !!data && addsUp(asked.mallShoppingcart, data);
    // Where no amount is named, it is 0: that must follow from the prices.
    const isKnown = !!data && (isExpected || data.actuallyPayment !== undefined);
    // The goods have another price now than where they were chosen: with it they are priced again.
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

  /** What is sold no longer leaves the order by its name, and the rest is priced anew. */
  private async tellUnpriced(answer: ApiResponse) {
    if (asksForLogin(answer.code)) {
      return logInAndGoOn(this.checkout.stores.user, () => this.follow());
    }
    this.hold(true);
    const gone = isBusy(answer.code) ? [] : await refreshMallGoods(this.bags);
    const { selectedBagListCount, mallFusionImmediatelyBuyBagList } = this.bags;
    const isAllGone = !(this.isBoughtAtOnce
      ? mallFusionImmediatelyBuyBagList.length
      : selectedBagListCount);
    if (!isAllGone) this.hold(false);
    if (!gone.length) {
      tell(reasonOf(answer) ?? this.texts.common_reload_failed);
      // With a coupon that was used elsewhere the goods would never have a price.
      if (!isBusy(answer.code) && this.chosenCoupons.length) this.takeCoupons([]);
      return undefined;
    }
    const names = gone.map(({ name }) => name);
    tellGone(names, { leadsToMenu: false, onRead: () => isAllGone && Navigator.back() });
  }

  private takePrices({
    actuallyPayment = 0,
    shippingFee = 0,
    activities = [],
    coupons: applied = [],
    preOrderNo,
  }: MallCalculation) {
    this.chosenCoupons = this.chosenCoupons.filter(({ id }) =>
      applied.some(({ couponId }) => Number(couponId) === Number(id)),
    );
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

  /** What was cheaper by it has another price now, at which the customer may still want it. */
  private async tellActivityOver() {
    if (this.isTellingActivityOver) return;
    this.isTellingActivityOver = true;
    await refreshMallGoods(this.bags);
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
    if (code !== 0 || !data || !isAwaited()) return;
    runInAction(() => {
      this.useMallCoupons = data.length;
    });
  }

  takeCoupons(coupons: OrderCoupon[]) {
    runInAction(() => {
      this.chosenCoupons = coupons;
    });
    void this.price();
  }

  onRemark = action((remark: string) => {
    this.shoppingMallRemark = remark;
  });

  /** In a flash sale the customer lines up in place of ordering; answers whether they do. */
  async partIn() {
    return false;
  }
}
