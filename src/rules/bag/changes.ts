import type { ProductActivity } from '#/api/records/activity';
import { minus, plus, times } from '#/utils/decimalMath';
import { discountedKey, fullPriceKey, isDiscountedKey, unredeemedKey, withAddOns } from './keys';
import { originPriceOf, unitsOf } from './prices';
import {
  type BagItemPrice,
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  isRedeemed,
  type TeaBagItem,
} from './records';

export type Items = readonly TeaBagItem[];

export interface Change<Item extends TeaBagItem> {
  uniqueId: string;
  delta: number;
  /** Added if the bag has no such entry. */
  item?: Item | null;
}

interface Changed {
  list: Items;
  isAdded?: boolean;
  isRemoved?: boolean;
  selected?: string[];
}

/** Adds up two entries, including the units of each member of a group order. */
function joined(item: TeaBagItem, other: TeaBagItem): TeaBagItem {
  const quantity = item.quantity + other.quantity;
  if (!other.spell_users) return { ...item, quantity };
  const users = { ...item.spell_users };
  for (const [id, units] of Object.entries(other.spell_users)) users[id] = (users[id] ?? 0) + units;
  return { ...item, quantity, spell_users: users };
}

/** Merges entries with equal keys, because a change would affect all of them. */
export function mergeSame(list: Items): Items {
  const merged = new Map<string, TeaBagItem>();
  for (const item of list) {
    const same = merged.get(item.uniqueId);
    merged.set(item.uniqueId, same ? joined(same, item) : item);
  }
  return merged.size === list.length ? list : [...merged.values()];
}

/** Splits an entry after `count` units, and divides the units of group-order members alike. */
function parted<Item extends TeaBagItem>(item: Item, count: number): [Item, Item] {
  const first = { ...item, quantity: count };
  const rest = { ...item, quantity: item.quantity - count };
  if (!item.spell_users) return [first, rest];
  first.spell_users = {};
  rest.spell_users = {};
  let left = count;
  for (const [id, units] of Object.entries(item.spell_users)) {
    const taken = Math.min(units, left);
    left -= taken;
    if (taken) first.spell_users[id] = taken;
    if (units > taken) rest.spell_users[id] = units - taken;
  }
  return [first, rest];
}

/** Counts the units that a member of a group order has added. */
const withMember = <Item extends TeaBagItem>(
  item: Item,
  uId: number | string | undefined,
  delta: number,
): Item => {
  if (uId === undefined) return item;
  const before = item.spell_users?.[uId] ?? 0;
  return { ...item, spell_users: { ...item.spell_users, [uId]: before + delta } };
};

/** Changes the quantity of entries, and removes those without units. */
function changeUnits(list: Items, entries: Items, delta: number, uId?: number | string): Changed {
  const changed = list.map((item) =>
    entries.includes(item)
      ? withMember({ ...item, quantity: item.quantity + delta }, uId, delta)
      : item,
  );
  const left = changed.filter(({ quantity }) => quantity > 0);
  return { list: left, isRemoved: left.length < changed.length };
}

/** Removes a member's own discount, because the whole group order shares one. */
export function ofMember(item: TeaBagItem): TeaBagItem {
  const shares = item.uId === undefined ? undefined : { [item.uId]: item.quantity };
  if (!isProduct(item)) return { ...item, spell_users: shares };
  const { price } = item;
  const uniqueId = item.originUniqueId || item.uniqueId;
  const full = { ...price, discountPrice: -1 };
  return { ...item, uniqueId, activityId: -1, price: full, spell_users: shares };
}

/** Drops the units of group-order members. */
const unshared = <Item extends TeaBagItem>({ spell_users: _, ...item }: Item) => item as Item;

const insert = (list: Items, { item, delta }: Change<TeaBagItem>): Changed =>
  item && delta > 0
    ? { list: [withMember(unshared(item), item.uId, delta), ...list], isAdded: true }
    : { list };

export interface ProductChange extends Change<TeaBagItem> {
  /** Whether the change comes from the menu's row, which stands for all options of its product. */
  isFromRow?: boolean;
}

function entriesToChange(list: Items, { uniqueId, delta, item, isFromRow }: ProductChange): Items {
  const products = list.filter(isProduct);
  if (isFromRow && delta < 0) {
    const same = products.filter(({ originUniqueId }) => originUniqueId === uniqueId);
    const skuId = item && isProduct(item) ? item.skuId : undefined;
    return same.length ? same : products.filter((entry) => entry.skuId === skuId);
  }
  const exact = list.filter((entry) => entry.uniqueId === uniqueId);
  if (exact.length || !item || delta < 0) return exact;
  // Discounted units have a key of their own. More units at the same price join them.
  const discounted = products.find(
    (entry) =>
      entry.originUniqueId === uniqueId &&
      isDiscountedKey(entry.uniqueId, uniqueId) &&
      entry.price.discountPrice === item.price.discountPrice,
  );
  return discounted ? [discounted] : [];
}

