import type { ComboDetailReply } from '#/api/records/menu';
import { minus, plus, times } from '#/utils/decimalMath';
import { type BagItemPrice, isCombo, type TeaBagItem } from '../bag/records';

export interface ComboPrice {
  /** Price of the products on their own, including toppings. */
  origin: number;
  materials: number;
  /** Reduced price; -1 if it costs as much as its products. */
  total: number;
  saved: number;
  /** Kind of discount; "usedUp" if the customer has reached the limit of reduced units. */
  reason?: 'price' | 'discount' | 'reduce' | 'usedUp';
}

type Deal = Pick<ComboDetailReply, 'price' | 'discount' | 'reduce'>;
type Parts = readonly Pick<BagItemPrice, 'originPrice' | 'materialPrice'>[];

const cents = (amount: number) => Math.round(amount * 100) / 100;

function fullPrice(parts: Parts): ComboPrice {
  const sum = (field: keyof Parts[number]) =>
    parts.reduce((total, part) => plus(total, part[field]), 0);
  return {
    origin: cents(sum('originPrice')),
    materials: sum('materialPrice'),
    total: -1,
    saved: 0,
  };
}

/** Applies the discount to the products. Toppings are always charged in full. */
function withDeal({ price, discount, reduce }: Deal, full: ComboPrice): ComboPrice {
  const { origin, materials } = full;
  const base = minus(origin, materials);
  const cheaper = (reason: ComboPrice['reason'], products: number): ComboPrice => {
    const total = plus(products, materials);
    return { ...full, total, saved: cents(minus(origin, total)), reason };
  };
  if (Number(price)) return cheaper('price', Number(price));
  if (discount && discount < 1) return cheaper('discount', cents(times(base, discount)));
  if (Number(reduce) > 0) return cheaper('reduce', cents(minus(base, reduce)));
  return full;
}

type Combo = Deal & Pick<ComboDetailReply, 'combo_meal_no' | 'user_left_count'>;

/** `replacedKey` is the bag entry being edited: it keeps its discount, or stays without one. */
export function comboPrice(
  combo: Combo,
  parts: Parts,
  bag: readonly TeaBagItem[],
  replacedKey?: string,
): ComboPrice {
  const full = fullPrice(parts);
  const sets = bag.filter(isCombo);
  if (replacedKey) {
    const replaced = sets.find(({ uniqueId }) => uniqueId === replacedKey);
    if (!replaced || replaced.price.discountPrice >= 0) return withDeal(combo, full);
    return combo.discount === 1 ? full : { ...full, reason: 'usedUp' };
  }
  const used = sets
    .filter((set) => set.comboMealNo === combo.combo_meal_no && set.price.discountPrice >= 0)
    .reduce((count, { quantity }) => count + quantity, 0);
  const isLeft = full.origin > 0 && combo.user_left_count > used;
  return isLeft ? withDeal(combo, full) : { ...full, reason: 'usedUp' };
}
