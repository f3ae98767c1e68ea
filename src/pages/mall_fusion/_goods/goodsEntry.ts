import type { MallActivity, MallGoodsEntry } from '#/api/records/mall';
import { like, type Shape } from '#/utils/shape';

const known = like<MallGoodsEntry>({ itemNo: '', name: '' });
const offer = like<MallActivity>({
  activityNo: '',
  martDiscountActivityRules: [{ count: 0, discount: 0 }],
});

/** Goods as a server sent them. Those that can't be opened or named are none; an offer must be whole. */
export const goodsEntry: Shape<MallGoodsEntry> = (sent) => {
  const goods = known(sent);
  return goods && { ...goods, activities: offer(goods.activities) };
};
