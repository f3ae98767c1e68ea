import { movedKey, productKey } from '#/rules/bag/keys';
import type {
  BagItemPrice,
  IComboMealItem,
  IShoppingBagItem,
  OrderedDrink,
  TeaBagItem,
} from '#/rules/bag/records';
import {
  flag,
  listOf,
  mapOf,
  number,
  type Readings,
  recordOf,
  type Shape,
  text,
} from '#/utils/shape';

/*
 * Entries of a group order's bag come from other members' phones, which may have another version of
 * the app. The menu later replaces most fields, so the defaults only matter until then.
 */

const units: Shape<number> = (sent) => {
  const count = number(sent);
  return count && count > 0 && Number.isInteger(count) ? count : undefined;
};
/** Nobody's drink lowers the total of the others. */
const cost: Shape<number> = (sent) => Math.max(0, number(sent) ?? 0);
const amounts = mapOf(number);
const bit: Shape<number> = (sent) => (flag(sent) ? 1 : 0);
const unsent = () => undefined;

const price: Required<Readings<BagItemPrice>> = {
  originPrice: cost,
  discountPrice: -1,
  originDiscountPrice: number,
  redemptionDiscountPrice: -1,
  materialPrice: cost,
  unIncludeTaxPrice: number,
  unIncludeDiscountPrice: number,
  unIncludeTaxRedemptionDiscountPrice: number,
  unIncludeTaxMaterialPrice: cost,
  includeTakeSelfTaxPrice: number,
  takeSelfMaterialPrice: cost,
  taxRate: number,
  takeSelfRate: number,
  feedMaterialPrice: [amounts],
};

const common = {
  uniqueId: '',
  ids: unsent,
  quantity: units,
  name: '',
  shopId: 0,
  activityId: -1,
  supportTakeaway: true,
  isJoinQueue: 1,
  appointable: flag,
  productImgUrl: '',
  price,
  spell_users: unsent,
  uId: unsent,
};

const product: Required<Readings<OrderedDrink>> = {
  ...common,
  type: () => 'IShoppingBagItem',
  originUniqueId: '',
  categoryId: 0,
  categoryName: '',
  productId: 0,
  skuId: 0,
  skuNo: text,
  sname: '',
  attributeIds: () => [],
  specificationIds: [''],
  materialIds: [''],
  materialIdNames: [''],
  attrs: '',
  redemptionNo: text,
  isPreMade: bit,
  hasBoxFee: bit,
  isNowMaking: bit,
  nameImage: text,
  showTrademark: flag,
  supportReverseElection: flag,
  comboMealPartitionNo: text,
  reverseId: amounts,
  addOns: unsent,
};
const productIn = recordOf<IShoppingBagItem>(product, 'uniqueId', 'quantity');
const partIn = recordOf<IShoppingBagItem>({ ...product, quantity: () => 1 });

/** Made from the choice itself, because equal keys would merge it with another member's drinks. */
const ownKey = (item: IShoppingBagItem) =>
  movedKey(item.originUniqueId || item.uniqueId, productKey(item));

/** What can't be read becomes a product that no menu has, so that a set never lacks one unnoticed. */
const partsIn: Shape<IShoppingBagItem[]> = (sent) => {
  const parts = Array.isArray(sent) && sent.length ? sent : [{}];
  return listOf((entry) => {
    const part = partIn(entry) ?? partIn({});
    return part && { ...part, uniqueId: ownKey(part) };
  })(parts);
};

const comboIn = recordOf<IComboMealItem>(
  {
    ...common,
    type: () => 'IComboMealItem',
    comboMealNo: '',
    activityNo: '',
    items: partsIn,
    dealPrice: number,
    userLeftCount: 0,
    noDiscount: false,
    on_sale_time: false,
    start_time: '',
    end_time: '',
    limit_days: unsent,
  } satisfies Required<Readings<IComboMealItem>>,
  'uniqueId',
  'quantity',
);

/** Reads a drink or a set; undefined if it can't be ordered. */
export const bagItemIn: Shape<TeaBagItem> = (sent) => {
  const isSet = (sent as Partial<TeaBagItem> | null)?.type === 'IComboMealItem';
  if (isSet) return comboIn(sent);
  const item = productIn(sent);
  return item && { ...item, originUniqueId: ownKey(item) };
};
