import { LeftOrders } from '#/components/payment/LeftOrders';
import { isOnlyWindow } from '#/platform/onlyWindow';
import { openOrders } from '#/store/openOrders';
import { stores } from '#/store/registry';

/**
 * The phone may have closed the app while its customer was paying in another one. Tells them how these
 * orders stand, as soon as the server does.
 */
export async function followLeftOrders() {
  await stores.user.restored;
  if (!(await isOnlyWindow())) return;
  for (const order of await openOrders.all()) await openOrders.report('interrupted', order);
  const left = new LeftOrders();
  await Promise.all((await openOrders.all()).map((order) => left.follow(order)));
}
