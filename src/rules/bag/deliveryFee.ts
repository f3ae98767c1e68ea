/*
 * Works out what delivery of an order costs. The fee of the chosen time or of the shop comes
 * first, then a delivery activity may lower or replace it, and the share for the customer's level
 * is applied last, before rounding.
 */
import { toCoins } from '#/adapter/money';
import type { DeliveryActivity, MemberActivityRecord } from '#/api/records/activity';
import type { PickupSlot } from '#/api/records/checkout';
import type { Amount } from '#/api/records/order';
import type { ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';
import { minus, times } from '#/utils/decimalMath';
import { originPriceOf } from './prices';
import { isProduct, type TeaBagItem } from './records';

export interface DeliveredOrder {
  shop: Partial<Pick<ShopRecord, 'delivery_fee' | 'currency'>>;
  items: readonly TeaBagItem[];
  activities: readonly MemberActivityRecord[];
  starLevel?: number;
  /** Chosen delivery time; some times have their own fee. */
  slot?: Pick<PickupSlot, 'timeValue' | 'deliverFee'>;
}

/**
 * The type may be a number or a numeric string. If several activities match, the first one counts.
 */
export const deliveryActivityOf = (activities: readonly MemberActivityRecord[]) =>
  activities.find(({ type }): boolean => Number(type) === 4) as DeliveryActivity | undefined;

/** Empty amounts count as missing. */
const isGiven = (amount: Amount | undefined | null) => `${amount ?? ''}`.trim() !== '';

/** Activities for certain products never include combo meals. */
const takesPart = (items: readonly TeaBagItem[], activity: DeliveryActivity) =>
  Number(activity.is_all_product) !== 0 ||
  items.every((item) => isProduct(item) && activity.product_ids?.includes(item.productId));

export function getDeliveryFee({ shop, items, activities, starLevel = 0, slot }: DeliveredOrder) {
  // Without a time the slot's fee is ignored, even 0; with one, a fee of 0 makes delivery free.
  const slotFee = slot?.timeValue ? slot.deliverFee : undefined;
  let fee = Number(slotFee ?? shop.delivery_fee) || 0;
  const activity = deliveryActivityOf(activities);
  if (activity && takesPart(items, activity)) {
    const { lower_pay, reduce, price } = activity;
    const isReached =
      isGiven(lower_pay) && Number(lower_pay) <= originPriceOf(items.filter(isProduct));
    // This may go below zero; the result is raised to 0 at the end.
    if (isReached) fee = minus(fee, reduce);
    // The fixed price applies even if `lower_pay` isn't reached. An empty one must be skipped, as
    // `Number('')` would make delivery free.
    if (isGiven(price)) fee = Number(price);
  }
  const share = AppConfig.deliveryDiscountVip[starLevel];
  return Math.max(0, toCoins(times(fee, share), shop.currency));
}
