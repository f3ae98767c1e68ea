import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics, track } from '#/api/analytics';
import { checkJoinPartyActivity } from '#/api/party';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { switchTab } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { setStorage } from '#/platform/storageUtil';
import { withoutUnits } from '#/rules/bag/changes';
import {
  clearOrdered,
  lastCleared,
  type MadeOrder,
  makeOrderInfo,
  type OrderKind,
} from '#/store/openOrder';
import { checkoutTexts } from '#/texts/checkout';
import { plus } from '#/utils/decimalMath';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import type { TeaShare } from './TeaShare';

const keys = AppConfig.localStorageKeys;

const currentOrders = url(routes.code, { page: 'current' });

/** Where the customer goes once the payment has ended, and what the reports hear. */
export class Outcome {
  /** The order that had left the bag last when this checkout opened. */
  private readonly before = lastCleared();

  constructor(
    private readonly checkout: Checkout,
    private readonly tea: TeaShare,
    private readonly mall: MallShare,
  ) {}

  /** What an order that is made now consists of. */
  get contents(): Pick<MadeOrder, 'ordered' | 'isFromBag'> & { kind: OrderKind | '' } {
    const tea = this.tea.items;
    const mall = this.mall.items;
    const kind = tea.length ? (mall.length ? 'c' : 'a') : mall.length ? 'b' : '';
    const ordered = [...tea, ...mall].map(({ uniqueId, quantity }) => ({ uniqueId, quantity }));
    const { mallFusionImmediatelyBuyBagList } = this.checkout.stores.shoppingBagStore;
    return { kind, ordered, isFromBag: !mallFusionImmediatelyBuyBagList.length };
  }

  /** The page shows what is being paid until the customer leaves it, or can pay again. */
  hold(isHeld = true) {
    this.tea.hold(isHeld);
    this.mall.hold(isHeld);
  }

  /** Nothing is left to pay. If another window has ordered it, the customer finds it among their orders. */
  async followOtherWindow() {
    if ((await lastCleared()) === (await this.before)) return false;
    tell(checkoutTexts.orderedElsewhere, 3000);
    await this.openOrders();
    return true;
  }

  private async notePaid({ orderNo }: MadeOrder) {
    const made = await makeOrderInfo.find();
    if (made?.orderNo === orderNo) await makeOrderInfo.keep({ ...made, isPaySuccess: true });
    const { common_pay_success: title } = LangStore.getLang('', 'common');
    void UiFeedback.showToast({ title: title ?? '', icon: 'success' });
  }

  async paymentOrderSuccess(order: MadeOrder, payType?: string) {
    if (payType) this.pointPaySuccess(order.orderNo, payType);
    this.hold();
    await clearOrdered(order.orderNo);
    await this.notePaid(order);
    const mayDraw = order.isParty && (await this.mayDraw(order.orderNo));
    // Whoever has gone elsewhere stays there, and finds nothing to pay here when they come back.
    await this.checkout.comingIntoView();
    if (!mayDraw) return this.openOrders(true);
    const { uniqueId } = this.checkout.stores.user.partyOrder ?? {};
    Navigator.reset(url(routes.partyActivity, { id: uniqueId, no: order.orderNo }));
  }

  /** An earlier order turns out to be paid. Whoever wants more than that looks first at what is left of it. */
  async heardLate(order: MadeOrder) {
    if (!withoutUnits(this.contents.ordered, order.ordered).length) {
      return this.paymentOrderSuccess(order);
    }
    await clearOrdered(order.orderNo);
    await this.notePaid(order);
  }

  private async mayDraw(orderNo: string) {
    const { code, data } = await checkJoinPartyActivity(orderNo);
    return code === 0 && !!data?.allow_click;
  }

  private async openOrders(isPaid = false) {
    const isOpen = await switchTab(currentOrders).then(
      () => true,
      () => false,
    );
    if (isPaid) await setStorage(keys.isShowReminder, isOpen || '');
  }

  /** The order waits to be paid. With `opensOrder` its own page opens. */
  async unpaidRedirectTo(order: MadeOrder, opensOrder = false) {
    const { kind, orderNo, isParty } = order;
    track(IEventName.UN_PAID_ORDER, '未支付订单类型', { orderType: kind });
    // Whoever has gone elsewhere has their bag as it was, and can still pay this order with it.
    if (!this.checkout.isInView()) return this.hold(false);
    await clearOrdered(order.orderNo);
    if (opensOrder && kind !== 'a')
      return Navigator.redirect(url(routes.mallOrderDetail, { orderNo }));
    if (opensOrder && !isParty) return Navigator.redirect(url(routes.teaOrderDetail, { orderNo }));
    await this.openOrders();
  }

  // Reports

  private reportClick(data: Record<string, unknown>) {
    Analytics.postUserBase({ type: 'click', data });
  }

  reportTap() {
    this.reportClick({
      user_type: this.contents.kind,
      member_id: this.checkout.stores.user.userInfo.id,
      action_type: 'orders',
    });
  }

  reportOrder(orderId: string) {
    this.reportClick({ eventId: '1.12.4.1', orderId });
  }

  /** The question, and what the customer answered. */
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
