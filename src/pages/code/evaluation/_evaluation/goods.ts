import type { OrderItemEntry } from '#/api/records/evaluation';
import { listIn, recordOf } from '#/utils/shape';
import type { ChoiceValue } from './choiceValue';

const soundGood = recordOf<OrderItemEntry>({ orderItemId: 0, productName: '' }, 'orderItemId');

/** Reads the goods of an order from a response, as entries to choose from. */
export const goodsIn = (sent: unknown): ChoiceValue[] | undefined =>
  listIn(sent, soundGood)?.map(({ orderItemId, productName, img }) => ({
    id: orderItemId,
    value: productName,
    img,
  }));
