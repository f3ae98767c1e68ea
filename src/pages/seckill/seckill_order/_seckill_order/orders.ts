import { action, observable, observableRef } from 'mobx';
import { readAs } from '#/api/client';
import { ORDER_TYPE, type SeckillOrders, type SeckillOrderVo } from '#/api/records/seckill';
import { getSeckillOrderList, type Timed, timed } from '#/api/seckill';
import { sparing } from '#/components/seckill/sparing';
import { PagedRecords } from '#/kit/PagedRecords';
import { seckillTexts } from '#/texts/seckill';
import { debounceAfter } from '#/utils/asyncUtil';

export type ListedOrder = Timed<SeckillOrderVo>;

type OrderType = (typeof ORDER_TYPE)[keyof typeof ORDER_TYPE];

/** In the order of the tabs. */
export const orderTypes: OrderType[] = Object.values(ORDER_TYPE);

const { ALL, LINE_UP, WAIT_PAY, SUCCESS } = ORDER_TYPE;

const countNames = {
  [ALL]: 'allCount',
  [LINE_UP]: 'waitQueueCount',
  [WAIT_PAY]: 'waitPayCount',
  [SUCCESS]: 'paySuccessCount',
} as const;

/** The server sends each list as a single page. */
const pageOf = ({ secKillOrderVoList: orders, requestTime }: Timed<SeckillOrders>) => ({
  records: orders.map((order) => ({ ...order, requestTime })),
  pages: 1,
});

/** The customer's flash sale orders in four lists, with the counts from the server. */
export class SaleOrders {
  @observable accessor current: OrderType;
  @observableRef private accessor counts: Partial<SeckillOrders> = {};
  readonly lists = {
    [ALL]: this.listOf(ALL),
    [LINE_UP]: this.listOf(LINE_UP),
    [WAIT_PAY]: this.listOf(WAIT_PAY),
    [SUCCESS]: this.listOf(SUCCESS),
  };

  /** `first` selects the initial list. */
  constructor(first: unknown) {
    this.current = orderTypes.find((orderType) => orderType === Number(first)) ?? ALL;
  }

  get list() {
    return this.lists[this.current];
  }

  countOf = (orderType: OrderType) => this.counts[countNames[orderType]] ?? 0;

  private listOf(orderType: OrderType) {
    const ask = async () => {
      const answer = await timed(() => getSeckillOrderList({ orderType }));
      if (answer.code === 0 && answer.data) this.setCounts(answer.data);
      const page = readAs(pageOf)(answer);
      return { ...page, msg: page.msg || seckillTexts.listFailed };
    };
    return new PagedRecords<ListedOrder>(
      sparing(ask),
      ({ traceId, seckillOrderNo }) => traceId || seckillOrderNo || '',
    );
  }

  @action private setCounts(counts: SeckillOrders) {
    this.counts = counts;
  }

  /** A list is only requested again if its length differs from the server's count. */
  @action show(index: number) {
    const orderType = orderTypes[index] ?? ALL;
    if (orderType === this.current) return;
    this.current = orderType;
    const { list, countOf } = this;
    const isKnown = list.isComplete && list.records.length === countOf(orderType);
    if (orderType === ALL || countOf(ALL) === 0 || !isKnown) void list.refresh();
  }

  /**
   * Combines several countdowns that end together. The delay is needed because the server may round
   * to seconds.
   */
  refreshSoon = debounceAfter(() => void this.list.refresh(), 1000);

  /** Clears the lists for the next customer. */
  @action restart() {
    this.counts = {};
    for (const orderType of orderTypes) this.lists[orderType].forget();
    void this.list.refresh();
  }
}
