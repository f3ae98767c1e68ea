import type { ComboDetailReply } from '#/api/records/menu';
import type { Amount } from '#/api/records/order';
import type {
  ProductDetailRecord,
  ProductInfo,
  ProductSku,
  SpecificationGroup,
} from '#/api/records/product';
import { minus, plus, round, times } from '#/utils/decimalMath';
import type { MenuProductRow, MenuSection } from '../menu/menuData';
import { choiceNow, productDetailSelectedPrice } from '../menu/productDetail';
import { withAddOn, withExtra } from './changes';
import { addOnsOf, comboKey, movedKey } from './keys';
import { comboPrices } from './prices';
import {
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  type TeaBagItem,
} from './records';

export interface ShopHours {
  /** Whether the shop only takes orders for later. */
  isAppointmentStatus: boolean;
  shopClosedAndSupportAppoint: boolean;
  shopIsInService: boolean;
  /** Whether the shop also takes orders for later. */
  isAppointable: boolean;
}

export interface InvalidBagEntry {
  uniqueId: string;
  name: string;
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

type Product = Pick<
  ProductDetailRecord,
  | 'id'
  | 'name'
  | 'name_image'
  | 'show_trademark'
  | 'category_id'
  | 'category_name'
  | 'activity_ids'
  | 'support_takeaway'
  | 'is_premade'
  | 'has_box_fee'
  | 'skus'
> & {
  img_url?: string;
  /** Undefined if the server hasn't sent the options. */
  specifications?: SpecificationGroup[];
};
export type Products = readonly Product[];

type Wanted = Pick<IShoppingBagItem, 'productId' | 'skuId' | 'sname'>;

const skuOf = ({ skus }: Product, { skuId, sname }: Wanted) =>
  skus.find(({ id }) => id === skuId) ?? skus.find(({ name }) => name === sname);

/** Finds a product by its ids, or by the name of its SKU if the ids have changed. */
function find(products: readonly Product[], wanted: Wanted) {
  const product =
    products.find(({ id }) => id === wanted.productId) ??
    products.find((other) => skuOf(other, wanted));
  const sku = product && skuOf(product, wanted);
  return sku && { product, sku };
}

const addOnProducts = ({ reverseId = {} }: IShoppingBagItem) => Object.values(reverseId);

/** Menu rows that may match the wanted products or their add-ons. */
export function candidatesFor(
  sections: readonly MenuSection[],
  wanted: readonly IShoppingBagItem[],
) {
  const addOns = wanted.flatMap(addOnProducts);
  return sections
    .flatMap(({ data }) => data)
    .filter(
      (product) =>
        addOns.includes(product.id) ||
        wanted.some((item) => product.id === item.productId || skuOf(product, item)),
    );
}

export const withDetails = (products: readonly MenuProductRow[], details: readonly ProductInfo[]) =>
  products.map((product) => {
    const detail = details.find(({ product_id }) => product_id === product.id);
    return detail?.skus.length
      ? { ...product, skus: detail.skus, specifications: detail.specifications }
      : product;
  });

export const combosOf = (sections: readonly MenuSection[]) =>
  sections.filter(({ type }) => type === 'ComboCategory').flatMap(({ data }) => data);

/** A discount price of 0 is sent as text; the number 0 means that there is none. */
export const isDiscounted = (price: Amount | undefined) => !!price && Number(price) >= 0;
const isSet = (amount: unknown) => Number(amount) > 0;
const sumOf = <T>(items: readonly T[], amount: (item: T) => number) =>
  items.reduce((sum, item) => plus(sum, amount(item)), 0);

/** Adds the add-ons to a drink at their current prices; undefined if one isn't available. */
function withAddOnsNow(drink: IShoppingBagItem, entry: IShoppingBagItem, products: Products) {
  const skuIds = addOnsOf(entry.uniqueId);
  let now = drink;
  for (const id of new Set(skuIds)) {
    const product = products.find(({ skus }) => skus.some((sku) => String(sku.id) === id));
    const sku = product?.skus.find((other) => String(other.id) === id);
    const choice = sku?.is_enable ? choiceNow({}, sku, []) : undefined;
    if (!product || !sku || !choice) return undefined;
    const addOn = { skuId: sku.id, productId: product.id, name: product.name, price: choice.price };
    now = withAddOn(now, addOn, skuIds.filter((other) => other === id).length);
  }
  return now;
}

/** Keeps the toppings and their prices as chosen, because the menu doesn't list any. */
function asChosen({ attrs, materialIdNames, price }: IShoppingBagItem, sku: ProductSku) {
  const toppings = {
    price: price.materialPrice,
    untaxed: price.unIncludeTaxMaterialPrice,
    takenAway: price.takeSelfMaterialPrice,
  };
  const { feedMaterialPrice } = price;
  const now = withExtra(productDetailSelectedPrice([sku], [], []), toppings);
  return { attrs, materialIdNames, price: { ...now, feedMaterialPrice } };
}

/** The entry with current data and prices; undefined if the choice isn't available any more. */
export function productNow(entry: IShoppingBagItem, products: Products) {
  const found = find(products, entry);
  if (!found) return undefined;
  const { product, sku } = found;
  const chosen = entry.specificationIds.length
    ? entry.specificationIds.map((key) =>
        product.skus.find(({ specifications }) => specifications === key),
      )
    : [product.skus[0]];
  const isTold = !!product.specifications || !!sku.materials?.length;
  const choice = isTold ? choiceNow(product, sku, entry.materialIds) : asChosen(entry, sku);
  if (!choice || !chosen.every((other) => other?.is_enable)) return undefined;

  const { price, attrs, materialIdNames } = choice;
  const { discountPrice, redemptionDiscountPrice, unIncludeTaxRedemptionDiscountPrice } =
    entry.price;
  const drink: IShoppingBagItem = {
    ...entry,
    attrs,
    materialIdNames,
    price: {
      ...price,
      originDiscountPrice: price.discountPrice,
      redemptionDiscountPrice,
      unIncludeTaxRedemptionDiscountPrice,
    },
  };
  const now = isTold ? withAddOnsNow(drink, entry, products) : drink;
  if (!now) return undefined;
  const to = {
    categoryId: product.category_id,
    productId: product.id,
    specification: sku.specifications,
  };
  return {
    ...now,
    attrs: product.specifications ? now.attrs : entry.attrs,
    quantity: entry.quantity,
    categoryId: product.category_id,
    categoryName: product.category_name ?? '',
    productId: product.id,
    skuId: sku.id,
    skuNo: sku.no,
    sname: sku.name || product.name,
    name: product.name,
    nameImage: product.name_image,
    showTrademark: product.show_trademark,
    productImgUrl: product.img_url ?? entry.productImgUrl,
    supportTakeaway: product.support_takeaway === 1,
    isPreMade: Number(product.is_premade),
    hasBoxFee: Number(product.has_box_fee) || 0,
    isJoinQueue: Number(sku.is_join_queue ?? 1),
    isNowMaking: sku.is_now_making ?? 1,
    appointable: sku.appointable ?? false,
    uniqueId: movedKey(entry.uniqueId, to),
    originUniqueId: movedKey(entry.originUniqueId, to),
    // Units without a discount don't get one from the new menu.
    price: { ...now.price, discountPrice: discountPrice < 0 ? -1 : now.price.discountPrice },
  };
}

/** The entry with current data; undefined if it can't be ordered or has a new price. */
export function checkNormalShoppingBagItem(
  products: Products,
  entry: TeaBagItem,
  { isAppointmentStatus }: Pick<ShopHours, 'isAppointmentStatus'>,
): IShoppingBagItem | undefined {
  const now = isProduct(entry) ? productNow(entry, products) : undefined;
  if (!now || !isProduct(entry)) return undefined;
  const { activityId, specificationIds, appointable, price } = entry;
  if (specificationIds.length && isAppointmentStatus && !appointable) return undefined;
  const product = products.find(({ id }) => id === now.productId);
  if (activityId >= 0 && !product?.activity_ids?.includes(activityId)) return undefined;
  const isSamePrice =
    price.discountPrice >= 0
      ? price.discountPrice === now.price.discountPrice
      : price.originPrice === now.price.originPrice;
  return isSamePrice ? now : undefined;
}

/** Reduced price of a combo meal with these products; -1 if there is none. */
function dealPrice(
  { show_price, show_discount, show_reduce }: MenuProductRow,
  items: readonly IShoppingBagItem[],
) {
  const materials = sumOf(items, ({ price }) => price.materialPrice);
  const base = minus(
    sumOf(items, ({ price }) => price.originPrice),
    materials,
  );
  if (isSet(show_price)) return plus(show_price, materials);
  if (isSet(show_discount)) return plus(round(times(base, 0.1, show_discount), 2), materials);
  if (isSet(show_reduce)) return plus(round(minus(base, show_reduce), 2), materials);
  return -1;
}

/** Combo meals by number: null if no longer sold, missing if the server sent nothing about it. */
type Sets = ReadonlyMap<string, ComboDetailReply | null>;

/** The combo meal with current data; undefined if it can't be ordered or has a new price. */
export function checkComboShoppingBagItem(
  combos: readonly MenuProductRow[],
  sets: Sets,
  entry: IComboMealItem,
  hours: ShopHours,
): IComboMealItem | undefined {
  const combo = combos.find(
    ({ combo_meal_no }) => !!combo_meal_no && combo_meal_no === entry.comboMealNo,
  );
  const set = sets.get(entry.comboMealNo);
  if (!combo?.has_stock || set === null) return undefined;
  const canBeBooked =
    entry.appointable &&
    (hours.shopClosedAndSupportAppoint || (hours.isAppointable && hours.shopIsInService));
  if (!combo.on_sale_time && !canBeBooked) return undefined;
  if (hours.isAppointmentStatus && !entry.appointable) return undefined;

  const products = set?.partitions.flatMap((partition) => partition.products);
  const items = products
    ? entry.items.flatMap((item) => productNow(item, products) ?? [])
    : entry.items;
  if (items.length < entry.items.length) return undefined;
  const { originPrice, discountPrice } = entry.price;
  const price = comboPrices(items, discountPrice);
  const isSamePrice =
    discountPrice < 0
      ? originPrice === price.originPrice
      : discountPrice === dealPrice(combo, items);
  if (!isSamePrice) return undefined;
  const { comboMealNo, activityNo } = entry;
  return {
    ...entry,
    uniqueId: comboKey({ comboMealNo, activityNo, items }, discountPrice),
    name: combo.name,
    on_sale_time: combo.on_sale_time,
    userLeftCount: set?.user_left_count ?? entry.userLeftCount,
    supportTakeaway: items.every(({ supportTakeaway }) => supportTakeaway),
    items,
    price,
  };
}

export interface PresentMenu {
  sections: readonly MenuSection[];
  /** Rows that may match entries of the bag, with their options. */
  products: Products;
  sets: Sets;
}

export interface Checked {
  invalid: InvalidBagEntry[];
  /** Valid entries with current data, by their old keys. */
  renewed: Map<string, TeaBagItem>;
}

export function checkItems(
  items: readonly TeaBagItem[],
  { sections, products, sets }: PresentMenu,
  hours: ShopHours,
): Checked {
  const combos = combosOf(sections);
  const invalid: InvalidBagEntry[] = [];
  const renewed = new Map<string, TeaBagItem>();
  for (const item of items) {
    const { uniqueId } = item;
    const now = isCombo(item)
      ? checkComboShoppingBagItem(combos, sets, item, hours)
      : checkNormalShoppingBagItem(products, item, hours);
    if (now) renewed.set(uniqueId, now);
    else invalid.push({ uniqueId, name: isCombo(item) ? item.name : item.sname });
  }
  return { invalid, renewed };
}
