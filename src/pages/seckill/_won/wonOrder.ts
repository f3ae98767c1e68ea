import { Navigator } from '#/adapter/navigate';
import type { Amount } from '#/api/records/order';
import {
  type SeckillOrderDetail,
  SeckillOrderStatus,
  SeckillProductType,
} from '#/api/records/seckill';
import { getSeckillOrderDetail, timed } from '#/api/seckill';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentPages, leavePage } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';

/** What was won in a flash sale, as it is paid. */
export interface WonOrder {
  orderNo: string;
  productType: SeckillProductType;
  amount: Amount;
}

/** `kind`: under which name the server answers it. */
export async function askWonOrder(orderNo: string, kind: keyof SeckillOrderDetail) {
  const { data, ...answer } = await timed(() => getSeckillOrderDetail(orderNo));
  const order = data?.[kind];
  return { ...answer, data: order && { ...order, requestTime: answer.requestTime } };
}

interface Told {
  orderClientType?: SeckillOrderStatus;
  orderWaitTime?: number;
}

/** A server that doesn't say how the order stands says how long it can be paid. */
export const statusOf = ({ orderClientType, orderWaitTime = 1 }: Told): SeckillOrderStatus =>
  orderClientType ??
  (Number(orderWaitTime) > 0 ? SeckillOrderStatus.WAIT_PAY : SeckillOrderStatus.FAIL);

/** What became of an order that waits for no money any more. */
export function endOf(order: Told) {
  const texts = LangStore.getLang('', 'seckill');
  if (statusOf(order) === SeckillOrderStatus.SUCCESS) return texts.seckill_pay_done;
  const isCancelled = Number(order.orderWaitTime) > 0;
  return isCancelled
    ? LangStore.getLang('', 'code').take_order_already_cancel
    : texts.seckill_pay_over;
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
