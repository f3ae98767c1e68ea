import { action, observable, reaction } from 'mobx';
import { View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { isLost, isTurnedAway, readAs } from '#/api/client';
import { fetchOrderRemainingTime, mallConfirmReceipt } from '#/api/order';
import type { MallOrderRecord, OrderDetail, OrderRecord } from '#/api/records/order';
import { Answered } from '#/components/Answered';
import { asMember } from '#/components/login/asMember';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { Blocks } from '#/kit/Blocks';
import { lookAtOrder } from '#/pages/code/_order/lookAtOrder';
import { Page } from '#/pages/Page';
import { buttonId, type OrderAction } from '#/store/orderConstants';
import { orderTexts } from '#/texts/order';
import { listedOrder } from '../_code/CurrentOrders';
import type { OrderOwner } from '../_code/orderActions';
import { CancelOrderReasonSheet } from '../_order/CancelOrderReasonSheet';
import { CopyButton } from '../_order/CopyButton';
import { CupStickerEntry } from '../_order/CupStickerEntry';
import { DetailCard } from '../_order/DetailCard';
import { LabelValueRow } from '../_order/LabelValueRow';
import { OrderSkeleton } from '../_order/OrderSkeleton';
import { orderTime } from '../_order/orderTime';
import { OrderUtil } from '../_order/orderUtil';
import { PaymentPresenter } from '../_order/PaymentPresenter';
import { PickUpTeaCodeModal } from '../_order/PickUpTeaCodeModal';
import { askParcel } from '../_order/parcel';
import { sendCancellation } from '../_order/sharedActions';
import { CombinedOrderView } from './_parts/CombinedOrderView';
import { MallOrderBody } from './_parts/MallOrderBody';
import { MallOrderStatusHeader } from './_parts/MallOrderStatusHeader';
import { TeaOrderBody } from './_parts/TeaOrderBody';
import { isTeaUnderWay, teaStateOf, toPayOf } from './_parts/tea';

/** Milliseconds between refreshes: drinks progress, and orders may be paid in another window. */
const refreshPeriod = 15_000;

/** Treats an unpaid order as cancelled once its time is up, even if the server doesn't yet. */
const inTime = (order: MallOrderRecord): MallOrderRecord =>
  order.status === 'WAIT_BUYER_PAY' && !(Number(order.cancelCountdown) > 0)
    ? { ...order, status: 'CANCELED' }
    : order;

interface Orders {
  zolveaOrder: OrderRecord | null;
  mallOrder: MallOrderRecord | null;
  /** When the server sent the orders, in milliseconds. */
  requestTime: number;
  /** Only the state of the drinks is known. */
  isFromList?: boolean;
}

function ordersOf(detail: OrderDetail): Orders | undefined {
  const { orderInfo: zolveaOrder = null, storeOrderInfo: mall } = detail;
  if (!zolveaOrder && !mall) return undefined;
  return { zolveaOrder, mallOrder: mall ? inTime(mall) : null, requestTime: Date.now() };
}

/** The list knows the pickup number of drinks that were ordered together with goods. */
function drinksIn(listed: ReturnType<typeof listedOrder>): Orders | undefined {
  if (listed?.orderInfo.orderType !== 'both' || !teaStateOf(listed.orderInfo)) return undefined;
  const { orderInfo: zolveaOrder, requestTime } = listed;
  return { zolveaOrder, mallOrder: null, requestTime, isFromList: true };
}

/** Order with department store goods, alone or together with drinks. */
export default class MallOrderPage extends Page<RouteParams['/pages/code/mall_order/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  @observable accessor showCancelOrderModel = false;
  @observable private accessor isCodeOpen = !!this.params.isPickUpTeaCode;

  private readonly orderNo = this.params.orderNo ?? '';
  private readonly listed = listedOrder(this.orderNo);
  private readonly orders = this.answerTo(
    () => lookAtOrder(this.orderNo).then(readAs(ordersOf)),
    drinksIn(this.listed),
    this.listed?.loadedAt,
  );
  /** Estimated time until the drinks are ready. */
  private readonly wait = this.answerTo((query: string) => fetchOrderRemainingTime({ query }));
  private readonly parcel = this.answerTo(askParcel);
  private isActing = false;

  get zolveaOrder() {
    return this.orders.data?.zolveaOrder ?? null;
  }

  get mallOrder() {
    return this.orders.data?.mallOrder ?? null;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('code').order_detail_title ?? '订单详情');
    this.listen({ remove: reaction(() => this.orders.data, this.follow) });
    this.onCustomerChange(() => {
      this.showCancel(false);
      this.showCode(false);
      GetRoutePassParamSingleton().mallLogisticsInfo = null;
    });
    this.every(refreshPeriod, async () => {
      const isToPay = this.mallOrder?.status === 'WAIT_BUYER_PAY';
      if (isToPay || isTeaUnderWay(this.zolveaOrder)) await this.refresh();
      return !this.orders.hasFailed;
    });
  }

  override componentDidShow() {
    if (!this.orderNo) return this.leave();
    void this.orders.load();
  }

  override componentWillUnmount() {
    GetRoutePassParamSingleton().mallLogisticsInfo = null;
  }

  private leave() {
    tell(orderTexts.noNumber);
    this.after(1000, this.goBack);
  }

  /** Reloads the order, unless it is loading already. */
  private refresh = async () => {
    if (!this.orders.isLoading) await this.orders.load();
  };

  private follow = () => {
    const { zolveaOrder, mallOrder } = this;
    if (zolveaOrder?.id && isTeaUnderWay(zolveaOrder)) void this.wait.load(zolveaOrder.id);
    const { shippingCode, shippingNo } = mallOrder?.orderLogisticsVO ?? {};
    if (shippingCode || shippingNo) void this.parcel.load(shippingCode, shippingNo);
  };

  private readonly owner: OrderOwner = {
    onClick: () => {},
    againReCurrentOrder: this.refresh,
    showPickupCode: () => this.showCode(true),
  };

  private readonly onHeaderBoxHander = (id: OrderAction['id']) => {
    if (id === buttonId.CANCEL) this.showCancel(true);
    if (id === buttonId.PAYMENT) void this.alone(this.pay);
    if (id === buttonId.CONFIRM_RECEIPT) void this.alone(this.getConfirmReceipt);
    if (id === buttonId.ONE_ORDER) {
      void this.alone(() => OrderUtil.oneMoreOrder(this.zolveaOrder, this.mallOrder));
    }
  };

  /** Ignores further taps until the action is done. */
  private async alone(act: () => Promise<void>) {
    if (this.isActing) return;
    this.isActing = true;
    await asMember(this.user, act).finally(() => {
      this.isActing = false;
    });
  }

  @action private showCancel(isShown: boolean) {
    this.showCancelOrderModel = isShown;
  }

  @action private showCode(isShown: boolean) {
    this.isCodeOpen = isShown;
  }

  private readonly pay = async () => {
    const { orderNo: no, zolveaOrder, mallOrder } = this;
    const { id, currency_type } = zolveaOrder ?? { id: '' };
    const payment = toPayOf(zolveaOrder, mallOrder);
    await PaymentPresenter.orderPay({ id, no, payment, currency_type, orderType: 'both' });
    await this.orders.load();
  };

  private readonly getConfirmReceipt = async () => {
    const { order_shouhuo, order_shouhuo_success, ...texts } = this.texts('code');
    const { no = '' } = this.mallOrder ?? {};
    if (!(await askModal({ content: order_shouhuo }))) return;
    const { code, msg } = await waiting(texts.common_loading, mallConfirmReceipt(no));
    tell(code === 0 ? order_shouhuo_success : msg || texts.common_request_error);
    if (code === 0 || isLost(code)) await this.orders.load();
  };

  private readonly handleCancelOrderModalConfirm = async (reason: string) => {
    if (!this.showCancelOrderModel) return;
    this.showCancel(false);
    await asMember(this.user, () => this.cancel(reason));
  };

  private async cancel(reason: string) {
    const { common_loading, take_cancel_fail } = this.texts('code');
    const { orderNo } = this;
    const { code, msg } = await waiting(common_loading, sendCancellation({ reason, orderNo }));
    if (code !== 0) tell(msg || take_cancel_fail);
    if (!isTurnedAway(code)) await this.orders.load();
  }

  render() {
    const { pickup_no, pickup_code_qrcode: code } = this.zolveaOrder ?? {};
    return (
      <>
        <Answered answer={this.orders} skeleton={<OrderSkeleton />}>
          {this.order}
        </Answered>
        {this.showCancelOrderModel && (
          <CancelOrderReasonSheet
            visible
            onRequestClose={() => this.showCancel(false)}
            onConfirm={this.handleCancelOrderModalConfirm}
          />
        )}
        {this.isCodeOpen && code && (
          <PickUpTeaCodeModal
            pickupTeaNum={pickup_no}
            qrcodeUrl={code}
            onCloseClick={() => this.showCode(false)}
          />
        )}
      </>
    );
  }

  private order = ({ zolveaOrder, mallOrder, requestTime, isFromList }: Orders) => {
    const { take_zolvea_mall, take_foot_order_no, take_foot_place_time } = this.texts('code');
    const logisticsInfo = this.parcel.data?.data[0];
    const sticker = zolveaOrder?.posCupStickerVO;
    return (
      <Blocks>
        <MallOrderStatusHeader
          {...{ zolveaOrder, mallOrder, requestTime }}
          wait={this.wait.data?.[0]}
          onTimeUp={this.refresh}
          onMallHeaderHandle={this.onHeaderBoxHander}
        />
        {sticker && <CupStickerEntry cupStickersInfo={sticker} animationType="slide" />}
        {zolveaOrder && mallOrder && (
          <CombinedOrderView {...{ zolveaOrder, mallOrder, logisticsInfo }} owner={this.owner} />
        )}
        {zolveaOrder && !mallOrder && !isFromList && (
          <DetailCard>
            <TeaOrderBody order={zolveaOrder} owner={this.owner} />
          </DetailCard>
        )}
        {mallOrder && !zolveaOrder && (
          <DetailCard title={take_zolvea_mall}>
            <MallOrderBody {...{ mallOrder, logisticsInfo }} />
          </DetailCard>
        )}
        <DetailCard>
          <View>
            <LabelValueRow
              leftText={take_foot_order_no}
              rightText={this.orderNo}
              renderRight={<CopyButton text={this.orderNo} />}
            />
            <LabelValueRow
              leftText={take_foot_place_time}
              rightText={orderTime(mallOrder?.orderTime ?? zolveaOrder?.created_at)}
            />
          </View>
        </DetailCard>
      </Blocks>
    );
  };
}
