import { plus, round, times } from '#/utils/decimalMath';
import { type BagItemPrice, isProduct, isRedeemed, type TeaBagItem } from './records';

/**
 * Tax that a price includes: none, as Japanese shops display it, or that for drinks in the shop or
 * for takeaway. Outside Japan there is no difference.
 */
export type TaxIn = 'none' | 'inShop' | 'takenAway';

export interface UnitPrice {
  regular: number;
  /** Price with a redemption or a discount; undefined if there is neither. */
  reduced?: number;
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

/** Price of one unit, as used in the menu, the bag and the checkout. */
export function unitPrice(price: BagItemPrice, tax: TaxIn): UnitPrice {
  const regular = regularPrice(price, tax);
  const reduced = reducedPrice(price, tax);
  return { regular, reduced, paid: reduced ?? regular };
}

/** Prices of an entry, without the redemption price unless the customer has taken that offer. */
export const chosenPrices = (item: TeaBagItem): BagItemPrice =>
  isProduct(item) && isRedeemed(item) ? item.price : { ...item.price, redemptionDiscountPrice: -1 };