export function changeProduct(list: Items, change: ProductChange): Changed {
  const entries = entriesToChange(list, change);
  if (!entries.length) return insert(list, change);
  const changed = changeUnits(list, entries, change.delta, change.item?.uId);
  const selected = change.item && change.delta > 0 ? entries.map(({ uniqueId }) => uniqueId) : [];
  return { ...changed, selected };
}

/** Returns redeemed products at their ordinary price, by their old keys. */
export function withdrawn(list: Items): Map<string, IShoppingBagItem> {
  const mark = Date.now() % 1000;
  return new Map(
    list
      .filter(isProduct)
      .filter(isRedeemed)
      .map((item) => {
        // Its own key keeps it apart from the same product redeemed again.
        const originUniqueId = unredeemedKey(item.uniqueId);
        const uniqueId = `${originUniqueId}-${mark}`;
        const price = { ...item.price, redemptionDiscountPrice: -1 };
        return [
          item.uniqueId,
          { ...item, uniqueId, originUniqueId, redemptionNo: undefined, price },
        ];
      }),
  );
}

export const hasRedemption = (list: Items) =>
  list.some((item) => isProduct(item) && isRedeemed(item));

const lowerPrice = ({ price }: TeaBagItem) => price.originDiscountPrice ?? -1;

const takesPart = (item: TeaBagItem): item is IShoppingBagItem =>
  isProduct(item) && !isRedeemed(item) && lowerPrice(item) >= 0;

export const hasDiscount = (list: Items) =>
  list.some((item) => takesPart(item) && item.activityId >= 0 && item.price.discountPrice >= 0);

type IsSelected = (item: TeaBagItem) => boolean;

function isEarned({ lower_count = 0, lower_pay = 0 }: ProductActivity, ordered: Items) {
  const units = unitsOf(ordered.filter(takesPart));
  return units >= lower_count && originPriceOf(ordered) >= Number(lower_pay);
}

/** Discounted units of each entry: selected entries come first, then the most expensive ones. */
function cheaperUnits(list: Items, { max_count }: ProductActivity, isSelected: IsSelected) {
  const first = (a: boolean, b: boolean) => Number(b) - Number(a);
  const inTurn = list.filter(takesPart).sort(
    (a, b) =>
      first(isSelected(a), isSelected(b)) ||
      lowerPrice(b) - lowerPrice(a) ||
      // Of equal entries, the one that has the discount keeps it.
      first(a.price.discountPrice >= 0, b.price.discountPrice >= 0),
  );
  let left = Number(max_count) || Number.POSITIVE_INFINITY;
  return new Map(
    inTurn.map((item): [TeaBagItem, number] => {
      const units = Math.min(left, item.quantity);
      left -= units;
      return [item, units];
    }),
  );
}

/**
 * Distributes the member discount. The result depends only on the contents and the selection, not
 * on earlier discounts. `selected` holds the new keys of the selected entries.
 */
export function shareDiscount(list: Items, activity: ProductActivity, isSelected: IsSelected) {
  const { id } = activity;
  const cheaper = isEarned(activity, list.filter(isSelected))
    ? cheaperUnits(list, activity, isSelected)
    : new Map<TeaBagItem, number>();
  const made = new Map<string, TeaBagItem>();
  const selected = new Set<string>();

  /** Merges units of a drink that have the same price and selection. */
  const put = (item: IShoppingBagItem, isChosen: boolean) => {
    const isSame = (other: TeaBagItem) =>
      takesPart(other) &&
      other.originUniqueId === item.originUniqueId &&
      other.price.discountPrice === item.price.discountPrice &&
      selected.has(other.uniqueId) === isChosen;
    const same = [...made.values()].find(isSame);
    let uniqueId = same?.uniqueId ?? item.uniqueId;
    while (!same && made.has(uniqueId)) uniqueId = discountedKey(uniqueId, id);
    made.set(uniqueId, same ? joined(same, item) : { ...item, uniqueId });
    if (isChosen) selected.add(uniqueId);
  };

  for (const item of list) {
    const isChosen = isSelected(item);
    if (!takesPart(item)) {
      made.set(item.uniqueId, item);
      if (isChosen) selected.add(item.uniqueId);
      continue;
    }
    const { originUniqueId, price } = item;
    const [less, full] = parted(item, cheaper.get(item) ?? 0);
    if (less.quantity && full.quantity) {
      less.uniqueId = discountedKey(originUniqueId, id);
      full.uniqueId = originUniqueId;
    }
    const discountPrice = lowerPrice(item);
    if (less.quantity)
      put({ ...less, activityId: id, price: { ...price, discountPrice } }, isChosen);
    if (full.quantity)
      put({ ...full, activityId: -1, price: { ...price, discountPrice: -1 } }, isChosen);
  }
  return { list: [...made.values()], selected };
}

