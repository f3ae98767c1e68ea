import type { DeliveryActivity, MemberActivityRecord } from '../../api/records/activity';
import type { ShopRecord } from '../../api/records/shop';
import { AppConfig } from '../../config/appConfig';
import { minus, times } from '../../utils/decimalMath';
import { originPriceOf } from './prices';
import { isProduct, type TeaBagItem } from './records';

const deliveryActivityOf = (activities: readonly MemberActivityRecord[]) =>
  activities.find(({ type }): boolean => Number(type) === 4) as DeliveryActivity | undefined;

/** What the delivery will cost this customer, as far as the app can tell before the checkout. */
export function estimateDeliveryFee(
  shop: Pick<ShopRecord, 'delivery_fee'>,
  selected: readonly TeaBagItem[],
  activities: readonly MemberActivityRecord[],
  starLevel = 0,
): number {
  const activity = deliveryActivityOf(activities);
  const takesPart =
    activity &&
    (Number(activity.is_all_product) !== 0 ||
      selected
        .filter(isProduct)
        .every(({ productId }) => activity.product_ids?.includes(productId)));
  let fee = Number(shop.delivery_fee) || 0;
  if (takesPart) {
    const { lower_pay, reduce, price } = activity;
    const isReached = lower_pay !== undefined && Number(lower_pay) <= originPriceOf(selected);
    if (isReached) fee = minus(fee, reduce);
    if (price !== undefined) fee = Number(price);
  }
  return Math.max(0, times(fee, AppConfig.deliveryDiscountVip[starLevel]));
}
