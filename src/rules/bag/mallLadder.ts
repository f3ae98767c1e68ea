import type { MallActivity } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
import { rateText } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';

export interface LadderTip {
  tip: string;
  /** A few pieces more are cheaper still. */
  showAddMore: boolean;
}

/** How the selected pieces stand on a ladder of discounts: the more, the cheaper. */
export function judgeMallFusionActivityTip(
  texts: Texts<'index'>,
  activity: MallActivity | null | undefined,
  selected: number,
): LadderTip {
  const steps = activity?.martDiscountActivityRules ?? [];
  const next = steps.find(({ count }) => count > selected);
  const reached = steps.findLast(({ count }) => count <= selected);
  if (!next && !reached) return { tip: '', showAddMore: false };
  const step = reached ?? next;
  const values = {
    count: step?.count,
    discount: rateText(step?.discount ?? 1),
    ...(next && { addCountNum: next.count - selected }),
    ...(next && reached && { Hdiscount: rateText(next.discount) }),
  };
  const text = !reached
    ? texts.index_mall_fusion_activity_tip1
    : next
      ? texts.index_mall_fusion_activity_tip2
      : texts.index_mall_fusion_activity_tip3;
  return { tip: LangStore.template(text, values), showAddMore: !!next };
}