const raised = (amount: number | undefined, by: number) =>
  amount !== undefined && amount >= 0 ? plus(amount, by) : (amount ?? -1);

/** Price that an ingredient adds to a drink: as displayed, without tax, and with takeaway tax. */
export interface Extra {
  price: number;
  untaxed?: number;
  takenAway?: number;
}

export const withExtra = (
  old: BagItemPrice,
  { price, untaxed = 0, takenAway = 0 }: Extra,
): BagItemPrice => ({
  ...old,
  originPrice: plus(old.originPrice, price),
  materialPrice: raised(old.materialPrice, price),
  discountPrice: raised(old.discountPrice, price),
  originDiscountPrice: raised(old.originDiscountPrice, price),
  unIncludeTaxPrice: plus(old.unIncludeTaxPrice, untaxed),
  includeTakeSelfTaxPrice: plus(old.includeTakeSelfTaxPrice, takenAway),
  unIncludeDiscountPrice: raised(old.unIncludeDiscountPrice, untaxed),
  unIncludeTaxMaterialPrice: raised(old.unIncludeTaxMaterialPrice, untaxed),
  takeSelfMaterialPrice: raised(old.takeSelfMaterialPrice, takenAway),
});

/** One unit of a drink, with an add-on put in `count` times. */
export function withAddOn(
  drink: IShoppingBagItem,
  addOn: Pick<IShoppingBagItem, 'skuId' | 'productId' | 'name' | 'price'>,
  count: number,
): IShoppingBagItem {
  const { price } = addOn;
  const added = {
    price: times(minus(price.originPrice, price.materialPrice), count),
    untaxed: times(minus(price.unIncludeTaxPrice, price.unIncludeTaxMaterialPrice), count),
    takenAway: times(minus(price.includeTakeSelfTaxPrice, price.takeSelfMaterialPrice), count),
  };
  const feeds = drink.price.feedMaterialPrice ?? [];

  const uniqueId = withAddOns(drink.originUniqueId, Array(count).fill(addOn.skuId));
  const names = Array<string>(count).fill(addOn.name);
  return {
    ...drink,
    uniqueId,
    originUniqueId: uniqueId,
    quantity: 1,
    attrs: [drink.attrs, ...names].filter(Boolean).join(','),
    reverseId: { ...drink.reverseId, [addOn.skuId]: addOn.productId },
    price: {
      ...withExtra(drink.price, added),
      feedMaterialPrice: [...feeds, { [addOn.skuId]: added.price }],
    },
  };
}

export interface ComboChanged extends Changed {
  /** Units that the customer gets at the lower price; only set if there were more. */
  limit?: number;
}

export function changeCombo(list: Items, change: Change<IComboMealItem>): ComboChanged {
  const { uniqueId, delta, item } = change;
  const entry = list.find((old) => old.uniqueId === uniqueId);
  if (!entry) return insert(list, change);
  const changed = changeUnits(list, [entry], delta, item?.uId);
  if (delta <= 0 || !isCombo(entry) || entry.price.discountPrice < 0) return changed;

  const cheaper = changed.list.filter(
    (other) =>
      isCombo(other) &&
      other.comboMealNo === entry.comboMealNo &&
      other.activityNo === entry.activityNo &&
      other.price.discountPrice >= 0,
  );
  if (unitsOf(cheaper) <= entry.userLeftCount) return changed;
  // Units beyond the limit are added at the full price.
  const twinKey = fullPriceKey(uniqueId);
  const twin = list.find((old) => old.uniqueId === twinKey);
  const limit = entry.userLeftCount;
  if (twin) return { ...changeUnits(list, [twin], delta, item?.uId), limit };
  const price = { ...entry.price, discountPrice: -1, unIncludeDiscountPrice: -1 };
  const dear = { ...entry, uniqueId: twinKey, quantity: 1, price, uId: item?.uId };
  return { ...insert(list, { uniqueId: twinKey, delta: 1, item: dear }), limit };
}

export interface Units {
  uniqueId: string;
  quantity: number;
}

export const withoutUnits = <Item extends Units>(list: readonly Item[], gone: readonly Units[]) =>
  list.flatMap((item): Item[] => {
    const units = gone.find(({ uniqueId }) => uniqueId === item.uniqueId)?.quantity ?? 0;
    if (!units) return [item];
    return item.quantity > units ? [{ ...item, quantity: item.quantity - units }] : [];
  });
