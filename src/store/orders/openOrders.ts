import { isStill, session } from '#/adapter/session';
import type { OrderKind } from '#/api/records/orderKind';
import { serverTime } from '#/api/serverTime';
import { localStorageKeys as keys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { type Units, withoutUnits } from '#/rules/bag/changes';
import { type AskedOrder, late } from '#/rules/checkout/askedOrder';
import type { PendingPayment } from '#/rules/checkout/nextStep';
import {
  type OrderEvent,
  type OrderState,
  orderStates,
  stateAfter,
} from '#/rules/checkout/orderStates';
import { oneByOne } from '#/utils/asyncUtil';
import { like, listOf, number, oneOf, recordOf, text } from '#/utils/shape';
import { arrival, mayArrive, type Standing } from '../payment/standing';
import { makeOrderInfo } from './makeOrderInfo';

/** An order of drinks or goods whose end the customer doesn't know yet. */
export interface OpenOrder {
  state: OrderState;
  /** Undefined until the server has told it. */
  orderNo?: string;
  /** Empty until then. */
  orderId: string;
  kind?: OrderKind;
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
  /** When the customer last came back from a payment or a request, unless the app has heard how that ended. */
  backAt?: number;
  /** How it stood before the app cancelled it by itself, so that what was chosen for it counts again. */
  beforeCancel?: BeforeCancel;
}

interface BeforeCancel {
  /** What was left to pay. */
  left: number;
  /** Gift cards or the balance had paid a part. */
  isPartPaid: boolean;
}

/** An order that can be paid. */
export type NumberedOrder = OpenOrder & { orderNo: string };
export const numbered = ({ orderNo, ...order }: OpenOrder): NumberedOrder | undefined =>
  orderNo ? { ...order, orderNo } : undefined;

type Wanted = Pick<OpenOrder, 'kind' | 'isParty' | 'ordered' | 'isFromBag' | 'wish'>;

const storedOrder = recordOf<OpenOrder>(
  {
    state: oneOf(Object.keys(orderStates) as OrderState[]),
    orderNo: text,
    orderId: '',
    kind: oneOf<OrderKind>(['drinks', 'goods', 'both']),
    isParty: false,
    ordered: [{ uniqueId: '', quantity: 1, choice: text, ids: listOf(text) }],
    isFromBag: true,
    wish: '',
    customerId: 0,
    payments: 0,
    asked: recordOf<AskedOrder>({
      sign: '',
      at: number,
      before: listOf(text),
      known: listOf(text),
    }),
    backAt: number,
    beforeCancel: recordOf<BeforeCancel>({ left: 0, isPartPaid: false }),
  },
  'state',
);

/** The last payment, unless the app has heard how it ended, or has asked the customer since. */
export function pendingPayment({ payments, backAt }: OpenOrder): PendingPayment | undefined {
  if (!payments || backAt === undefined) return undefined;
  return mayArrive(backAt, arrival.order) ? 'arriving' : 'unheard';
}

/** Whether the app hasn't heard how a request for the order, or a payment, has ended. */
export const isInterrupted = ({ state, orderNo, backAt }: OpenOrder) =>
  state === 'paying' || !orderNo || backAt !== undefined;

/** Milliseconds in which somebody may order again because a payment seemed to have failed. */
const reorderTime = 60 * 60_000;

/** Milliseconds after its request for which an order is kept whose end the customer has heard. */
const kept: Partial<Record<OrderState, number>> = {
  paidLate: reorderTime,
  freed: reorderTime,
  unsent: late,
};

/** Milliseconds since the request for an order. */
export const ageOf = ({ asked }: OpenOrder) => Math.abs(serverTime() - (asked?.at ?? 0));

const isOutdated = (order: OpenOrder) =>
  ageOf(order) > (kept[order.state] ?? Number.POSITIVE_INFINITY);

const storedOrders = listOf<OpenOrder>((stored) => {
  const order = storedOrder(stored);
  return order && !isOutdated(order) ? order : undefined;
});

/** Number of the order whose goods were last removed from the bag, in any window. */
export const lastTakenOut = () => getStorage(keys.clearedOrder, like<string>(''));

/** More orders than anybody leaves open. Those that the server doesn't know drop out this way. */
const most = 20;

/** Numbers of the latest orders that the app has made. */
export const latestNumbers = async () => (await getStorage(keys.madeOrders, listOf(text))) ?? [];

async function noteNumber(orderNo: string) {
  const numbers = await latestNumbers();
  await setStorage(keys.madeOrders, [...new Set([orderNo, ...numbers])].slice(0, most));
}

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

/** The next order of the same kind would be taken for one that the server may still make. */
const isReplacedBy =
  ({ isParty, isFromBag }: Wanted) =>
  (order: OpenOrder) =>
    order.state === 'unsent' && order.isParty === isParty && order.isFromBag === isFromBag;

/** Takes the goods of an order out of the bag. */
let takeOut: (order: OpenOrder) => Promise<void> = async () => {};

/** What only the latest payment of an order can report. */
const endsOfPayment: OrderEvent[] = ['failed', 'declined', 'told', 'putOff', 'interrupted'];

/**
 * The customer's orders of drinks and goods until they know how these have ended. They are stored, because
 * the phone may close the app during a payment, and shared with other browser windows.
 */
export const openOrders = {
  /** The latest one comes first. Those of other customers wait until these log in again. */
  all: async () => (await read()).filter(({ customerId }) => isStill(customerId)),

  /** What unpaid orders hold of a bag's contents. */
  heldGoods: async (isParty: boolean) =>
    (await openOrders.all())
      .filter((order) => order.orderNo && order.isFromBag && order.isParty === isParty)
      .filter(({ state }) => {
        const { isInBag, ended, isUnfound } = orderStates[state];
        return isInBag && !ended && !isUnfound;
      })
      .flatMap(({ ordered }) => ordered),

  /** What is known of an order now; undefined once the customer knows its end. */
  now: async (order: Named) => (await read()).find(isSameOrder(order)),

  /** Must be called before the request is sent, and in turn with other orders. */
  begin({ asked, ...order }: Wanted & { asked: AskedOrder }) {
    const { customerId } = session();
    return change(async () => {
      const begun = {
        ...{ ...order, state: 'asked' as const, orderId: '', customerId, payments: 0 },
        asked: { ...asked, known: await latestNumbers() },
      };
      const others = (await read()).filter((other) => !isReplacedBy(order)(other));
      await setStorage(keys.openOrder, [begun, ...others].slice(0, most));
      isAnyOpen = true;
      return begun;
    });
  },

  /**
   * Notes what has happened to an order, and returns what is known of it then. If another payment of it
   * has begun since, the end of an earlier one changes nothing. `told` has its number, once the server has
   * told it.
   */
  report(
    event: OrderEvent,
    order: Named & Partial<Pick<OpenOrder, 'payments'>>,
    told?: { orderId: string; orderNo: string },
  ): Promise<OpenOrder | undefined> {
    return change(async () => {
      const all = await read();
      const last = all.find(isSameOrder(order));
      const isOvertaken = (order.payments ?? last?.payments) !== last?.payments;
      if (!last || (isOvertaken && endsOfPayment.includes(event))) return last;
      const state = stateAfter(last.state, event);
      const isHeard = ['opened', 'failed', 'declined', 'told'].includes(event);
      // Once the customer has been asked about an order, the end of its payment begins no new wait. The state
      // doesn't tell that an order in the list is being paid.
      const isAway =
        (event === 'interrupted' && isInterrupted(last)) ||
        (event === 'opened' && last.state === 'listed');
      const now = state !== 'forgotten' && {
        ...{ ...last, ...told, state },
        payments: last.payments + (event === 'opened' ? 1 : 0),
        backAt: isAway ? Date.now() : isHeard ? undefined : last.backAt,
      };
      // If the phone closes the app in between, this happens once more.
      if (now && orderStates[last.state].isInBag && !orderStates[now.state].isInBag)
        await takeOut(last);
      await setStorage(
        keys.openOrder,
        all.flatMap((one) => (one === last ? now || [] : one)),
      );
      if (told && now) {
        await Promise.all([
          noteNumber(told.orderNo),
          makeOrderInfo.keep({ ...told, isPaySuccess: false }),
          setStorage(keys.isCurrentOrders, true),
        ]);
      }
      return now || undefined;
    });
  },

  /** Must be called before the app cancels an order by itself, because the response may be lost. */
  noteBeforeCancel: (order: Named, beforeCancel: BeforeCancel) =>
    change(async () => {
      const isSame = isSameOrder(order);
      const now = (await read()).map((one) => (isSame(one) ? { ...one, beforeCancel } : one));
      await setStorage(keys.openOrder, now);
    }),

  /** The customer is back in the app, and may order again before it hears how a payment has ended. */
  noteReturn: () =>
    change(async () => {
      if (!isAnyOpen) return;
      const backAt = Date.now();
      const now = (await read()).map((one) => (one.state === 'paying' ? { ...one, backAt } : one));
      await setStorage(keys.openOrder, now);
    }),

  /** The customer sees how an order has ended. What was paid leaves the bag. */
  async hear(order: Named, end: 'paid' | 'over') {
    await openOrders.report(end, order);
    await openOrders.report('heard', order);
  },

  /** Lists and pages of orders show how they stand. `standings` has them by their numbers. */
  async hearAll(standings: ReadonlyMap<string, Standing>) {
    if (!isAnyOpen) return;
    for (const order of await openOrders.all()) {
      const standing = standings.get(order.orderNo ?? '');
      if (standing === 'paid' || standing === 'over') await openOrders.hear(order, standing);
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
};
