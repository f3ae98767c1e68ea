import { action, computed, observable } from 'mobx';
import { type ApiResponse, askAgainIfLost, asksForLogin, isBusy } from '#/api/client';
import { fetchOrderRemainingTime, getDeliveryLocation, getOrderStatus } from '#/api/order';
import type { OrderRecord, OrderWait, RiderPosition, TeaOrderState } from '#/api/records/order';
import type { Repeated } from '#/framework/repeat';
import { Answer } from '#/kit/Answer';
import { listedOrder } from '#/pages/code/_code/CurrentOrders';
import { lookAtOrder } from '#/pages/code/_order/lookAtOrder';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import { hasRider, isOver } from '#/rules/orders/orderState';
import { soon } from '#/utils/asyncUtil';

/** Milliseconds between checks while the customer may be scanning the code at the counter. */
const counterPeriod = 2000;
const usualPeriod = 10_000;
/** Milliseconds until the order is reloaded anyway, as the queue moves without a new status. */
const maxAge = 30_000;
/** Milliseconds to wait for the remaining time and the rider's position. */
const extrasTimeout = 3000;

/** Code of a response for an order without drinks. A link or a receipt can lead to one. */
const onlyGoods = 'only goods';

/** An order with its remaining time and rider position at the same moment. */
export interface Moment {
  orderInfo: OrderRecord;
  /** When the server sent the order, in milliseconds. */
  requestTime: number;
  exceptTime?: OrderWait;
  deliveryLocation?: RiderPosition;
  /** The order is from the list, which needn't have its prices and further details. */
  isFromList?: boolean;
}

const hasMoved = (order: OrderRecord, now: TeaOrderState) =>
  order.order_status !== now.order_status ||
  (order.order_refund_status || '') !== (now.order_refund_status || '');

/** Order that is kept up to date while its page is in view. */
export class FollowedOrder extends Answer<Moment, [orderNo: string]> {
  /** Shows the state of the drinks, even if there is a refund. */
  @observable accessor isOwnState = false;
  private stop?: () => void;

  constructor(
    private readonly every: (ms: number, run: Repeated) => () => void,
    orderNo?: string,
  ) {
    const listed = listedOrder(orderNo);
    super(
      (asked) => this.askMoment(asked),
      listed && { ...listed, isFromList: true },
      listed?.loadedAt,
    );
  }

  get orderInfo() {
    return this.data?.orderInfo;
  }

  /** Orders with goods have a page of their own, which shows drinks, too. */
  @computed get hasGoods() {
    const { orderType } = this.orderInfo ?? {};
    return this.failure?.code === onlyGoods || orderType === 'both' || orderType === 'goods';
  }

  get exceptTime() {
    return this.data?.exceptTime;
  }

  @computed get orderState() {
    return OrderStateProvider.getOrderStateVO(this.orderInfo, this.exceptTime, this.isOwnState);
  }

  /** Whether a rider has the drinks or is on the way to fetch them. The list doesn't know where. */
  @computed get showMap() {
    if (this.data?.isFromList && this.hasFailed) return false;
    const { orderInfo } = this;
    const status = (this.orderState?.own ?? this.orderState)?.statusType;
    return (
      !!orderInfo?.is_takeaway &&
      (status === 'DISPATCHING_GOODS' ||
        (status === 'DELIVERY_MAKE_COMPLETED' && hasRider(orderInfo)))
    );
  }

  /** Milliseconds between checks for changes; 0 once the order is over. */
  @computed get period() {
    const { orderInfo } = this;
    if (!orderInfo) return usualPeriod;
    const { order_status, order_refund_status, pickup_code_qrcode } = orderInfo;
    if (order_refund_status === 'WAIT_EXAMINE') return usualPeriod;
    if (order_refund_status === 'FULL_REFUND' || isOver(orderInfo)) return 0;
    return order_status === 'WAIT_BUYER_CONFIRM_GOODS' && pickup_code_qrcode
      ? counterPeriod
      : usualPeriod;
  }

  /** Loads the order when the page comes into view. */
  @action follow(orderNo = '') {
    if (orderNo !== this.orderInfo?.no) this.isOwnState = false;
    return this.load(orderNo);
  }

  startRefreshLoop(period: number) {
    this.stopRefreshLoop();
    if (period) this.stop = this.every(period, () => this.look());
  }

  stopRefreshLoop() {
    this.stop?.();
  }

  /** Reloads the order, unless it is loading already. Returns whether the latest answer was good. */
  refresh = async () => {
    if (!this.isLoading) await this.reload();
    return !this.hasFailed;
  };

  private async askMoment(orderNo: string): Promise<ApiResponse<Moment>> {
    const answer = await lookAtOrder(orderNo);
    const requestTime = Date.now();
    const { orderInfo, storeOrderInfo } = (answer.code === 0 && answer.data) || {};
    if (storeOrderInfo && !orderInfo) return { code: onlyGoods };
    if (!orderInfo) return { ...answer, data: undefined };
    const exceptTime = await soon(
      this.fetchOrderWaitTime(orderInfo),
      this.exceptTime,
      extrasTimeout,
    );
    const known = this.data?.deliveryLocation;
    const deliveryLocation = orderInfo.is_takeaway
      ? await soon(this.fetchDeliveryLocation(orderNo), known, extrasTimeout)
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

  /**
   * Asks only for the status. The order is reloaded if that has changed, or after `maxAge`. Returns
   * whether the server has answered.
   */
  private async look(): Promise<boolean> {
    const { data: known, obstacle, isOutOfDate } = this;
    if (this.isLoading || asksForLogin(obstacle?.code)) return true;
    const age = Date.now() - (known?.requestTime ?? 0);
    // The map refreshes the order itself.
    const isOld = !this.showMap && age >= maxAge;
    // The status doesn't tell how much has been paid.
    const isToPay = known?.orderInfo.order_status === 'WAIT_BUYER_PAY';
    if (!known || isOutOfDate || isOld || isToPay) return this.refresh();
    const { orderInfo } = known;
    const { code, data } = await askAgainIfLost(() => getOrderStatus(orderInfo.no));
    if (isBusy(code)) return false;
    const isSame = code === 0 && !!data?.order_status && !hasMoved(orderInfo, data);
    return isSame || this.orderInfo !== orderInfo || this.refresh();
  }
}
