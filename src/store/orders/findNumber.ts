import { fetchCurrentOrder } from '#/api/order';
import { serverTime } from '#/api/serverTime';
import { type AskedOrder, findAsked, momentOf } from '#/rules/checkout/askedOrder';
import { rest } from '#/utils/asyncUtil';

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

/** Looks once for the number of an order. Null if there is none, and undefined if the server can't tell. */
export async function numberNow(asked: AskedOrder) {
  const orders = await ordersUnderWay();
  const made = orders && findAsked(orders, asked);
  return made ? { orderId: made.id, orderNo: made.no } : orders && null;
}

/** The same for an order whose response was lost. Null only once the server can't be creating it any more. */
export async function numberOf(
  asked: AskedOrder,
  /** The request was sent before. The search ends in time even if the phone's clock has been changed. */
  since = Date.now(),
): ReturnType<typeof numberNow> {
  const number = await numberNow(asked);
  const isOld = Math.abs(serverTime() - momentOf(asked)) > making;
  if (number !== null || isOld || Date.now() >= since + making) return number;
  await rest(1000);
  return numberOf(asked, since);
}
