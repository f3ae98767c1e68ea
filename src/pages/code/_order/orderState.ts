import type { OrderRecord, OrderWait } from '#/api/records/order';
import {
  deleteButton,
  estimateOf,
  getOrderCategory,
  getOrderStatus,
  isDifferentClientPay,
  orderStateOf,
} from '#/rules/orders/orderState';
import { clockTime } from './orderTime';

const shown = new Map<string, { order?: OrderRecord; wait?: OrderWait; estimate: number }>();

/**
 * Estimated time of completion, as `clockTime` writes it. It is remembered, so that all pages show
 * the same, and stays until there is a newer response.
 */
export function getEstimateTime(order?: OrderRecord, wait?: OrderWait): string {
  const { no = '' } = order ?? {};
  const last = shown.get(no);
  const isNew = last?.order !== order || last?.wait !== wait;
  const estimate = last && !isNew ? last.estimate : estimateOf(order, wait, last?.estimate);
  shown.set(no, { order, wait, estimate });
  return clockTime(estimate);
}

const getOrderStateVO = (order?: OrderRecord, wait?: OrderWait, force = false) =>
  orderStateOf(order, wait, { force, estimate: wait && getEstimateTime(order, wait) });

export const OrderStateProvider = {
  getOrderStateVO,
  getOrderStatus,
  getOrderCategory,
  isDifferentClientPay,
  deleteButton,
};
