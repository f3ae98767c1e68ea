import { action, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { setClipboardData } from '#/adapter/systemUtil';
import { type ApiResponse, asksForLogin } from '#/api/client';
import {
  fetchOrderRemainingTime,
  getOrderDetail,
  mallConfirmReceipt,
  orderLogistics,
  postCancelOrder,
} from '#/api/order';
import type { MallLogisticsStep } from '#/api/records/logistics';
import type { MallOrderRecord, OrderRecord, OrderWait } from '#/api/records/order';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { DataHandler } from '#/kit/DataHandler';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { Page } from '#/pages/Page';
import { buttonId, type OrderAction, orderButton } from '#/store/orderConstants';
import { like, listOf } from '#/utils/shape';
import { CancelOrderReasonSheet } from '../_order/CancelOrderReasonSheet';
import { CupStickerEntry } from '../_order/CupStickerEntry';
import { DetailCard } from '../_order/DetailCard';
import { LabelValueRow } from '../_order/LabelValueRow';
import { OrderButton } from '../_order/OrderButton';
import { OrderUtil } from '../_order/orderUtil';
import { PaymentPresenter } from '../_order/PaymentPresenter';
import { CombinedOrderView } from './_parts/CombinedOrderView';
import { MallOrderBody } from './_parts/MallOrderBody';
import { MallOrderSkeleton } from './_parts/MallOrderSkeleton';
import { MallOrderStatusHeader } from './_parts/MallOrderStatusHeader';
import { TeaOrderBody } from './_parts/TeaOrderBody';
import { isTeaUnderWay, toPayOf } from './_parts/tea';

const teaIn = like<OrderRecord>({ id: 0, no: '', status: 'BUYER_PAY' });
const mallIn = like<MallOrderRecord>({ no: '', status: 'BUYER_PAY', orderItemDOList: [] });
const waitsIn = listOf(like<OrderWait>({ orderId: 0 }));
const stepsIn = listOf(like<MallLogisticsStep>({ context: '', time: '' }));

/** The client's code for a server that said nothing of use. */
const noAnswer = 600;

/** Drinks move on by the minute. */
const period = 15_000;

/** Whoever has no time left to pay has no order, whether or not the server has noticed. */
const inTime = (order: MallOrderRecord): MallOrderRecord =>
  order.status === 'WAIT_BUYER_PAY' && !(Number(order.cancelCountdown) > 0)
    ? { ...order, status: 'CANCELED' }
    : order;

/** An order with goods of the department store, alone or together with drinks. */
export default class MallOrderPage extends Page<RouteParams['/pages/code/mall_order/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  @observableRef accessor zolveaOrder: OrderRecord | null = null;
  @observableRef accessor mallOrder: MallOrderRecord | null = null;
  /** When the server sent them. */
  @observable accessor requestTime = 0;
  @observableRef accessor wait: OrderWait | undefined;
  @observableRef accessor logisticsInfo: MallLogisticsStep | undefined;
  /** Why the order isn't there, or isn't the latest. */
  @observableRef accessor obstacle: ApiResponse | undefined;
  @observable accessor showCancelOrderModel = false;

  private readonly orderNo = this.params.orderNo ?? '';
  private loading?: Promise<void>;
  private isActing = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('code').order_detail_title ?? '订单详情');
    this.onCustomerChange(() => {
      this.forget();
      if (this.isInView) void this.getOrderDetails();
    });
    this.every(period, () => {
      if (isTeaUnderWay(this.zolveaOrder)) void this.getOrderDetails();
    });
  }

  override componentDidShow() {
    if (!this.orderNo) return this.leave();
    void this.getOrderDetails();
  }

  override componentWillUnmount() {
    GetRoutePassParamSingleton().mallLogisticsInfo = null;
  }

  private leave() {
    tell(this.texts('code').order_no_number);
    this.after(1000, this.goBack);
  }

  /** What is shown, and what is awaited, belongs to another customer. */
  @action private forget() {
    this.awaits('order');
    this.loading = undefined;
    this.zolveaOrder = null;
    this.mallOrder = null;
    this.wait = undefined;
    this.logisticsInfo = undefined;
    this.obstacle = undefined;
    this.showCancelOrderModel = false;
    GetRoutePassParamSingleton().mallLogisticsInfo = null;
  }

  private get isKnown() {
    return !!this.zolveaOrder || !!this.mallOrder;
  }

  /** An answer that is under way will do. */
  getOrderDetails = (): Promise<void> => this.loading ?? this.reload();

  /** Asks anew: something has just been done with the order. */
  private reload(): Promise<void> {
    const loading = this.load().finally(() => {
      if (this.loading === loading) this.loading = undefined;
    });
    this.loading = loading;
    return loading;
  }

  private async load() {
    const isAwaited = this.awaits('order');
    const answer = await getOrderDetail(this.orderNo);
    if (!isAwaited()) return;
    const requestTime = Date.now();
    const { orderInfo, storeOrderInfo } = (answer.code === 0 && answer.data) || {};
    const zolveaOrder = teaIn(orderInfo) ?? null;
    const mall = mallIn(storeOrderInfo);
    const mallOrder = mall ? inTime(mall) : null;
    runInAction(() => {
      this.obstacle = zolveaOrder || mallOrder ? undefined : answer;
      if (this.obstacle) return;
      Object.assign(this, { zolveaOrder, mallOrder, requestTime });
    });
    if (this.obstacle) return;
    if (zolveaOrder && isTeaUnderWay(zolveaOrder)) void this.getWait(zolveaOrder, isAwaited);
    if (mallOrder) void this.getOrdeLogistics(mallOrder.orderLogisticsVO, isAwaited);
  }

  private async getWait({ id }: OrderRecord, isAwaited: () => boolean) {
    const { code, data } = await fetchOrderRemainingTime({ query: id });
    const wait = code === 0 ? waitsIn(data)?.[0] : undefined;
    if (!wait || !isAwaited()) return;
    runInAction(() => {
      this.wait = wait;
    });
  }

  private async getOrdeLogistics(
    parcel: MallOrderRecord['orderLogisticsVO'],
    isAwaited: () => boolean,
  ) {
    const { shippingNo = '', shippingCode = '' } = parcel ?? {};
    if (!shippingNo && !shippingCode) return;
    const { code, data } = await orderLogistics({ shippingCompanyCode: shippingCode, shippingNo });
    const steps = code === 0 ? stepsIn(data?.data) : undefined;
    if (!steps || !data || !isAwaited()) return;
    GetRoutePassParamSingleton().mallLogisticsInfo = { ...data, data: steps };
    runInAction(() => {
      this.logisticsInfo = steps[0];
    });
  }

  private readonly onHeaderBoxHander = (id: OrderAction['id']) => {
    if (id === buttonId.CANCEL) this.showCancel(true);
    if (id === buttonId.PAYMENT) void this.alone(this.pay);
    if (id === buttonId.CONFIRM_RECEIPT) void this.alone(this.getConfirmReceipt);
    if (id === buttonId.ONE_ORDER) {
      void this.alone(() => OrderUtil.oneMoreOrder(this.zolveaOrder, this.mallOrder));
    }
  };

  /** What was tapped twice is done once. */
  private async alone(act: () => Promise<void>) {
    if (this.isActing) return;
    this.isActing = true;
    await act().finally(() => {
      this.isActing = false;
    });
  }

  @action private showCancel(isShown: boolean) {
    this.showCancelOrderModel = isShown;
  }

  private readonly pay = async () => {
    const { orderNo: no, zolveaOrder, mallOrder } = this;
    const { id, currency_type } = zolveaOrder ?? { id: '' };
    const payment = toPayOf(zolveaOrder, mallOrder);
    await PaymentPresenter.orderPay({ id, no, payment, currency_type });
    await this.reload();
  };

  private readonly getConfirmReceipt = async () => {
    const { order_shouhuo, order_shouhuo_success, common_loading } = this.texts('code');
    const { no = '' } = this.mallOrder ?? {};
    if (!(await askModal({ content: order_shouhuo }))) return;
    const { code } = await waiting(common_loading, mallConfirmReceipt(no));
    if (code === 0) tell(order_shouhuo_success);
    await this.reload();
  };

  private readonly handleCancelOrderModalConfirm = async (reason: string) => {
    if (!this.showCancelOrderModel) return;
    this.showCancel(false);
    const canceled = postCancelOrder({ reason, orderNo: this.orderNo }).then(() => this.reload());
    await waiting(this.texts('code').common_loading, canceled);
  };

  private readonly copy = async () => {
    await setClipboardData({ data: this.orderNo });
    tell(this.texts('code').take_toast_order_copy);
  };

  render() {
    const { isKnown, obstacle, getOrderDetails } = this;
    const texts = this.texts('code');
    const isAwaited = !obstacle || asksForLogin(obstacle.code);
    // A busy server doesn't hide what was known.
    const gate = isKnown && !isAwaited ? undefined : obstacle;
    return (
      <LoginWrapper resMainData={gate} onReLoad={getOrderDetails}>
        <DataHandler
          loading={!isKnown && isAwaited}
          renderSkeleton={<MallOrderSkeleton />}
          code={isKnown ? 0 : obstacle?.code || noAnswer}
          msg={obstacle?.msg || texts.common_reload_failed}
          onReLoad={getOrderDetails}
        >
          <ScrollView contentContainerStyle={styles.content}>{isKnown && this.order()}</ScrollView>
          {isKnown && obstacle && !isAwaited && <OutdatedNote retry={getOrderDetails} />}
        </DataHandler>
        {this.sheets()}
      </LoginWrapper>
    );
  }

  private order() {
    const { zolveaOrder, mallOrder, wait, requestTime, logisticsInfo } = this;
    const sticker = zolveaOrder?.posCupStickerVO;
    return (
      <>
        <MallOrderStatusHeader
          {...{ zolveaOrder, mallOrder, wait, requestTime }}
          onRefresh={this.getOrderDetails}
          onMallHeaderHandle={this.onHeaderBoxHander}
        />
        {sticker && (
          <DetailCard>
            <CupStickerEntry cupStickersInfo={sticker} animationType="slide" />
          </DetailCard>
        )}
        {zolveaOrder && mallOrder && (
          <CombinedOrderView {...{ zolveaOrder, mallOrder, logisticsInfo }} />
        )}
        {zolveaOrder && !mallOrder && (
          <DetailCard>
            <TeaOrderBody order={zolveaOrder} />
          </DetailCard>
        )}
        {mallOrder && !zolveaOrder && (
          <DetailCard>
            <LabelValueRow leftText={this.texts('code').take_zolvea_mall} color={colors.ink} />
            <MallOrderBody {...{ mallOrder, logisticsInfo }} />
          </DetailCard>
        )}
        {this.footer()}
      </>
    );
  }

  private footer() {
    const { take_foot_order_no, take_foot_place_time } = this.texts('code');
    return (
      <DetailCard>
        <LabelValueRow
          leftText={take_foot_order_no}
          renderRight={
            <View style={styles.number}>
              <LabelValueRow rightText={this.orderNo} />
              <OrderButton
                {...orderButton.copy}
                color={colors.text}
                height={44}
                fontSize={22}
                marginLeft={16}
                onClick={this.copy}
              />
            </View>
          }
        />
        <LabelValueRow
          leftText={take_foot_place_time}
          rightText={this.mallOrder?.orderTime ?? this.zolveaOrder?.created_at}
        />
      </DetailCard>
    );
  }

  private sheets() {
    if (!this.showCancelOrderModel) return null;
    return (
      <CancelOrderReasonSheet
        visible
        onRequestClose={() => this.showCancel(false)}
        onConfirm={this.handleCancelOrderModalConfirm}
      />
    );
  }
}

const styles = createStyles({
  content: { paddingBottom: 50 },
  number: { flexDirection: 'row', alignItems: 'center' },
});
