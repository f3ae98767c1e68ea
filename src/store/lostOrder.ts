import { fetchCurrentOrder } from '#/api/order';
import { serverTime } from '#/api/serverTime';
import { type AskedOrder, findAsked, momentOf } from '#/rules/checkout/lostOrder';
import { rest } from '#/utils/asyncUtil';

/** Milliseconds to wait for responses that the customer can do without. */
export const patience = 3000;

/**
 * Milliseconds during which the server may still be creating an order. If that is believed too soon,
 * the next tap makes a second one.
 */
export const making = 15_000;

/** The customer's orders under way; undefined if the server can't tell. */
export async function ordersUnderWay() {
  const { code, data } = await fetchCurrentOrder();
  if (code !== 0 || !data) return undefined;
  const { records, pages, current } = data;
  // An empty list only proves that there is no order if it has page numbers.
  return records.length || (pages ?? current) !== undefined ? records : undefined;
}

/**
 * Finds the number of an order whose response was lost. Null if the order wasn't created, and
 * undefined if the server can't tell.
 */
export async function numberOf(
  asked: AskedOrder,
  /** The request was sent before. The search ends in time even if the phone's clock has been changed. */
  since = Date.now(),
): Promise<{ orderId: string; orderNo: string } | null | undefined> {
  const orders = await ordersUnderWay();
  if (!orders) return undefined;
  const made = findAsked(orders, asked);
  if (made) return { orderId: made.id, orderNo: made.no };
  const isOld = Math.abs(serverTime() - momentOf(asked)) > making;
  if (isOld || Date.now() >= since + making) return null;
  await rest(1000);
  return numberOf(asked, since);
}
