import { fetchCurrentOrder } from '#/api/order';
import type { OrderRecord } from '#/api/records/order';
import { serverTime } from '#/api/serverTime';
import { type AskedOrder, findAsked } from '#/rules/checkout/askedOrder';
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

/** Free orders needn't be paid for. */
const isPaidFor = ({ status, order_status, payment }: OrderRecord) =>
  ![undefined, 'WAIT_BUYER_PAY'].includes(status || order_status) && Number(payment) > 0;

/**
 * Looks once for the number of an order. Null if there is none, and undefined if the server can't tell. Nobody
 * can have paid for an order that `isNew`: such a one was made on another phone.
 */
export async function numberNow(asked: AskedOrder, isNew = false) {
  const orders = await ordersUnderWay();
  const made = findAsked(orders?.filter((order) => !isNew || !isPaidFor(order)) ?? [], asked);
  return made ? { orderId: made.id, orderNo: made.no } : orders && null;
}

/** The same for an order whose response was lost. Null only once the server can't be creating it any more. */
export async function numberOf(
  asked: AskedOrder,
  isNew = false,
  /** The request was sent before. The search ends in time even if the phone's clock has been changed. */
  since = Date.now(),
): ReturnType<typeof numberNow> {
  const number = await numberNow(asked, isNew);
  const isOld = Math.abs(serverTime() - asked.at) > making;
  if (number !== null || isOld || Date.now() >= since + making) return number;
  await rest(1000);
  return numberOf(asked, isNew, since);
}
