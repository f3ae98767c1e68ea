import type { ProductActivity } from '#/api/records/activity';
import { choiceOf, type Items, joined, parted, type Units } from './changes';
import { setAt } from './entry';
import { discountedKey, isReducedSet, setId, setIdIn } from './keys';
import { originPriceOf, unitsOf } from './prices';
import { type IShoppingBagItem, isCombo, isProduct, isRedeemed, type TeaBagItem } from './records';

/*
 * Decides how many units the customer gets at a reduced price: drinks with a member discount, and
 * sets. It is applied to the whole bag after each change. What drinks cost then depends only on the
 * contents and the selection, not on how they came about. Sets keep the reduced price that they have.
 */

type IsSelected = (item: TeaBagItem) => boolean;

/** Price of one unit with the offer, also while it isn't granted; -1 if there is none. */
const lowerPrice = (item: TeaBagItem) =>
  (isCombo(item) ? (item.dealPrice ?? item.price.discountPrice) : item.price.originDiscountPrice) ??
  -1;

const isReduced = ({ price }: TeaBagItem) => price.discountPrice >= 0;

/** Puts those for which it is true first. */
const first = (a: boolean, b: boolean) => Number(b) - Number(a);

/** Gives each entry in turn as many reduced units as are left. */
function dealOut(items: Items, most: number) {
  let left = most;
  return items.map((item): [TeaBagItem, number] => {
    const units = Math.max(0, Math.min(left, item.quantity));
    left -= units;
    return [item, units];
  });
}

// Drinks

export const isDiscountable = (item: TeaBagItem): item is IShoppingBagItem =>
  isProduct(item) && !isRedeemed(item) && lowerPrice(item) >= 0;

export const hasDiscount = (list: Items) =>
  list.some((item) => isDiscountable(item) && item.activityId >= 0 && isReduced(item));

/** Whether an order of this value, with so many units that have a member price, gets the discount. */
export const isEnough = (
  { lower_count = 0, lower_pay = 0 }: ProductActivity,
  units: number,
  value: number,
) => units >= lower_count && value >= Number(lower_pay);

export const isEarned = (activity: ProductActivity, ordered: Items) =>
  isEnough(activity, unitsOf(ordered.filter(isDiscountable)), originPriceOf(ordered));

/** Selected drinks come first, then the most expensive ones. */
function discountedUnits(list: Items, activity: ProductActivity, isSelected: IsSelected) {
  const most = isEarned(activity, list.filter(isSelected))
    ? Number(activity.max_count) || Number.POSITIVE_INFINITY
    : 0;
  const drinks = list.filter(isDiscountable).sort(
    (a, b) =>
      first(isSelected(a), isSelected(b)) ||
      lowerPrice(b) - lowerPrice(a) ||
      // Of equal entries, the one that has the discount keeps it.
      first(isReduced(a), isReduced(b)),
  );
  return dealOut(drinks, most);
}

// Sets

/** Units of a set that have the reduced price already. */
export const reducedUnits = (list: Items, set: Parameters<typeof setId>[0]) =>
  unitsOf(list.filter((item) => isCombo(item) && isReduced(item) && setId(item) === setId(set)));

/** Units of a set that were ordered at the reduced price. */
export const orderedReduced = (ordered: readonly Units[], set: Parameters<typeof setId>[0]) =>
  unitsOf(
    ordered.filter(({ uniqueId }) => setIdIn(uniqueId) === setId(set) && isReducedSet(uniqueId)),
  );

/** The bag once `ordered` is paid. That leaves the customer fewer sets at the reduced price. */
export const withLimitsAfter = (ordered: readonly Units[], list: Items): Items =>
  list.map((item) =>
    isCombo(item)
      ? { ...item, userLeftCount: item.userLeftCount - orderedReduced(ordered, item) }
      : item,
  );

/** Sets that have the reduced price keep it, then selected ones get it. */
function allowedUnits(list: Items, isSelected: IsSelected) {
  const sets = list
    .filter(isCombo)
    .filter((set) => lowerPrice(set) >= 0)
    .sort((a, b) => first(isReduced(a), isReduced(b)) || first(isSelected(a), isSelected(b)));
  return [...new Set(sets.map(setId))].flatMap((id) => {
    const same = sets.filter((set) => setId(set) === id);
    return dealOut(same, Math.min(...same.map(({ userLeftCount }) => userLeftCount)));
  });
}

