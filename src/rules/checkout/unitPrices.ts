import { minus } from '#/utils/decimalMath';
import { sum, unitsOf } from '../bag/prices';
import type { BagItemPrice, TeaBagItem } from '../bag/records';
import { unitPrice, withoutTax } from '../bag/unitPrice';
import { type ModeType, modeType, type PricedUnit } from './records';

/** Only takeaway has separate prices, because Japan taxes it less. */
const isTakenAway = (mode: ModeType) => mode === modeType.SELFOUT;

const priceIn = (price: BagItemPrice, mode: ModeType) =>
  unitPrice(price, isTakenAway(mode) ? 'takenAway' : 'inShop');

/** Price of one unit after a redemption or discount; -1 if there is none. */
export const getUnMaterialDiscountPrice = (price: BagItemPrice, mode: ModeType) =>
  priceIn(price, mode).reduced ?? -1;

export const listPrice = ({ price }: TeaBagItem, mode: ModeType) => priceIn(price, mode).regular;

const materialPrice = ({ price }: TeaBagItem, mode: ModeType) =>
  (isTakenAway(mode) ? price.takeSelfMaterialPrice : price.materialPrice) ?? 0;

/** Price of one unit without toppings, which activities never discount. */
export const activityPrice = (item: TeaBagItem, mode: ModeType) =>
  minus(listPrice(item, mode), materialPrice(item, mode));

const taxRate = ({ price }: TeaBagItem, mode: ModeType) =>
  (mode === modeType.STORE || mode === modeType.CANTEEN ? price.taxRate : price.takeSelfRate) ?? 0;

function pricedUnit(item: TeaBagItem, mode: ModeType): PricedUnit {
  const currentPrice = priceIn(item.price, mode).paid;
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
  /** Price before discounts. */
  goodsTotal: number;
  goodsPayment: number;
  goodsQuantity: number;
  goodsUnTaxPriceList: PricedUnit[];
}

export const getZolveaGoodsInfo = (
  items: readonly TeaBagItem[],
  mode: ModeType,
): ZolveaGoodsInfo => ({
  taxPrice: sum(items, ({ price }) =>
    minus(priceIn(price, mode).paid, unitPrice(price, 'none').paid),
  ),
  goodsTotal: sum(items, (item) => listPrice(item, mode)),
  goodsPayment: sum(items, ({ price }) => priceIn(price, mode).paid),
  goodsQuantity: unitsOf(items),
  goodsUnTaxPriceList: items.flatMap((item) =>
    Array<PricedUnit>(item.quantity).fill(pricedUnit(item, mode)),
  ),
});
