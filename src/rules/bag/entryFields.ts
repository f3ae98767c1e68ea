import { asIs, flag, listOf, mapOf, number, type Readings, type Shape, text } from '#/utils/shape';
import type { BagItemPrice, IComboMealItem, IShoppingBagItem } from './records';

/*
 * How to read the bag's entries that another version of the app has written: those from before an
 * update, and those on other phones in a group order. Missing fields get these values until the
 * menu replaces them.
 */

const units: Shape<number> = (written) => {
  const count = number(written);
  return count && count > 0 && Number.isInteger(count) ? count : undefined;
};

export const priceFields: Readings<BagItemPrice> = {
  originPrice: 0,
  discountPrice: -1,
  originDiscountPrice: number,
  redemptionDiscountPrice: -1,
  materialPrice: 0,
  unIncludeTaxPrice: number,
  unIncludeDiscountPrice: number,
  unIncludeTaxRedemptionDiscountPrice: number,
  unIncludeTaxMaterialPrice: number,
  includeTakeSelfTaxPrice: number,
  takeSelfMaterialPrice: number,
  taxRate: number,
  takeSelfRate: number,
  feedMaterialPrice: listOf(mapOf(number)),
};

const common = {
  uniqueId: '',
  ids: listOf(text),
  quantity: units,
  name: '',
  shopId: 0,
  activityId: -1,
  supportTakeaway: true,
  isJoinQueue: 1,
  appointable: flag,
  productImgUrl: '',
  price: priceFields,
  spell_users: mapOf(number),
  uId: asIs,
};

export const drinkFields: Readings<IShoppingBagItem> = {
  ...common,
  type: () => 'IShoppingBagItem',
  originUniqueId: '',
  categoryId: 0,
  categoryName: '',
  productId: 0,
  skuId: 0,
  skuNo: text,
  sname: '',
  attributeIds: [''],
  specificationIds: [''],
  materialIds: [''],
  materialIdNames: [''],
  attrs: '',
  redemptionNo: text,
  isPreMade: 0,
  hasBoxFee: 0,
  isNowMaking: number,
  nameImage: text,
  showTrademark: flag,
  supportReverseElection: flag,
  comboMealPartitionNo: text,
  reverseId: mapOf(number),
};

export const setFields: Readings<Omit<IComboMealItem, 'items'>> = {
  ...common,
  type: () => 'IComboMealItem',
  comboMealNo: '',
  activityNo: '',
  dealPrice: number,
  userLeftCount: 0,
  noDiscount: false,
  on_sale_time: false,
  start_time: '',
  end_time: '',
  limit_days: listOf(number) as Shape<never>,
};
