/** Amounts of the department store are in fen, hundredths of a yuan. */
export interface MallGoodsEntry {
  itemNo: string;
  name: string;
  subName?: string;
  thumbnail: string;
  salePrice: number;
  itemStock?: number;
  itemSalesVolume?: number;
  activities?: MallActivity | null;
}

/** Quantity discount. An empty record means that there is none. */
export interface MallActivity {
  activityNo?: string;
  activityName?: string;
  /** From `count` pieces on, the price is multiplied by `discount`. */
  martDiscountActivityRules?: { count: number; discount: number }[];
}

export interface MallListQuery {
  categoryId: string;
  pageSize: number;
  /** Starts at 1. */
  pageNo: number;
  sortField?: 'salesVolume' | 'salePrice';
  sortType?: 'asc' | 'desc';
}

export interface MallCategoryDetail {
  id: number;
  category: string;
  categoryImgUrl: string;
  imgUrl?: string;
  childrenCategory?: MallCategoryDetail[];
}

export interface MallItem {
  wxItem: MallItemRecord;
  skuInfoList: MallSku[];
  skuTreeList: MallOptionGroup[];
  activities?: MallActivity | null;
}

export interface MallItemDetail extends MallItem {
  materialUrls: string[];
  /** Flash sales only, like the fields below. Wait and remainder time are in seconds. */
  activityNo?: string;
  activityWaitTime?: number;
  activityRemainderTime?: number;
  activityDescription?: string;
  activityLabel?: string;
  /** Maximum number of pieces per customer. */
  activityPurchaseLimit?: number;
  /** In yuan. */
  deliveryFee?: number | string;
}

export interface MallItemRecord {
  id: number;
  itemNo: string;
  name: string;
  subName?: string;
  thumbnail: string;
  barcode: string;
  categoryId: number;
  salePrice: number;
  /** Shown struck through if it differs from the sale price. */
  labelPrice?: number;
  memberPrice: number;
  freight?: number;
  itemStock: number;
  itemSalesVolume?: number;
  /** 0: no longer sold. */
  isShelf?: 0 | 1;
  brand?: string;
  placeOfDispatch?: string;
  /** Days until delivery, such as "2-4". */
  daysAfterBuyRange?: string;
  /** HTML */
  describe?: string;
}

export interface MallSku {
  skuId: number;
  /** `itemNo` of the item that the variant belongs to. */
  itemNo: string;
  skuBarcode: string;
  stock: number;
  salePrice: number;
  labelPrice?: number;
  memberPrice: number;
  /** One value of each option group. */
  skuInfoNames: { keyId: number; keyName: string; valId: number; valName: string }[];
}

export interface MallOptionGroup {
  keyId: number;
  keyName: string;
  treeValList: { valId: number; valName: string; imageUrl?: string }[];
}

export interface MallStrategyQuery {
  /** Item numbers. */
  spuList: string[];
  lat?: number;
  lng?: number;
}

/** Whether an item is delivered to a place, at what cost, and how many a customer may buy. */
export interface MallSaleStrategy {
  itemNo: string;
  area?: { cityName?: string; distrctName?: string };
  areaStatus?: boolean;
  /** Pieces that a customer may buy in total, and has already bought. */
  limitSaleNum?: number | null;
  saleNum?: number | null;
  freightFee?: number;
  /** Free from a number of pieces (type 0), from an amount (1), or from both (3). */
  freeShipConfig?: FreeShipping | null;
  /** Price of the first and each further piece (type 0) or kilogram (1). */
  freightConfig?: Freight | null;
}

export interface FreeShipping {
  type?: 0 | 1 | 3;
  freeShipNum?: number;
  freeShipMoney?: number;
}

export interface Freight {
  type?: 0 | 1;
  fristFreight?: number;
  continueFreight?: number;
}