// The bag

const takesPart = (item: TeaBagItem) =>
  isCombo(item) ? lowerPrice(item) >= 0 : isDiscountable(item);

/** Whether the same set is also selected at the full price. */
const isWantedAnyway = (set: TeaBagItem, list: Items, isSelected: IsSelected) =>
  list.some((item) => !isReduced(item) && isSelected(item) && choiceOf(item) === choiceOf(set));

/** The entry with all its units at the reduced or at the full price. */
function priced(item: TeaBagItem, isLess: boolean, activityId: number): TeaBagItem {
  if (isCombo(item)) return setAt(item, isLess);
  const discountPrice = isLess ? lowerPrice(item) : -1;
  return {
    ...item,
    activityId: isLess ? activityId : -1,
    price: { ...item.price, discountPrice },
  };
}

interface Shared {
  list: Items;
  /** New keys of the selected entries. */
  selected: ReadonlySet<string>;
  /** The customer's limit of a set, if units have lost the reduced price by it. */
  limit?: number;
}

export interface Sharing {
  /** The member discount, if the shop has one. */
  activity?: ProductActivity;
  isSelected: IsSelected;
  /** Sets that lose the reduced price stay selected. */
  keepsSelection?: boolean;
}

/** The bag after each of these entries has got so many units at its reduced price. */
function granted(
  list: Items,
  reduced: ReadonlyMap<TeaBagItem, number>,
  { activity, isSelected, keepsSelection }: Sharing,
): Shared {
  const { id: activityId = -1 } = activity ?? {};
  const made = new Map<string, TeaBagItem>();
  const selected = new Set<string>();
  let limit: number | undefined;

  /** Merges units of the same choice that have the same price and selection. */
  const put = (item: TeaBagItem, isChosen: boolean) => {
    const isSame = (other: TeaBagItem) =>
      takesPart(other) &&
      choiceOf(other) === choiceOf(item) &&
      other.price.discountPrice === item.price.discountPrice &&
      selected.has(other.uniqueId) === isChosen;
    const same = [...made.values()].find(isSame);
    let uniqueId = same?.uniqueId ?? item.uniqueId;
    while (!same && made.has(uniqueId)) uniqueId = discountedKey(uniqueId, activityId);
    made.set(uniqueId, same ? joined(same, item) : { ...item, uniqueId });
    if (isChosen) selected.add(uniqueId);
  };

  for (const item of list) {
    const isChosen = isSelected(item);
    const units = reduced.get(item);
    if (units === undefined) {
      made.set(item.uniqueId, item);
      if (isChosen) selected.add(item.uniqueId);
      continue;
    }
    const [less, full] = parted(item, units);
    if (isProduct(item) && less.quantity && full.quantity) {
      less.uniqueId = discountedKey(item.originUniqueId, activityId);
      full.uniqueId = item.originUniqueId;
    }
    const hasLost = isCombo(item) && isReduced(item) && full.quantity > 0;
    if (hasLost) limit = item.userLeftCount;
    const isKept =
      isChosen && (!hasLost || keepsSelection || isWantedAnyway(item, list, isSelected));
    const parts: [TeaBagItem, boolean][] = [
      [priced(less, true, activityId), isChosen],
      [priced(full, false, activityId), isKept],
    ];
    // Sets that have become dearer come first, to be seen.
    for (const [part, isPartChosen] of isCombo(item) ? parts.reverse() : parts)
      if (part.quantity) put(part, isPartChosen);
  }
  return { list: [...made.values()], selected, limit };
}

/** Undefined if nothing in the bag has an offer. */
export function shareOffers(list: Items, sharing: Sharing): Shared | undefined {
  const { activity } = sharing;
  const allowed = new Map(allowedUnits(list, sharing.isSelected));
  const sets = granted(list, allowed, sharing);
  // Sets that have left the selection no longer count towards the discount of the drinks.
  const isSelected: IsSelected = ({ uniqueId }) => sets.selected.has(uniqueId);
  const discounted = new Map(activity && discountedUnits(sets.list, activity, isSelected));
  if (!allowed.size && !discounted.size) return undefined;
  return { ...granted(sets.list, discounted, { ...sharing, isSelected }), limit: sets.limit };
}
