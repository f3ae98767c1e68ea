import type { OrderActivityRecord } from '#/api/records/activity';
import type { OrderCoupon } from '#/api/records/coupon';
import { minus, plus } from '#/utils/decimalMath';
import { activityModeLimit, inFreeOrder, isFreeCups, isTakingPart } from '../bag/freeCups';
import { isProduct, type TeaBagItem } from '../bag/records';
import { withoutTax } from '../bag/unitPrice';
import { type ModeType, modeType, type PricedUnit, type ZolveaGoods } from './records';
import { activityPrice, getUnMaterialDiscountPrice, getZolveaGoodsInfo } from './unitPrices';

type Cup = ZolveaGoods['goodsSortPrice'][number];

/** Member prices, redemptions and combo meal prices can't be combined with coupons. */
function withoutOffers<Item extends TeaBagItem>(item: Item): Item {
  const { price } = item;
  const none = { redemptionDiscountPrice: -1, discountPrice: -1 };
  // The order form still needs to know whether a combo meal had a reduced price.
  const before = isProduct(item) ? {} : { originDiscountPrice: price.discountPrice };
  return { ...item, price: { ...price, ...none, ...before } };
}

/** Coupons with what they really take off: together never more than the total. */
export function couponsWithin<Coupon extends Pick<OrderCoupon, 'discount'>>(
  total: number,
  coupons: readonly Coupon[],
): Coupon[] {
  let left = total;
  return coupons.map((coupon) => {
    const discount = Math.min(left, Math.max(0, Number(coupon.discount) || 0));
    left = minus(left, discount);
    return { ...coupon, discount };
  });
}

const savingOf = (total: number, coupons: readonly Pick<OrderCoupon, 'discount'>[]) =>
  couponsWithin(total, coupons).reduce((sum, { discount }) => plus(sum, discount), 0);

const lessCoupons = (total: number, coupons: readonly Pick<OrderCoupon, 'discount'>[]) =>
  minus(total, savingOf(total, coupons));

/**
 * What coupons make an order dearer by, because they end all other discounts. Undefined if the
 * order costs less with them, or has no other discounts.
 */
export function couponExtra(
  { totalPrice, paymentPrice }: Pick<ZolveaGoods, 'totalPrice' | 'paymentPrice'>,
  coupons: readonly Pick<OrderCoupon, 'discount'>[],
): number | undefined {
  const extra = minus(lessCoupons(totalPrice, coupons), paymentPrice);
  return coupons.length && totalPrice > paymentPrice && extra >= 0 ? extra : undefined;
}

/** Subtracts the selected coupons, and removes all other discounts. */
export function computerZolveaCoupons(drinks: ZolveaGoods, mode: ModeType): ZolveaGoods {
  const shoppingcart = drinks.shoppingcart.map(withoutOffers);
  const { taxPrice, goodsUnTaxPriceList } = getZolveaGoodsInfo(shoppingcart, mode);
  return {
    ...drinks,
    taxPrice,
    goodsUnTaxPriceList,
    shoppingcart,
    activityLists: [],
    paymentPrice: lessCoupons(drinks.totalPrice, drinks.zolveaCoupons),
  };
}

/** Adjusts coupons that cover the whole delivery fee when another time has another fee. */
export const couponsAtFee = (coupons: readonly OrderCoupon[], before: number, fee: number) =>
  coupons.map((coupon) =>
    Number(coupon.type_num) === 1 && Number(coupon.discount) === before
      ? { ...coupon, discount: fee }
      : coupon,
  );

/** Cups that can become free, most expensive first. */
const activityDiscountQueue = (
  items: readonly TeaBagItem[],
  policy: OrderActivityRecord,
  mode: ModeType,
): Cup[] =>
  items
    .filter(isProduct)
    .filter((item) => isTakingPart(policy, item))
    .map((item) => ({ ...item, activityPrice: activityPrice(item, mode) }))
    .sort((a, b) => b.activityPrice - a.activityPrice)
    .flatMap((item) => Array<Cup>(item.quantity).fill(item));

/** Toppings of a free cup are still charged. */
function withFreeCups(units: readonly PricedUnit[], freeCups: readonly Cup[]) {
  const left = freeCups.map(({ uniqueId }) => uniqueId);
  return units.map((unit): PricedUnit => {
    const index = left.indexOf(unit.uniqueId);
    if (index < 0) return unit;
    left.splice(index, 1);
    const { materialPrice, tax } = unit;
    return {
      ...unit,
      currentPrice: materialPrice,
      preTaxPrice: withoutTax(materialPrice, tax),
    };
  });
}

/** Applies the shop's activities, unless a product already has a lower price. */
export function computerZolveaActivity(drinks: ZolveaGoods, mode: ModeType): ZolveaGoods {
  const isCheaper = drinks.shoppingcart
    .filter(isProduct)
    .some((item) => item.activityId > 0 || getUnMaterialDiscountPrice(item.price, mode) >= 0);
  if (isCheaper || drinks.zolveaCoupons.length) return { ...drinks, activityLists: [] };

  const activityLists = activityModeLimit(mode === modeType.TAKEOUT, drinks.activityLists);
  const deal = activityLists.find(isFreeCups);
  if (!deal) return { ...drinks, activityLists };

  const goodsSortPrice = activityDiscountQueue(drinks.shoppingcart, deal, mode);
  const { cup, free } = deal.policy_rule;
  if (cup > goodsSortPrice.length || drinks.goodsQuantity === 1) {
    const others = activityLists.filter((activity) => activity !== deal);
    return { ...drinks, goodsSortPrice, activityLists: others };
  }
  const freeCups = inFreeOrder(deal, goodsSortPrice).slice(0, free);
  const discount = freeCups.reduce((total, cup) => plus(total, cup.activityPrice), 0);
  return {
    ...drinks,
    goodsSortPrice,
    activityLists: activityLists.map((other) => (other === deal ? { ...deal, discount } : other)),
    paymentPrice: minus(drinks.paymentPrice, discount),
    goodsUnTaxPriceList: withFreeCups(drinks.goodsUnTaxPriceList, freeCups),
  };
}
