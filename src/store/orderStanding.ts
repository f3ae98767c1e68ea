import { getOrderDetail, postCancelOrder } from '#/api/order';
import type { OrderRecord, OrderStatus, TeaOrderState } from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import { isSilent, type Standing } from './payment/standing';

/** Status of an entire order, or of its drinks. */
type State = OrderStatus | NonNullable<TeaOrderState['order_status']>;
const standings: Record<State, Standing> = {
  WAIT_BUYER_PAY: 'unpaid',
  BUYER_PAY: 'paid',
  WAIT_PRINT: 'paid',
  PRINT_FAIL: 'paid',
  STORE_SURE_GOODS: 'paid',
  GOODS_DELIVERY: 'paid',
  ACCEPTANCE: 'paid',
  WAIT_SELLER_SEND_GOODS: 'paid',
  WAIT_BUYER_CONFIRM_GOODS: 'paid',
  DELIVERY_MAKE_COMPLETED: 'paid',
  DISPATCHING_GOODS: 'paid',
  TRADE_CLOSED: 'paid',
  CANCELED: 'over',
};

type Told = Partial<Pick<OrderRecord, 'status' | 'order_status'>>;

/** Payment status of an order as lists and pages have it. */
export function standingTold(order: Told | undefined, goods?: { status?: OrderStatus }): Standing {
  const state = order?.status || goods?.status || order?.order_status;
  return state && standings[state];
}

type Detail = Awaited<ReturnType<typeof getOrderDetail>>;

export function standingIn({ code, data }: Detail): Standing {
  if (code !== 0) return isSilent(code) ? undefined : 'over';
  return standingTold(data?.orderInfo, data?.storeOrderInfo);
}

/** Payment status of an order; undefined if the server doesn't answer or the status is unknown. */
export const standingOf = async ({ orderNo }: { orderNo: string }): Promise<Standing> =>
  orderNo ? standingIn(await getOrderDetail(orderNo)) : undefined;

/**
 * Cancels an unwanted order. It would keep coupons, balance and stock reserved, and could still be
 * paid. Returns the payment status, because the order may have been paid meanwhile.
 */
export async function giveUp(order: { orderNo: string }): Promise<Standing> {
  const standing = await standingOf(order);
  if (standing !== 'unpaid') return standing;
  const reason = LangStore.getLang('', 'code').take_cancel_order0 ?? '';
  const { code } = await postCancelOrder({ reason, orderNo: order.orderNo });
  return code === 0 ? 'over' : standingOf(order);
}
