import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { Analytics, track } from '#/api/analytics';
import { type OrderKind, reportedKinds } from '#/api/records/orderKind';
import { mayDraw, openCurrentOrders, openDraw, tellPaid } from '#/components/payment/paidOrder';
import { currentOrders, pageToPay } from '#/components/payment/unpaidOrder';
import { IEventName } from '#/config/analyticsEvents';
import { choiceOf, type Units, withoutIds, withoutUnits } from '#/rules/bag/changes';
import { orderStates } from '#/rules/checkout/orderStates';
import {
  lastTakenOut,
  type NumberedOrder,
  type OpenOrder,
  openOrders,
} from '#/store/orders/openOrders';
import { checkoutTexts } from '#/texts/checkout';
import { plus } from '#/utils/decimalMath';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import type { TeaShare } from './TeaShare';

/** Leads the customer on when the payment has ended, and reports it. */
export class Outcome {
  /** Number of the last order that was removed from the bag before this checkout opened. */
  private readonly takenOutBefore = lastTakenOut();

  constructor(
    private readonly checkout: Checkout,
    private readonly tea: TeaShare,
    private readonly mall: MallShare,
  ) {}

  /** What the order would contain if it were made now. `kind` is empty if that is nothing. */
  get contents(): Pick<OpenOrder, 'ordered' | 'isFromBag'> & { kind: OrderKind | '' } {
    const tea = this.tea.items;
    const mall = this.mall.items;
    const kind = tea.length ? (mall.length ? 'both' : 'drinks') : mall.length ? 'goods' : '';
    const unitsOf = ({ uniqueId, quantity, ids }: Units) => ({ uniqueId, quantity, ids });
    const ordered = [
      ...tea.map((item) => ({ ...unitsOf(item), choice: choiceOf(item) })),
      ...mall.map(unitsOf),
    ];
    return { kind, ordered, isFromBag: !this.mall.isBoughtAtOnce };
  }

  /** Keeps the items that are being paid on the page, although they leave the bag. */
  freezeItems(isFrozen = true) {
    this.tea.freezeItems(isFrozen);
    this.mall.freezeItems(isFrozen);
  }

  /** The customer pays an earlier order, instead of ordering the same goods again. */
  leaveOut({ state, isParty, ordered }: OpenOrder) {
    this.freezeItems();
    // Those that are still in the bag leave it with their order.
    if (orderStates[state].isInBag) return;
    const { shoppingBagStore: bags } = this.checkout.stores;
    bags.clearSelectedBagItems({ isParty, ordered: withoutIds(ordered) });
  }

  /**
   * Opens the list of orders if the items have left the bag with an order: another window has made it,
   * or an earlier one was paid. Returns whether they have.
   */
  async followOrdered() {
    if ((await lastTakenOut()) === (await this.takenOutBefore)) return false;
    tell(checkoutTexts.alreadyOrdered, 3000);
    await openCurrentOrders();
    return true;
  }

  async onPaid(order: NumberedOrder, payType?: string) {
    if (payType) this.pointPaySuccess(order.orderNo, payType);
    this.freezeItems();
    await tellPaid(order);
    const hasDraw = order.isParty && (await mayDraw(order.orderNo));
    // A customer who is on another page stays there until they come back to the checkout.
    await this.checkout.comingIntoView();
    if (hasDraw) openDraw(order.orderNo, this.checkout.stores.user.partyOrder?.uniqueId);
    else await openCurrentOrders(true);
  }

  /** Handles an order of this checkout that turns out to be paid. Items that it lacks stay here. */
  async onFoundPaid(order: NumberedOrder) {
    const { ordered } = this.contents;
    const others = withoutUnits(ordered, order.ordered, ({ choice }) => choice);
    if (others.length) await tellPaid(order);
    else await this.onPaid(order);
  }

  /** Opens the list of orders, or the order's own page, where the order can still be paid. */
  async showUnpaid(order: NumberedOrder, opensOrder = false) {
    const orderType = order.kind && reportedKinds[order.kind];
    track(IEventName.UN_PAID_ORDER, '未支付订单类型', { orderType });
    // A customer who has left keeps the bag.
    if (!this.checkout.isInView()) return this.freezeItems(false);
    await openOrders.report('putOff', order);
    const page = opensOrder ? pageToPay(order) : currentOrders;
    if (page === currentOrders) await openCurrentOrders();
    else Navigator.redirect(page);
  }

  // Reports

  private reportClick(data: Record<string, unknown>) {
    Analytics.postUserBase({ type: 'click', data });
  }

  async reportTap() {
    const { kind } = this.contents;
    const { id } = await this.checkout.stores.user.identify();
    this.reportClick({
      user_type: kind && reportedKinds[kind],
      member_id: id,
      action_type: 'orders',
    });
  }

  reportOrder(orderId: string) {
    this.reportClick({ eventId: '1.12.4.1', orderId });
  }

  /** Reports the question about the cooler bag, or the customer's answer if there is one. */
  reportPacking(isWanted?: boolean) {
    const { UP_THERMOSBAG_MODAL, UP_THERMOSBAG_MODAL_BUTTON } = IEventName;
    if (isWanted === undefined) return track(UP_THERMOSBAG_MODAL, '触发弹起保温袋');
    track(UP_THERMOSBAG_MODAL_BUTTON, '选择保温袋按钮', { data: isWanted ? 'b' : 'a' });
  }

  private pointPaySuccess(orderNo: string, payType: string) {
    const { zolveaGoods } = this.tea;
    const { mallGoods } = this.mall;
    const { id, name } = this.checkout.stores.shoppingBagStore.shop;
    const namesOf = (coupons: { name: string }[]) => coupons.map((coupon) => coupon.name).join(',');
    const mallCoupons = mallGoods.mallCoupons.map(({ couponName }) => ({ name: couponName }));
    track(IEventName.PAYORDERSUCCESS, '订单支付成功', {
      orderId_var: orderNo,
      payAmount_var: plus(zolveaGoods.paymentPrice, mallGoods.paymentPrice),
      payType_var: payType,
      ifCouponUsed_var: zolveaGoods.zolveaCoupons.length > 0,
      couponName_var: `${namesOf(zolveaGoods.zolveaCoupons)},${namesOf(mallCoupons)}`,
      storeId_var: id,
      storeName_var: name,
    });
  }
}
