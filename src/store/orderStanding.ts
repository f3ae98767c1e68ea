import { type Currency, currencyCode } from '#/adapter/money';
import { getOrderDetail } from '#/api/order';
import type { OrderDetail, OrderRecord, OrderStatus, TeaOrderState } from '#/api/records/order';
import type { Found } from '#/rules/checkout/nextStep';
import { orderStates } from '#/rules/checkout/orderStates';
import { currencyOf } from '#/rules/orders/priceLines';
import { besideBalance } from '#/rules/orders/waysPaid';
import { numberOf } from './lostOrder';
import type { OpenOrder } from './openOrders';
import type { Standing } from './payment/standing';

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

/** A refusal doesn't say that the order is over. */
export const standingIn = ({ code, data }: Detail): Standing =>
  code === 0 ? standingTold(data?.orderInfo, data?.storeOrderInfo) : undefined;

/** Payment status of an order; undefined if the server doesn't answer or the status is unknown. */
export const standingOf = async ({ orderNo }: { orderNo: string }): Promise<Standing> =>
  standingIn(await getOrderDetail(orderNo));

/** What the server says of an order, and its number if that is known. */
export type Look = { number?: { orderId: string; orderNo: string } } & (
  | { is: Exclude<Found, 'unpaid'> }
  | {
      is: 'unpaid';
      detail: OrderDetail;
      /** Gift cards or the wallet have paid a part. */
      isPartPaid: boolean;
      isPayableInList: boolean;
    }
);

const yuan = 1;

/** Abroad, only the checkout has all ways to pay. Goods of the department store are sold in yuan. */
export const isPayableInList = (currency: Currency = yuan) => currencyCode(currency) === yuan;

/** Looks how an order stands, and changes nothing. */
export async function lookAt(order: OpenOrder): Promise<Look> {
  const { state, orderId, orderNo, asked } = order;
  const { ended } = orderStates[state];
  const known = orderNo ? { orderId, orderNo } : undefined;
  if (ended) return { is: ended, number: known };
  const number = known ?? (asked ? await numberOf(asked) : null);
  if (!number) return { is: number === null ? 'over' : 'nameless' };
  const answer = await getOrderDetail(number.orderNo);
  const standing = standingIn(answer);
  const { data: detail = {} } = answer;
  if (standing !== 'unpaid') return { is: standing ?? 'silent', number };
  const { orderInfo: drinks } = detail;
  return {
    is: standing,
    number,
    detail,
    isPartPaid: !!drinks && besideBalance(drinks.payment, drinks) < Number(drinks.payment),
    isPayableInList: isPayableInList(drinks && currencyOf(drinks)),
  };
}
