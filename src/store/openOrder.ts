import { fetchCurrentOrder, getOrderDetail, postCancelOrder } from '#/api/order';
import type { CombinedOrder, TeaOrderForm } from '#/api/records/checkout';
import type { OrderStatus, TeaOrderState } from '#/api/records/order';
import { isServerTimeKnown, serverTime } from '#/api/serverTime';
import { localStorageKeys as keys } from '#/config/names';
import { LangStore } from '#/lang/langStore';
import { inTurn } from '#/platform/inTurn';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import type { Units } from '#/rules/bag/changes';
import { type AskedOrder, findAsked, momentOf, signOf } from '#/rules/checkout/lostOrder';
import { rest, soon } from '#/utils/asyncUtil';
import { recordOf } from '#/utils/shape';
import { isSilent, type Standing } from './payment/standing';

const { openOrder: key } = keys;

/** "a": drinks, "b": department-store goods, "c": both. Analytics reports use these values. */
export type OrderKind = 'a' | 'b' | 'c';

export interface MadeOrder {
  /** Both ids are empty while the server's response is awaited, or if it was lost. */
  orderId: string;
  orderNo: string;
  kind: OrderKind;
  isParty: boolean;
  ordered: Units[];
  /** False for goods that were bought directly. */
  isFromBag: boolean;
  /** The order form as text. A customer who orders the same again pays this order instead. */
  wish: string;
  /** Whether coupons or balance are reserved until the order is paid or cancelled. */
  isHolding?: boolean;
  /** The goods have left the bag, and the order waits for its payment in the list of orders. */
  isListed?: boolean;
  /** Whether `freeLeftOrder` cancels the order: its payment hasn't begun, or has failed. */
  mayCancel?: boolean;
  /** How often the customer has begun to pay the order, in any window. */
  retries?: number;
  /** Finds the order among the customer's orders while its number is unknown. */
  asked?: AskedOrder;
}

/** Earlier versions of the app stored the id as a number. */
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

/** Leaves out position and queue, which don't make it a different order. */
export function wishOf({ zolveaOrder, shoppingMallOrder }: CombinedOrder) {
  const { location, ...tea }: Partial<TeaOrderForm> = zolveaOrder ?? {};
  const { predict_time, predict_cups, predict_orders, ...chosen } = tea;
  const { efficiency, efficiency_time, shop_limit_time, ...wished } = chosen;
  return JSON.stringify([wished, { ...shoppingMallOrder, preOrderNo: undefined }]);
}

/** `wish` of a stored order that no later tap pays again: `wishOf` never returns an empty text. */
export const neverWanted = '';

/** Milliseconds to wait for responses that the customer can do without. */
export const patience = 3000;

/** Data to find an order that is sent now, in case the response is lost. */
export async function askedNow(forms: CombinedOrder): Promise<AskedOrder> {
  const sign = signOf(forms);
  if (isServerTimeKnown()) return { sign, at: serverTime() };
  const orders = await soon(fetchCurrentOrder(), undefined, patience);
  const before = orders?.code === 0 ? orders.data?.records.map(({ no }) => no) : undefined;
  return { sign, at: serverTime(), before };
}

/** Milliseconds during which the server may still be creating the order. */
const making = 5000;

/**
 * Finds the number of an order whose response was lost. Returns undefined if the order wasn't
 * created, and the unchanged order if the server can't tell.
 */
export async function identified(order: MadeOrder): Promise<MadeOrder | undefined> {
  if (order.orderNo || !order.asked) return order;
  const { code, data } = await fetchCurrentOrder();
  if (code !== 0 || !data) return order;
  const made = findAsked(data.records, order.asked);
  if (made) return { ...order, orderId: made.id, orderNo: made.no };
  // An empty list only proves that there is no order if it has page numbers.
  if (!data.records.length && (data.pages ?? data.current) === undefined) return order;
  if (Math.abs(serverTime() - momentOf(order.asked)) > making) return undefined;
  await rest(1000);
  return identified(order);
}

const stored = () => getStorage(key, storedOrder);

/**
 * The last order, until its payment has ended. It is stored because the phone may close the app
 * during a payment, and shared with other browser windows.
 */
