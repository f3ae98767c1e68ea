import { type Currency, toCoins } from '#/adapter/money';
import { type ProductPrices, type ProductSku, untaxedPrice } from '#/api/records/product';
import { times } from '#/utils/decimalMath';

const noMemberPrice = { discount_price: undefined, un_include_discount_price: undefined };

/** Drops the member price of a product that takes part in none of the shop's activities. */
export const memberPriced = <Sold extends ProductPrices>(
  sold: Sold,
  activityIds: readonly number[],
): Sold => (activityIds.length || !sold.discount_price ? sold : { ...sold, ...noMemberPrice });

/** An offer that lowers the price of a product beside others in the bag. */
export interface Redemption {
  redemption_no: string;
  /** Price factor, like "0.8". */
  redemption_discount_value: string;
}

/** The product at the price that an offer gives it. */
export const atRedemptionPrice = <Product extends Partial<ProductPrices> & { skus: ProductSku[] }>(
  product: Product,
  { redemption_no, redemption_discount_value }: Redemption,
  currency: Currency,
) => {
  const lowered = (price: ProductSku['price'] | undefined) =>
    String(toCoins(times(price, redemption_discount_value || 1), currency));
  const offered = <Sold extends Partial<ProductPrices>>(sold: Sold) => ({
    ...sold,
    redemption_discount_price: lowered(sold.price),
    un_include_tax_redemption_discount_price: lowered(untaxedPrice(sold)),
  });
  return { ...offered(product), redemption_no, skus: product.skus.map(offered) };
};
