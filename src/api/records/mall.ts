/** Amounts of the department store are in fen. */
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

/** Cheaper by the piece; an empty record: there is none. */
export interface MallActivity {
  activityNo?: string;
  activityName?: string;
  /** From `count` pieces on, the price times `discount`. */
  martDiscountActivityRules?: { count: number; discount: number }[];
}

export interface MallListQuery {
  categoryId: string;
  pageSize: number;
  /** From 1. */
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

/** An item and its variants. */
export interface MallItem {
  wxItem: MallItemRecord;
  skuInfoList: MallSku[];
  skuTreeList: MallOptionGroup[];
  activities?: MallActivity | null;
}

export interface MallItemDetail extends MallItem {
  materialUrls: string[];
  /** The rest is known only during a flash sale: first its number, and the seconds to its start and end. */
  activityNo?: string;
  activityWaitTime?: number;
  activityRemainderTime?: number;
  activityDescription?: string;
  activityLabel?: string;
  /** Pieces that one customer may buy. */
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
  /** Struck through where it differs. */
  labelPrice?: number;
  memberPrice: number;
  freight?: number;
  itemStock: number;
  itemSalesVolume?: number;
  /** 0: no longer sold. */
  isShelf?: 0 | 1;
  brand?: string;
  placeOfDispatch?: string;
  /** Days until it arrives, "2-4". */
  daysAfterBuyRange?: string;
  /** HTML */
  describe?: string;
}

export interface MallSku {
  skuId: number;
  /** That of its item. */
  itemNo: string;
  skuBarcode: string;
  stock: number;
  salePrice: number;
  labelPrice?: number;
  memberPrice: number;
  /** One value of each group. */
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

/** Whether an item is delivered to a place, at what freight, and how many a customer may buy. */
export interface MallSaleStrategy {
  itemNo: string;
  /** The place that was judged. */
  area?: { cityName?: string; distrctName?: string };
  areaStatus?: boolean;
  /** Pieces that a customer may buy in all, and has bought. */
  limitSaleNum?: number | null;
  saleNum?: number | null;
  freightFee?: number;
  /** Free from so many pieces (0), such a sum (1), or both (3). */
  freeShipConfig?: FreeShipping | null;
  /** For the first and each further piece (0) or kilogram (1). */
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
