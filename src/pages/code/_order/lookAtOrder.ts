import { askAgainIfLost } from '#/api/client';
import { getOrderDetail } from '#/api/order';
import { openOrders } from '#/store/orders/openOrders';
import { standingIn } from '#/store/orders/orderStanding';

/** Asks for an order that the customer looks at. If it's paid or over, that is settled, too. */
export async function lookAtOrder(orderNo: string) {
  const answer = await askAgainIfLost(() => getOrderDetail(orderNo));
  void openOrders.hearAll(new Map([[orderNo, standingIn(answer)]]));
  return answer;
}
