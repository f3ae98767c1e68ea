import type { ComboDetailReply } from '#/api/records/menu';
import type { ProductInfo } from '#/api/records/product';
import { times } from '#/utils/decimalMath';
import { type ComboShop, canOrderCombo } from '../menu/comboBooking';
import { partitionNo } from '../menu/comboChoice';
import type { MenuProductRow, MenuSection } from '../menu/menuData';
import { isOrdered, type Units, withdrawn } from './changes';
import { productEntry, type SoldProduct, setAt, setEntry, withAddOn, withExtra } from './entry';
import { addOnsOf, comboKey, movedKey, productKey, setId } from './keys';
import { memberPriced } from './offers';
import {
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  type OrderedDrink,
  type TeaBagItem,
} from './records';
import { orderedReduced } from './shares';

/** What the check needs to know of the shop. */
export interface ShopNow extends ComboShop {
  /** Whether the shop only takes orders for later. */
  isAppointmentStatus: boolean;
}

/** An entry at its old and its new price. */
export interface Repriced {
  from: TeaBagItem;
  to: TeaBagItem;
}

export interface InvalidBagEntry {
  uniqueId: string;
  name: string;
  /** Set if the shop still sells it, at another price. */
  repriced?: Repriced;
}

/** Drink of a group order whose id has changed in the menu. */
export interface ProductChange {
  old_unique_id: string;
  new_product: IShoppingBagItem;
}

export interface BagCheckResult {
  invalidProducts: InvalidBagEntry[];
  needChangeProductsList: ProductChange[];
  /** Valid entries with the menu's current data, by their old keys. */
  renewed: ReadonlyMap<string, TeaBagItem>;
}

/** `specifications` is undefined if the server hasn't sent the options. */
export type Products = readonly SoldProduct[];

type Wanted = Pick<IShoppingBagItem, 'productId' | 'name'>;

/** Ids of products may change. Names of SKUs say nothing, as many drinks have a "regular" one. */
const isSame = ({ id, name }: SoldProduct, wanted: Wanted) =>
  id === wanted.productId || (!!name && name === wanted.name);

/** The products as if none were sold out. */
const inStock = (products: Products): Products =>
  products.map((product) => ({
    ...product,
    skus: product.skus.map((sku) => ({ ...sku, is_enable: true })),
  }));

/** Finds the wanted product, and the SKU by its id, or by its name if the id has changed. */
function find(products: Products, wanted: IShoppingBagItem) {
  const product =
    products.find(({ id }) => id === wanted.productId) ??
    products.find((other) => isSame(other, wanted));
  const sku =
    product?.skus.find(({ id }) => id === wanted.skuId) ??
    product?.skus.find(({ name }) => (name || product.name) === wanted.sname);
  return product && sku?.is_enable ? { product, sku } : undefined;
}

/** Add-ons in a drink, by their ids or names. */
const addOnsIn = ({ reverseId = {}, addOns = [] }: OrderedDrink): Wanted[] => [
  ...Object.values(reverseId).map((productId) => ({ productId, name: '' })),
  ...addOns.map(({ name }) => ({ productId: 0, name })),
];

/** Menu rows that may match the wanted products or their add-ons. */
export function candidatesFor(sections: readonly MenuSection[], drinks: readonly OrderedDrink[]) {
  const wanted = [...drinks, ...drinks.flatMap(addOnsIn)];
  return sections
    .flatMap(({ data }) => data)
    .filter((product) => wanted.some((item) => isSame(product, item)));
}

export const withDetails = (
  products: readonly MenuProductRow[],
  details: readonly ProductInfo[],
): Products =>
  products.map((product) => {
    const detail = details.find(({ product_id }) => product_id === product.id);
    if (!detail?.skus.length) return product;
    const skus = detail.skus.map((sku) => memberPriced(sku, product.activity_ids));
    return { ...product, skus, specifications: detail.specifications };
  });

export const combosOf = (sections: readonly MenuSection[]) =>
  sections.filter(({ type }) => type === 'ComboCategory').flatMap(({ data }) => data);

