import { compareStructural, computed, observable, observableRef, runInAction } from 'mobx';
import { fetchCurrentOrder, fetchOrderRemainingTime } from '../../../api/order';
import type { OrderRecord, OrderWait } from '../../../api/records/order';
import { getSeckillOrderNumber } from '../../../api/seckill';
import { PagedRecords } from '../../../components/PagedRecords';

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
  @observableRef private accessor waits: ReadonlyMap<number, OrderWait> = new Map();
  @observable accessor isBottom = false;
  @observableRef accessor seckillOrder = { count: 0, isActive: false };

  @computed get isMoving() {
    return this.list.records.some(isUnderWay);
  }

  waitOf = ({ id }: OrderRecord) => this.waits.get(id);

  /** The server gives out one page of them. */
  private async ask() {
    const answer = await fetchCurrentOrder();
    const { code, data } = answer;
    if (code !== 0 || !Array.isArray(data?.records)) return answer;
    for (const record of data.records) times.set(record, Date.now());
    await this.askWaits(data.records);
    runInAction(() => {
      this.isBottom = data.current >= data.pages;
    });
    return { ...answer, data: { records: data.records, pages: 1 } };
  }

  /** Whoever isn't told how long it takes keeps the last estimate. */
  private async askWaits(records: OrderRecord[]) {
    const query = records.flatMap(({ id }) => id || []).join(',');
    if (!query) return;
    const { code, data } = await fetchOrderRemainingTime({ query });
    if (code !== 0 || !Array.isArray(data)) return;
    runInAction(() => {
      this.waits = new Map(
        data.map((wait) => {
          const known = this.waits.get(wait.orderId);
          return [wait.orderId, known && compareStructural(known, wait) ? known : wait];
        }),
      );
    });
  }

  async countSeckillOrders() {
    const { code, data } = await getSeckillOrderNumber();
    if (code !== 0 || !data) return;
    runInAction(() => {
      this.seckillOrder = { count: Number(data.count), isActive: data.isActive === 1 };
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
