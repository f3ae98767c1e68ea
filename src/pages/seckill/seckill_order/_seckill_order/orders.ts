import { ORDER_TYPE, SeckillOrderStatus, type SeckillOrderVo } from '#/api/records/seckill';
import { getSeckillOrderList, type Timed, timed } from '#/api/seckill';
import { PagedRecords } from '#/kit/PagedRecords';
import { like, listIn } from '#/utils/shape';

export type ListedOrder = Timed<SeckillOrderVo>;

const { WAIT_PAY, LINE_UP } = SeckillOrderStatus;

/** What waits for the customer stands first, then what the customer waits for. */
const ranks: Partial<Record<SeckillOrderStatus, number>> = { [WAIT_PAY]: 1, [LINE_UP]: 2 };
const rankOf = ({ orderClientType }: SeckillOrderVo) => ranks[orderClientType] ?? 3;

const orderIn = like<SeckillOrderVo>({ traceId: '', activityNo: '' });

async function ask() {
  const { data, ...answer } = await timed(() => getSeckillOrderList({ orderType: ORDER_TYPE.ALL }));
  const { requestTime } = answer;
  const orders = data ? listIn(data.secKillOrderVoList ?? [], orderIn) : undefined;
  const records = orders?.map((order) => ({ ...order, requestTime }));
  return { ...answer, data: records && { records, pages: 1 } };
}

/** What the customer has to do with flash sales. The server gives out all of it at once. */
export const ordersOfSales = () =>
  new PagedRecords<ListedOrder>(
    ask,
    ({ traceId }) => traceId,
    undefined,
    (orders) => [...orders].sort((one, other) => rankOf(one) - rankOf(other)),
  );
