import type { PointsMallProduct } from '#/api/records/pointsMall';
import type { Texts } from '#/lang/texts';

export interface GiftView {
  product: PointsMallProduct;
  /** The customer's points; undefined if unknown. */
  points?: number;
}

/**
 * Why the customer can't get the gift. Undefined if no reason is known; the server may still
 * refuse.
 */
export function obstacleOf(
  { product, points = Number.POSITIVE_INFINITY }: GiftView,
  texts: Texts<'mall'>,
) {
  const { gray_flag, store = 0, score } = product;
  if (gray_flag === 0) return texts.mall_detail_just_star_exchange;
  if (!(store > 0)) return texts.mall_detail_wait_get_goods;
  return points < score ? texts.mall_detail_point_not_enough : undefined;
}
