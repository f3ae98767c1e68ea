import type { OrderRecord } from '#/api/records/order';
import { getOrderStatus } from './orderState';

/** Whether drinks wait for the customer in the shop. */
export const isReady = (order: OrderRecord) => getOrderStatus(order) === 'WAIT_BUYER_CONFIRM_GOODS';

function rankOf(order: OrderRecord) {
  if (isReady(order)) return 0;
  return getOrderStatus(order) === 'WAIT_BUYER_PAY' ? 1 : 2;
}

/**
 * Current orders as the customer needs them: drinks get cold, and unpaid orders run out of time.
 * All others keep the server's order.
 */
export const urgentFirst = (orders: readonly OrderRecord[]): readonly OrderRecord[] =>
  [...orders].sort((one, other) => rankOf(one) - rankOf(other));
