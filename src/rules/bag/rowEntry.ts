import type { MemberActivityRecord } from '#/api/records/activity';
import type { MenuProductRow } from '../menu/menuData';
import { isDiscounted } from './check';
import { productKey } from './keys';
import type { BagItemPrice, IShoppingBagItem } from './records';

interface Place {
  categoryId: number;
  categoryName: string;
  shopId?: number;
}

/** Prices of one unit without options. For a combo meal, this is the lowest possible price. */
export const rowPrices = (row: MenuProductRow): BagItemPrice => ({
  originPrice: Number.parseFloat(row.price),
  discountPrice: isDiscounted(row.discount_price) ? Number(row.discount_price) : -1,
  // Combo meals only have a price with tax.
  unIncludeTaxPrice: Number(row.un_include_tax_price) || undefined,
  unIncludeDiscountPrice: Number(row.un_include_discount_price),
  materialPrice: 0,
  unIncludeTaxMaterialPrice: 0,
  takeSelfMaterialPrice: 0,
  redemptionDiscountPrice: -1,
  unIncludeTaxRedemptionDiscountPrice: -1,
  taxRate: row.tax_rate,
  takeSelfRate: row.take_self_rate,
  includeTakeSelfTaxPrice: Number(row.include_take_self_tax_price),
});

/** One unit of a product without options, as the menu's row adds it to the bag. */
export function rowEntry(
  row: MenuProductRow,
  { categoryId, categoryName, shopId = 0 }: Place,
  activities: readonly MemberActivityRecord[] = [],
): IShoppingBagItem {
  const [sku] = row.skus;
  const prices = rowPrices(row);
  const activity =
    prices.discountPrice >= 0
      ? activities.find(({ id }) => id === (row.activity_ids[0] ?? 0))
      : undefined;
  const discountPrice = activity ? prices.discountPrice : -1;
  const uniqueId = productKey({ categoryId, productId: row.id });
  return {
    type: 'IShoppingBagItem',
    uniqueId,
    originUniqueId: uniqueId,
    quantity: 1,
    shopId,
    categoryId,
    categoryName,
    productId: row.id,
    name: row.name,
    nameImage: row.name_image,
    showTrademark: row.show_trademark,
    productImgUrl: row.img_url,
    attributeIds: [],
    specificationIds: [],
    materialIds: [],
    materialIdNames: [],
    attrs: '',
    skuId: sku?.id ?? 0,
    skuNo: sku?.no,
    sname: sku?.name || row.name,
    isJoinQueue: sku?.is_join_queue ?? 1,
    isNowMaking: sku?.is_now_making ?? 1,
    activityId: activity?.id ?? -1,
    isPreMade: Number(row.is_premade),
    hasBoxFee: Number(row.has_box_fee) || 0,
    supportTakeaway: row.support_takeaway === 1,
    appointable: row.is_appointment,
    price: { ...prices, discountPrice, originDiscountPrice: discountPrice },
  };
}
