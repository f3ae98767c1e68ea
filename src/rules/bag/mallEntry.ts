import type { MallActivity, MallItem, MallItemRecord, MallSku } from '#/api/records/mall';
import { pictureOfVariant } from './mallVariants';
import type { MallShoppingBagItem } from './records';

export const mallKey = ({ categoryId, id, itemNo }: MallItemRecord, sku?: MallSku) =>
  [categoryId, id || itemNo, ...(sku ? [sku.skuId] : [])].join('-');

export function mallEntry(
  { wxItem, skuTreeList }: Pick<MallItem, 'wxItem' | 'skuTreeList'>,
  sku: MallSku | undefined,
  quantity: number,
  activities?: MallActivity | null,
): MallShoppingBagItem {
  return {
    type: 'MallShoppingBagItem',
    uniqueId: mallKey(wxItem, sku),
    id: wxItem.id,
    categoryId: wxItem.categoryId,
    itemNo: sku?.itemNo ?? wxItem.itemNo,
    ...(sku && { mainItemNo: wxItem.itemNo }),
    name: wxItem.name,
    thumbnail: pictureOfVariant(sku, skuTreeList) ?? wxItem.thumbnail,
    salePrice: wxItem.salePrice,
    memberPrice: wxItem.memberPrice,
    freight: wxItem.freight ?? 1,
    quantity,
    stock: sku?.stock ?? wxItem.itemStock,
    barcode: sku?.skuBarcode ?? wxItem.barcode,
    attrs: (sku?.skuInfoNames ?? [])
      .map(({ keyName, valName }) => `${keyName}:${valName} `)
      .join(''),
    sku,
    ...(activities !== undefined && {
      activities,
      mallActivityId: activities?.activityNo ?? '',
    }),
  };
}

/** Number of the item, by which the server finds it with all its variants. */
export const itemNoOf = (entry: Pick<MallShoppingBagItem, 'itemNo' | 'mainItemNo'>) =>
  entry.mainItemNo ?? entry.itemNo;

/** The entry with current data; undefined if it is no longer sold. */
export function entryNow(
  entry: MallShoppingBagItem,
  items: readonly MallItem[],
  /** Whether goods that can't be looked up stay. */
  keepsUnknown = false,
): MallShoppingBagItem | undefined {
  const item = items.find(({ wxItem }) => wxItem.itemNo === itemNoOf(entry));
  // Earlier versions stored only the variant's number, by which the server finds no item.
  if (keepsUnknown && !item && entry.sku && !entry.mainItemNo) return entry;
  const variants = item?.skuInfoList ?? [];
  const sku = variants.find(({ skuId }) => skuId === entry.sku?.skuId);
  if (!item || (!sku && (entry.sku || variants.length))) return undefined;
  const now = mallEntry(item, sku, entry.quantity, item.activities);
  return { ...entry, ...now, uniqueId: entry.uniqueId };
}

/** Adds goods to a list. Equal ones are merged, at their current price. */
export function withGoods(
  bag: readonly MallShoppingBagItem[],
  added: readonly MallShoppingBagItem[],
): MallShoppingBagItem[] {
  const goods = [...bag];
  for (const item of added) {
    const index = goods.findIndex(({ uniqueId }) => uniqueId === item.uniqueId);
    const old = goods[index];
    if (old) goods[index] = { ...old, ...item, quantity: old.quantity + item.quantity };
    else goods.push(item);
  }
  return goods;
}
