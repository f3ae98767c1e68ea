import { readAs } from '#/api/client';
import { getOrderItemList } from '#/api/evaluation';

/** Asks for the goods of an order, as entries to choose from. */
export const askGoods = (orderId: string) =>
  getOrderItemList(orderId).then(
    readAs((goods) =>
      goods.map(({ orderItemId: id, productName: value, img }) => ({ id, value, img })),
    ),
  );
