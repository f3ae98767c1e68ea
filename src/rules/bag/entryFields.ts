import { number, type Readings, type Shape } from '#/utils/shape';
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
  redemptionDiscountPrice: -1,
  materialPrice: 0,
};

const common = {
  uniqueId: '',
  quantity: units,
  name: '',
  shopId: 0,
  activityId: -1,
  supportTakeaway: true,
  isJoinQueue: 1,
  productImgUrl: '',
  price: priceFields,
};

export const drinkFields: Readings<IShoppingBagItem> = {
  ...common,
  type: () => 'IShoppingBagItem',
  originUniqueId: '',
  categoryId: 0,
  categoryName: '',
  productId: 0,
  skuId: 0,
  sname: '',
  attributeIds: [''],
  specificationIds: [''],
  materialIds: [''],
  materialIdNames: [''],
  attrs: '',
  isPreMade: 0,
  hasBoxFee: 0,
};

export const setFields: Readings<Omit<IComboMealItem, 'items'>> = {
  ...common,
  type: () => 'IComboMealItem',
  comboMealNo: '',
  activityNo: '',
  userLeftCount: 0,
  noDiscount: false,
  on_sale_time: false,
  start_time: '',
  end_time: '',
};
