import type { OrderActivityRecord } from '#/api/records/activity';
import { unitsOf } from './prices';
import { type IShoppingBagItem, isProduct, type TeaBagItem } from './records';

export const isFreeCups = ({ policy }: OrderActivityRecord) => policy === 'CupFreeActivePolicy';

/**
 * Activities for this kind of order: some are only for deliveries, or not for them. The first offer of
 * free cups ends the list, even if it isn't for this kind of order.
 */
export function activityModeLimit<Activity extends OrderActivityRecord>(
  isDelivered: boolean,
  activities: readonly Activity[],
): Activity[] {
  const first = activities.findIndex(isFreeCups);
  return activities
    .slice(0, first < 0 ? undefined : first + 1)
    .filter(({ use_limit }) => Number(use_limit) !== (isDelivered ? 1 : 2));
}

export interface FreeCupDeal {
  /** Cups needed for the deal, including the free ones. */
  cup: number;
  free: number;
  counted: number;
}

const isCheaper = ({ price }: IShoppingBagItem) =>
  price.discountPrice >= 0 || price.redemptionDiscountPrice >= 0;

const isForAll = ({ category_limit, product_limit }: OrderActivityRecord) =>
  ![category_limit, product_limit].map(Number).includes(1);

export const isTakingPart = (activity: OrderActivityRecord, { productId }: IShoppingBagItem) =>
  isForAll(activity) || !!activity.limit_product_ids?.includes(productId);

/** Progress towards a free cup; null without a deal, or if another discount excludes it. */
export function freeCupDeal(
  activity: OrderActivityRecord | undefined,
  selected: readonly TeaBagItem[],
): FreeCupDeal | null {
  const products = selected.filter(isProduct);
  if (!activity || products.some(isCheaper)) return null;
  const counting = products.filter((item) => isTakingPart(activity, item));
  const { cup, free } = activity.policy_rule;
  return { cup, free, counted: unitsOf(counting) };
}

/** Which cups are free, by the activity's `valen`: position of the first one, and sort order. */
const stretches: Record<number, { from: number; cheapestFirst: boolean }> = {
  0: { from: 0, cheapestFirst: false },
  1: { from: 1, cheapestFirst: false },
  2: { from: 1, cheapestFirst: true },
  3: { from: 0, cheapestFirst: true },
};

/** Cups of the first `count`, in the order in which they become free. */
export function inFreeOrder<Cup>(
  { valen }: OrderActivityRecord,
  dearestFirst: readonly Cup[],
  count = dearestFirst.length,
): Cup[] {
  const stretch = stretches[Number(valen ?? 1)];
  if (!stretch) return [];
  const cups = stretch.cheapestFirst ? [...dearestFirst].reverse() : dearestFirst;
  return cups.slice(stretch.from, count);
}

/** Keys of the entries that show the deal's badge. */
export function freeCupKeys(
  activity: OrderActivityRecord | undefined,
  selected: readonly TeaBagItem[],
): ReadonlySet<string> {
  if (!activity || selected.some((item) => isProduct(item) && isCheaper(item))) return new Set();
  const units = selected
    .filter((item) => (isProduct(item) ? isTakingPart(activity, item) : isForAll(activity)))
    .flatMap((item) => Array<TeaBagItem>(item.quantity).fill(item))
    .sort((a, b) => b.price.originPrice - a.price.originPrice);
  return new Set(
    inFreeOrder(activity, units, activity.policy_rule.cup).map(({ uniqueId }) => uniqueId),
  );
}
