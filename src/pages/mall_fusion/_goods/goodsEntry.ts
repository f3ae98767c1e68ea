import type { MallActivity, MallGoodsEntry } from '#/api/records/mall';
import { fieldsOf, like, number, type Shape, text } from '#/utils/shape';

/** It must be whole. */
export const offer = like<MallActivity>({
  activityNo: '',
  martDiscountActivityRules: [{ count: 0, discount: 0 }],
});

const fields = fieldsOf<MallGoodsEntry>({
  itemNo: text,
  name: text,
  subName: text,
  thumbnail: text,
  salePrice: number,
  // Null: there are none. Nothing: nobody has said.
  itemStock: (sent) => (sent === null ? 0 : number(sent)),
  itemSalesVolume: number,
  activities: offer,
});

/** Goods as a server sent them. Those that can't be opened or named are none. */
export const goodsEntry: Shape<MallGoodsEntry> = (sent) => {
  const goods = fields(sent);
  return goods?.itemNo !== undefined && goods.name !== undefined ? goods : undefined;
};
