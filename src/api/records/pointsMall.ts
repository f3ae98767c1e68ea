import {
  fieldsOf,
  inAnyCase,
  listFrom,
  listOf,
  mapOf,
  number,
  orEmpty,
  recordOf,
  type Shape,
  text,
} from '#/utils/shape';

/** The server sends ten records at a time. */
export interface PointsMallPage<T> {
  data: T[];
  meta: { pagination: { total_pages: number } };
}

const pageOf = <T>(entry: Shape<T>) =>
  orEmpty(
    recordOf<PointsMallPage<T>>(
      { data: listFrom(entry), meta: { pagination: { total_pages: 1 } } },
      'data',
    ),
  );

/** A gift in the list. The address of its picture is `http_url` followed by `image_url`. */
export interface PointsMallGiftEntry {
  id: number;
  name: string;
  /** Price in points. */
  score: number;
  /** Pieces in stock; missing if unknown. */
  store?: number;
  http_url: string;
  image_url: string;
  /** 1: a coupon or the like, available at once. 2: sent to an address. */
  mall_type: number;
}

const face = { name: '', http_url: '', image_url: '' };

export const giftsIn = pageOf(
  recordOf<PointsMallGiftEntry>(
    { ...face, id: 0, score: 0, store: number, mall_type: 0 },
    'id',
    'score',
  ),
);

export interface GiftChoice {
  name: string;
  value: string;
}

const choiceIn = recordOf<GiftChoice>({ name: '', value: '' }, 'value');
/** The server sends either a list or a record with arbitrary keys. */
const choicesIn: Shape<GiftChoice[]> = (sent) => listOf(choiceIn)(Object.values(sent ?? {}));

/** Outside of the list, the address of a picture is `http_url`, "/" and the name of the picture. */
export interface PointsMallProduct extends PointsMallGiftEntry {
  image_gallery?: string[];
  /** 0: only for paid members. */
  gray_flag?: number;
  /** 0: no options to choose. */
  is_specification?: number;
  /** The keys are ids of option values, joined by ",". An empty list if there are no options. */
  skus?: Record<string, PointsMallSku> | [];
  specification?: GiftOption[];
  /** Limit per member, as text. */
  limitMsg?: string;

  // Only for gifts that are available at once

  type?: string;
  /** 0 amount off, 1 free product, 2 "buy some, get some free", 3 cheaper product, 4 made first. */
  type_num?: number;
  /** 1: valid from the day of the exchange, for `period_day` units of `unit_time`. */
  period_type?: number;
  period_day?: number | string;
  unit_time?: string;
  period_start?: string;
  period_end?: string;
  cut?: string | number;
  enough?: string | number;
  cname?: string;
  buy?: string | number;
  fee?: string | number;
  /** Tenths of the price: 8.5 is 85 %. */
  discount?: string | number;
  /** 1: all products or shops. Otherwise their names. */
  product_limit?: string | number;
  shop_limit?: string | number;
  /** 0 pickup and delivery, 1 pickup, 2 delivery. */
  use_limit?: number;
  content_text?: string;
  remark?: string;

  /** JSON text with `RichNode`s, for gifts that are sent to an address. */
  analytic_remark?: string;
}

export interface PointsMallSku {
  id: number;
  store: number;
  specification: GiftChoice[];
}

export interface GiftOption {
  name: string;
  value: GiftOptionValue[];
}

interface GiftOptionValue {
  id: number;
  value: string;
}

export const giftIn = recordOf<PointsMallProduct>(
  {
    ...face,
    id: 0,
    score: 0,
    store: 0,
    mall_type: 0,
    image_gallery: [''],
    gray_flag: number,
    is_specification: number,
    skus: mapOf(recordOf<PointsMallSku>({ id: 0, store: 0, specification: choicesIn }, 'id')),
    specification: [
      recordOf<GiftOption>({
        name: '',
        value: [recordOf<GiftOptionValue>({ id: 0, value: '' }, 'id')],
      }),
    ],
    type_num: 0,
    period_type: 0,
    use_limit: number,
    limitMsg: text,
    type: text,
    period_day: text,
    unit_time: text,
    period_start: text,
    period_end: text,
    cut: text,
    enough: text,
    cname: text,
    buy: text,
    fee: text,
    discount: number,
    product_limit: text,
    shop_limit: text,
    content_text: text,
    remark: text,
    analytic_remark: text,
  },
  'id',
  'score',
  'mall_type',
);

export interface ExchangeLock {
  /** Local time of the customer's phone: "2026-12-24 12:10:00". */
  expire_at?: string;
}

export const lockIn = inAnyCase(fieldsOf<ExchangeLock>({ expire_at: text }));

export interface ExchangeForm {
  id: number | string;
  /** Only for gifts that are sent to an address. */
  address_id?: number | string;
  sku_id?: number | null;
  origin_from?: 'MINI';
}

/** 3 to be sent, 4 sent, 5 done, 6 cancelled. */
export type GiftOrderStatus = 3 | 4 | 5 | 6;

export interface PointsMallExchangeRecord {
  id: string;
  name: string;
  score?: number;
  exchange_time: string;
  http_url: string;
  image_url: string;
  mall_type: number;
  /** "2026-12-24"; only for gifts that are available at once. */
  period_start?: string;
  period_end?: string;
  /** `GiftOrderStatus` of gifts that are sent to an address. */
  status?: number;
  specifications?: GiftChoice[];
}

export const exchangesIn = pageOf(
  recordOf<PointsMallExchangeRecord>(
    {
      ...face,
      id: '',
      score: number,
      exchange_time: '',
      mall_type: 0,
      period_start: '',
      period_end: '',
      status: 0,
      specifications: choicesIn,
    },
    'id',
  ),
);

export interface PointsMallOrderDetail {
  order: PointsMallExchangeOrder;
  /** Newest first. */
  traces: ParcelTrace[];
}

interface ParcelTrace {
  datetime: string;
  remark: string;
}

export interface PointsMallExchangeOrder {
  no: string;
  name: string;
  http_url: string;
  image_url: string;
  specifications?: GiftChoice[];
  /** `GiftOrderStatus` */
  status: number;
  express: {
    shipper?: string;
    no?: string;
    address?: string;
    name?: string;
    phone?: string;
    createdAt?: string;
  };
}

export const parcelIn = recordOf<PointsMallOrderDetail>({
  order: {
    ...face,
    no: '',
    status: 0,
    specifications: choicesIn,
    express: { shipper: '', no: '', address: '', name: '', phone: '', createdAt: '' },
  },
  traces: [{ datetime: '', remark: '' }],
});
