import type { DeliveryAddress } from '#/api/records/address';
import type { MallSaleStrategy, MallStrategyQuery } from '#/api/records/mall';
import type { MallShoppingBagItem } from '../bag/records';

/** Request for the purchase limits of these items, and whether they can be sent to a place. */
export const strategyQuery = (
  goods: readonly { itemNo: string }[],
  place?: Partial<Pick<DeliveryAddress, 'latitude' | 'longitude'>> | null,
): MallStrategyQuery => ({
  spuList: [...new Set(goods.map(({ itemNo }) => itemNo).filter(Boolean))],
  ...(place?.latitude && { lat: Number(place.latitude), lng: Number(place.longitude) }),
});

/** An item of which the customer wants more than they may still buy. */
export type LimitedItem = MallShoppingBagItem & { canSaleNum: number; limitSaleNum: number };

interface Refused {
  outOfArea: MallShoppingBagItem[];
  overLimit: LimitedItem[];
}

/** Adds up the variants of each item, because limits count them together. */
function byItem(goods: readonly MallShoppingBagItem[]) {
  const items = new Map<string, MallShoppingBagItem>();
  for (const item of goods) {
    const same = items.get(item.itemNo);
    items.set(item.itemNo, same ? { ...same, quantity: same.quantity + item.quantity } : item);
  }
  return [...items.values()];
}

/** Goods that can't be sent to the place, or exceed the customer's purchase limit. */
export function refusedGoods(
  goods: readonly MallShoppingBagItem[],
  strategies: readonly MallSaleStrategy[],
): Refused {
  const found: Refused = { outOfArea: [], overLimit: [] };
  for (const item of byItem(goods)) {
    const strategy = strategies.find(({ itemNo }) => itemNo === item.itemNo);
    if (!strategy) continue;
    const { areaStatus, limitSaleNum, saleNum } = strategy;
    if (areaStatus === false) found.outOfArea.push(item);
    // A limit of 0 means that there is none.
    if (!limitSaleNum || typeof saleNum !== 'number') continue;
    const canSaleNum = limitSaleNum - saleNum;
    if (canSaleNum < item.quantity) found.overLimit.push({ ...item, canSaleNum, limitSaleNum });
  }
  return found;
}
