import type { MallActivity, MallSku } from '#/api/records/mall';
import type { Weekday } from '#/api/records/shop';

/**
 * Prices of one unit in the shop's currency. -1 in the discount and redemption fields: there is none.
 * The `unIncludeTax…` fields are the same without tax, which Japanese shops show and sum.
 */
export interface BagItemPrice {
  /** With the materials, like the discounted ones below. */
  originPrice: number;
  discountPrice: number;
  /** What `discountPrice` goes back to whenever the discounts are shared out anew. */
  originDiscountPrice?: number;
  redemptionDiscountPrice: number;
  materialPrice: number;
  unIncludeTaxPrice?: number;
  unIncludeDiscountPrice?: number;
  unIncludeTaxRedemptionDiscountPrice?: number;
  unIncludeTaxMaterialPrice?: number;
  /** With the tax of what is taken away. */
  includeTakeSelfTaxPrice?: number;
  takeSelfMaterialPrice?: number;
  /** Fractions: eaten in the shop, and taken away. */
  taxRate?: number;
  takeSelfRate?: number;
  /** Add-ons that were put into the drink: the SKU of each with its amount. */
  feedMaterialPrice?: Record<string, number>[];
}

interface BagItem {
  /** Key of the choice, see `keys.ts`. */
  uniqueId: string;
  quantity: number;
  name: string;
  /** The shop in which it was added; 0: none. */
  shopId: number;
  /** The member discount whose price it gets; -1: none. */
  activityId: number;
  supportTakeaway: boolean;
  /** 1: its making takes a place in the queue. */
  isJoinQueue: number;
  /** It can be ordered while the shop takes orders for later only. */
  appointable?: boolean;
  productImgUrl: string;
  /** In a group order: units by the user id of the member who added them. */
  spell_users?: Record<string, number>;
}

/** A product as the customer wants it. */
export interface IShoppingBagItem extends BagItem {
  type: 'IShoppingBagItem';
  /** The key without the mark of a discount. */
  originUniqueId: string;
  categoryId: number;
  categoryName: string;
  productId: number;
  skuId: number;
  skuNo?: string;
  /** Name of the SKU: finds the product again when its id has changed. */
  sname: string;
  /** Always empty; the key keeps a place for them. */
  attributeIds: string[];
  /** "groupId:valueId" */
  specificationIds: string[];
  materialIds: string[];
  /** "groupId:name" of each material, for the reports. */
  materialIdNames: string[];
  /** The choice in words. */
  attrs: string;
  price: BagItemPrice;
  /** The activity that sells it cheaper along with other goods. */
  redemptionNo?: string;
  /** 1: it needs no making. */
  isPreMade: number;
  hasBoxFee: number;
  /** 0: it isn't made for the order, so there are only so many. */
  isNowMaking?: number;
  nameImage?: string;
  showTrademark?: boolean;
  /** An add-on that can go into another drink. */
  supportReverseElection?: boolean;
  /** Of a part of a combo meal. */
  comboMealPartitionNo?: string;
  /** Add-ons that were put into it: SKU to product. */
  reverseId?: Record<string, number>;
  /** The member of the group order who adds it. */
  uId?: number | string;
}

export interface IComboMealItem extends BagItem {
  type: 'IComboMealItem';
  comboMealNo: string;
  activityNo: string;
  /** A `discountPrice` of -1 marks a unit at the full price. */
  price: BagItemPrice;
  /** One product of each partition. */
  items: IShoppingBagItem[];
  /** How many more the customer gets at the lower price. */
  userLeftCount: number;
  noDiscount: boolean;
  on_sale_time: boolean;
  start_time: string;
  end_time: string;
  limit_days?: Weekday[];
  uId?: number | string;
}

export type TeaBagItem = IShoppingBagItem | IComboMealItem;

/** Goods of the department store; amounts in fen. */
export interface MallShoppingBagItem {
  type: 'MallShoppingBagItem';
  /** "category-item", and "-sku" where there is one. */
  uniqueId: string;
  quantity: number;
  id: number;
  itemNo: string;
  name: string;
  thumbnail: string;
  /** The variant in words. */
  attrs: string;
  categoryId: number;
  /** Of the item; those of `sku` come first. */
  salePrice: number;
  memberPrice: number;
  sku?: MallSku;
  /** Pieces there were when it was added. */
  stock?: number;
  barcode: string;
  freight?: number;
  activities?: MallActivity | null;
  /** Empty: it belongs to no activity. */
  mallActivityId?: string;
  /** Only of goods that can't be bought any more: the limit that was reached. */
  limitSaleNum?: number;
}

/** What goes to the checkout. One that matches no entry changes nothing. */
export interface BagSelection {
  type: 'zolvea' | 'mallFusion';
  uniqueId: string;
}

/** Goods that other goods in the bag make cheaper. */
export interface RedemptionOffer {
  categoryId: number | string;
  productId: number | string;
  activityNo: string;
  /** Factor of the price, "0.8". */
  discountValue: string;
}

export const isProduct = (item: { type: string }): item is IShoppingBagItem =>
  item.type === 'IShoppingBagItem';
export const isCombo = (item: { type: string }): item is IComboMealItem =>
  item.type === 'IComboMealItem';

/** It is in the bag at the price of a redemption. */
export const isRedeemed = ({ redemptionNo, price }: IShoppingBagItem) =>
  !!redemptionNo && price.redemptionDiscountPrice >= 0;
