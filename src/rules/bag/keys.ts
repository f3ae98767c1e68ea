/**
 * Keys of the bag's entries: equal keys are the same choice. Of a product it is
 *
 *   category-product-attributes-specifications-materials-addOns
 *
 * with "/" inside a field, then "-" and the number of its redemption, or "--" and that of its discount.
 * No id holds a "-". Stored bags keep these keys, so their form must stay.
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

/** Of the units that a member discount makes cheaper. */
export const discountedKey = (originUniqueId: string, activityId: number) =>
  `${originUniqueId}--${activityId}`;

export const isDiscountedKey = (uniqueId: string, originUniqueId: string) =>
  uniqueId.startsWith(`${originUniqueId}--`);

/** SKUs of the add-ons that were put into a drink. */
export const addOnsOf = (uniqueId: string) =>
  uniqueId.split('-')[addOnField]?.split('/').filter(Boolean) ?? [];

/** The same, each with how often it is there. */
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

/** The same choice where the shop's menu has the product now. */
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

/** The choice without the number of its redemption. */
export const unredeemedKey = (uniqueId: string) => uniqueId.slice(0, uniqueId.lastIndexOf('-'));

/** Of the same combo meal at its full price. */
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
