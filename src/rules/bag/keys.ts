/**
 * Keys of the bag's entries. Equal keys mean the same choice. The key of a product is
 *
 *   category-product-attributes-specifications-materials-addOns
 *
 * with "/" between the values of a field. A redemption adds "-" and its number, a member discount
 * "--" and its id. Ids never contain "-". Stored bags contain these keys, so the format must stay.
 */

interface ProductChoice {
  categoryId: number;
  productId: number;
  specificationIds?: string[];
  materialIds?: string[];
}

const addOnField = 5;

export function productKey(
  { categoryId, productId, specificationIds = [], materialIds = [] }: ProductChoice,
  redemptionNo?: string,
) {
  const chosen = `${specificationIds.join('/')}-${materialIds.join('/')}`;
  const key = `${categoryId}-${productId}--${chosen}-`;
  return redemptionNo ? `${key}-${redemptionNo}` : key;
}

export const discountedKey = (originUniqueId: string, activityId: number) =>
  `${originUniqueId}--${activityId}`;

export const isDiscountedKey = (uniqueId: string, originUniqueId: string) =>
  uniqueId.startsWith(`${originUniqueId}--`);

export const addOnsOf = (uniqueId: string) =>
  uniqueId.split('-')[addOnField]?.split('/').filter(Boolean) ?? [];

export function countedAddOns(uniqueId: string) {
  const all = addOnsOf(uniqueId);
  return [...new Set(all)].map((sku) => ({
    sku,
    quantity: all.filter((other) => other === sku).length,
  }));
}

export function withAddOns(uniqueId: string, skuIds: number[]) {
  const fields = uniqueId.split('-');
  while (fields.length <= addOnField) fields.push('');
  fields[addOnField] = [...addOnsOf(uniqueId), ...skuIds].join('/');
  return fields.join('-');
}

/** Key of the same choice after the product's ids in the menu have changed. */
export function movedKey(
  uniqueId: string,
  to: { categoryId: number; productId: number; specification: string },
) {
  const fields = uniqueId.split('-');
  fields[0] = String(to.categoryId);
  fields[1] = String(to.productId);
  fields[3] = to.specification;
  return fields.join('-');
}

export const unredeemedKey = (uniqueId: string) => uniqueId.slice(0, uniqueId.lastIndexOf('-'));

export function fullPriceKey(uniqueId: string) {
  const from = uniqueId.indexOf('<#');
  const to = uniqueId.lastIndexOf('#>');
  return from < 0 || to < 0
    ? uniqueId
    : `${uniqueId.slice(0, from)}<#-1#>${uniqueId.slice(to + 2)}`;
}

export const comboKey = (
  combo: { comboMealNo: string; activityNo: string; items: { uniqueId: string }[] },
  discountPrice: number,
) =>
  `${combo.comboMealNo}-<#${discountPrice}#>-${combo.activityNo}-${combo.items
    .map(({ uniqueId }) => uniqueId)
    .join('')}`;
