import { computed, observable, observableRef, runInAction } from 'mobx';
import { fetchCurrentOrder, fetchOrderRemainingTime } from '#/api/order';
import type { OrderRecord, OrderWait } from '#/api/records/order';
import { getSeckillOrderNumber } from '#/api/seckill';
import { PagedRecords } from '#/kit/PagedRecords';
import { inPlace, urgentFirst } from '#/rules/orders/listOrder';
import { openOrders } from '#/store/orders/openOrders';
import { standingTold } from '#/store/orders/orderStanding';
import { soon } from '#/utils/asyncUtil';

/** Milliseconds to wait for the remaining times before the orders are shown without them. */
const waitsTimeout = 3000;

const over: OrderRecord['order_status'][] = ['TRADE_CLOSED', 'CANCELED'];

/** Whether an order may change soon. Department store orders take days once they are paid. */
const isUnderWay = ({ orderType, status, order_status }: OrderRecord) =>
  status === 'WAIT_BUYER_PAY' ||
  (orderType !== 'goods' && !!order_status && !over.includes(order_status));

const times = new WeakMap<OrderRecord, number>();

/** When the server sent the order, in milliseconds. The countdown to pay starts from there. */
export const requestTimeOf = (record: OrderRecord) => times.get(record) ?? 0;

/** The list of the orders tab. */
let shown: CurrentOrders | undefined;

/** What the list shows of an order. The order's page begins with it, also without a connection. */
export const listedOrder = (orderNo?: string) => shown?.listed(orderNo);

/** Orders in progress, with the remaining time of each. */
export class CurrentOrders {
  readonly list = new PagedRecords<OrderRecord>(
    () => this.ask(),
    ({ no }) => no,
    undefined,
    (records) => this.arrange(records),
  );
  /** Whether the customer sees the top of the list. Otherwise, cards keep their places. */
  isAtTop = true;
  @observableRef private accessor waits: ReadonlyMap<string, OrderWait> = new Map();
  @observable accessor isBottom = false;
  @observableRef accessor seckillOrder = { count: 0, isActive: false };

  constructor() {
    shown = this;
  }

  /** Whether the list may soon look different. Unless it has loaded, nobody knows. */
  @computed get isMoving() {
    const { records, isOutOfDate, needsLogin } = this.list;
    return records.some(isUnderWay) || (isOutOfDate && !needsLogin);
  }

  waitOf = ({ id }: OrderRecord) => this.waits.get(id);

  listed(orderNo?: string) {
    const { records, loadedAt } = this.list;
    const orderInfo = records.find(({ no }) => no === orderNo);
    if (!orderInfo) return undefined;
    const requestTime = requestTimeOf(orderInfo);
    return { orderInfo, requestTime, loadedAt, exceptTime: this.waitOf(orderInfo) };
  }

  private arrange(records: readonly OrderRecord[]): readonly OrderRecord[] {
    const shown = this.list.records;
    return this.isAtTop || !shown.length ? urgentFirst(records) : inPlace(records, shown);
  }

  /** The server sends all current orders as a single page. */
  private async ask() {
    const answer = await fetchCurrentOrder();
    if (answer.code !== 0 || !answer.data) return answer;
    const { records, current = 1, pages = 1 } = answer.data;
    for (const record of records) times.set(record, Date.now());
    void openOrders.hearAll(new Map(records.map((record) => [record.no, standingTold(record)])));
    await soon(this.askWaits(records), undefined, waitsTimeout);
    runInAction(() => {
      this.isBottom = current >= pages;
    });
    return { ...answer, data: { records, pages: 1 } };
  }

  /** Keeps the last estimates if the server has no new ones. */
  private async askWaits(records: OrderRecord[]) {
    const ids = records.flatMap(({ id }) => id || []);
    if (!ids.length) return;
    const { code, data } = await fetchOrderRemainingTime({ query: ids.join(',') });
    if (code !== 0 || !data) return;
    runInAction(() => {
      this.waits = new Map(data.map((wait) => [wait.orderId, wait]));
    });
  }

  async countSeckillOrders() {
    const { code, data } = await getSeckillOrderNumber();
    if (code !== 0 || !data) return;
    runInAction(() => {
      this.seckillOrder = { count: data.count, isActive: data.isActive === 1 };
    });
  }

  forget() {
    this.list.forget();
    runInAction(() => {
      this.waits = new Map();
      this.seckillOrder = { count: 0, isActive: false };
    });
  }
}
