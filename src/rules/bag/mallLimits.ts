import type { MallSaleStrategy } from '#/api/records/mall';
import type { MallShoppingBagItem } from './records';

export type SaleLimit = Pick<MallSaleStrategy, 'limitSaleNum' | 'saleNum'>;

/** Pieces that the customer may still buy; infinite without a limit, which 0 also means. */
export const leftToBuy = ({ limitSaleNum, saleNum }: SaleLimit = {}) =>
  limitSaleNum ? limitSaleNum - (saleNum ?? 0) : Number.POSITIVE_INFINITY;

/** Pieces of an item in the bag. Purchase limits count all its variants together. */
export const piecesOf = (itemNo: string, bag: readonly MallShoppingBagItem[]) =>
  bag.reduce(
    (sum, item) => ([item.itemNo, item.mainItemNo].includes(itemNo) ? sum + item.quantity : sum),
    0,
  );

type Shortage = 'limit' | 'stock';

interface Wanted {
  quantity: number;
  /** Pieces of this variant in the bag, and of all variants of the item. */
  inBag?: number;
  ofItem?: number;
  stock: number;
  limit?: SaleLimit;
}

/** Reason why this quantity isn't available; undefined if it is. */
export function shortageOf(wanted: Wanted): Shortage | undefined {
  const { quantity, inBag = 0, ofItem = 0, stock, limit } = wanted;
  if (quantity + ofItem > leftToBuy(limit)) return 'limit';
  return quantity + inBag > stock ? 'stock' : undefined;
}
