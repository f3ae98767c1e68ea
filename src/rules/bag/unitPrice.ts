import type { Amount } from '#/api/records/order';
import {
  type MaterialValue,
  type ProductPrices,
  type ProductSku,
  untaxedPrice,
} from '#/api/records/product';
import { divide, type Operand, plus, round, times } from '#/utils/decimalMath';
import { type BagItemPrice, isProduct, isRedeemed, type TeaBagItem } from './records';

/** A reduced price; -1 if there is none. A drink for nothing has the text "0", not the number. */
const reducedTo = (price: Amount | undefined) => (price && Number(price) >= 0 ? Number(price) : -1);

type Topping = Pick<
  MaterialValue,
  'price' | 'un_include_tax_price' | 'include_take_self_tax_price'
>;
type Priced = ProductPrices &
  Pick<
    Partial<ProductSku>,
    'redemption_discount_price' | 'un_include_tax_redemption_discount_price'
  >;

const withTax = (price: Operand, rate = 0) => round(times(price, plus(1, rate)), 0);

/** The price with the tax for taking away, which is lower in Japan. */
function takeawayPrice(sold: Topping, rate: number) {
  const { price, un_include_tax_price: untaxed, include_take_self_tax_price: named } = sold;
  if (Number(named)) return named;
  // Both are the same if the server hasn't sent the price without tax.
  const isTaxed = Number(untaxed) && Number(untaxed) !== Number(price);
  return isTaxed && rate ? withTax(untaxed, rate) : price;
}

/** Prices of a product that is listed without its SKUs. */
export const listedPrices = (product: Partial<Priced>): Priced => ({
  ...product,
  price: product.price ?? 0,
});

/** Prices of one unit with these toppings, which no offer reduces. */
export function pricesOf(sold: Priced, toppings: readonly Topping[] = []): BagItemPrice {
  const sum = (priceOf: (topping: Topping) => Amount | undefined) =>
    toppings.reduce((total, topping) => plus(total, priceOf(topping)), 0);
  const materialPrice = sum(({ price }) => price);
  const untaxed = sum(untaxedPrice);
  const takeSelfRate = Number(sold.take_self_rate ?? 0);
  const takenAway = sum((topping) => takeawayPrice(topping, takeSelfRate));
  const lowered = (price: Amount | undefined, extra: number) => {
    const reduced = reducedTo(price);
    return reduced < 0 ? reduced : plus(reduced, extra);
  };
  const discountPrice = lowered(sold.discount_price, materialPrice);
  return {
    originPrice: plus(sold.price, materialPrice),
    unIncludeTaxPrice: plus(untaxedPrice(sold), untaxed),
    includeTakeSelfTaxPrice: plus(takeawayPrice(sold, takeSelfRate), takenAway),
    discountPrice,
    originDiscountPrice: discountPrice,
    unIncludeDiscountPrice: lowered(sold.un_include_discount_price, untaxed),
    redemptionDiscountPrice: lowered(sold.redemption_discount_price, materialPrice),
    unIncludeTaxRedemptionDiscountPrice: lowered(
      sold.un_include_tax_redemption_discount_price,
      untaxed,
    ),
    materialPrice,
    unIncludeTaxMaterialPrice: untaxed,
    takeSelfMaterialPrice: takenAway,
    taxRate: Number(sold.tax_rate ?? 0),
    takeSelfRate,
  };
}

/**
 * Tax that a price includes: none, as Japanese shops display it, or that for drinks in the shop or
 * for takeaway. Outside Japan there is no difference.
 */
export type TaxIn = 'none' | 'inShop' | 'takenAway';

interface UnitPrice {
  regular: number;
  /** Price with a redemption or a discount; undefined if there is neither. */
  reduced?: number;
  paid: number;
}

export const withoutTax = (price: number, tax: number) => round(divide(price, plus(1, tax)), 0);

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
  return tax === 'none' ? untaxed : withTax(untaxed, price.takeSelfRate);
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
