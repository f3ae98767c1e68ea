import type { OrderItemEntry } from '#/api/records/evaluation';
import { listIn, recordOf } from '#/utils/shape';
import type { ChoiceValue } from './MultiChoiceList';

const soundGood = recordOf<OrderItemEntry>({ orderItemId: 0, productName: '' }, 'orderItemId');

/** Of an order, to be chosen from. */
export const goodsIn = (sent: unknown): ChoiceValue[] | undefined =>
  listIn(sent, soundGood)?.map(({ orderItemId, productName, img }) => ({
    id: orderItemId,
    value: productName,
    img,
  }));
