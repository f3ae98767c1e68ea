import { Navigator } from '#/adapter/navigate';
import { askAgainIfBusy } from '#/api/client';
import type { Amount } from '#/api/records/order';
import {
  ORDER_TYPE,
  type SeckillOrderDetail,
  SeckillOrderStatus,
  SeckillProductType,
} from '#/api/records/seckill';
import { getSeckillOrderDetail, getSeckillOrderList, timed } from '#/api/seckill';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentPages, leavePage } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import type { Standing } from '#/store/payment/standing';
import { seckillTexts } from '#/texts/seckill';
import { soon } from '#/utils/asyncUtil';

/** What was won in a flash sale, as it is paid. */
export interface WonOrder {
  orderNo: string;
  productType: SeckillProductType;
  amount: Amount;
}

/** Milliseconds: an order that can be paid doesn't wait for the list any longer. */
const patience = 3000;

/** Undefined: the server doesn't say. */
async function askStatus(orderNo: string) {
  const { data } = await askAgainIfBusy(() => getSeckillOrderList({ orderType: ORDER_TYPE.ALL }));
  return data?.secKillOrderVoList?.find((order) => order.seckillOrderNo === orderNo)
    ?.orderClientType;
}

export async function standingOf(orderNo: string): Promise<Standing> {
  const { SUCCESS, WAIT_PAY, FAIL } = SeckillOrderStatus;
  const standings = { [SUCCESS]: 'paid', [WAIT_PAY]: 'unpaid', [FAIL]: 'over' } as const;
  return standings[(await askStatus(orderNo)) as keyof typeof standings];
}

/** `kind`: under which name the server answers it. */
export async function askWonOrder(orderNo: string, kind: keyof SeckillOrderDetail) {
  const status = askStatus(orderNo);
  const { data, ...answer } = await timed(() => getSeckillOrderDetail(orderNo));
  const order = data?.[kind];
  if (!order) return { ...answer, data: undefined };
  const { requestTime } = answer;
  const isOpen = Number(order.orderWaitTime) > 0;
  const orderClientType = await (isOpen ? soon(status, undefined, patience) : status);
  return { ...answer, data: { ...order, orderClientType, requestTime } };
}

interface Told {
  orderClientType?: SeckillOrderStatus;
  orderWaitTime?: number;
}

/** Where nobody says how the order stands, there is how long it can be paid. */
export const statusOf = ({ orderClientType, orderWaitTime }: Told): SeckillOrderStatus =>
  orderClientType ??
  (Number(orderWaitTime) > 0 ? SeckillOrderStatus.WAIT_PAY : SeckillOrderStatus.FAIL);

/** What became of an order that waits for no money any more. */
export function endOf(order: Told) {
  if (statusOf(order) === SeckillOrderStatus.SUCCESS) return seckillTexts.payDone;
  const isCancelled = Number(order.orderWaitTime) > 0;
  return isCancelled
    ? LangStore.getLang('', 'code').take_order_already_cancel
    : seckillTexts.payOver;
}

/** Where the customer has what they paid for: the card, or an order like any other of the department store. */
export const boughtPage = ({ orderNo, productType }: WonOrder, isNew: boolean) =>
  productType === SeckillProductType.giftCard
    ? url(routes.giftCardDetail, { orderNo, ...(isNew && { isTradeSucc: 1, from: 'seckill' }) })
    : url(routes.mallOrderDetail, { orderNo });

/** The sale is mostly the page below. */
export function backToSale(activityNo?: string) {
  const below = `/${currentPages().at(-2)?.path}`;
  if (below === routes.seckillHome || !activityNo) leavePage();
  else Navigator.redirect(url(routes.seckillHome, { activityNo }));
}
