/** A gift in the list. Its picture is `http_url` and `image_url`, with nothing between them. */
export interface PointsMallGiftEntry {
  id: number;
  name: string;
  /** Points that it costs. */
  score: number;
  /** Pieces there are. */
  store: number;
  http_url: string;
  image_url: string;
  /** 1: it is there at once; 2: it is sent home. */
  mall_type: number;
}

/** What an option of a gift is called, and what was chosen. */
export interface GiftChoice {
  name: string;
  value: string;
}

/** Pictures of everything but the list lie at `http_url`, "/", and their name. */
export interface PointsMallProduct extends PointsMallGiftEntry {
  image_gallery?: string[];
  /** 0: only for the paying members. */
  gray_flag?: number;
  /** 0: nothing can be chosen. */
  is_specification?: number;
  /** By the numbers of their values, joined by ","; an empty list where there are none. */
  skus?: Record<string, PointsMallSku> | [];
  specification?: GiftOption[];
  /** How many a member may have, in words. */
  limitMsg?: string;

  // What is said of a gift that is there at once

  type?: string;
  /** 0 money off, 1 a product, 2 so many for so few, 3 a product for less, 4 made first. */
  type_num?: number;
  /** 1: from the day of the exchange, `period_day` of `unit_time` long. */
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
  /** Tenths of the price. */
  discount?: string | number;
  /** 1: all of them; else their names. */
  product_limit?: string | number;
  shop_limit?: string | number;
  /** 0 pickup and delivery, 1 pickup, 2 delivery. */
  use_limit?: number;
  content_text?: string;
  remark?: string;

  /** Of any other gift: a JSON text with `RichNode`s. */
  analytic_remark?: string;
}

export interface PointsMallSku {
  id: number;
  store: number;
  /** Under whatever keys. */
  specification: GiftChoice[] | Record<string, GiftChoice>;
}

export interface GiftOption {
  name: string;
  value: { id: number; value: string }[];
}

export interface ExchangeLock {
  /** By the clock of the customer's phone: "2026-12-24 12:10:00". */
  expire_at?: string;
}

export interface ExchangeForm {
  id: number | string;
  /** Of what is sent home. */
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
  /** Of what is there at once: "2026-12-24". */
  period_start?: string;
  period_end?: string;
  /** `GiftOrderStatus` of what is sent home. */
  status?: number;
  specifications?: GiftChoice[];
}

export interface PointsMallOrderDetail {
  order?: PointsMallExchangeOrder;
  /** The newest first. */
  traces?: { datetime: string; remark: string }[];
}

export interface PointsMallExchangeOrder {
  no: string;
  name: string;
  http_url: string;
  image_url: string;
  specifications?: GiftChoice[] | Record<string, GiftChoice>;
  /** `GiftOrderStatus` */
  status: number;
  express?: {
    shipper?: string;
    no?: string;
    address?: string;
    name?: string;
    phone?: string;
    createdAt?: string;
  };
}
