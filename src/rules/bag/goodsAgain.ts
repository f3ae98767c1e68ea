import type { MallItem } from '#/api/records/mall';
import type { MallOrderRecord, OrderRecord } from '#/api/records/order';
import { mallEntry } from './mallEntry';
import { leftToBuy, piecesOf, type SaleLimit } from './mallLimits';
import type { MallShoppingBagItem } from './records';

/** Department-store goods in a past order. */
export interface MallLine {
  itemNo: string;
  skuId: number;
  count: number;
  /** Missing in lists of orders. */
  name?: string;
}

/** Reads orders from the order page as well as from lists, which have different fields. */
export function orderedGoods(order: OrderRecord | MallOrderRecord): MallLine[] {
  if ('orderItemDOList' in order) {
    return order.orderItemDOList.map(({ itemNo, skuId = 0, itemCount, itemName }) => ({
      itemNo,
      skuId: Number(skuId),
      count: itemCount,
      name: itemName,
    }));
  }
  return order.storeItems.map(({ itemId = '0', sku_id = 0, quantity }) => ({
    itemNo: itemId,
    skuId: Number(sku_id),
    count: quantity,
  }));
}

interface Store {
  items: readonly MallItem[];
  limits: Readonly<Record<string, SaleLimit>>;
  bag: readonly MallShoppingBagItem[];
}

interface GoodsAgain {
  /** Pieces that aren't in the bag yet, so that a second tap doesn't add them again. */
  goods: MallShoppingBagItem[];
  /** Goods that are available in smaller numbers. */
  fewer: MallLine[];
  gone: MallLine[];
}

/** Checks which goods of an order are available within the stock and the purchase limits. */
export function goodsAgain(lines: readonly MallLine[], { items, limits, bag }: Store) {
  const again: GoodsAgain = { goods: [], fewer: [], gone: [] };
  for (const line of lines) {
    const item = items.find(({ wxItem }) => wxItem.itemNo === line.itemNo);
    const variants = item?.skuInfoList ?? [];
    const sku = variants.find(({ skuId }) => skuId === line.skuId);
    if (!item || (!sku && variants.length > 0)) {
      again.gone.push(line);
      continue;
    }
    const good = mallEntry(item, sku, line.count, item.activities);
    const named = { ...line, name: good.name };
    const inBag = bag.find(({ uniqueId }) => uniqueId === good.uniqueId)?.quantity ?? 0;
    const ofItem = piecesOf(line.itemNo, [...bag, ...again.goods]);
    const room = Math.min((good.stock ?? 0) - inBag, leftToBuy(limits[line.itemNo]) - ofItem);
    const quantity = Math.max(0, Math.min(line.count - inBag, room));
    if (inBag + quantity === 0) again.gone.push(named);
    else again.goods.push({ ...good, quantity });
    if (inBag + quantity > 0 && inBag + quantity < line.count) again.fewer.push(named);
  }
  return again;
}
