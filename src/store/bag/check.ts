import type { Amount } from '../../api/records/order';
import type { ProductInfo, ProductSku } from '../../api/records/product';
import { minus, plus, round, times } from '../../utils/decimalMath';
import type { MenuProductRow, MenuSection } from '../menu/menuData';
import { addOnsOf, movedKey } from './keys';
import {
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  type TeaBagItem,
} from './records';

/** What the state of the shop means for orders. */
export interface ShopHours {
  /** It takes orders for later only. */
  isAppointmentStatus: boolean;
  shopClosedAndSupportAppoint: boolean;
  shopIsInService: boolean;
  /** It takes orders for later, too. */
  isAppointable: boolean;
}

export interface InvalidBagEntry {
  uniqueId: string;
  name: string;
}

/** A drink of the group order that the menu now has under another id. */
export interface ProductChange {
  old_unique_id: string;
  new_product: IShoppingBagItem;
}

export interface BagCheckResult {
  invalidProducts: InvalidBagEntry[];
  needChangeProductsList: ProductChange[];
}

type Wanted = Pick<IShoppingBagItem, 'productId' | 'sname'>;

const skuNamed = (product: MenuProductRow, sname: string) =>
  product.skus.find(({ name }) => name === sname);

/** By its id, or by the name of its SKU when the menu has it under another one. */
function find(products: readonly MenuProductRow[], { productId, sname }: Wanted) {
  const product =
    products.find(({ id }) => id === productId) ?? products.find((other) => skuNamed(other, sname));
  const sku = product && skuNamed(product, sname);
  return sku && { product, sku };
}

/** The rows of the menu that the wanted goods may be. */
export const candidatesFor = (sections: readonly MenuSection[], wanted: readonly Wanted[]) =>
  sections
    .flatMap(({ data }) => data)
    .filter((product) =>
      wanted.some(({ productId, sname }) => product.id === productId || skuNamed(product, sname)),
    );

export const withDetails = (products: readonly MenuProductRow[], details: ProductInfo[]) =>
  products.map((product) => {
    const detail = details.find(({ product_id }) => product_id === product.id);
    return detail ? { ...product, skus: detail.skus ?? [] } : product;
  });

/** A price of 0 is sent as a text; the number means that there is none. */
export const isDiscounted = (price: Amount | undefined) => !!price && Number(price) >= 0;
const isSet = (amount: unknown) => Number(amount) > 0;
const sumOf = <T>(items: readonly T[], amount: (item: T) => number) =>
  items.reduce((sum, item) => plus(sum, amount(item)), 0);

/** Price of the chosen materials; undefined: one of them isn't to be had any more. */
function materialPrice({ materialIds }: IShoppingBagItem, sku: ProductSku) {
  const values = sku.materials.flatMap((group) =>
    group.values.map((value) => ({ ...value, key: `${group.id}:${value.id}` })),
  );
  const chosen = materialIds.map((key) =>
    values.find((value) => value.key === key && value.is_enable),
  );
  return chosen.includes(undefined) ? undefined : sumOf(chosen, (value) => Number(value?.price));
}

const discountNow = (sku: ProductSku, materials: number) =>
  isDiscounted(sku.discount_price) ? plus(sku.discount_price, materials) : -1;

/** Whether a product can still be ordered as it is in the bag, at its price. */
export function checkNormalShoppingBagItem(
  products: readonly MenuProductRow[],
  entry: TeaBagItem,
  { isAppointmentStatus }: Pick<ShopHours, 'isAppointmentStatus'>,
): boolean {
  if (!isProduct(entry)) return false;
  const found = find(products, entry);
  if (!found) return false;
  const { product, sku } = found;
  const { specificationIds, price } = entry;

  const chosen = specificationIds.length
    ? specificationIds.map((key) =>
        product.skus.find(({ specifications }) => specifications === key),
      )
    : [product.skus[0]];
  if (!chosen.every((other) => other?.is_enable)) return false;
  if (specificationIds.length && isAppointmentStatus && !entry.appointable) return false;
  if (entry.activityId >= 0 && !product.activity_ids.includes(entry.activityId)) return false;
  // The price of an add-on isn't part of the drink's record.
  if (addOnsOf(entry.uniqueId).length) return true;

  const materials = materialPrice(entry, sku);
  if (materials === undefined) return false;
  return price.discountPrice >= 0
    ? price.discountPrice === plus(sku.discount_price, materials)
    : price.originPrice === plus(sku.price, materials);
}

