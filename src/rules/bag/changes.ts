import { comboKey, isDiscountedKey, setId, unredeemedKey } from './keys';
import {
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  isRedeemed,
  type TeaBagItem,
} from './records';

export type Items = readonly TeaBagItem[];

interface Change<Item extends TeaBagItem> {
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
export function joined(item: TeaBagItem, other: TeaBagItem): TeaBagItem {
  const quantity = item.quantity + other.quantity;
  const ids = [...new Set([item, other].flatMap((one) => one.ids ?? []))];
  const both = { ...item, quantity, ...(ids.length > 0 && { ids }) };
  if (!other.spell_users) return both;
  const users = { ...item.spell_users };
  for (const [id, units] of Object.entries(other.spell_users)) users[id] = (users[id] ?? 0) + units;
  return { ...both, spell_users: users };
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
export function parted<Item extends TeaBagItem>(item: Item, count: number): [Item, Item] {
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
  const { price } = item;
  if (!isProduct(item)) {
    return { ...item, uniqueId: comboKey(item, price.discountPrice), spell_users: shares };
  }
  const uniqueId = item.originUniqueId || item.uniqueId;
  const full = { ...price, discountPrice: -1 };
  return { ...item, uniqueId, activityId: -1, price: full, spell_users: shares };
}

/** Drops what an entry has from the one it was made of: its ids, and the units of members. */
const asNew = <Item extends TeaBagItem>({ ids: _, spell_users: __, ...item }: Item) => item as Item;

const insert = (list: Items, { item, delta }: Change<TeaBagItem>): Changed =>
  item && delta > 0
    ? {
        list: [withMember({ ...asNew(item), quantity: delta }, item.uId, delta), ...list],
        isAdded: true,
      }
    : { list };

interface ProductChange extends Change<TeaBagItem> {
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

/**
 * Gives all entries of a set the same limit: how many the customer may still buy. A new entry can only
 * raise it, because the server counts what an unpaid order holds of the bag.
 */
export function withLimitOf(set: IComboMealItem, list: Items): Items {
  const isSame = (item: TeaBagItem): item is IComboMealItem =>
    isCombo(item) && setId(item) === setId(set);
  const limits = [set, ...list.filter(isSame)].map((item) => item.userLeftCount);
  const userLeftCount = Math.max(...limits);
  return list.map((item) => (isSame(item) ? { ...item, userLeftCount } : item));
}

export function changeCombo(list: Items, change: Change<IComboMealItem>): Changed {
  const { uniqueId, delta, item } = change;
  const entry = list.find((old) => old.uniqueId === uniqueId);
  const changed = entry ? changeUnits(list, [entry], delta, item?.uId) : insert(list, change);
  return item ? { ...changed, list: withLimitOf(item, changed.list) } : changed;
}

/** Equal for the same choice at any price: offers give an entry another key. */
export const choiceOf = (item: TeaBagItem) =>
  isCombo(item) ? comboKey(item, 0) : item.originUniqueId;

export interface Units {
  uniqueId: string;
  quantity: number;
  /** `choiceOf` a drink or set. */
  choice?: string;
  /**
   * Each entry gets an id when it comes into the bag, and keeps it when its key changes. Parts of a split
   * entry have the same id, merged ones have those of all. Missing in what earlier versions have stored.
   */
  ids?: readonly string[];
}

/** Stands for equal goods, whenever they came into the bag. */
export const withoutIds = (units: readonly Units[]) =>
  units.map(({ ids: _, ...other }): Units => other);

/** Removes ordered units: by their ids, or else by their key or choice. */
export function withoutUnits<Item extends Units>(
  list: readonly Item[],
  ordered: readonly Units[],
  choiceIn: (item: Item) => string | undefined = () => undefined,
) {
  const gone = ordered.map((units) => ({ ...units }));
  const without = (items: Item[], isSame: (item: Item, units: Units) => boolean) =>
    items.flatMap((item): Item[] => {
      let { quantity } = item;
      for (const units of gone.filter((other) => isSame(item, other))) {
        const taken = Math.min(units.quantity, quantity);
        units.quantity -= taken;
        quantity -= taken;
      }
      if (quantity === item.quantity) return [item];
      return quantity ? [{ ...item, quantity }] : [];
    });
  const hasSameKey = (item: Item, { uniqueId }: Units) => item.uniqueId === uniqueId;
  const hasSameId = ({ ids }: Item, units: Units) => !!ids?.some((id) => units.ids?.includes(id));
  const hasNoId = ({ ids }: Item, units: Units) => !ids || !units.ids;
  const ways: Parameters<typeof without>[1][] = [
    (item, units) => hasSameId(item, units) && hasSameKey(item, units),
    hasSameId,
    (item, units) => hasNoId(item, units) && hasSameKey(item, units),
    (item, units) => hasNoId(item, units) && !!units.choice && choiceIn(item) === units.choice,
  ];
  return ways.reduce(without, [...list]);
}

/** Whether an entry contains ordered units. */
export const isOrdered = (item: TeaBagItem, ordered: readonly Units[]) =>
  withoutUnits([item], ordered, choiceOf)[0] !== item;
