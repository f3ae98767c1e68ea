import { computed, observable, observableRef, runInAction } from 'mobx';
import { fetchCurrentOrder, fetchOrderRemainingTime } from '#/api/order';
import type { OrderRecord, OrderWait } from '#/api/records/order';
import { getSeckillOrderNumber } from '#/api/seckill';
import { PagedRecords } from '#/kit/PagedRecords';
import { soon } from '#/utils/asyncUtil';

/** Milliseconds: the orders are shown without what comes later than this. */
const patience = 3000;

const over: OrderRecord['order_status'][] = ['TRADE_CLOSED', 'CANCELED'];

/** Something will happen to it soon: goods of the department store take days. */
const isUnderWay = ({ orderType, status, order_status }: OrderRecord) =>
  status === 'WAIT_BUYER_PAY' ||
  (orderType !== 'S' && !!order_status && !over.includes(order_status));

const times = new WeakMap<OrderRecord, number>();

/** When the server told of it, in milliseconds: the time that is left to pay counts from there. */
export const requestTimeOf = (record: OrderRecord) => times.get(record) ?? 0;

/** The orders that aren't over yet, and how long each still takes. */
export class CurrentOrders {
  readonly list = new PagedRecords<OrderRecord>(
    () => this.ask(),
    ({ no }) => no,
  );
  @observableRef private accessor waits: ReadonlyMap<string, OrderWait> = new Map();
  @observable accessor isBottom = false;
  @observableRef accessor seckillOrder = { count: 0, isActive: false };

  @computed get isMoving() {
    return this.list.records.some(isUnderWay);
  }

  waitOf = ({ id }: OrderRecord) => this.waits.get(id);

  /** The server gives out one page of them. */
  private async ask() {
    const answer = await fetchCurrentOrder();
    if (answer.code !== 0 || !answer.data) return answer;
    const { records, current = 1, pages = 1 } = answer.data;
    for (const record of records) times.set(record, Date.now());
    await soon(this.askWaits(records), undefined, patience);
    runInAction(() => {
      this.isBottom = current >= pages;
    });
    return { ...answer, data: { records, pages: 1 } };
  }

  /** Whoever isn't told how long it takes keeps the last estimate. */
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
      this.seckillOrder = { count: Number(data.count), isActive: Number(data.isActive) === 1 };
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
