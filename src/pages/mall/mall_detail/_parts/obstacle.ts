import type { PointsMallProduct } from '#/api/records/pointsMall';
import type { Texts } from '#/lang/texts';

export interface GiftView {
  product: PointsMallProduct;
  /** Of the customer. Undefined: nobody knows, and the server will say. */
  points?: number;
}

/** Why the customer can't have the gift now, the first thing first; undefined: as far as is known they can. */
export function obstacleOf(
  { product, points = Number.POSITIVE_INFINITY }: GiftView,
  texts: Texts<'mall'>,
) {
  const { gray_flag, store, score } = product;
  if (gray_flag === 0) return texts.mall_detail_just_star_exchange;
  if (!(store > 0)) return texts.mall_detail_wait_get_goods;
  return points < score ? texts.mall_detail_point_not_enough : undefined;
}
