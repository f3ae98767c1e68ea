import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, askAgainIfBusy, readAs } from '#/api/client';
import type { Amount } from '#/api/records/order';
import {
  ORDER_TYPE,
  type SeckillOrderDetail,
  SeckillOrderStatus,
  SeckillProductType,
} from '#/api/records/seckill';
import { getSeckillOrderDetail, getSeckillOrderList, type Timed, timed } from '#/api/seckill';
import { ownCardsPage } from '#/components/giftCard/entries';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentPages, leavePage } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import type { Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { seckillTexts } from '#/texts/seckill';
import { soon } from '#/utils/asyncUtil';

/** An order from a flash sale, as it is paid. */
export interface WonOrder {
  orderNo: string;
  productType: SeckillProductType;
  amount: Amount;
}

/** Milliseconds to wait for the list of orders before an unpaid order is shown without it. */
const patience = 3000;

/** Status from the list of orders; undefined if unknown. */
async function askStatus(orderNo: string) {
  const ask = () => getSeckillOrderList({ orderType: ORDER_TYPE.ALL });
  const { code, data } = await askAgainIfBusy(ask);
  if (code !== 0) return undefined;
  return data?.secKillOrderVoList.find((order) => order.seckillOrderNo === orderNo)
    ?.orderClientType;
}

export async function standingOfWon(orderNo: string): Promise<Standing> {
  const { SUCCESS, WAIT_PAY, FAIL } = SeckillOrderStatus;
  const standings = { [SUCCESS]: 'paid', [WAIT_PAY]: 'unpaid', [FAIL]: 'over' } as const;
  return standings[(await askStatus(orderNo)) as keyof typeof standings];
}

/** Loads an order that `find` takes from the response, with its status from the list of orders. */
export async function askWonOrder<Order extends { orderWaitTime?: number }>(
  orderNo: string,
  find: (detail: SeckillOrderDetail) => Order | undefined,
): Promise<ApiResponse<Timed<Order> & Told>> {
  const status = askStatus(orderNo);
  const answer = await timed(() => getSeckillOrderDetail(orderNo).then(readAs(find)));
  const { code, data: order } = answer;
  if (code !== 0 || !order) return { ...answer, data: undefined };
  const isOpen = Number(order.orderWaitTime) > 0;
  const orderClientType = await (isOpen ? soon(status, undefined, patience) : status);
  return { ...answer, data: { ...order, orderClientType } };
}

export interface Told {
  /** Status from the list of orders; undefined if unknown. */
  orderClientType?: SeckillOrderStatus;
  orderWaitTime?: number;
}

/**
 * The list of orders may lag behind. Until it says that the order is paid or has failed, the time
 * left to pay decides. If that is unknown, the order can be paid.
 */
export function statusOf({ orderClientType: told, orderWaitTime = 1 }: Told): SeckillOrderStatus {
  const { SUCCESS, WAIT_PAY, FAIL } = SeckillOrderStatus;
  if (told === SUCCESS || told === FAIL) return told;
  return orderWaitTime > 0 ? WAIT_PAY : FAIL;
}

/** Final state of an order that can't be paid any more. */
export function endOf(order: Told) {
  if (statusOf(order) === SeckillOrderStatus.SUCCESS) return seckillTexts.payDone;
  const isCancelled = Number(order.orderWaitTime) > 0;
  return isCancelled
    ? LangStore.getLang('', 'code').take_order_already_cancel
    : seckillTexts.payOver;
}

/** Where customers find what they have bought. Cards and goods have other numbers than orders of a sale. */
export const boughtPage = ({ productType }: Pick<WonOrder, 'productType'>) =>
  productType === SeckillProductType.giftCard
    ? ownCardsPage(stores.user, { acceptTab: 1 })
    : routes.code;

/** Returns to the sale if its page is directly below, and otherwise opens it. */
export function backToSale(activityNo?: string) {
  const below = `/${currentPages().at(-2)?.path}`;
  if (below === routes.seckillHome || !activityNo) leavePage();
  else Navigator.redirect(url(routes.seckillHome, { activityNo }));
}
