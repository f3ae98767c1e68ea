import type { ShopRecord } from '#/api/records/shop';
import { isProduct, type TeaBagItem } from '../bag/records';
import { type ModeType, modeType } from './records';

/** What the customer must provide or confirm before ordering. */
export type Obstacle =
  | 'noTime'
  | 'noAddress'
  | 'noPhone'
  | 'notDelivered'
  | 'manyShops'
  | 'airport'
  | 'highTrain'
  | 'noMallAddress';

export interface PlannedOrder {
  items: readonly TeaBagItem[];
  selectMode: ModeType;
  /** Whether a time must be chosen, because the shop prepares nothing right now. */
  needsTime: boolean;
  hasTime: boolean;
  hasAddress: boolean;
  phone: string;
  shop: Pick<Partial<ShopRecord>, 'nearby_shop_count'>;
  isAirportShop: boolean;
  isHighTrainShop: boolean;
  hasMallGoods: boolean;
  hasMallAddress: boolean;
}

/** A combo meal can only be delivered if all its products can. */
export const isDelivered = (item: TeaBagItem) =>
  item.supportTakeaway !== false &&
  (isProduct(item) || item.items.every(({ supportTakeaway }) => supportTakeaway !== false));

/** Returns the obstacles in the order in which the customer is asked about them. */
export function obstaclesTo(order: PlannedOrder): Obstacle[] {
  const hasTea = order.items.length > 0;
  const isTakeaway = order.selectMode === modeType.TAKEOUT;
  const found: Record<Obstacle, boolean> = {
    noTime: hasTea && order.needsTime && !order.hasTime,
    noAddress: hasTea && isTakeaway && !order.hasAddress,
    noPhone: hasTea && !isTakeaway && !order.phone.trim(),
    notDelivered: hasTea && isTakeaway && !order.items.every(isDelivered),
    manyShops: hasTea && !isTakeaway && Number(order.shop.nearby_shop_count ?? 0) > 0,
    airport: hasTea && order.isAirportShop,
    highTrain: hasTea && order.isHighTrainShop,
    noMallAddress: order.hasMallGoods && !order.hasMallAddress,
  };
  return (Object.keys(found) as Obstacle[]).filter((obstacle) => found[obstacle]);
}
