import { action, computed, observable } from 'mobx';
import { type ApiResponse, asksForLogin } from '#/api/client';
import {
  fetchOrderRemainingTime,
  getDeliveryLocation,
  getOrderDetail,
  getOrderStatus,
} from '#/api/order';
import type { OrderRecord, OrderWait, RiderPosition, TeaOrderState } from '#/api/records/order';
import { Answer } from '#/kit/Answer';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import { isOver } from '#/rules/orders/orderState';
import { soon } from '#/utils/asyncUtil';

/** At the counter, where the code has just been scanned. */
const atCounter = 2000;
const underWay = 10_000;
/** The queue and the time move without the state. */
const oldAge = 30_000;
/** The order is shown without what comes later than this. */
const patience = 3000;

/** An order, and what belongs to it at that moment. */
export interface Moment {
  orderInfo: OrderRecord;
  /** When the server sent it. */
  requestTime: number;
  exceptTime?: OrderWait;
  deliveryLocation?: RiderPosition;
}

const hasMoved = (order: OrderRecord, now: TeaOrderState) =>
  order.order_status !== now.order_status ||
  (order.order_refund_status || '') !== (now.order_refund_status || '');

/** One order, kept as the server has it for as long as somebody looks at it. */
export class FollowedOrder extends Answer<Moment, [orderNo: string]> {
  /** The order's own state is wanted, whatever became of its refund. */
  @observable accessor isOwnState = false;
  private isAsking = false;
  private stop?: () => void;

  constructor(private readonly every: (ms: number, run: () => void) => () => void) {
    super(
      (orderNo) => this.askMoment(orderNo),
      (moment) => moment as Moment | undefined,
    );
  }

  get orderInfo() {
    return this.data?.orderInfo;
  }

  get exceptTime() {
    return this.data?.exceptTime;
  }

  @computed get orderState() {
    return OrderStateProvider.getOrderStateVO(this.orderInfo, this.exceptTime, this.isOwnState);
  }

  /** A rider has the drinks, or is on the way to them. */
  @computed get showMap() {
    const { is_takeaway, delivery } = this.orderInfo ?? {};
    const status = this.orderState?.statusType;
    const hasRider = !!delivery && delivery.delivery_status !== 'PENDING';
    return (
      !!is_takeaway &&
      (status === 'DISPATCHING_GOODS' || (status === 'DELIVERY_MAKE_COMPLETED' && hasRider))
    );
  }

  /** How often to ask whether the order has moved; 0: nothing will happen any more. */
  @computed get period() {
    const { orderInfo } = this;
    if (!orderInfo) return underWay;
    const { order_status, order_refund_status, pickup_code_qrcode } = orderInfo;
    if (order_refund_status === 'WAIT_EXAMINE') return underWay;
    if (order_refund_status === 'FULL_REFUND' || isOver(orderInfo)) return 0;
    return order_status === 'WAIT_BUYER_CONFIRM_GOODS' && pickup_code_qrcode ? atCounter : underWay;
  }

  /** The page is in view, with this order. */
  @action follow(orderNo = '') {
    if (orderNo !== this.orderInfo?.no) this.isOwnState = false;
    return this.load(orderNo);
  }

  startRefreshLoop(period: number) {
    this.stopRefreshLoop();
    if (period) this.stop = this.every(period, () => void this.look());
  }

  stopRefreshLoop() {
    this.stop?.();
  }

  /** An answer that is under way will do. */
  refresh = () => (this.isLoading ? undefined : this.reload());

  private async askMoment(orderNo: string): Promise<ApiResponse<Moment>> {
    const answer = await getOrderDetail(orderNo);
    const requestTime = Date.now();
    const { orderInfo } = (answer.code === 0 && answer.data) || {};
    if (!orderInfo) return { ...answer, data: undefined };
    const exceptTime = await soon(this.fetchOrderWaitTime(orderInfo), this.exceptTime, patience);
    const known = this.data?.deliveryLocation;
    const deliveryLocation = orderInfo.is_takeaway
      ? await soon(this.fetchDeliveryLocation(orderNo), known, patience)
      : undefined;
    return { ...answer, data: { orderInfo, requestTime, exceptTime, deliveryLocation } };
  }

  private async fetchOrderWaitTime({ id }: OrderRecord) {
    if (!id) return undefined;
    const { code, data } = await fetchOrderRemainingTime({ query: id });
    return (code === 0 && data?.[0]) || this.exceptTime;
  }

  private async fetchDeliveryLocation(orderNo: string) {
    const { code, data } = await getDeliveryLocation(orderNo);
    return (code === 0 && data) || this.data?.deliveryLocation;
  }

  /** The small question first; the whole order only when it has moved, or when nothing was heard for long. */
  private async look() {
    const { data: known, obstacle, isOutOfDate } = this;
    if (this.isLoading || this.isAsking || asksForLogin(obstacle?.code)) return;
    const age = Date.now() - (known?.requestTime ?? 0);
    // The map asks by itself.
    const isOld = !this.showMap && age >= oldAge;
    // Its state doesn't say how much of it is paid.
    const isToPay = known?.orderInfo.order_status === 'WAIT_BUYER_PAY';
    if (!known || isOutOfDate || isOld || isToPay) return void this.refresh();
    const { orderInfo } = known;
    this.isAsking = true;
    const { code, data } = await getOrderStatus(orderInfo.no);
    this.isAsking = false;
    if (this.orderInfo !== orderInfo) return;
    if (code !== 0 || !data?.order_status || hasMoved(orderInfo, data)) await this.refresh();
  }
}
