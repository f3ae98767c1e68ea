import type { OrderActivityRecord } from '../../api/records/activity';
import { unitsOf } from './prices';
import { type IShoppingBagItem, isProduct, type TeaBagItem } from './records';

export interface FreeCupDeal {
  /** Cups of one deal, the free ones included. */
  cup: number;
  free: number;
  /** Selected cups that count towards it. */
  counted: number;
}

const isCheaper = ({ price }: IShoppingBagItem) =>
  price.discountPrice >= 0 || price.redemptionDiscountPrice >= 0;

/** Whether every product takes part. */
const isForAll = ({ category_limit = 0, product_limit = 0 }: OrderActivityRecord) =>
  category_limit === 0 && product_limit === 0;

/** How far the selection is from a free cup; null: there is no deal, or another discount excludes it. */
export function freeCupDeal(
  activity: OrderActivityRecord | undefined,
  selected: readonly TeaBagItem[],
): FreeCupDeal | null {
  const products = selected.filter(isProduct);
  if (!activity || products.some(isCheaper)) return null;
  const counting = isForAll(activity)
    ? products
    : products.filter(({ productId }) => activity.limit_product_ids?.includes(productId));
  const { cup = 2, free = 1 } = activity.policy_rule ?? {};
  return { cup, free, counted: unitsOf(counting) };
}

/** Which cups are free, dearest first: `valen` of the activity picks a stretch from one end. */
const stretches: Record<number, { from: number; cheapestFirst: boolean }> = {
  0: { from: 0, cheapestFirst: false },
  1: { from: 1, cheapestFirst: false },
  2: { from: 1, cheapestFirst: true },
  3: { from: 0, cheapestFirst: true },
};

/** Keys of the entries that carry the badge of the deal. */
export function freeCupKeys(
  activity: OrderActivityRecord | undefined,
  selected: readonly TeaBagItem[],
): ReadonlySet<string> {
  const stretch = stretches[Number(activity?.valen ?? 1)];
  if (!activity || !stretch || selected.some((item) => isProduct(item) && isCheaper(item))) {
    return new Set();
  }
  const taking = isForAll(activity)
    ? selected
    : selected.filter(
        (item) => isProduct(item) && activity.limit_product_ids?.includes(item.productId),
      );
  const units = taking
    .flatMap((item) => Array<TeaBagItem>(item.quantity).fill(item))
    .sort((a, b) => b.price.originPrice - a.price.originPrice);
  if (stretch.cheapestFirst) units.reverse();
  const { cup = 100 } = activity.policy_rule ?? {};
  return new Set(units.slice(stretch.from, cup).map(({ uniqueId }) => uniqueId));
}
