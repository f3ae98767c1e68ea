import { computed, observable, observableRef, runInAction } from 'mobx';
import { type ApiResponse, asksForLogin } from '#/api/client';
import {
  fetchOrderRemainingTime,
  getDeliveryLocation,
  getOrderDetail,
  getOrderStatus,
} from '#/api/order';
import type { OrderRecord, OrderWait, RiderPosition, TeaOrderState } from '#/api/records/order';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import { ownStatus } from '#/rules/orders/orderState';
import { soon } from '#/utils/asyncUtil';
import { like, listOf } from '#/utils/shape';

/** At the counter, where the code has just been scanned. */
const atCounter = 2000;
const underWay = 10_000;
/** The queue and the time move without the state. */
const oldAge = 30_000;
/** The order is shown without what comes later than this. */
const patience = 3000;

const orderIn = like<OrderRecord>({ id: 0, no: '' });
const waitsIn = listOf(like<OrderWait>({ orderId: 0 }));
const positionIn = like<RiderPosition>({});

const over = new Set<unknown>(['TRADE_CLOSED', 'DELIVERY_CLOSED', 'CANCELED']);

const hasMoved = (order: OrderRecord, now: TeaOrderState) =>
  order.order_status !== now.order_status ||
  (order.order_refund_status || '') !== (now.order_refund_status || '');

interface Page {
  awaits: (name: string, wanted?: unknown) => () => boolean;
  every: (ms: number, run: () => void) => () => void;
}

/** One order, kept as the server has it for as long as somebody looks at it. */
export class FollowedOrder {
  @observableRef accessor orderInfo: OrderRecord | undefined;
  @observableRef accessor exceptTime: OrderWait | undefined;
  @observableRef accessor deliveryLocation: RiderPosition | undefined;
  /** When the server sent the order. */
  requestTime = 0;
  /** Why the order isn't there, or isn't the latest. */
  @observableRef accessor obstacle: ApiResponse | undefined;
  /** The order's own state is wanted, whatever became of its refund. */
  @observable accessor isOwnState = false;

  private orderNo = '';
  private loading?: Promise<boolean>;
  private isAsking = false;
  private stop?: () => void;

  constructor(private readonly page: Page) {}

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
    if (order_refund_status === 'FULL_REFUND' || over.has(ownStatus(orderInfo))) return 0;
    return order_status === 'WAIT_BUYER_CONFIRM_GOODS' && pickup_code_qrcode ? atCounter : underWay;
  }

  /** The page is in view, with this order. */
  follow(orderNo = '') {
    if (orderNo !== this.orderNo) this.forget();
    this.orderNo = orderNo;
    return this.refresh();
  }

  /** Another order, or another customer: what was asked for before is nobody's any more. */
  forget() {
    this.page.awaits('order');
    this.loading = undefined;
    runInAction(() => {
      this.orderInfo = undefined;
      this.exceptTime = undefined;
      this.deliveryLocation = undefined;
      this.obstacle = undefined;
      this.isOwnState = false;
    });
  }

  startRefreshLoop(period: number) {
    this.stopRefreshLoop();
    if (period) this.stop = this.page.every(period, () => void this.look());
  }

  stopRefreshLoop() {
    this.stop?.();
  }

  /** An answer that is under way will do. */
  refresh = () => this.loading ?? this.initialize();

  /** Asks anew: something has just been done with the order. */
  initialize = (): Promise<boolean> => {
    const loading = this.load().finally(() => {
      if (this.loading === loading) this.loading = undefined;
    });
    this.loading = loading;
    return loading;
  };

  /** False when the server didn't say. */
  private async load(): Promise<boolean> {
    if (!this.orderNo) return true;
    const isAwaited = this.page.awaits('order');
    const answer = await getOrderDetail(this.orderNo);
    const requestTime = Date.now();
    const orderInfo = answer.code === 0 ? orderIn(answer.data?.orderInfo) : undefined;
    if (!isAwaited()) return false;
    if (!orderInfo) {
      runInAction(() => {
        this.obstacle = answer;
      });
      return false;
    }
    const exceptTime = await soon(this.fetchOrderWaitTime(orderInfo), this.exceptTime, patience);
    const deliveryLocation = orderInfo.is_takeaway
      ? await soon(this.fetchDeliveryLocation(), this.deliveryLocation, patience)
      : undefined;
    if (!isAwaited()) return false;
    this.requestTime = requestTime;
    runInAction(() => {
      Object.assign(this, { orderInfo, exceptTime, deliveryLocation, obstacle: undefined });
    });
    return true;
  }

  private async fetchOrderWaitTime({ id }: OrderRecord) {
    const { code, data } = await fetchOrderRemainingTime({ query: String(id) });
    return (code === 0 && waitsIn(data)?.[0]) || this.exceptTime;
  }

  private async fetchDeliveryLocation() {
    const { code, data } = await getDeliveryLocation(this.orderNo);
    return (code === 0 && positionIn(data)) || this.deliveryLocation;
  }

  /** The small question first; the whole order only when it has moved, or when nothing was heard for long. */
  private async look() {
    const { orderInfo, obstacle } = this;
    if (this.loading || this.isAsking || asksForLogin(obstacle?.code)) return;
    const age = Date.now() - this.requestTime;
    // The map asks by itself.
    const isOld = !this.showMap && age >= oldAge;
    if (!orderInfo || obstacle || isOld) return void this.refresh();
    this.isAsking = true;
    const { code, data } = await getOrderStatus(orderInfo.no);
    this.isAsking = false;
    if (this.orderInfo !== orderInfo) return;
    if (code !== 0 || !data?.order_status || hasMoved(orderInfo, data)) await this.refresh();
  }
}
