import { moneyOfFen } from '#/adapter/money';
import type { FreeShipping, MallSaleStrategy } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
import { inYuan } from '#/lang/phrases';
import { goodsTexts } from '#/texts/goods';

const { template } = LangStore;

/** "深圳市南山区" or "Shenzhen Nanshan". */
export function areaText({ area }: MallSaleStrategy) {
  const { cityName = '', distrctName = '' } = area ?? {};
  const gap = /[a-z]$/i.test(cityName) && distrctName ? ' ' : '';
  return cityName + gap + distrctName;
}

/** Condition for free postage; undefined if the app doesn't know the type of rule. */
function freeText({ type, freeShipNum: count = 0, freeShipMoney = 0 }: FreeShipping) {
  const amount = inYuan((freeShipMoney / 100).toFixed(2));
  if (type === 3) return template(goodsTexts.freeFromBoth, { count, amount });
  if (type === 0 && count) return template(goodsTexts.freeFromCount, { count });
  if (type === 1 && freeShipMoney) return template(goodsTexts.freeFromAmount, { amount });
  return type === 0 || type === 1 ? goodsTexts.free : undefined;
}

/** Postage of an item. Rules depend on the area; without one, only the flat fee is known. */
export function getMallFreightText(strategy: MallSaleStrategy) {
  const { freightFee, freeShipConfig, freightConfig } = strategy;
  const flat = (fee = 0) =>
    fee ? template(goodsTexts.freightFlat, { fee: moneyOfFen(fee, 'cents') }) : goodsTexts.free;
  if (!areaText(strategy)) return flat(freightFee);
  if (freeShipConfig) return freeText(freeShipConfig) ?? flat(freightFee);
  if (!freightConfig) return flat(freightFee);

  const { type, fristFreight: first, continueFreight: next } = freightConfig;
  if (!next) return flat(first);
  if (!first) return flat(freightFee);
  const fee = moneyOfFen(first, 'cents');
  if (type === 0) return template(goodsTexts.freightPiece, { fee, next: moneyOfFen(next) });
  if (type === 1)
    return template(goodsTexts.freightWeight, { fee, next: moneyOfFen(next, 'cents') });
  return flat(freightFee);
}
