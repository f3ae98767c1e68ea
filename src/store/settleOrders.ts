import { tell } from '#/adapter/feedback';
import { inTurn } from '#/platform/inTurn';
import { orderStates } from '#/rules/checkout/orderStates';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import { patience } from './lostOrder';
import { type OpenOrder, openOrders } from './openOrders';
import { giveUp, standingOf } from './orderStanding';
import type { Standing } from './payment/standing';

/** What becomes of an order that is still unpaid. Only its master decides about a group's order. */
export const ifUnpaid = ({ state, isParty }: Pick<OpenOrder, 'state' | 'isParty'>) => {
  const { ifUnpaid: usual } = orderStates[state];
  return usual === 'free' && isParty ? 'ask' : usual;
};

/** Tells the customer of a payment whose end the app didn't hear, because that empties their bag. */
export async function conclude(order: OpenOrder, standing: Standing): Promise<Standing> {
  if (standing !== 'paid' && standing !== 'over') return standing;
  const ended = await openOrders.end(order, standing);
  if (standing === 'paid' && ended && orderStates[ended.state].isInBag)
    tell(menuTexts.paidEarlier, 3000);
  return standing;
}

/** Cancels an order, unless it was paid meanwhile. */
export const abandon = async (order: OpenOrder) => conclude(order, await giveUp(order));

/**
 * Asks the server how an order stands, and cancels it if nobody pays it any more, unless it `isKept` for
 * the next payment.
 */
export const settle = async (order: OpenOrder, { isKept = false } = {}) =>
  !isKept && ifUnpaid(order) === 'free' ? abandon(order) : conclude(order, await standingOf(order));

/** Ends with the answers of the server, or before them if it is slow. */
let settling: Promise<void> | undefined;

const settleAll = () =>
  inTurn(async () => {
    for (const order of await openOrders.find())
      if (orderStates[order.state].isInBag && ifUnpaid(order) !== 'leave') await settle(order);
  });

/**
 * Settles the orders under way. What they hold would be missing for the customer, and what was paid
 * would be sold again. So this comes before each request for a menu, for purchase limits or for stock. If
 * the server is slow, only the first ones wait for it, and not for long.
 */
export async function settleOrders() {
  if (!(await openOrders.all()).some(({ state }) => orderStates[state].isInBag)) return;
  settling ??= soon(
    settleAll().finally(() => {
      settling = undefined;
    }),
    undefined,
    patience,
  );
  await settling;
}
