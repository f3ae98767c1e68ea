import type { PointsMallProduct } from '#/api/records/pointsMall';
import { routes } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import { refusals } from '#/pages/mall/_mall/refusals';

export interface GiftView {
  product: PointsMallProduct;
  /** Of the customer. Undefined, like the verdict: nobody knows, and the server will say. */
  points?: number;
  /** Of the server, on whether the customer may have it: 0, or a refusal. */
  verdict?: number;
}

interface Obstacle {
  reason?: string;
  /** What the customer can do about it. */
  way: { text?: string; to?: string };
}

/** Why the customer can't have the gift now, the first thing first; undefined: they can. */
export function obstacleOf(view: GiftView, texts: Texts<'mall'>): Obstacle | undefined {
  const { product, points = Number.POSITIVE_INFINITY, verdict } = view;
  const { gray_flag, store, score } = product;
  if (gray_flag === 0) {
    const way = { text: texts.mall_go_to_see, to: routes.openNebbix };
    return { reason: texts.mall_detail_just_star_exchange, way };
  }
  if (verdict === refusals.frozen) {
    const way = { text: texts.mall_contact_us, to: routes.wantTalk };
    return { reason: texts.mall_detail_point_had_frozen, way };
  }
  if (verdict === refusals.limit) {
    const way = { text: texts.mall_see_exchanges, to: routes.myExchange };
    return { reason: texts.mall_detail_exchanged_exceeding_limit, way };
  }
  if (!(store > 0)) {
    return { reason: texts.mall_detail_wait_get_goods, way: { text: texts.mall_other_gifts } };
  }
  if (points < score) {
    const count = score - points;
    const way = { text: texts.mall_earn_points, to: routes.missionCenter };
    return { reason: LangStore.template(texts.mall_points_missing, { count }), way };
  }
  return undefined;
}
