import { listFrom, mapOf, number, orEmpty, recordOf, type Shape, text } from '#/utils/shape';

/** Amounts of the department store are in fen, hundredths of a yuan. */
export interface MallGoodsEntry {
  itemNo: string;
  name: string;
  subName?: string;
  thumbnail: string;
  /** Missing if it is unknown, and then not shown. */
  salePrice?: number;
  /** Missing if it is unknown. */
  itemStock?: number;
  itemSalesVolume?: number;
  activities?: MallActivity | null;
}

/** Quantity discount. An empty record means that there is none. */
export interface MallActivity {
  activityNo?: string;
  activityName?: string;
  /** From `count` pieces on, the price is multiplied by `discount`. */
  martDiscountActivityRules?: DiscountRule[];
}

interface DiscountRule {
  count: number;
  discount: number;
}

const activities = {
  activityNo: '',
  activityName: '',
  martDiscountActivityRules: [
    recordOf<DiscountRule>({ count: 0, discount: 0 }, 'count', 'discount'),
  ] as [Shape<DiscountRule>],
};

export const goodsEntryIn = recordOf<MallGoodsEntry>(
  {
    itemNo: '',
    name: '',
    subName: '',
    thumbnail: '',
    salePrice: number,
    // Null means that the goods are sold out.
    itemStock: (sent) => (sent === null ? 0 : number(sent)),
    itemSalesVolume: 0,
    activities,
  },
  'itemNo',
);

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
  childrenCategory: MallCategoryDetail[];
}

const category = {
  id: 0,
  category: '',
  categoryImgUrl: '',
  imgUrl: text,
  childrenCategory: [(sent: unknown) => sectionIn(sent)] as [Shape<MallCategoryDetail>],
};
const sectionIn = recordOf<MallCategoryDetail>(category, 'id');
export const categoryIn = recordOf<MallCategoryDetail>(category);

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
  isShelf: 0 | 1;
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
  skuInfoNames: MallSkuOption[];
}

interface MallSkuOption {
  keyId: number;
  keyName: string;
  valId: number;
  valName: string;
}

export interface MallOptionGroup {
  keyId: number;
  keyName: string;
  treeValList: MallOptionValue[];
}

interface MallOptionValue {
  valId: number;
  valName: string;
  imageUrl?: string;
}

/** A list price of 0 counts as none. */
const listPrice: Shape<number> = (sent) => number(sent) || undefined;

const variantIn = recordOf<MallSku>(
  {
    skuId: 0,
    itemNo: text,
    skuBarcode: text,
    stock: number,
    salePrice: number,
    labelPrice: listPrice,
    memberPrice: 0,
    skuInfoNames: [
      recordOf<MallSkuOption>({ keyId: 0, keyName: '', valId: 0, valName: '' }, 'keyId', 'valId'),
    ],
  },
  'skuId',
);

const groupIn = recordOf<MallOptionGroup>(
  {
    keyId: 0,
    keyName: '',
    treeValList: [recordOf<MallOptionValue>({ valId: 0, valName: '', imageUrl: text }, 'valId')],
  },
  'keyId',
);

const sentItemIn = recordOf<MallItem>(
  {
    wxItem: recordOf<MallItemRecord>({
      id: 0,
      itemNo: '',
      name: '',
      subName: '',
      thumbnail: '',
      barcode: '',
      categoryId: 0,
      salePrice: number,
      labelPrice: listPrice,
      memberPrice: 0,
      freight: number,
      itemStock: number,
      itemSalesVolume: 0,
      isShelf: 1,
      brand: '',
      placeOfDispatch: '',
      daysAfterBuyRange: '',
      describe: '',
    }),
    skuInfoList: listFrom(variantIn),
    skuTreeList: [groupIn],
    // Missing isn't the same as none: only the page of a product has them.
    activities: recordOf<MallActivity>(activities),
  },
  'wxItem',
  'skuInfoList',
);

/** Variant that is selected at first, in stock if possible; undefined if there are none. */
export const firstVariant = (variants: readonly MallSku[]): MallSku | undefined =>
  variants.find(({ stock }) => stock > 0) ?? variants[0];

/**
 * Variants without a price or a stock get the item's. An item without a price gets that of its first
 * variant, and one without a stock has the pieces of its variants. Anything left without a price is
 * dropped, and so are variants that can't be told apart. An item that has a name but no number gets
 * `askedNo`, the number in the request.
 */
export const itemIn = (sent: unknown, askedNo = ''): MallItem | undefined => {
  const read = sentItemIn(sent);
  const itemNo = read?.wxItem.itemNo || (read?.wxItem.name && askedNo);
  if (!read || !itemNo) return undefined;
  const { wxItem, skuInfoList, skuTreeList } = read;
  const variants = skuInfoList
    .map((sku) => ({
      ...sku,
      itemNo: sku.itemNo || itemNo,
      skuBarcode: sku.skuBarcode || wxItem.barcode,
      salePrice: sku.salePrice || wxItem.salePrice,
      stock: sku.stock ?? wxItem.itemStock ?? 0,
    }))
    .filter((sku) => sku.salePrice !== undefined && sku.skuInfoNames.length >= skuTreeList.length);
  if (skuInfoList.length && !variants.length) return undefined;
  const { salePrice, labelPrice } = wxItem.salePrice ? wxItem : (firstVariant(variants) ?? wxItem);
  if (salePrice === undefined) return undefined;
  const itemStock = wxItem.itemStock ?? variants.reduce((sum, { stock }) => sum + stock, 0);
  return {
    ...read,
    wxItem: { ...wxItem, itemNo, salePrice, labelPrice, itemStock },
    skuInfoList: variants,
  };
};

const detailsIn = recordOf<Omit<MallItemDetail, keyof MallItem>>({
  materialUrls: [''],
  activityNo: '',
  activityWaitTime: 0,
  // A flash sale is over at 0, but goes on if this is missing.
  activityRemainderTime: number,
  activityDescription: '',
  activityLabel: '',
  activityPurchaseLimit: 0,
  deliveryFee: text,
});

/** An item without pictures gets the one from the lists. */
export const itemDetailIn = (sent: unknown, askedNo: string): MallItemDetail | undefined => {
  const item = itemIn(sent, askedNo);
  const details = detailsIn(item);
  if (!item || !details) return undefined;
  const pictures = details.materialUrls.filter(Boolean);
  const { thumbnail } = item.wxItem;
  return {
    ...item,
    ...details,
    materialUrls: pictures.length || !thumbnail ? pictures : [thumbnail],
  };
};

/** Pieces in stock by barcode. */
export const stockIn = orEmpty(mapOf(number));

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

export const strategiesIn = listFrom(
  recordOf<MallSaleStrategy>({
    itemNo: '',
    area: { cityName: '', distrctName: '' },
    areaStatus: true,
    limitSaleNum: number,
    saleNum: number,
    freightFee: 0,
    freeShipConfig: recordOf<FreeShipping>({
      type: number as Shape<0>,
      freeShipNum: 0,
      freeShipMoney: 0,
    }),
    freightConfig: recordOf<Freight>({
      type: number as Shape<0>,
      fristFreight: 0,
      continueFreight: 0,
    }),
  }),
);
