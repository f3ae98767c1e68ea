import { tell, waiting } from '#/adapter/feedback';
import { getLang } from '#/store/orderConstants';
import { type NumberedOrder, openOrders } from '#/store/orders/openOrders';
import { lookAt, type UnpaidLook } from '#/store/orders/orderStanding';
import { stores } from '#/store/registry';
import { menuTexts } from '#/texts/menu';

/** Tells how an order that the customer wanted to pay has ended meanwhile. */
export async function tellEnded(order: NumberedOrder, end: 'paid' | 'over') {
  tell(end === 'paid' ? menuTexts.paidEarlier : getLang().take_pay_tips_1160, 3000);
  await openOrders.hear(order, end);
}

/**
 * A question or a sheet about an unpaid order may have stood there for long. Returns undefined if there is
 * nothing to pay now, and tells the customer why. `onLeave` runs if they stop waiting.
 */
export async function lookAgain(
  order: NumberedOrder,
  onLeave?: () => void,
): Promise<UnpaidLook | undefined> {
  const { common_loading, common_network_error } = getLang();
  const look = await waiting(common_loading, lookAt(order), { onLeave });
  if (look.is === 'unpaid') return look;
  if (look.is === 'paid' || look.is === 'over') await tellEnded(order, look.is);
  // Whose session has ended logs in instead.
  else if (stores.user.loginStatus) tell(common_network_error, 3000);
  return undefined;
}
