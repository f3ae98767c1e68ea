import type { MallActivity } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
import { discountSentence } from '#/lang/phrases';
import { goodsTexts } from '#/texts/goods';
import { times } from '#/utils/decimalMath';

/** The first step of an offer, for a tag: "2 for 10% off". Empty where there is none. */
export function getMallActivityLabelText(rules?: MallActivity['martDiscountActivityRules']) {
  const [rule] = rules ?? [];
  if (!rule) return '';
  return discountSentence(
    goodsTexts.discountMark,
    LangStore.getLang('', 'index').index_mall_fusion_activity_tips,
    { discount: times(rule.discount, 10) },
    { count: rule.count },
  );
}
