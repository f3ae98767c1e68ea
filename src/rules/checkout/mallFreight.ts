import type { MallSaleStrategy } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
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

/** What the first piece costs, and each further one. */
function chargeText(texts: MallTexts, { freightFee, freightConfig }: MallSaleStrategy) {
  const flat = (fee = 0) =>
    fee
      ? template(texts.mall_fusion_freight_flat, { fee: moneyOfFen(fee) })
      : texts.mall_fusion_free;
  if (!freightConfig) return flat(freightFee);

  const { type, fristFreight: first, continueFreight: next } = freightConfig;
  if (!next) return flat(first);
  const byType = { 0: texts.mall_fusion_freight_piece, 1: texts.mall_fusion_freight_weight }[type];
  if (!first || !byType) return flat(freightFee);
  return template(byType, { fee: moneyOfFen(first), next: moneyOfFen(next) });
}

/** From which order on there is no charge; undefined: there is no such rule. */
function freeText(texts: MallTexts, { freeShipConfig }: MallSaleStrategy) {
  if (!freeShipConfig || ![0, 1, 3].includes(freeShipConfig.type)) return undefined;
  const { type, freeShipNum, freeShipMoney } = freeShipConfig;
  const count = type === 1 ? 0 : freeShipNum;
  const amount = type === 0 ? 0 : freeShipMoney;
  if (!count && !amount) return texts.mall_fusion_free;
  if (!amount) return template(texts.mall_fusion_free_from_count, { count });
  const sum = moneyOfFen(amount);
  if (!count) return template(texts.mall_fusion_free_from_amount, { amount: sum });
  return template(texts.mall_fusion_free_from_both, { count, amount: sum });
}

/** The freight as the checkout will charge it. Rules hold for a place: without one only the flat fee is known. */
export function getMallFreightText(texts: MallTexts, strategy: MallSaleStrategy) {
  if (!areaText(strategy)) return chargeText(texts, { ...strategy, freightConfig: null });
  const charge = chargeText(texts, strategy);
  const free = freeText(texts, strategy);
  if (!free || free === texts.mall_fusion_free) return free ?? charge;
  return charge === texts.mall_fusion_free ? free : `${charge} · ${free}`;
}
