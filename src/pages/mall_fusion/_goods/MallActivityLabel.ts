import type { MallActivity } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
import { rateText } from '#/lang/phrases';

/** The first step of an offer, for a tag: "2 for 10% off". Empty where there is none. */
export function getMallActivityLabelText(rules?: MallActivity['martDiscountActivityRules']) {
  const [rule] = rules ?? [];
  if (!rule) return '';
  return LangStore.template(LangStore.getLang('', 'index').index_mall_fusion_activity_tips, {
    count: rule.count,
    discount: rateText(rule.discount),
  });
}
