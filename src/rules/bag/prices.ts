import type { BoxFee } from '#/api/records/shop';
import { divide, minus, plus, times } from '#/utils/decimalMath';
import { number } from '#/utils/shape';
import {
  type IShoppingBagItem,
  isProduct,
  isRedeemed,
  type MallShoppingBagItem,
  type TeaBagItem,
} from './records';
import { chosenPrices, type TaxIn, unitPrice } from './unitPrice';

export const unitsOf = (items: readonly { quantity: number }[]) =>
  items.reduce((sum, { quantity }) => sum + quantity, 0);

/** Adds up an amount over all units. */
export const sum = <T extends { quantity: number }>(
  items: readonly T[],
  amount: (item: T) => number,
) => items.reduce((total, item) => plus(total, times(amount(item), item.quantity)), 0);

export const priceOf = (items: readonly TeaBagItem[], tax: TaxIn) =>
  sum(items, (item) => unitPrice(chosenPrices(item), tax).paid);

export const originPriceOf = (items: readonly TeaBagItem[]) =>
  sum(items, ({ price }) => price.originPrice);

/** Number of cups that have to be prepared. */
export const freshCupsOf = (items: readonly TeaBagItem[]) =>
  items.reduce((cups, item) => {
    const parts: IShoppingBagItem[] = isProduct(item) ? [item] : item.items;
    return cups + item.quantity * parts.filter(({ isPreMade }) => !isPreMade).length;
  }, 0);

/** Amount saved by redemptions. Each counts once, whatever its quantity. */
export function redemptionSavingOf(items: readonly TeaBagItem[]) {
  const redeemed = items.filter((item) => isProduct(item) && isRedeemed(item));
  if (!redeemed.length) return { discountTotalPrice: -1, hasRedemptionProduct: false };
  const discountTotalPrice = redeemed.reduce(
    (saved, { price }) => plus(saved, minus(price.originPrice, price.redemptionDiscountPrice)),
    0,
  );
  return { discountTotalPrice, hasRedemptionProduct: true };
}

export interface PackingFees {
  /** -1 if there is no packing fee. */
  boxFee: number;
  unIncludeTaxBoxFee: number;
}

const noFee: PackingFees = { boxFee: -1, unIncludeTaxBoxFee: -1 };

export function packingFeesOf(
  items: readonly TeaBagItem[],
  fee: BoxFee | undefined,
  isTakeaway: boolean,
): PackingFees {
  if (fee?.boxFeeStatus !== 1 || (isTakeaway ? fee.go : fee.selfTake) !== 1) return noFee;
  const packed = items.reduce((count, item) => {
    const parts: IShoppingBagItem[] = isProduct(item) ? [item] : item.items;
    return count + item.quantity * parts.filter(({ hasBoxFee }) => hasBoxFee).length;
  }, 0);
  if (!packed) return noFee;
  const most = number(fee.maxPrice) ?? Number.POSITIVE_INFINITY;
  return {
    boxFee: Math.min(most, times(packed, fee.boxFee)),
    unIncludeTaxBoxFee: Math.min(most, times(packed, fee.unIncludeTaxBoxFee)),
  };
}

/** Price of one piece in fen. Member prices, which the server also sends, aren't charged. */
export const pieceFenOf = ({ sku, salePrice }: Pick<MallShoppingBagItem, 'sku' | 'salePrice'>) =>
  sku?.salePrice ?? salePrice;

/** Total price in yuan. */
export const mallPriceOf = (items: readonly MallShoppingBagItem[]) =>
  sum(items, (item) => divide(pieceFenOf(item), 100));
