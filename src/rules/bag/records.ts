import type { MallActivity, MallSku } from '#/api/records/mall';
import type { Weekday } from '#/api/records/shop';

/**
 * Prices of one unit in the shop's currency. -1 in discount and redemption fields means none.
 * Fields with `unIncludeTax` are without tax, as Japanese shops display and add them up.
 */
export interface BagItemPrice {
  /** Includes the toppings, like the discounted prices below. */
  originPrice: number;
  discountPrice: number;
  /** Member price, also kept while the unit doesn't get the discount. */
  originDiscountPrice?: number;
  redemptionDiscountPrice: number;
  materialPrice: number;
  unIncludeTaxPrice?: number;
  unIncludeDiscountPrice?: number;
  unIncludeTaxRedemptionDiscountPrice?: number;
  unIncludeTaxMaterialPrice?: number;
  includeTakeSelfTaxPrice?: number;
  takeSelfMaterialPrice?: number;
  /** Tax rates as fractions, for drinks in the shop and for takeaway. */
  taxRate?: number;
  takeSelfRate?: number;
  /** Prices of the add-ons in the drink, by SKU. */
  feedMaterialPrice?: Record<string, number>[];
}

interface BagItem {
  /** Identifies the choice, see `keys.ts`. */
  uniqueId: string;
  /** See `Units`. */
  ids?: readonly string[];
  quantity: number;
  name: string;
  /** Shop that the prices are from; 0 if there is none. */
  shopId: number;
  /** Member discount that the price includes; -1 for none. */
  activityId: number;
  supportTakeaway: boolean;
  /** 1 if its preparation takes a place in the shop's queue. */
  isJoinQueue: number;
  /** Whether it can be ordered while the shop only takes orders for later. */
  appointable?: boolean;
  productImgUrl: string;
  /** Units by the user id of the group-order member who added them. */
  spell_users?: Record<string, number>;
}

export interface IShoppingBagItem extends BagItem {
  type: 'IShoppingBagItem';
  /** `uniqueId` without the mark of a discount. */
  originUniqueId: string;
  categoryId: number;
  categoryName: string;
  productId: number;
  skuId: number;
  skuNo?: string;
  /** Name of the SKU, which identifies the product if its id has changed. */
  sname: string;
  /** Always empty, but the key has a field for it. */
  attributeIds: string[];
  /** Specifications and materials have the format "groupId:valueId". */
  specificationIds: string[];
  materialIds: string[];
  /** "groupId:name" of each material, for analytics. */
  materialIdNames: string[];
  /** The chosen options as text. */
  attrs: string;
  price: BagItemPrice;
  /** Number of the redemption that lowers the price in combination with other products. */
  redemptionNo?: string;
  /** 1 if it needs no preparation. */
  isPreMade: number;
  hasBoxFee: number;
  /** 0 if it isn't made to order, so that the stock is limited. */
  isNowMaking?: number;
  nameImage?: string;
  showTrademark?: boolean;
  /** Whether it is an add-on that can be put into a drink. */
  supportReverseElection?: boolean;
  /** Only set for products in a combo meal. */
  comboMealPartitionNo?: string;
  /** Product ids of the add-ons in the drink, by SKU. */
  reverseId?: Record<string, number>;
  /** Id of the group-order member who adds the product. */
  uId?: number | string;
}

/** A drink of a past order. Such orders only know the names of the add-ons in it. */
export interface OrderedDrink extends IShoppingBagItem {
  addOns?: { name: string; quantity: number }[];
}

export interface IComboMealItem extends BagItem {
  type: 'IComboMealItem';
  comboMealNo: string;
  activityNo: string;
  /** A `discountPrice` of -1 marks a unit at the full price. */
  price: BagItemPrice;
  /** One product for each partition of the combo meal. */
  items: IShoppingBagItem[];
  /** Reduced price, also kept while the unit is sold at the full price; -1 if there is none. */
  dealPrice?: number;
  /** Number of units that the customer can still buy at the reduced price. */
  userLeftCount: number;
  noDiscount: boolean;
  on_sale_time: boolean;
  start_time: string;
  end_time: string;
  limit_days?: Weekday[];
  uId?: number | string;
}

export type TeaBagItem = IShoppingBagItem | IComboMealItem;

/** Department-store goods. All amounts are in fen. */
export interface MallShoppingBagItem {
  type: 'MallShoppingBagItem';
  /** "category-item", or "category-item-sku" for items with variants. */
  uniqueId: string;
  /** See `Units`. */
  ids?: readonly string[];
  quantity: number;
  id: number;
  /** Number of the variant, if there are any. */
  itemNo: string;
  /** Number of the item that `itemNo` is a variant of. */
  mainItemNo?: string;
  name: string;
  thumbnail: string;
  /** The chosen variant as text. */
  attrs: string;
  categoryId: number;
  /** Prices of the item; those of `sku` take precedence. */
  salePrice: number;
  memberPrice: number;
  sku?: MallSku;
  /** Number of available pieces when last checked. */
  stock?: number;
  barcode: string;
  freight?: number;
  activities?: MallActivity | null;
  /** Empty if there is no activity. */
  mallActivityId?: string;
  /** Purchase limit that was reached; only set for goods that can't be bought any more. */
  limitSaleNum?: number;
}

/** An entry selected for the checkout. Keys without an entry have no effect. */
export interface BagSelection {
  type: 'zolvea' | 'mallFusion';
  uniqueId: string;
}

/** A product that other products in the bag make cheaper. */
export interface RedemptionOffer {
  categoryId: number | string;
  productId: number | string;
  activityNo: string;
  /** Price factor, like "0.8". */
  discountValue: string;
}

export const isProduct = (item: { type: string }): item is IShoppingBagItem =>
  item.type === 'IShoppingBagItem';
export const isCombo = (item: { type: string }): item is IComboMealItem =>
  item.type === 'IComboMealItem';

/** Whether the shop prepares the product only once it is ordered. */
export const isMadeFresh = (item: { type: string }) => isProduct(item) && item.isPreMade !== 1;

export const isRedeemed = ({ redemptionNo, price }: IShoppingBagItem) =>
  !!redemptionNo && price.redemptionDiscountPrice >= 0;
