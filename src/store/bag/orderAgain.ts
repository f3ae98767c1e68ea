import type { MemberActivityRecord } from '../../api/records/activity';
import { plus } from '../../utils/decimalMath';
import type { MenuProductRow } from '../menu/menuData';
import { isDiscounted } from './check';
import { productKey } from './keys';
import type { IShoppingBagItem } from './records';

/** Goods of a past order at what they cost now; undefined: the shop hasn't got them. */
export function entryFromOrder(
  item: IShoppingBagItem,
  products: readonly MenuProductRow[],
  activities: readonly MemberActivityRecord[],
  shopId: number,
): IShoppingBagItem | undefined {
  const product = products.find(({ id }) => id === item.productId);
  const sku = product?.skus.find(({ id }) => id === item.skuId);
  if (!product || !sku || !(sku.is_enable ?? true)) return undefined;

  const { materialPrice } = item.price;
  const isCheaper = isDiscounted(sku.discount_price);
  const discountPrice = isCheaper ? plus(sku.discount_price, materialPrice) : -1;
  const activity = activities.find(({ id }) => id === product.activity_ids[0]);
  // The key of the same choice on the menu, so that the two are one entry.
  const uniqueId = productKey(item);
  return {
    ...item,
    uniqueId,
    originUniqueId: uniqueId,
    shopId,
    skuNo: sku.no ?? '',
    supportTakeaway: product.support_takeaway === 1,
    categoryName: product.category_name ?? '',
    price: {
      ...item.price,
      originPrice: plus(sku.price, materialPrice),
      discountPrice,
      originDiscountPrice: discountPrice,
    },
    activityId: (isCheaper && activity?.id) || -1,
    isPreMade: Number(product.is_premade),
    hasBoxFee: Number(product.has_box_fee) || 0,
    isJoinQueue: Number(sku.is_join_queue ?? 1),
    appointable: sku.appointable ?? false,
    isNowMaking: sku.is_now_making ?? false,
  };
}
