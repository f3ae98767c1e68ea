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

/** The key with the ids of `chosen`, and with its own add-ons and offers. */
export function movedKey(uniqueId: string, chosen: string) {
  const [addOns = '', ...offers] = uniqueId.split('-').slice(addOnField);
  return [...chosen.split('-').slice(0, addOnField), addOns, ...offers].join('-');
}

export const unredeemedKey = (uniqueId: string) => uniqueId.slice(0, uniqueId.lastIndexOf('-'));

/** A set can be part of several activities, each with a price and a limit of its own. */
export const setId = ({ comboMealNo, activityNo }: { comboMealNo: string; activityNo: string }) =>
  `${comboMealNo} ${activityNo}`;

export const comboKey = (
  combo: { comboMealNo: string; activityNo: string; items: { uniqueId: string }[] },
  discountPrice: number,
) =>
  `${combo.comboMealNo}-<#${discountPrice}#>-${combo.activityNo}-${combo.items
    .map(({ uniqueId }) => uniqueId)
    .join('')}`;

/** `setId` of the entry with this key; undefined if that isn't a set. */
export function setIdIn(uniqueId: string) {
  const [, comboMealNo, activityNo] = /^(.+?)-<#.*?#>-([^-]*)-/.exec(uniqueId) ?? [];
  return comboMealNo && setId({ comboMealNo, activityNo: activityNo ?? '' });
}

/** Whether the key is that of a set at its reduced price. */
export const isReducedSet = (uniqueId: string) => /<#\d.*?#>/.test(uniqueId);
