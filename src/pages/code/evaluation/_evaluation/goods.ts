import type { OrderItemEntry } from '#/api/records/evaluation';
import { like, listIn } from '#/utils/shape';
import type { ChoiceValue } from './MultiChoiceList';

const soundGood = like<OrderItemEntry>({ orderItemId: 0, productName: '' });

/** Of an order, to be chosen from. */
export const goodsIn = (sent: unknown): ChoiceValue[] | undefined =>
  listIn(sent, soundGood)?.map(({ orderItemId, productName, img }) => ({
    id: orderItemId,
    value: productName,
    img,
  }));
