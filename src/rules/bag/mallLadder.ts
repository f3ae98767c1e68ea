import type { MallActivity } from '#/api/records/mall';
import { discountSentence } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { menuTexts } from '#/texts/menu';
import { times } from '#/utils/decimalMath';

export interface LadderTip {
  tip: string;
  /** Whether a few more pieces increase the discount. */
  showAddMore: boolean;
}

/** Describes a discount that increases with the number of selected pieces. */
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
  const discounts = {
    discount: times(step?.discount ?? 1, 10),
    ...(next && reached && { Hdiscount: times(next.discount, 10) }),
  };
  const values = { count: step?.count, ...(next && { addCountNum: next.count - selected }) };
  const [own, text] = !reached
    ? [menuTexts.ladderBelow, texts.index_mall_fusion_activity_tip1]
    : next
      ? [menuTexts.ladderBetween, texts.index_mall_fusion_activity_tip2]
      : [menuTexts.ladderTop, texts.index_mall_fusion_activity_tip3];
  return { tip: discountSentence(own, text, discounts, values), showAddMore: !!next };
}
