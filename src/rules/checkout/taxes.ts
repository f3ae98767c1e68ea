import { divide, minus, plus, round, times } from '#/utils/decimalMath';
import type { PricedUnit, TaxLine, ZolveaGoods } from './records';

/** Japan taxes packing like food eaten in the shop. */
const packingRate = 0.1;

/** Tax included in a Japanese order, by rate, highest first. */
export function getTaxDetail(
  units: readonly PricedUnit[],
  boxFee: number,
): Pick<ZolveaGoods, 'taxCategory' | 'taxPrice'> {
  const lines = new Map<number, TaxLine>();
  const add = (rate: number, price: number, tax: number) => {
    const { totalPrice = 0, taxTotal = 0 } = lines.get(rate) ?? {};
    lines.set(rate, {
      tax: round(times(rate, 100), 0),
      totalPrice: plus(totalPrice, price),
      taxTotal: plus(taxTotal, tax),
    });
  };
  for (const { tax, currentPrice, preTaxPrice } of [...units].sort((a, b) => b.tax - a.tax)) {
    add(tax, currentPrice, round(times(preTaxPrice, tax), 0));
  }
  if (boxFee > 0) {
    add(packingRate, boxFee, round(minus(boxFee, divide(boxFee, plus(1, packingRate))), 0));
  }
  const taxCategory = [...lines.values()].filter(({ totalPrice }) => totalPrice > 0);
  const taxPrice = taxCategory.reduce((sum, { taxTotal }) => plus(sum, taxTotal), 0);
  return { taxCategory, taxPrice };
}