export const openOrder = {
  last: stored,
  keep: (order: MadeOrder) => setStorage(key, order),
  async identify() {
    const last = await stored();
    return last && identified(last);
  },
  /** Must run in turn with the creation of orders, as it may store what it finds. */
  async find() {
    const last = await stored();
    const order = last && (await identified(last));
    if (order && order !== last) await openOrder.follow(order);
    return order;
  },
  forget: () => removeStorage(key),
  /** Leaves an unpaid order to the list of orders. */
  list: (order: MadeOrder) =>
    openOrder.keep({ ...order, isListed: true, mayCancel: false, wish: neverWanted }),
  /** Called once an order is paid. If it was listed, the same goods in the bag are others. */
  async forgetListed({ orderNo }: Pick<MadeOrder, 'orderNo'>) {
    const last = await stored();
    if (last?.isListed && last.orderNo === orderNo) await openOrder.forget();
  },
  /**
   * Changes what is stored about an order. If another window has ordered since, or begun to pay this
   * order, nothing changes.
   */
  async change({ orderNo, retries }: MadeOrder, changes: Partial<MadeOrder>) {
    const last = await stored();
    if (last?.orderNo === orderNo && last.retries === retries)
      await openOrder.keep({ ...last, ...changes });
  },
  /** Notes that the customer is paying the last order. Must run in turn, like `find`. */
  async retry(last: MadeOrder): Promise<MadeOrder> {
    const order = { ...last, mayCancel: false, retries: (last.retries ?? 0) + 1 };
    await openOrder.keep(order);
    return order;
  },
  /** The same for an order from the list. Waits if the order is just being cancelled. */
  async retryListed(orderNo: string) {
    if ((await stored())?.orderNo !== orderNo) return;
    await inTurn(async () => {
      const last = await stored();
      if (last?.orderNo === orderNo) await openOrder.retry(last);
    });
  },
  /** Stores an order that was created, also for the order pages. */
  follow: (order: MadeOrder) =>
    Promise.all([
      openOrder.keep(order),
      makeOrderInfo.keep({ ...order, isPaySuccess: false }),
      setStorage(keys.isCurrentOrders, true),
    ]),
};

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

type Detail = Awaited<ReturnType<typeof getOrderDetail>>;

export function standingIn({ code, data }: Detail): Standing {
  if (code !== 0) return isSilent(code) ? undefined : 'over';
  const { orderInfo, storeOrderInfo } = data ?? {};
  const state = orderInfo?.status || storeOrderInfo?.status || orderInfo?.order_status;
  return state && standings[state];
}

/** Payment status of an order; undefined if the server doesn't answer or the status is unknown. */
export const standingOf = async ({ orderNo }: Pick<MadeOrder, 'orderNo'>): Promise<Standing> =>
  orderNo ? standingIn(await getOrderDetail(orderNo)) : undefined;

/**
 * Cancels an unwanted order. It would keep coupons, balance and stock reserved, and could still be
 * paid. Returns the payment status, because the order may have been paid meanwhile.
 */
export async function giveUp(order: Pick<MadeOrder, 'orderNo'>): Promise<Standing> {
  const standing = await standingOf(order);
  if (standing !== 'unpaid') return standing;
  const reason = LangStore.getLang('', 'code').take_cancel_order0 ?? '';
  const { code } = await postCancelOrder({ reason, orderNo: order.orderNo });
  return code === 0 ? 'over' : standingOf(order);
}

const cancelLeftOrder = () =>
  inTurn(async () => {
    const order = await openOrder.find();
    if (order?.mayCancel && (await giveUp(order)) === 'over') await openOrder.forget();
  });

/** Ends with the cancellation, or before it if the server is slow. */
let freeing: Promise<void> | undefined;

/**
 * Cancels an order that was left unpaid at the checkout. What it holds would be missing for the
 * customer, so this comes before each request for a menu, for purchase limits or for stock. If the
 * server is slow, only the first ones wait for it, and not for long.
 */
export async function freeLeftOrder() {
  if (!(await stored())?.mayCancel) return;
  freeing ??= soon(
    cancelLeftOrder().finally(() => {
      freeing = undefined;
    }),
    undefined,
    patience,
  );
  await freeing;
}

/** The last order, as the order pages need it. */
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
