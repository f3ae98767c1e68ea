import type { OrderDetail, OrderRecord } from '#/api/records/order';

/** The order whose drinks are refunded. */
export interface DrinksOrder extends OrderDetail {
  orderInfo: OrderRecord;
}

export const drinksOrder = (sent: unknown) =>
  (sent as OrderDetail).orderInfo && (sent as DrinksOrder);
