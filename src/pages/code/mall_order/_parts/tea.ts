import type { MallOrderRecord, OrderRecord, OrderWait } from '#/api/records/order';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import type { OrderStateVO } from '#/rules/orders/orderState';
import { plus } from '#/utils/decimalMath';

const quiet = new Set<unknown>(['WAIT_BUYER_PAY', 'CANCELED', 'TRADE_CLOSED']);
const settled = new Set<unknown>([...quiet, 'DELIVERY_CLOSED', 'FULL_REFUND', 'REFUSED']);

/** State of the drinks. Undefined if it is unknown, or if they are unpaid, cancelled or completed. */
export function teaStateOf(order: OrderRecord, wait?: OrderWait): OrderStateVO | undefined {
  const state = OrderStateProvider.getOrderStateVO(order, wait);
  return state?.statusType && !quiet.has(state.statusType) ? state : undefined;
}

/** Whether the state of the drinks may still change. */
export const isTeaUnderWay = (order: OrderRecord | null) =>
  !!order && !settled.has(OrderStateProvider.getOrderStatus(order));

/** Drinks and goods are paid together. */
export const toPayOf = (tea: OrderRecord | null, mall: MallOrderRecord | null) =>
  plus(tea?.payment ?? 0, mall?.payment ?? 0);
