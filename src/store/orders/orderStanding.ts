import { type Currency, currencyCode } from '#/adapter/money';
import { getOrderDetail } from '#/api/order';
import type { OrderDetail, OrderRecord, OrderStatus, TeaOrderState } from '#/api/records/order';
import type { AskedOrder } from '#/rules/checkout/askedOrder';
import type { OrderStanding } from '#/rules/checkout/nextStep';
import { orderStates } from '#/rules/checkout/orderStates';
import { currencyOf } from '#/rules/orders/priceLines';
import { besideBalance, wholePayment } from '#/rules/orders/waysPaid';
import { isSilent, type Standing } from '../payment/standing';
import { numberNow, numberOf, ordersUnderWay } from './findNumber';
import { latestNumbers, type OpenOrder } from './openOrders';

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

interface Unpaid {
  is: 'unpaid';
  detail: OrderDetail;
  /** What gift cards and the wallet have left to pay; undefined if the server doesn't say. */
  left?: number;
  /** They have paid a part. */
  isPartPaid: boolean;
  currency: Currency;
}

/** What the server says of an order. */
type Said = { is: Exclude<OrderStanding, 'unpaid'> } | Unpaid;

export type Look = Said & {
  /** Missing if the server doesn't know it. */
  number?: { orderId: string; orderNo: string };
  seenAt: number;
};
export type UnpaidLook = Extract<Look, Unpaid>;

const yuan = 1;

/** Abroad, only the checkout has all ways to pay. Goods of the department store are sold in yuan. */
export const isPayableInList = (currency: Currency = yuan) => currencyCode(currency) === yuan;

/**
 * The server refuses to show an order that was deleted, for example. If it isn't under way either, nobody
 * can pay it any more.
 */
async function standingInList(orderNo: string): Promise<[Standing, OrderDetail]> {
  const orders = await ordersUnderWay();
  const orderInfo = orders?.find(({ no }) => no === orderNo);
  return [orderInfo ? standingTold(orderInfo) : orders && 'over', { orderInfo }];
}

async function ask(orderNo: string): Promise<Said> {
  const answer = await getOrderDetail(orderNo);
  const isRefused = answer.code !== 0 && !isSilent(answer.code);
  const [standing, detail] = isRefused
    ? await standingInList(orderNo)
    : [standingIn(answer), answer.data ?? {}];
  if (standing !== 'unpaid') return { is: standing ?? 'silent' };
  const { orderInfo: drinks, storeOrderInfo: goods } = detail;
  const payment = wholePayment(detail);
  const left = drinks ? besideBalance(payment, drinks) : payment;
  return {
    is: standing,
    detail,
    left: (drinks ?? goods)?.payment === undefined ? undefined : left,
    isPartPaid: left < payment,
    currency: (drinks && currencyOf(drinks)) ?? yuan,
  };
}

/** Looks for the number of an order. Nobody waits for one that is made after all. */
async function find(asked: AskedOrder, { state, backAt }: OpenOrder) {
  if (!orderStates[state].isUnfound) return numberOf(asked, false, backAt);
  return numberNow({ ...asked, known: await latestNumbers() });
}

/** Looks how an order stands, and changes nothing. */
export async function lookAt(order: OpenOrder): Promise<Look> {
  const { state, orderId, orderNo, asked } = order;
  const known = orderNo ? { orderId, orderNo } : undefined;
  const { ended } = orderStates[state];
  if (ended) return { is: ended, number: known, seenAt: Date.now() };
  const number = known ?? (asked ? await find(asked, order) : null);
  const said: Said = number
    ? await ask(number.orderNo)
    : { is: number === null ? 'over' : 'nameless' };
  return { ...said, number: number ?? undefined, seenAt: Date.now() };
}
