import type { MemberActivityRecord } from '#/api/records/activity';
import { type Products, productNow } from './check';
import { productKey } from './keys';
import type { IShoppingBagItem } from './records';

/** Goods of a past order at what they cost now; undefined: the shop hasn't got them. */
export function entryFromOrder(
  item: IShoppingBagItem,
  products: Products,
  activities: readonly MemberActivityRecord[],
  shopId: number,
): IShoppingBagItem | undefined {
  // The key of the same choice on the menu, so that the two are one entry.
  const uniqueId = productKey(item);
  const now = productNow({ ...item, uniqueId, originUniqueId: uniqueId }, products);
  if (!now) return undefined;
  const discountPrice = now.price.originDiscountPrice ?? -1;
  const product = products.find(({ id }) => id === now.productId);
  const activity = activities.find(({ id }) => id === product?.activity_ids?.[0]);
  return {
    ...now,
    shopId,
    price: { ...now.price, discountPrice },
    activityId: (discountPrice >= 0 && activity?.id) || -1,
  };
}