/** Adds the add-ons to a drink at their current prices; undefined if one isn't available. */
function withAddOnsNow(drink: IShoppingBagItem, entry: IShoppingBagItem, products: Products) {
  const skuIds = addOnsOf(entry.uniqueId);
  let now = drink;
  for (const id of new Set(skuIds)) {
    const isAddOn = (sku: { id: number }) => String(sku.id) === id;
    const product = products.find(({ skus }) => skus.some(isAddOn));
    const sku = product?.skus.find(isAddOn);
    if (!product || !sku?.is_enable) return undefined;
    const addOn = productEntry({ ...product, skus: [sku] });
    now = withAddOn(now, addOn, skuIds.filter((other) => other === id).length);
  }
  return now;
}

/** Keeps the toppings and their prices as chosen, because the menu doesn't list any. */
function withToppingsOf(entry: IShoppingBagItem, now: IShoppingBagItem): IShoppingBagItem {
  const { attrs, materialIds, materialIdNames, price } = entry;
  const toppings = {
    price: price.materialPrice,
    untaxed: price.unIncludeTaxMaterialPrice,
    takenAway: price.takeSelfMaterialPrice,
  };
  const { feedMaterialPrice } = price;
  const raised = { ...withExtra(now.price, toppings), feedMaterialPrice };
  return { ...now, attrs, materialIds, materialIdNames, price: raised };
}

/**
 * The entry as it would go into the bag now; undefined if the choice isn't available any more. Keeps
 * its offers: units at the full price don't get a discount, and the other way round.
 */
export function productNow(entry: IShoppingBagItem, products: Products) {
  const found = find(products, entry);
  if (!found) return undefined;
  const { product, sku } = found;
  const isTold = !!product.specifications || !!sku.materials?.length;
  const specificationIds = sku.specifications ? [sku.specifications] : [];
  const chosen = productEntry(product, { specificationIds, materialIds: entry.materialIds });
  if (isTold && chosen.materialIds.length < entry.materialIds.length) return undefined;
  const now = isTold ? withAddOnsNow(chosen, entry, products) : withToppingsOf(entry, chosen);
  if (!now) return undefined;
  const { redemptionDiscountPrice, unIncludeTaxRedemptionDiscountPrice } = entry.price;
  const isDiscounted = entry.price.discountPrice >= 0;
  return {
    ...entry,
    ...now,
    attrs: product.specifications ? now.attrs : entry.attrs,
    quantity: entry.quantity,
    shopId: entry.shopId,
    activityId: isDiscounted ? now.activityId : -1,
    redemptionNo: entry.redemptionNo,
    uniqueId: movedKey(entry.uniqueId, productKey(now)),
    originUniqueId: movedKey(entry.originUniqueId, productKey(now)),
    price: {
      ...now.price,
      redemptionDiscountPrice,
      unIncludeTaxRedemptionDiscountPrice,
      discountPrice: isDiscounted ? now.price.discountPrice : -1,
    },
  };
}

export const isSamePrice = ({ price }: TeaBagItem, { price: now }: TeaBagItem) =>
  price.discountPrice >= 0
    ? price.discountPrice === now.discountPrice
    : price.originPrice === now.originPrice;

/** The entry with current data; undefined if it can't be ordered. */
export function checkNormalShoppingBagItem(
  products: Products,
  entry: TeaBagItem,
  { isAppointmentStatus }: Pick<ShopNow, 'isAppointmentStatus'>,
): IShoppingBagItem | undefined {
  const now = isProduct(entry) ? productNow(entry, products) : undefined;
  return isAppointmentStatus && now?.specificationIds.length && !now.appointable ? undefined : now;
}

/** Combo meals by `setId`: null if no longer sold, missing if the server sent nothing about it. */
type Sets = ReadonlyMap<string, ComboDetailReply | null>;

