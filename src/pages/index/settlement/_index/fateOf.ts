import { isStill, session } from '#/adapter/session';
import { restOrReconnect } from '#/framework/reconnect';
import { inTurn } from '#/platform/inTurn';
import { type OpenOrder, openOrders } from '#/store/openOrders';

/** Each pause between two searches is longer by these milliseconds than the last one. */
const pause = 5000;

/**
 * What became of an order whose response was lost, once the server can tell: the order, or null if
 * it wasn't created. Undefined if the customer has paid it or logged out since.
 */
export async function fateOf(lost: OpenOrder): Promise<OpenOrder | null | undefined> {
  const { customerId } = session();
  for (let time = 1; ; time += 1) {
    await restOrReconnect(time * pause);
    if (!isStill(customerId)) return undefined;
    const order = await inTurn(async () => {
      const known = await openOrders.now(lost);
      if (!known || known.orderNo) return known;
      await openOrders.find();
      return (await openOrders.now(lost)) ?? null;
    });
    if (!order || order.orderNo) return order?.payments ? undefined : order;
  }
}
