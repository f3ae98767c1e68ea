import type { FreeShipping, MallSaleStrategy } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
import { inYuan } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { moneyOfFen } from '#/utils/money';

type MallTexts = Texts<'mall_fusion'>;

const { template } = LangStore;

/** "深圳市南山区", "Shenzhen Nanshan" */
export function areaText({ area }: MallSaleStrategy) {
  const { cityName = '', distrctName = '' } = area ?? {};
  const gap = /[a-z]$/i.test(cityName) && distrctName ? ' ' : '';
  return cityName + gap + distrctName;
}

/** From which order on there is no charge; undefined: the rule is of a kind that nobody knows. */
function freeText(
  texts: MallTexts,
  { type, freeShipNum: count = 0, freeShipMoney = 0 }: FreeShipping,
) {
  const amount = inYuan((freeShipMoney / 100).toFixed(2));
  if (type === 3) return template(texts.mall_fusion_free_from_both, { count, amount });
  if (type === 0 && count) return template(texts.mall_fusion_free_from_count, { count });
  if (type === 1 && freeShipMoney) return template(texts.mall_fusion_free_from_amount, { amount });
  return type === 0 || type === 1 ? texts.mall_fusion_free : undefined;
}

/** The freight of an item. Rules hold for a place: without one only the flat fee is known. */
export function getMallFreightText(texts: MallTexts, strategy: MallSaleStrategy) {
  const { freightFee, freeShipConfig, freightConfig } = strategy;
  const flat = (fee = 0) =>
    fee
      ? template(texts.mall_fusion_freight_flat, { fee: moneyOfFen(fee, 'cents') })
      : texts.mall_fusion_free;
  if (!areaText(strategy)) return flat(freightFee);
  if (freeShipConfig) return freeText(texts, freeShipConfig) ?? flat(freightFee);
  if (!freightConfig) return flat(freightFee);

  const { type, fristFreight: first, continueFreight: next } = freightConfig;
  if (!next) return flat(first);
  if (!first) return flat(freightFee);
  const fee = moneyOfFen(first, 'cents');
  if (type === 0) return template(texts.mall_fusion_freight_piece, { fee, next: moneyOfFen(next) });
  if (type === 1)
    return template(texts.mall_fusion_freight_weight, { fee, next: moneyOfFen(next, 'cents') });
  return flat(freightFee);
}
