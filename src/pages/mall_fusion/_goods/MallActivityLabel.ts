import type { MallActivity } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
import { discountSentence } from '#/lang/phrases';
import { goodsTexts } from '#/texts/goods';
import { times } from '#/utils/decimalMath';

/**
 * Short text for the first step of a discount, such as "2 for 10% off". Empty without a discount.
 */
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
