import type { MallSaleStrategy } from '#/api/records/mall';
import type { MallShoppingBagItem } from './records';

export type SaleLimit = Pick<MallSaleStrategy, 'limitSaleNum' | 'saleNum'>;

/** Pieces that this customer may still order; infinite: as many as there are. A limit of 0 is none. */
export const leftToBuy = ({ limitSaleNum, saleNum }: SaleLimit = {}) =>
  limitSaleNum ? limitSaleNum - (saleNum ?? 0) : Number.POSITIVE_INFINITY;

/** Pieces of an item in the bag: a limit counts its variants together. */
export const piecesOf = (itemNo: string, bag: readonly MallShoppingBagItem[]) =>
  bag.reduce((sum, item) => (item.itemNo === itemNo ? sum + item.quantity : sum), 0);

/** What keeps a customer from taking one more. */
type Shortage = 'limit' | 'stock';

interface Wanted {
  quantity: number;
  /** Of this variant in the bag, and of all variants. */
  inBag?: number;
  ofItem?: number;
  stock: number;
  limit?: SaleLimit;
}

/** Why there can't be as many; undefined: there can. */
export function shortageOf(wanted: Wanted): Shortage | undefined {
  const { quantity, inBag = 0, ofItem = 0, stock, limit } = wanted;
  if (quantity + ofItem > leftToBuy(limit)) return 'limit';
  return quantity + inBag > stock ? 'stock' : undefined;
}