export function checkComboShoppingBagItem(
  combos: readonly MenuProductRow[],
  entry: IComboMealItem,
  hours: ShopHours,
): boolean {
  const combo = combos.find(
    ({ combo_meal_no }) => combo_meal_no && combo_meal_no === entry.comboMealNo,
  );
  if (!combo?.has_stock) return false;
  const canBeBooked =
    entry.appointable &&
    (hours.shopClosedAndSupportAppoint || (hours.isAppointable && hours.shopIsInService));
  if (!combo.on_sale_time && !canBeBooked) return false;
  if (hours.isAppointmentStatus) return !!entry.appointable;

  const { show_price, show_discount, show_reduce } = combo;
  const { originPrice, discountPrice } = entry.price;
  const origin = sumOf(entry.items, ({ price }) => price.originPrice);
  if (discountPrice < 0) return originPrice === origin;
  const materials = sumOf(entry.items, ({ price }) => price.materialPrice);
  const base = minus(origin, materials);
  const costs = (price: unknown) => discountPrice === plus(price, materials);
  return (
    (!isSet(show_price) || costs(show_price)) &&
    (!isSet(show_discount) || costs(round(times(base, 0.1, show_discount), 2))) &&
    (!isSet(show_reduce) || costs(round(minus(base, show_reduce), 2)))
  );
}

/** The same choice with what the menu says of the product now. */
function renewed(
  entry: IShoppingBagItem,
  { product, sku }: { product: MenuProductRow; sku: ProductSku },
): IShoppingBagItem {
  const to = {
    categoryId: product.category_id,
    productId: product.id,
    specification: sku.specifications,
  };
  const hasAddOns = addOnsOf(entry.uniqueId).length > 0;
  const originDiscountPrice = hasAddOns
    ? entry.price.originDiscountPrice
    : discountNow(sku, entry.price.materialPrice);
  return {
    ...entry,
    categoryId: product.category_id,
    productId: product.id,
    skuId: sku.id,
    skuNo: sku.no,
    name: product.name,
    categoryName: product.category_name,
    nameImage: product.name_image,
    showTrademark: product.show_trademark,
    appointable: sku.appointable ?? false,
    productImgUrl: product.img_url,
    uniqueId: movedKey(entry.uniqueId, to),
    originUniqueId: movedKey(entry.originUniqueId, to),
    price: { ...entry.price, originDiscountPrice },
  };
}

export interface Checked {
  invalid: InvalidBagEntry[];
  /** By the key that the entry had. */
  renewed: Map<string, IShoppingBagItem>;
}

/** Holds the bag against the menu. */
export function checkItems(
  items: readonly TeaBagItem[],
  products: readonly MenuProductRow[],
  sections: readonly MenuSection[],
  hours: ShopHours,
): Checked {
  const combos = sections
    .filter(({ type }) => type === 'ComboCategory')
    .flatMap(({ data }) => data);
  const invalid: InvalidBagEntry[] = [];
  const valid = new Map<string, IShoppingBagItem>();
  for (const item of items) {
    const { uniqueId } = item;
    if (isCombo(item)) {
      if (!checkComboShoppingBagItem(combos, item, hours))
        invalid.push({ uniqueId, name: item.name });
      continue;
    }
    const found = find(products, item);
    if (found && checkNormalShoppingBagItem(products, item, hours)) {
      valid.set(uniqueId, renewed(item, found));
    } else {
      invalid.push({ uniqueId, name: item.sname });
    }
  }
  return { invalid, renewed: valid };
}
