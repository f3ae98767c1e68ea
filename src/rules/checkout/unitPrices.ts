import { divide, minus, plus, round, times } from '#/utils/decimalMath';
import { listPrice as eatInListPrice, unitPrice as eatInPrice, sum, unitsOf } from '../bag/prices';
import type { BagItemPrice, TeaBagItem } from '../bag/records';
import { type ModeType, modeType, type PricedUnit } from './records';

/** Only what is taken away has a price of its own: Japan taxes it less. */
const isTakenAway = (mode: ModeType) => mode === modeType.SELFOUT;

/** The lower price of one unit, by a redemption or a discount; -1: it has none. */
export function getUnMaterialDiscountPrice(price: BagItemPrice, mode: ModeType): number {
  const { redemptionDiscountPrice, discountPrice, unIncludeDiscountPrice = -1 } = price;
  if (redemptionDiscountPrice >= 0) return redemptionDiscountPrice;
  if (!isTakenAway(mode) || discountPrice < 0 || unIncludeDiscountPrice < 0) return discountPrice;
  return round(times(unIncludeDiscountPrice, plus(1, price.takeSelfRate)), 0);
}

export const listPrice = (item: TeaBagItem, mode: ModeType) =>
  (isTakenAway(mode) && item.price.includeTakeSelfTaxPrice) || eatInListPrice(item);

const materialPrice = ({ price }: TeaBagItem, mode: ModeType) =>
  (isTakenAway(mode) ? price.takeSelfMaterialPrice : price.materialPrice) ?? 0;

/** What one unit costs without its materials, which no activity makes cheaper. */
export const activityPrice = (item: TeaBagItem, mode: ModeType) =>
  minus(listPrice(item, mode), materialPrice(item, mode));

function unitPrice(item: TeaBagItem, mode: ModeType) {
  const cheaper = getUnMaterialDiscountPrice(item.price, mode);
  return cheaper >= 0 ? cheaper : listPrice(item, mode);
}

const taxRate = ({ price }: TeaBagItem, mode: ModeType) =>
  (mode === modeType.STORE || mode === modeType.CANTEEN ? price.taxRate : price.takeSelfRate) ?? 0;

export const withoutTax = (price: number, tax: number) => round(divide(price, plus(1, tax)), 0);

function pricedUnit(item: TeaBagItem, mode: ModeType): PricedUnit {
  const currentPrice = unitPrice(item, mode);
  const tax = taxRate(item, mode);
  return {
    uniqueId: item.uniqueId,
    currentPrice,
    materialPrice: materialPrice(item, mode),
    preTaxPrice: withoutTax(currentPrice, tax),
    tax,
  };
}

interface ZolveaGoodsInfo {
  taxPrice: number;
  /** At list prices. */
  goodsTotal: number;
  goodsPayment: number;
  goodsQuantity: number;
  goodsUnTaxPriceList: PricedUnit[];
}

export const getZolveaGoodsInfo = (
  items: readonly TeaBagItem[],
  mode: ModeType,
): ZolveaGoodsInfo => ({
  taxPrice: sum(items, (item) => minus(unitPrice(item, mode), eatInPrice(item, true))),
  goodsTotal: sum(items, (item) => listPrice(item, mode)),
  goodsPayment: sum(items, (item) => unitPrice(item, mode)),
  goodsQuantity: unitsOf(items),
  goodsUnTaxPriceList: items.flatMap((item) =>
    Array<PricedUnit>(item.quantity).fill(pricedUnit(item, mode)),
  ),
});
