import { AppEvents } from '#/adapter/appEvents';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { isStill } from '#/adapter/session';
import { getOrderDetail } from '#/api/order';
import type { OrderDetail } from '#/api/records/order';
import { offerToPay, pageToPay, payableUntil } from '#/components/payment/unpaidOrder';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { pathInView } from '#/framework/frame';
import { restOrReconnect } from '#/framework/reconnect';
import { inTurn } from '#/platform/inTurn';
import { isOnlyWindow } from '#/platform/onlyWindow';
import { orderStates } from '#/rules/checkout/orderStates';
import { currencyOf } from '#/rules/orders/priceLines';
import { type OpenOrder, openOrders } from '#/store/openOrders';
import { getLang } from '#/store/orderConstants';
import { stores } from '#/store/registry';
import { abandon, ifUnpaid, settle } from '#/store/settleOrders';
import { checkoutTexts } from '#/texts/checkout';

const { shoppingBagStore: bags, user } = stores;

/** While the server hasn't said how an order stands, each pause is longer by these milliseconds. */
const pause = 5000;

async function cancel(order: OpenOrder) {
  const { common_loading, common_network_error } = getLang();
  const standing = await waiting(common_loading, abandon(order));
  if (standing !== 'paid')
    tell(standing === 'over' ? checkoutTexts.partGivenBack : common_network_error, 3000);
  if (standing !== 'over') return;
  // The menu has counted what the order was holding, and sets beyond the limit have lost their tick.
  bags.selectOrdered(order);
  bags.distrustBags();
  AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
}

/** Opens the page where the order can be paid. */
async function openOrder(order: OpenOrder, { orderInfo }: Partial<OrderDetail>) {
  // Only the checkout can pay for orders in Japan. It resumes this one.
  if (orderInfo && currencyOf(orderInfo) === 'JPY') return Navigator.tab(routes.menu);
  if (orderStates[order.state].isInBag) await openOrders.report('putOff', order);
  Navigator.to(pageToPay(order));
}

/** Returns whether the server has said how the order stands. */
async function tellAbout({ payments, ...one }: OpenOrder) {
  const order = await openOrders.now(one);
  // The customer may have begun to pay it again.
  if (order?.payments !== payments) return true;
  const standing = await settle(order);
  // A checkout that was reloaded in a browser goes on with its order.
  const isAsked = standing === 'unpaid' && ifUnpaid(order) === 'ask';
  if (!isAsked || pathInView() === routes.settlement) return !!standing;
  const { data = {} } = await getOrderDetail(order.orderNo);
  void offerToPay(payableUntil(data), {
    onPay: () => void openOrder(order, data),
    onCancel: () => void cancel(order),
  });
  return true;
}

/**
 * The phone may have closed the app while its customer was paying in another one. Tells them how these
 * orders stand, as soon as the server does.
 */
export async function followLeftOrders() {
  await user.restored;
  const { customerId } = user;
  if (!(await isOnlyWindow())) return;
  for (const order of await openOrders.all()) await openOrders.report('started', order);
  let left = await openOrders.all();
  for (let time = 1; left.length && isStill(customerId); time += 1) {
    await inTurn(openOrders.find);
    const unknown: OpenOrder[] = [];
    for (const order of left) if (!(await inTurn(() => tellAbout(order)))) unknown.push(order);
    left = unknown;
    if (left.length) await restOrReconnect(time * pause);
  }
}
