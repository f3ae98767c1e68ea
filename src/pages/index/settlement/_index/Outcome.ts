import { Navigator } from '../../../../adapter/navigate';
import { UiFeedback } from '../../../../adapter/uiFeedback';
import { Analytics } from '../../../../api/analytics';
import { checkJoinPartyActivity } from '../../../../api/party';
import { IEventName, IEventType } from '../../../../config/analyticsEvents';
import { AppConfig } from '../../../../config/appConfig';
import { routes } from '../../../../config/routes';
import { url } from '../../../../framework/address';
import { switchTab } from '../../../../framework/stack';
import { getStorage, setStorage } from '../../../../platform/storageUtil';
import type { MallShoppingBagItem, TeaBagItem } from '../../../../store/bag/records';
import { LangStore } from '../../../../store/lang';
import { plus } from '../../../../utils/decimalMath';
import { like } from '../../../../utils/shape';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import type { TeaShare } from './TeaShare';

const keys = AppConfig.localStorageKeys;

export interface MadeOrder {
  orderId: string;
  orderNo: string;
  ordered: { tea: readonly TeaBagItem[]; mall: readonly MallShoppingBagItem[] };
}

/** The order made last, for the orders' pages. */
export interface MakeOrderInfo {
  orderId: string;
  orderNo: string;
  isPaySuccess: boolean;
}

export const storedOrder = like<MakeOrderInfo>({ orderId: '', orderNo: '', isPaySuccess: false });

const currentOrders = url(routes.code, { page: 'current' });

/** Where the customer goes once the payment has ended, and what the reports hear. */
export class Outcome {
  constructor(
    private readonly checkout: Checkout,
    private readonly tea: TeaShare,
    private readonly mall: MallShare,
  ) {}

  /** What was ordered leaves the bag, and nothing else. */
  private clearBag({ ordered }: MadeOrder) {
    this.tea.keepOrdered();
    this.mall.keepOrdered();
    const { isParty, stores } = this.checkout;
    stores.shoppingBagStore.clearSelectedBagItems({
      isParty,
      ordered: [...ordered.tea, ...ordered.mall],
    });
  }

  async paymentOrderSuccess(order: MadeOrder, payType?: string) {
    const { orderNo } = order;
    if (payType) this.pointPaySuccess(orderNo, payType);
    const isAwaited = this.checkout.isInView();
    this.clearBag(order);
    const made = await getStorage(keys.makeOrderInfo, storedOrder);
    if (made?.orderNo === orderNo) {
      await setStorage(keys.makeOrderInfo, { ...made, isPaySuccess: true });
    }
    const { common_pay_success: title } = LangStore.getLang('', 'common');
    void UiFeedback.showToast({ title: title ?? '', icon: 'success' });
    // Whoever has gone elsewhere stays there.
    if (!isAwaited) return;
    if (this.checkout.isParty && (await this.mayDraw(orderNo))) {
      const { uniqueId } = this.checkout.stores.user.partyOrder ?? {};
      return Navigator.reset(url(routes.partyActivity, { id: uniqueId, no: orderNo }));
    }
    await this.openOrders(true);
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
    const hasTea = order.ordered.tea.length > 0;
    const hasMallGoods = order.ordered.mall.length > 0;
    this.clearBag(order);
    const data = { orderType: hasMallGoods ? (hasTea ? 'c' : 'b') : 'a' };
    this.track(IEventName.UN_PAID_ORDER, '未支付订单类型', data);
    if (!this.checkout.isInView()) return;
    const { orderNo } = order;
    if (opensOrder && hasMallGoods)
      return Navigator.redirect(url(routes.mallOrderDetail, { orderNo }));
    if (opensOrder && !this.checkout.isParty)
      return Navigator.redirect(url(routes.teaOrderDetail, { orderNo }));
    await this.openOrders();
  }

  // Reports

  private track(
    name: Parameters<typeof Analytics.event>[0],
    description: string,
    data: Record<string, unknown> = {},
  ) {
    void Analytics.event(name, description, { type: IEventType.TRACK, data });
  }

  reportTap() {
    const hasTea = this.tea.items.length > 0;
    const hasMallGoods = this.mall.items.length > 0;
    Analytics.postUserBase({
      type: 'click',
      data: {
        user_type: hasTea ? (hasMallGoods ? 'c' : 'a') : hasMallGoods ? 'b' : '',
        member_id: this.checkout.stores.user.userInfo.id,
        action_type: 'orders',
      },
    });
  }

  /** The question, and what the customer answered. */
  reportPacking(isWanted?: boolean) {
    const { UP_THERMOSBAG_MODAL, UP_THERMOSBAG_MODAL_BUTTON } = IEventName;
    if (isWanted === undefined) return this.track(UP_THERMOSBAG_MODAL, '触发弹起保温袋');
    this.track(UP_THERMOSBAG_MODAL_BUTTON, '选择保温袋按钮', { data: isWanted ? 'b' : 'a' });
  }

  private pointPaySuccess(orderNo: string, payType: string) {
    const { zolveaGoods } = this.tea;
    const { mallGoods } = this.mall;
    const { id, name } = this.checkout.stores.shoppingBagStore.shop;
    const namesOf = (coupons: { name: string }[]) => coupons.map((coupon) => coupon.name).join(',');
    const mallCoupons = mallGoods.mallCoupons.map(({ couponName }) => ({ name: couponName }));
    this.track(IEventName.PAYORDERSUCCESS, '订单支付成功', {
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
