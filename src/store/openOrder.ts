import { fetchCurrentOrder, getOrderDetail, postCancelOrder } from '#/api/order';
import type { CombinedOrder, TeaOrderForm } from '#/api/records/checkout';
import type { OrderStatus, TeaOrderState } from '#/api/records/order';
import { isServerTimeKnown, serverTime } from '#/api/serverTime';
import { AppConfig } from '#/config/appConfig';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import type { Units } from '#/rules/bag/changes';
import { type AskedOrder, findAsked, momentOf, signOf } from '#/rules/checkout/lostOrder';
import { rest, soon } from '#/utils/asyncUtil';
import { like, recordOf } from '#/utils/shape';
import { getLang } from './orderConstants';
import { isSilent, type Standing } from './payment/standing';
import { stores } from './registry';

const keys = AppConfig.localStorageKeys;
const { openOrder: key } = keys;

/** Drinks, goods of the department store, or both. The reports call them so. */
export type OrderKind = 'a' | 'b' | 'c';

export interface MadeOrder {
  /** Both empty: the answer to it is awaited, or was lost. */
  orderId: string;
  orderNo: string;
  kind: OrderKind;
  isParty: boolean;
  ordered: Units[];
  /** Goods that are bought at once never were in the bag. */
  isFromBag: boolean;
  /** What the customer asked for: who wants the same again pays this order. */
  wish: string;
  /** It keeps coupons or a balance from other orders until it is paid or cancelled. */
  isHolding?: boolean;
  /** By what it is found among the customer's orders until its number is known. */
  asked?: AskedOrder;
}

/** Earlier versions of the app have stored an id that the server wrote as a number. */
const storedOrder = recordOf<MadeOrder>(
  {
    orderId: '',
    orderNo: '',
    isParty: false,
    ordered: [{ uniqueId: '', quantity: 1 }],
    isFromBag: true,
    wish: '',
  },
  'ordered',
);

/** Where they stand and how long the queue is doesn't make another order. */
export function wishOf({ zolveaOrder, shoppingMallOrder }: CombinedOrder) {
  const { location, ...tea }: Partial<TeaOrderForm> = zolveaOrder ?? {};
  const { predict_time, predict_cups, predict_orders, ...chosen } = tea;
  const { efficiency, efficiency_time, shop_limit_time, ...wished } = chosen;
  return JSON.stringify([wished, { ...shoppingMallOrder, preOrderNo: undefined }]);
}

/** Milliseconds: nobody waits longer for orders that are needed only if an answer is lost. */
const patience = 3000;

/** By what the order is found that is asked for now, should its answer be lost. */
export async function askedNow(forms: CombinedOrder): Promise<AskedOrder> {
  const sign = signOf(forms);
  if (isServerTimeKnown()) return { sign, at: serverTime() };
  const orders = await soon(fetchCurrentOrder(), undefined, patience);
  const before = orders?.code === 0 ? orders.data?.records.map(({ no }) => no) : undefined;
  return { sign, at: serverTime(), before };
}

/** Milliseconds: the server may still be at it. */
const making = 5000;

/** With its number, also where the answer that told it was lost. None: it wasn't made. Without: nobody says. */
export async function identified(order: MadeOrder): Promise<MadeOrder | undefined> {
  if (order.orderNo || !order.asked) return order;
  const { code, data } = await fetchCurrentOrder();
  if (code !== 0 || !data) return order;
  const made = findAsked(data.records, order.asked);
  if (made) return { ...order, orderId: made.id, orderNo: made.no };
  // Where there is nothing, only a page of the list says that there is no order.
  if (!data.records.length && (data.pages ?? data.current) === undefined) return order;
  if (Math.abs(serverTime() - momentOf(order.asked)) > making) return undefined;
  await rest(1000);
  return identified(order);
}

const stored = () => getStorage(key, storedOrder);

/**
 * The order asked for last, until its payment has ended. It outlives the app, which the phone may close while the
 * customer waits or pays in another one, and the other windows of a browser know it, too.
 */
export const openOrder = {
  keep: (order: MadeOrder) => setStorage(key, order),
  /** In turn with whoever makes the next. */
  async find() {
    const last = await stored();
    const order = last && (await identified(last));
    if (order && order !== last) await openOrder.follow(order);
    return order;
  },
  forget: () => removeStorage(key),
  /** It was made: the orders' pages look after it, too. */
  follow: (order: MadeOrder) =>
    Promise.all([
      openOrder.keep(order),
      makeOrderInfo.keep({ ...order, isPaySuccess: false }),
      setStorage(keys.isCurrentOrders, true),
    ]),
};

/** Of the whole order, and of its drinks. */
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

/** How an order stands with the server; undefined: it didn't say, or in words that the app doesn't know. */
export async function standingOf({ orderNo }: Pick<MadeOrder, 'orderNo'>): Promise<Standing> {
  if (!orderNo) return undefined;
  const { code, data } = await getOrderDetail(orderNo);
  if (code !== 0) return isSilent(code) ? undefined : 'over';
  const { orderInfo, storeOrderInfo } = data ?? {};
  const state = orderInfo?.status || storeOrderInfo?.status || orderInfo?.order_status;
  return state && standings[state];
}

/**
 * Cancels an order that the customer doesn't want any more: it would keep their coupons, their balance and the last
 * piece, and could still be paid. Whether it is "over" is certain only then; it may turn out to be paid.
 */
export async function giveUp(order: Pick<MadeOrder, 'orderNo'>): Promise<Standing> {
  const standing = await standingOf(order);
  if (standing !== 'unpaid') return standing;
  const reason = getLang().take_cancel_order0 ?? '';
  const { code } = await postCancelOrder({ reason, orderNo: order.orderNo });
  return code === 0 ? 'over' : standingOf(order);
}

/** The order that has left the bag last, in whichever window. */
export const lastCleared = () => getStorage(keys.clearedOrder, like<string>(''));

/** What was ordered leaves the bag, and nothing else; once, though other windows hear of the order, too. */
export async function clearOrdered(orderNo: string) {
  const last = await stored();
  const open = last && (await identified(last));
  if (open?.orderNo !== orderNo) return;
  // Other windows read why before their bag is empty.
  await Promise.all([
    openOrder.forget(),
    setStorage(keys.clearedOrder, orderNo),
    setStorage(keys.cupSticker, null),
  ]);
  const { isFromBag, isParty, ordered } = open;
  if (isFromBag) stores.shoppingBagStore.clearSelectedBagItems({ isParty, ordered });
}

/** The order made last, for the orders' pages. */
export interface MakeOrderInfo {
  orderId: string;
  orderNo: string;
  isPaySuccess: boolean;
}

export const makeOrderInfo = {
  keep: ({ orderId, orderNo, isPaySuccess }: MakeOrderInfo) =>
    setStorage(keys.makeOrderInfo, { orderId, orderNo, isPaySuccess }),
  find: () =>
    getStorage(
      keys.makeOrderInfo,
      recordOf<MakeOrderInfo>({ orderId: '', orderNo: '', isPaySuccess: false }, 'orderNo'),
    ),
  forget: () => removeStorage(keys.makeOrderInfo),
};
