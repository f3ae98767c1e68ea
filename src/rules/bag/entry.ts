import { type Currency, toCoins } from '#/adapter/money';
import type { ComboDetailReply } from '#/api/records/menu';
import type { ProductDetailRecord } from '#/api/records/product';
import { minus, plus, times } from '#/utils/decimalMath';
import { placeholderPicture } from '../menu/gallery';
import { generateIds, type ProductDetailData, skuOf } from '../menu/productDetail';
import { comboKey, productKey, withAddOns } from './keys';
import type { BagItemPrice, IComboMealItem, IShoppingBagItem } from './records';
import { listedPrices, pricesOf, withoutTax } from './unitPrice';

/*
 * The only place that makes entries of the bag, and so decides what one unit costs: the menu's rows,
 * the sheet, sets, offers, past orders and the check of the bag all ask here.
 */

/** A product as the menu, its details or a set list it, at this customer's prices (`offers.ts`). */
export type SoldProduct = Pick<ProductDetailRecord, 'id' | 'name' | 'category_id' | 'skus'> &
  Partial<ProductDetailRecord> &
  Parameters<typeof listedPrices>[0];

/** Options as "groupId:valueId". */
interface Choice {
  specificationIds: readonly string[];
  materialIds: readonly string[];
}

interface Group<Value> {
  id: number;
  values: Value[];
}

const chosenIn = <Value extends { id: number; name: string }>(
  groups: readonly Group<Value>[] = [],
  keys: readonly string[] = [],
) =>
  groups
    .flatMap(({ id, values }) =>
      values.map((value) => ({ groupId: id, key: `${id}:${value.id}`, value })),
    )
    .filter(({ key }) => keys.includes(key));

/** One unit of a product. Options that aren't available are left out. */
export function productEntry(
  product: SoldProduct,
  { specificationIds = [], materialIds = [] }: Partial<Choice> = {},
  { quantity = 1, shopId = 0 } = {},
): IShoppingBagItem {
  const sku = skuOf(product.skus, specificationIds);
  const sizes = chosenIn(product.specifications, specificationIds);
  const toppings = chosenIn(sku?.materials, materialIds).filter(({ value }) => value.is_enable);
  const price = pricesOf(
    sku ?? listedPrices(product),
    toppings.map(({ value }) => value),
  );
  const redemptionNo = price.redemptionDiscountPrice >= 0 ? product.redemption_no : undefined;
  const choice = {
    categoryId: product.category_id,
    productId: product.id,
    specificationIds: [...specificationIds],
    materialIds: toppings.map(({ key }) => key),
  };
  const uniqueId = productKey(choice, redemptionNo);
  return {
    type: 'IShoppingBagItem',
    uniqueId,
    originUniqueId: uniqueId,
    quantity,
    shopId,
    ...choice,
    categoryName: product.category_name ?? '',
    name: product.name,
    nameImage: product.name_image,
    showTrademark: product.show_trademark,
    productImgUrl: product.images?.[0]?.url || placeholderPicture,
    attributeIds: [],
    materialIdNames: toppings.map(({ groupId, value }) => `${groupId}:${value.name}`),
    attrs: [...sizes, ...toppings]
      .map(({ value }) => value.name)
      .filter(Boolean)
      .join(','),
    skuId: sku?.id ?? -1,
    skuNo: sku?.no ?? '',
    sname: sku?.name || product.name,
    isJoinQueue: sku?.is_join_queue ?? 1,
    isNowMaking: sku?.is_now_making ?? 1,
    price,
    activityId: (price.discountPrice >= 0 && product.activity_ids?.[0]) || -1,
    redemptionNo,
    isPreMade: Number(product.is_premade) || 0,
    hasBoxFee: Number(product.has_box_fee) || 0,
    supportTakeaway: product.support_takeaway === 1,
    supportReverseElection: sku?.support_reverse_election ?? false,
    appointable: sku?.appointable ?? false,
  };
}

/** What the customer has chosen on a product's sheet. */
export const entryOf = (
  { product, accessoryList }: ProductDetailData,
  how?: Parameters<typeof productEntry>[2],
) => productEntry(product, generateIds(accessoryList), how);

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
  redemptionDiscountPrice: raised(old.redemptionDiscountPrice, price),
  unIncludeTaxPrice: plus(old.unIncludeTaxPrice, untaxed),
  includeTakeSelfTaxPrice: plus(old.includeTakeSelfTaxPrice, takenAway),
  unIncludeDiscountPrice: raised(old.unIncludeDiscountPrice, untaxed),
  unIncludeTaxRedemptionDiscountPrice: raised(old.unIncludeTaxRedemptionDiscountPrice, untaxed),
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

