import { tell } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { postCancelOrder } from '#/api/order';
import { LangStore } from '#/lang/langStore';
import { isAppInView } from '#/platform/appReturn';
import { inTurn } from '#/platform/inTurn';
import { nextStep, type OrderStanding, type Place } from '#/rules/checkout/nextStep';
import { couponsIn } from '#/rules/checkout/orderForms';
import type { OrderState } from '#/rules/checkout/orderStates';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import { ageOf, type OpenOrder, openOrders, pendingPayment } from './openOrders';
import { type Look, lookAt, type UnpaidLook } from './orderStanding';

/** An order as it stands now. */
export interface Present {
  order: OpenOrder;
  look: Look;
}

/** Notes what the server has said of an order. Undefined if that is older than what is stored by now. */
async function note(
  last: OpenOrder,
  { is, number }: Look,
): Promise<{ order?: OpenOrder } | undefined> {
  const now = (await openOrders.now(last)) ?? last;
  const isSame =
    now.state === last.state && now.payments === last.payments && now.orderNo === last.orderNo;
  if (!isSame) return undefined;
  if (number && !last.orderNo) await openOrders.report('answered', last, number);
  if (is === 'over' && !number) await openOrders.report('unfound', last);
  else if (is === 'over' && last.beforeCancel) await openOrders.report('freed', last);
  else if (is === 'paid' || is === 'over') await openOrders.report(is, last);
  return { order: await openOrders.now(last) };
}

/** Looks how an order stands, and notes it. Undefined once there is nothing left to say or do. */
export async function checkOrder(order: OpenOrder): Promise<Present | undefined> {
  const last = await openOrders.now(order);
  if (!last) return undefined;
  const look = await lookAt(last);
  // Another customer has logged in, whom the server has told of their own orders.
  if (!isStill(last.customerId)) return undefined;
  // The request may still be on its way. Whoever sends it keeps the turn until it is answered.
  const isUnfound = look.is === 'over' && !look.number;
  const noted = await (isUnfound ? inTurn(() => note(last, look)) : note(last, look));
  if (!noted) return checkOrder(last);
  return noted.order && { order: noted.order, look };
}

/** What follows from how an order stands. */
export function stepAt<P extends Place>(place: P, { order, look }: Present) {
  return nextStep(place, { ...order, age: ageOf(order), payment: pendingPayment(order) }, look.is);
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

/** What was chosen for an order counts again, unless it is the customer who cancels it. */
async function noteBeforeCancel(order: OpenOrder, { left, isPartPaid }: UnpaidLook) {
  const { tea, mall } = couponsIn(order.wish);
  const holdsMore = isPartPaid || tea.length + mall.length > 0;
  if (left !== undefined && holdsMore)
    await openOrders.noteBeforeCancel(order, { left, isPartPaid });
}

/**
 * Cancels an unpaid order. It would keep coupons, balance and stock reserved, and could still be paid.
 * Returns how it stands then, because it may have been paid meanwhile.
 */
export async function cancelOrder(
  last: Present,
  { isByCustomer = false } = {},
): Promise<OrderStanding> {
  const { order, look } = last;
  const { orderNo, payments } = order;
  if (look.is !== 'unpaid' || !orderNo) return look.is;
  const answer = await inTurn(async () => {
    const isSame = (await openOrders.now(order))?.payments === payments;
    if (!isSame || Date.now() - look.seenAt > fresh) return undefined;
    if (!isByCustomer) await noteBeforeCancel(order, look);
    const reason = LangStore.getLang('', 'code').take_cancel_order0 ?? '';
    return postCancelOrder({ reason, orderNo });
  });
  if (answer?.code === 0) {
    const { beforeCancel } = (await openOrders.now(order)) ?? {};
    if (beforeCancel && !isByCustomer) await openOrders.report('freed', order);
    else await openOrders.hear(order, 'over');
    return 'over';
  }
  const now = await checkOrder(order);
  if (!now) return endOf(order);
  const isWanted = now.order.payments !== payments;
  return answer || isWanted ? now.look.is : cancelOrder(now, { isByCustomer });
}

/** The customer has heard elsewhere how the order has ended, so that it isn't stored any more. */
const endOf = async (order: OpenOrder): Promise<OrderStanding> =>
  isStill(order.customerId) ? (await lookAt(order)).is : 'silent';

/** Cancels an order as the customer has answered, however it stands by now. */
export async function cancelLeft(order: OpenOrder): Promise<OrderStanding> {
  const now = await checkOrder(order);
  return now ? cancelOrder(now, { isByCustomer: true }) : endOf(order);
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
  );
  await settling;
}
