import type { ComboDetailReply, ComboPartition } from '#/api/records/menu';
import type { ProductDetailRecord } from '#/api/records/product';
import { entryOf, setEntry } from '../bag/entry';
import type { IComboMealItem, IShoppingBagItem } from '../bag/records';
import { withGallery } from './gallery';
import {
  type AccessoryGroup,
  accessoryItemActionReGenerateProductDetailData,
  generateIds,
  generateProductDetailData,
  type ProductDetailData,
} from './productDetail';

/**
 * Chosen products by partition number. JavaScript sorts whole numbers in objects, so the same combo
 * meal always gets the same key, independent of the order in which it was put together.
 */
export type ComboChoice = Readonly<Record<string, ProductDetailData>>;

export interface OrderWay {
  isAppointment: boolean;
  isTakeaway: boolean;
}

/** An earlier choice that should be restored. */
type Wanted = Pick<IShoppingBagItem, 'productId'> &
  Partial<Pick<IShoppingBagItem, 'specificationIds' | 'materialIds'>>;

export const partitionNo = ({ no }: ComboPartition) => no || '0';

export const isInStock = ({ skus }: ProductDetailRecord) => skus.some((sku) => sku.is_enable);

/** Whether a delivery can't contain the product. */
export const isLeftOut = (
  { support_takeaway }: ProductDetailRecord,
  { isTakeaway }: Pick<OrderWay, 'isTakeaway'>,
) => isTakeaway && support_takeaway !== 1;

export const hasOptions = ({ skus, specifications }: ProductDetailRecord) =>
  specifications.length > 0 || !!skus[0]?.materials?.length;

export const detailOf = (product: ProductDetailRecord, { isAppointment }: OrderWay) =>
  generateProductDetailData(withGallery(product), isAppointment);

/** Selects or deselects a value if the product allows it. */
function choose(
  detail: ProductDetailData,
  type: AccessoryGroup['type'],
  key: string,
  isWanted: boolean,
  isTakeaway: boolean,
): ProductDetailData {
  for (const group of detail.accessoryList) {
    const value = group.value.find(({ id }) => `${group.id}:${id}` === key);
    if (group.type !== type || !value || value.selected === isWanted || value.invalid) continue;
    const next = accessoryItemActionReGenerateProductDetailData(group, value, detail, isTakeaway);
    return next && typeof next === 'object' ? next : detail;
  }
  return detail;
}

/** Restores the customer's earlier options. Those that no longer exist keep their default. */
function restored(
  detail: ProductDetailData,
  { specificationIds = [], materialIds = [] }: Wanted,
  isTakeaway: boolean,
) {
  let now = detail;
  for (const key of specificationIds) now = choose(now, 'specifications', key, true, isTakeaway);
  // The second round selects values that a default has blocked in the first.
  for (let round = 0; round < 2; round += 1) {
    for (const key of materialIds) now = choose(now, 'materials', key, true, isTakeaway);
    for (const key of generateIds(now.accessoryList).materialIds) {
      if (!materialIds.includes(key)) now = choose(now, 'materials', key, false, isTakeaway);
    }
  }
  return { ...now, imgIndex: null };
}

/**
 * First product of a partition: the earlier choice, or the first one in stock. A delivery gets one
 * for pickup only if there is no other.
 */
function firstChoice({ products }: ComboPartition, way: OrderWay, wanted?: Wanted) {
  const stocked = products.filter(isInStock);
  const suitable = stocked.filter((product) => !isLeftOut(product, way));
  const offered = suitable.length ? suitable : stocked;
  const same = offered.find(({ id }) => id === wanted?.productId);
  const product = same ?? offered[0];
  if (!product) return undefined;
  const detail = detailOf(product, way);
  return same && wanted?.specificationIds ? restored(detail, wanted, way.isTakeaway) : detail;
}

export const firstChoices = (
  partitions: readonly ComboPartition[],
  way: OrderWay,
  wanted: (no: string) => Wanted | undefined,
): ComboChoice =>
  Object.fromEntries(
    partitions.flatMap((partition) => {
      const no = partitionNo(partition);
      const detail = firstChoice(partition, way, wanted(no));
      return detail ? [[no, detail]] : [];
    }),
  );

/** One unit of the combo meal with the chosen products. */
export const comboEntry = (
  combo: ComboDetailReply,
  choice: ComboChoice,
  shop: Parameters<typeof setEntry>[2],
): IComboMealItem => {
  const items = Object.entries(choice).map(([comboMealPartitionNo, detail]) => ({
    ...entryOf(detail, { shopId: shop.id }),
    comboMealPartitionNo,
  }));
  return setEntry(combo, items, shop);
};