// Sets

/** What makes a set cheaper than its products. Only one of the fields counts, the first that is set. */
export type Deal = Pick<ComboDetailReply, 'price' | 'discount' | 'reduce'>;

export function kindOf({ price, discount, reduce }: Deal) {
  if (Number(price)) return 'price';
  if (discount && discount < 1) return 'discount';
  return Number(reduce) > 0 ? 'reduce' : undefined;
}

/** Reduced price of these products together; -1 if there is none. Toppings are charged in full. */
function dealPrice(deal: Deal, parts: readonly Pick<IShoppingBagItem, 'price'>[], to: Currency) {
  const sum = (field: 'originPrice' | 'materialPrice') =>
    parts.reduce((total, { price }) => plus(total, price[field]), 0);
  const toppings = sum('materialPrice');
  const base = minus(sum('originPrice'), toppings);
  const reduced = {
    price: () => Number(deal.price),
    discount: () => toCoins(times(base, deal.discount), to),
    reduce: () => toCoins(minus(base, deal.reduce), to),
  };
  const kind = kindOf(deal);
  return kind ? plus(reduced[kind](), toppings) : -1;
}

const untaxed = (price: number, taxRate = 0) =>
  price >= 0 && taxRate ? withoutTax(price, taxRate) : price;

/** Prices of a set, based on its products. With `reducedPrice` -1, it costs as much as they do. */
function setPrices(
  parts: readonly Pick<IShoppingBagItem, 'price'>[],
  reducedPrice: number,
): BagItemPrice {
  const total = (field: 'originPrice' | 'unIncludeTaxPrice' | 'includeTakeSelfTaxPrice') =>
    parts.reduce((amount, { price }) => plus(amount, price[field] ?? 0), 0);
  const { taxRate = 0, takeSelfRate = 0 } = parts[0]?.price ?? {};
  return {
    originPrice: total('originPrice'),
    unIncludeTaxPrice: total('unIncludeTaxPrice'),
    includeTakeSelfTaxPrice: total('includeTakeSelfTaxPrice'),
    discountPrice: reducedPrice,
    unIncludeDiscountPrice: untaxed(reducedPrice, taxRate),
    taxRate,
    takeSelfRate,
    materialPrice: -1,
    originDiscountPrice: -1,
    redemptionDiscountPrice: -1,
  };
}

/** A set at its reduced price, or at the price of its products. */
export function setAt(set: IComboMealItem, isReduced: boolean): IComboMealItem {
  const discountPrice = isReduced ? (set.dealPrice ?? set.price.discountPrice) : -1;
  const unIncludeDiscountPrice = untaxed(discountPrice, set.price.taxRate);
  return {
    ...set,
    uniqueId: comboKey(set, discountPrice),
    price: { ...set.price, discountPrice, unIncludeDiscountPrice },
  };
}

export type SoldSet = Deal &
  Pick<ComboDetailReply, 'combo_meal_no' | 'activity_no' | 'name'> &
  Partial<ComboDetailReply>;

/** One unit of a set with these products, at its reduced price if there is one. */
export function setEntry(
  combo: SoldSet,
  items: IShoppingBagItem[],
  { id: shopId = 0, currency }: { id?: number; currency?: Currency },
): IComboMealItem {
  const reducedPrice = dealPrice(combo, items, currency);
  const { combo_meal_no: comboMealNo, activity_no: activityNo } = combo;
  return {
    type: 'IComboMealItem',
    uniqueId: comboKey({ comboMealNo, activityNo, items }, reducedPrice),
    comboMealNo,
    activityNo,
    activityId: -1,
    name: combo.name ?? '',
    productImgUrl: combo.image ?? '',
    shopId,
    quantity: 1,
    items,
    price: setPrices(items, reducedPrice),
    dealPrice: reducedPrice,
    userLeftCount: combo.user_left_count ?? 0,
    noDiscount: combo.discount === 1,
    supportTakeaway: items.every(({ supportTakeaway }) => supportTakeaway),
    isJoinQueue: items.some(({ isJoinQueue }) => isJoinQueue === 1) ? 1 : 0,
    appointable: combo.appointable,
    on_sale_time: combo.on_sale_time ?? false,
    start_time: combo.start_time ?? '',
    end_time: combo.end_time ?? '',
    limit_days: combo.limit_days,
  };
}
