import type { OrderRecord } from '#/api/records/order';
import { getOrderStatus } from './orderState';

/** Whether drinks wait for the customer in the shop. */
export const isReady = (order: OrderRecord) => getOrderStatus(order) === 'WAIT_BUYER_CONFIRM_GOODS';

function rankOf(order: OrderRecord) {
  if (isReady(order)) return 0;
  return getOrderStatus(order) === 'WAIT_BUYER_PAY' ? 1 : 2;
}

/**
 * Current orders as the customer needs them: some drinks are waiting, and unpaid orders run out of
 * time. All others keep the server's order.
 */
export const urgentFirst = (orders: readonly OrderRecord[]): readonly OrderRecord[] =>
  [...orders].sort((one, other) => rankOf(one) - rankOf(other));

/** Orders in the places where they are `shown`, after new ones. */
export function inPlace(orders: readonly OrderRecord[], shown: readonly OrderRecord[]) {
  const places = new Map(shown.map(({ no }, index) => [no, index]));
  const placeOf = ({ no }: OrderRecord) => places.get(no) ?? -1;
  return [...orders].sort((one, other) => placeOf(one) - placeOf(other));
}
