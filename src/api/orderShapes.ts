import { recordOf, type Shape } from '#/utils/shape';
import type { CreatedOrder } from './records/checkout';

const createdOrder = recordOf<CreatedOrder>({ order_id: '', order_no: '' }, 'order_no');

/** Older parts of the server name the two fields `id` and `no`. */
export const createdIn: Shape<CreatedOrder> = (sent) => {
  const { id, no, ...named } = (sent ?? {}) as Record<string, unknown>;
  return createdOrder({ order_id: id, order_no: no, ...named });
};
