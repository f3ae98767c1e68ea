import { isStill, session } from '#/adapter/session';
import { onReconnect } from '#/framework/reconnect';
import { inTurn } from '#/platform/inTurn';
import { type MadeOrder, openOrder } from '#/store/openOrder';

/** Waits, but not longer than until the phone is connected again. */
const restOrReconnect = (ms: number) =>
  new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer);
      connection.remove();
      resolve();
    };
    const timer = setTimeout(end, ms);
    const connection = onReconnect(end);
  });

/** Each pause between two searches is longer by these milliseconds than the last one. */
const pause = 5000;

/**
 * What became of an order whose response was lost, once the server can tell: the order, or null if
 * it wasn't created. Undefined if the customer has ordered, paid or logged out since.
 */
export async function fateOf({ asked }: MadeOrder): Promise<MadeOrder | null | undefined> {
  const { customerId } = session();
  for (let time = 1; ; time += 1) {
    await restOrReconnect(time * pause);
    if (!isStill(customerId)) return undefined;
    const order = await inTurn(async () => {
      const last = await openOrder.last();
      const isLast = !last?.orderNo && last?.asked?.at === asked?.at;
      return isLast ? ((await openOrder.find()) ?? null) : undefined;
    });
    if (!order || order.orderNo) return order;
  }
}
