import { tell } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { postCancelOrder } from '#/api/order';
import { serverTime } from '#/api/serverTime';
import { LangStore } from '#/lang/langStore';
import { isAppInView } from '#/platform/appReturn';
import { inTurn } from '#/platform/inTurn';
import { momentOf } from '#/rules/checkout/lostOrder';
import { type Found, nextStep, type Place } from '#/rules/checkout/nextStep';
import type { OrderState } from '#/rules/checkout/orderStates';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import { patience } from './lostOrder';
import { isJustBack, type OpenOrder, openOrders } from './openOrders';
import { type Look, lookAt } from './orderStanding';

/** An order as it stands now. */
export interface Present {
  order: OpenOrder;
  look: Look;
}

/** Notes that the server knows no such order, unless its request has been answered meanwhile. */
async function noteMissing(last: OpenOrder) {
  const now = await openOrders.now(last);
  return now?.orderNo || now?.state !== last.state ? now : openOrders.report('over', last);
}

/** Looks how an order stands, and notes it. Undefined once there is nothing left to say or do. */
export async function checkOrder(last: OpenOrder): Promise<Present | undefined> {
  const look = await lookAt(last);
  // Another customer has logged in, whom the server has told of their own orders.
  if (!isStill(last.customerId)) return undefined;
  const { is, number } = look;
  const note = async () => {
    if (number && !last.orderNo) await openOrders.report('answered', last, number);
    if (is === 'paid' || is === 'over') await openOrders.report(is, last);
    return openOrders.now(last);
  };
  // The request may still be on its way. Whoever sends it keeps the turn until it is answered.
  const order = await (is === 'over' && !number ? inTurn(() => noteMissing(last)) : note());
  return order && { order, look };
}

/** Abroad, an order can't go back to the checkout once its goods have been taken out of the bag. */
const isUnwanted = ({ order, look }: Present) =>
  look.is === 'unpaid' && !look.isPayableInList && !order.isParty && !order.ordered.length;

/** What follows from how an order stands. */
export function stepAt<P extends Place>(place: P, now: Present) {
  const { order, look } = now;
  return nextStep(
    place,
    {
      ...order,
      madeAt: order.asked && momentOf(order.asked),
      mayBePaid: isJustBack(order),
      isUnwanted: isUnwanted(now),
    },
    look.is,
    serverTime(),
  );
}

const news: Partial<Record<OrderState, () => string>> = {
  paid: () => menuTexts.paidEarlier,
  missing: () => checkoutTexts.notOrdered,
};

/** Tells the customer how an order has ended. If they are in another app, they hear it later. */
export async function tellEnd({ order }: Present) {
  const text = news[order.state];
  if (!text || !isAppInView()) return;
  tell(text(), 3000);
  await openOrders.report('heard', order);
}

/** Milliseconds for which an order that was unpaid needs no other look before it is cancelled. */
const fresh = 1000;

/**
 * Cancels an unpaid order. It would keep coupons, balance and stock reserved, and could still be paid.
 * Returns how it stands then, because it may have been paid meanwhile.
 */
export async function cancelOrder(last: Present): Promise<Found> {
  const { order, look } = last;
  const { orderNo, payments } = order;
  if (look.is !== 'unpaid' || !orderNo) return look.is;
  const answer = await inTurn(async () => {
    const isSame = (await openOrders.now(order))?.payments === payments;
    if (!isSame || Date.now() - look.seenAt > fresh) return undefined;
    const reason = LangStore.getLang('', 'code').take_cancel_order0 ?? '';
    return postCancelOrder({ reason, orderNo });
  });
  if (answer?.code === 0) {
    await openOrders.hear(order, 'over');
    return 'over';
  }
  const now = await checkOrder(order);
  if (!now) return 'over';
  const isWanted = now.order.payments !== payments;
  return answer || isWanted ? now.look.is : cancelOrder(now);
}

async function settle(last: OpenOrder) {
  const now = await checkOrder(last);
  if (!now) return;
  const step = stepAt('menu', now);
  if (step === 'tell') await tellEnd(now);
  if (step === 'cancel') await cancelOrder(now);
}

/** Ends with the answers of the server, or before them if it is slow. */
let settling: Promise<void> | undefined;

const settleAll = async (orders: OpenOrder[]) => void (await Promise.all(orders.map(settle)));

/** Those that are being paid, or wait in the list of orders, have nothing to do with the menu. */
const isOutside = ({ state }: OpenOrder) => ['paying', 'listed', 'paidLate'].includes(state);

/**
 * Settles the orders under way. What they hold would be missing for the customer, and what was paid
 * would be sold again. So this comes before each request for a menu, for purchase limits or for stock. If
 * the server is slow, only the first ones wait for it, and not for long.
 */
export async function settleOrders() {
  const orders = (await openOrders.all()).filter((order) => !isOutside(order));
  if (!orders.length) return;
  settling ??= soon(
    settleAll(orders).finally(() => {
      settling = undefined;
    }),
    undefined,
    patience,
  );
  await settling;
}
