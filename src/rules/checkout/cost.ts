import type { MemberActivityRecord, OrderActivityRecord } from '#/api/records/activity';
import type { OrderCoupon } from '#/api/records/coupon';
import type { ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';
import { minus } from '#/utils/decimalMath';
import { deliveryActivityOf, getDeliveryFee } from '../bag/deliveryFee';
import { packingFeesOf } from '../bag/prices';
import type { TeaBagItem } from '../bag/records';
import { priceTeaOrder } from './prices';
import { type ChosenSlot, type ModeType, modeType, type ZolveaGoods } from './records';

/** Drinks and sets to be ordered together, and everything that their price depends on. */
export interface DrinksOrder {
  items: readonly TeaBagItem[];
  /** In Japan the way of pickup, elsewhere the mode of the page. */
  mode: ModeType;
  shop: Partial<ShopRecord>;
  /** Whether the customer wants the packing. */
  isPacked: boolean;
  memberActivities: readonly MemberActivityRecord[];
  orderActivities: readonly OrderActivityRecord[];
  starLevel?: number;
  slot?: Pick<ChosenSlot, 'timeValue' | 'deliverFee'>;
  coupons?: readonly OrderCoupon[];
}

export interface OrderCost extends ZolveaGoods {
  /** What packing costs, also if the customer doesn't want it; 0 if there is none. */
  packingFee: number;
  /** What the customer pays for packing. */
  boxFee: number;
  /** Amount that is missing for a delivery. */
  missing: number;
  /** The offer that lowers the delivery fee. */
  deliveryActivityId?: number;
}

/** What an order of drinks costs. The bag, the way to the checkout and the checkout ask here. */
export function costOf(order: DrinksOrder): OrderCost {
  const { items, mode, shop, isPacked, starLevel, slot, coupons = [] } = order;
  const { memberActivities, orderActivities } = order;
  const isDelivered = mode === modeType.TAKEOUT && items.length > 0;
  const packingFee = Math.max(0, packingFeesOf(items, shop.box_fee_vo, isDelivered).boxFee);
  const boxFee = isPacked ? packingFee : 0;
  const feeWith = (activities: DrinksOrder['memberActivities']) =>
    isDelivered ? getDeliveryFee({ shop, items, activities, starLevel, slot }) : 0;
  const deliveryFee = feeWith(memberActivities);
  const priced = priceTeaOrder({
    items,
    mode,
    boxFee,
    deliveryFee,
    coupons,
    activities: orderActivities,
    isJapan: AppConfig.isJapan(shop.country_code),
  });
  const value = minus(priced.totalPrice, deliveryFee);
  const isCheaper = deliveryFee !== feeWith([]);
  return {
    ...priced,
    packingFee,
    boxFee,
    missing: isDelivered ? Math.max(0, minus(shop.min_charge, value)) : 0,
    deliveryActivityId: isCheaper ? deliveryActivityOf(memberActivities)?.id : undefined,
  };
}
