import type { OrderItemEntry } from '#/api/records/evaluation';
import { like } from '#/utils/shape';

export const soundGood = like<OrderItemEntry>({ orderItemId: 0, productName: '' });
