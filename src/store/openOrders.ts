import { isStill, session } from '#/adapter/session';
import { localStorageKeys as keys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { type Units, withoutUnits } from '#/rules/bag/changes';
import { choiceIn } from '#/rules/bag/keys';
import type { AskedOrder } from '#/rules/checkout/lostOrder';
import {
  type OrderEvent,
  type OrderState,
  orderStates,
  stateAfter,
} from '#/rules/checkout/orderStates';
import { oneByOne } from '#/utils/asyncUtil';
import { like, oneOf, recordOf, type Shape } from '#/utils/shape';
import { numberOf } from './lostOrder';
import { makeOrderInfo } from './makeOrderInfo';
import type { Standing } from './payment/standing';

/** "a": drinks, "b": department-store goods, "c": both. Analytics reports use these values. */
export type OrderKind = 'a' | 'b' | 'c';

/** An order of drinks or goods that isn't known to be paid or over. */
export interface OpenOrder {
  state: OrderState;
  /** Both ids are empty until the server has told them. */
  orderId: string;
  orderNo: string;
  kind: OrderKind;
  isParty: boolean;
  /** What of it is still in the bag. What the customer takes out and puts in again isn't part of it. */
  ordered: Units[];
  /** False for goods that were bought directly. */
  isFromBag: boolean;
  /** The order form as text (`wishOf`), which tells whether the customer orders the same again. */
  wish: string;
  customerId: number;
  /** Number of its payments, in any window. Only the latest one can report how it has ended. */
  payments: number;
  /** Finds the order among the customer's orders while its number is unknown. */
  asked?: AskedOrder;
}

type Wanted = Pick<OpenOrder, 'kind' | 'isParty' | 'ordered' | 'isFromBag' | 'wish'>;

/** Fields of orders that were stored by versions without `state`. */
interface Earlier {
  isListed?: boolean;
  mayCancel?: boolean;
}

function stateOfEarlier({ isListed, mayCancel, orderNo, wish }: Earlier & OpenOrder): OrderState {
  if (isListed) return 'listed';
  if (!orderNo) return mayCancel ? 'asked' : 'lost';
  if (mayCancel) return wish ? 'made' : 'declined';
  return 'waiting';
}

const storedOrder = recordOf<OpenOrder>(
  {
    state: oneOf(Object.keys(orderStates) as OrderState[]),
    orderId: '',
    orderNo: '',
    isParty: false,
    ordered: [{ uniqueId: '', quantity: 1 }],
    isFromBag: true,
    wish: '',
    customerId: 0,
    payments: 0,
  },
  'ordered',
);

const storedOrders: Shape<OpenOrder[]> = (stored) =>
  [stored].flat().flatMap((one) => {
    const order = storedOrder(one);
    if (!order) return [];
    const ordered = order.ordered.map((units) => ({ choice: choiceIn(units.uniqueId), ...units }));
    return { ...order, ordered, state: order.state ?? stateOfEarlier(order) };
  });

/** Number of the order whose goods were last removed from the bag, in any window. */
export const lastTakenOut = () => getStorage(keys.clearedOrder, like<string>(''));

/** More orders than anybody leaves open. Those that the server doesn't know drop out this way. */
const most = 20;

const choiceOfUnits = ({ choice }: Units) => choice;

type Named = Pick<OpenOrder, 'orderNo' | 'asked'>;

/** Before the server has told its number, an order is known by the moment of its request. */
export const isSameOrder = (one: Named) => (other: Named) =>
  one.asked && other.asked ? one.asked.at === other.asked.at : one.orderNo === other.orderNo;

/** False if nothing is stored, so that a change of the bag needs no look there. */
let isAnyOpen = true;

async function read() {
  const orders = (await getStorage(keys.openOrder, storedOrders)) ?? [];
  isAnyOpen = orders.length > 0;
  return orders;
}

/** Changes to the stored orders, one at a time. */
const change = oneByOne();

/** Takes the goods of an order out of the bag. */
let takeOut: (order: OpenOrder) => Promise<void> = async () => {};

async function replace(order: Named, now: OpenOrder | undefined) {
  const all = await read();
  await setStorage(
    keys.openOrder,
    all.flatMap((one) => (isSameOrder(order)(one) ? (now ?? []) : one)),
  );
}

/**
 * The customer's orders of drinks and goods until their end is known. They are stored, because the phone
 * may close the app during a payment, and shared with other browser windows.
 */
export const openOrders = {
  /** The latest one comes first. Those of other customers wait until these log in again. */
  all: async () => (await read()).filter(({ customerId }) => isStill(customerId)),

  /** What is known of an order now; undefined once it is paid or over. */
  now: async (order: Named) => (await read()).find(isSameOrder(order)),

  /** Must be called before the request is sent, and in turn with other orders. */
  begin({ asked, ...order }: Wanted & { asked: AskedOrder }) {
    const { customerId } = session();
    return change(async () => {
      const all = await read();
      const last = await lastTakenOut();
      const known = [...all.map(({ orderNo }) => orderNo), last ?? ''].filter(Boolean);
      const begun: OpenOrder = {
        ...{ ...order, state: 'asked', orderId: '', orderNo: '', customerId, payments: 0 },
        asked: { ...asked, known },
      };
      await setStorage(keys.openOrder, [begun, ...all].slice(0, most));
      isAnyOpen = true;
      return begun;
    });
  },

  /**
   * Notes what has happened to an order, and returns what is known of it then. If another payment of it
   * has begun since, nothing changes. `told` has its number, once the server has told it.
   */
  report(
    event: OrderEvent,
    order: Named & Partial<Pick<OpenOrder, 'payments'>>,
    told?: Pick<OpenOrder, 'orderId' | 'orderNo'>,
  ): Promise<OpenOrder | undefined> {
    return change(async () => {
      const last = await openOrders.now(order);
      if (!last || (order.payments ?? last.payments) !== last.payments) return last;
      const payments = last.payments + (event === 'opened' ? 1 : 0);
      const now = { ...last, ...told, payments, state: stateAfter(last.state, event) };
      await replace(order, now);
      if (told) {
        await Promise.all([
          makeOrderInfo.keep({ ...now, isPaySuccess: false }),
          setStorage(keys.isCurrentOrders, true),
        ]);
      }
      if (event === 'putOff') await takeOut(last);
      return now;
    });
  },

  /** The order is paid or over. What was paid leaves the bag. Returns what was known of it. */
  end: (order: Named, standing: 'paid' | 'over') =>
    change(async () => {
      const last = await openOrders.now(order);
      if (!last) return undefined;
      await replace(order, undefined);
      if (standing === 'paid' && orderStates[last.state].isInBag) await takeOut(last);
      return last;
    }),

  /** Lists and pages of orders tell how they stand. `standings` has them by their numbers. */
  async hear(standings: ReadonlyMap<string, Standing>) {
    if (!isAnyOpen) return;
    for (const order of await openOrders.all()) {
      const standing = standings.get(order.orderNo);
      if (standing === 'paid' || standing === 'over') await openOrders.end(order, standing);
    }
  },

  /** Forgets what the customer has taken out of the bag, so that it stays there when it returns. */
  keepOnly: (inBag: readonly Units[]) =>
    change(async () => {
      if (!isAnyOpen) return;
      const all = await read();
      const now = all.map((order) => {
        if (order.isParty || !order.isFromBag || !orderStates[order.state].isInBag) return order;
        const gone = withoutUnits(order.ordered, inBag, choiceOfUnits);
        return gone.length
          ? { ...order, ordered: withoutUnits(order.ordered, gone, choiceOfUnits) }
          : order;
      });
      if (now.some((order, index) => order !== all[index])) await setStorage(keys.openOrder, now);
    }),

  onTakeOut(listener: typeof takeOut) {
    takeOut = listener;
  },

  /**
   * Looks for orders whose response was lost, and returns all that are open. Must run in turn with the
   * creation of orders.
   */
  async find() {
    for (const order of await openOrders.all()) {
      if (order.orderNo) continue;
      const number = order.asked ? await numberOf(order.asked) : null;
      if (number) await openOrders.report('answered', order, number);
      else if (number === null) await openOrders.end(order, 'over');
    }
    return openOrders.all();
  },
};