/** What the menu's row says of a combo meal whose details are missing. */
const asListed = (
  { show_price, show_discount = 10, show_reduce = 0, ...row }: MenuProductRow,
  { comboMealNo, activityNo, productImgUrl }: IComboMealItem,
) => ({
  ...row,
  image: productImgUrl,
  combo_meal_no: comboMealNo,
  activity_no: activityNo,
  price: show_price,
  discount: times(show_discount || 10, 0.1),
  reduce: show_reduce,
});

/** A partition may not sell all sizes of a product that another one sells. */
function partNow(part: IShoppingBagItem, { partitions }: ComboDetailReply, isHeld: boolean) {
  const { products } =
    partitions.find((other) => partitionNo(other) === part.comboMealPartitionNo) ?? {};
  return products && productNow(part, isHeld ? inStock(products) : products);
}

/** The combo meal with current data; undefined if it can't be ordered. */
export function checkComboShoppingBagItem(
  combos: readonly MenuProductRow[],
  { sets, held = [] }: Pick<PresentMenu, 'sets' | 'held'>,
  entry: IComboMealItem,
  shop: ShopNow,
): IComboMealItem | undefined {
  const isHeld = isOrdered(entry, held);
  const row = combos.find(
    ({ combo_meal_no: comboMealNo = '', activity_no: activityNo = '' }) =>
      !!comboMealNo && setId({ comboMealNo, activityNo }) === setId(entry),
  );
  const set = sets.get(setId(entry));
  if (!row || set === null || !(row.has_stock || isHeld)) return undefined;
  // The hours in which a booking is offered don't matter for what is already in the bag.
  if (!canOrderCombo({ ...(set ?? row), appointment_type: 1 }, shop)) return undefined;

  const items = set ? entry.items.flatMap((item) => partNow(item, set, isHeld) ?? []) : entry.items;
  if (items.length < entry.items.length) return undefined;
  const sold = set ?? asListed(row, entry);
  const now = setEntry(sold, items, shop.shop);
  const asBefore = setAt(now, entry.price.discountPrice >= 0);
  // The rest of the key keeps units of the same choice apart.
  const rest = entry.uniqueId.slice(comboKey(entry, entry.price.discountPrice).length);
  const left = (set ?? row).user_left_count;
  return {
    ...entry,
    ...asBefore,
    uniqueId: asBefore.uniqueId + rest,
    quantity: entry.quantity,
    userLeftCount: left === undefined ? entry.userLeftCount : left + orderedReduced(held, entry),
  };
}

export interface PresentMenu {
  sections: readonly MenuSection[];
  /** Rows that may match entries of the bag, with their options. */
  products: Products;
  sets: Sets;
  /**
   * What the customer's unpaid orders hold of the items. The server counts it as sold, but it is theirs
   * once they pay the order or cancel it.
   */
  held?: readonly Units[];
}

export interface Checked {
  invalid: InvalidBagEntry[];
  /** Valid entries with current data, by their old keys. */
  renewed: Map<string, TeaBagItem>;
}

export const nameOf = (item: TeaBagItem) => (isCombo(item) ? item.name : item.sname);

/** Asks for each item what it would be now. Valid is what costs the same. */
export function checkItems(
  items: readonly TeaBagItem[],
  menu: PresentMenu,
  shop: ShopNow,
): Checked {
  const { products, held = [] } = menu;
  const combos = combosOf(menu.sections);
  const invalid: InvalidBagEntry[] = [];
  const renewed = new Map<string, TeaBagItem>();
  for (const item of items) {
    const { uniqueId } = item;
    const sold = isOrdered(item, held) ? inStock(products) : products;
    const now = isCombo(item)
      ? checkComboShoppingBagItem(combos, menu, item, shop)
      : checkNormalShoppingBagItem(sold, item, shop);
    if (now && isSamePrice(item, now)) renewed.set(uniqueId, now);
    else {
      // A redemption can't be taken again without asking the server.
      const to = now && (withdrawn([now]).get(now.uniqueId) ?? now);
      invalid.push({ uniqueId, name: nameOf(item), repriced: to && { from: item, to } });
    }
  }
  return { invalid, renewed };
}
