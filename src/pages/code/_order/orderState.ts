import type { OrderRecord, OrderWait } from '#/api/records/order';
import {
  deleteButton,
  estimateOf,
  getOrderCategory,
  getOrderStatus,
  isDifferentClientPay,
  orderStateOf,
} from '#/rules/orders/orderState';
import { timeFormat } from '#/utils/timeUtils';

const shown = new Map<string, number>();

/** Estimated time of completion, "hh:mm". It is remembered, so that all pages show the same. */
export function getEstimateTime(order?: OrderRecord, wait?: OrderWait): string {
  const { no = '' } = order ?? {};
  const estimate = estimateOf(order, wait, shown.get(no));
  shown.set(no, estimate);
  return timeFormat(estimate, 'hh:mm');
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
