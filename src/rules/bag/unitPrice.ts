import { plus, round, times } from '#/utils/decimalMath';
import { type BagItemPrice, isProduct, isRedeemed, type TeaBagItem } from './records';

/**
 * The tax that a price holds: none, as Japanese shops show it, that of a drink in the shop, or that of one taken
 * away. Elsewhere these are one.
 */
export type TaxIn = 'none' | 'inShop' | 'takenAway';

export interface UnitPrice {
  /** Before any discount. */
  regular: number;
  /** The lower price, by a redemption or else by a discount; undefined: there is none. */
  reduced?: number;
  /** What the customer pays of the two. */
  paid: number;
}

const known = (amount: number | undefined) =>
  amount !== undefined && amount >= 0 ? amount : undefined;

function regularPrice(price: BagItemPrice, tax: TaxIn) {
  if (tax === 'none') return known(price.unIncludeTaxPrice) ?? price.originPrice;
  return (tax === 'takenAway' && price.includeTakeSelfTaxPrice) || price.originPrice;
}

function reducedPrice(price: BagItemPrice, tax: TaxIn) {
  const redeemed = known(price.redemptionDiscountPrice);
  if (redeemed !== undefined) {
    return tax === 'none'
      ? (known(price.unIncludeTaxRedemptionDiscountPrice) ?? redeemed)
      : redeemed;
  }
  const discounted = known(price.discountPrice);
  const untaxed = known(price.unIncludeDiscountPrice);
  if (discounted === undefined || untaxed === undefined || tax === 'inShop') return discounted;
  return tax === 'none' ? untaxed : round(times(untaxed, plus(1, price.takeSelfRate)), 0);
}

/** What one unit costs: in the menu, on the product's sheet, in the bag and at the checkout. */
export function unitPrice(price: BagItemPrice, tax: TaxIn): UnitPrice {
  const regular = regularPrice(price, tax);
  const reduced = reducedPrice(price, tax);
  return { regular, reduced, paid: reduced ?? regular };
}

/** The prices of an entry: that of an offer which the customer didn't take is none. */
export const chosenPrices = (item: TeaBagItem): BagItemPrice =>
  isProduct(item) && isRedeemed(item) ? item.price : { ...item.price, redemptionDiscountPrice: -1 };
