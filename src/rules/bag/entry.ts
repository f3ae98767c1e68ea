import type { MemberActivityRecord } from '#/api/records/activity';
import { placeholderPicture } from '../menu/menuData';
import { generateIds, type ProductDetailData, skuOf } from '../menu/productDetail';
import { productKey } from './keys';
import type { IShoppingBagItem } from './records';

/** Number of the redemption that the sheet was opened with. */
export const redemptionOf = ({ redemption_no, price }: ProductDetailData) =>
  redemption_no && price.redemptionDiscountPrice >= 0 ? redemption_no : undefined;

export function entryOf(
  detail: ProductDetailData,
  { quantity, shopId = 0 }: { quantity: number; shopId?: number },
  activities: readonly MemberActivityRecord[] = [],
): IShoppingBagItem {
  const ids = generateIds(detail.accessoryList);
  const sku = skuOf(detail.skusData, ids.specificationIds);
  const { price, categoryId, productId } = detail;
  const isDiscounted = price.discountPrice >= 0;
  const activity = activities.find(({ id }) => isDiscounted && id === detail.activity_ids[0]);
  const uniqueId = productKey({ categoryId, productId, ...ids }, redemptionOf(detail));
  return {
    type: 'IShoppingBagItem',
    uniqueId,
    originUniqueId: uniqueId,
    quantity,
    shopId,
    categoryId,
    categoryName: detail.categoryName,
    productId,
    name: detail.name,
    nameImage: detail.nameImage,
    showTrademark: detail.showTrademark,
    productImgUrl: detail.imageURL || placeholderPicture,
    ...ids,
    attrs: detail.attributeStr,
    skuId: sku?.id ?? -1,
    skuNo: sku?.no ?? '',
    sname: sku?.name ?? '',
    isJoinQueue: sku?.is_join_queue ?? 1,
    isNowMaking: sku?.is_now_making ?? 1,
    price: { ...price, originDiscountPrice: price.discountPrice },
    activityId: activity?.id ?? -1,
    redemptionNo: detail.redemption_no,
    isPreMade: detail.isPreMade,
    hasBoxFee: detail.hasBoxFee,
    supportTakeaway: detail.supportTakeaway,
    supportReverseElection: detail.supportReverseElection,
    appointable: detail.appointable,
  };
}
