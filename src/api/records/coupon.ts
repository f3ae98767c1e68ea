export interface CouponRecord {
  id: number;
  codeId: string;
  name: string;
  /** What an order must meet. */
  threshold: string;
  /** Why the coupon can't be used. */
  unuse_text?: string;
  discountText: string;
  discountUnit: string;
  /** Where the unit stands: 1 before the value, 0 after it, any other: nowhere. */
  unitIndex?: number;
  period_start: string;
  period_end: string;
  /** Time between two uses; 1: none is asked for. */
  interval_time?: number | string;
  /** 1 in force, 2 used, 3 expired. */
  status: number;
  /** Frozen; a coupon is new only where it is said not to be. */
  lock?: boolean;
  /** 0: can't be used at this time of day. */
  time_gray: number;
  /** 1: the customer hasn't seen it. */
  tab?: number;
  soon_expire?: boolean;
  /** For the order in hand; absent where there is none. */
  usable?: boolean;
  /** 0 to 5. */
  type_num: number;
}

export interface OrderCoupon extends CouponRecord {
  /** What it takes off this order, in yuan. */
  discount: number;
  /** Types that it goes together with. */
  share?: string[];
}

export interface CouponDetail extends CouponRecord {
  /** "100003": for the department store. */
  app_id?: string;
  region?: string;
  /** 1: all shops of the region; names of shops; a text is shown. */
  shop_limit?: number | string | string[];
  /** 1: what `category_limit` says; names of products; a text is shown. */
  product_limit?: number | string | string[];
  /** 0 to 2: which of the standard texts. */
  use_limit: number;
  category_limit?: string;
  price_limit?: string;
  contentText?: string;
  productShow?: string;
  origin_flag?: string;
}

/** What coupons are for: drinks, or goods of the department store. */
export const [teaApp, mallApp] = [100001, 100003] as const;

export interface OrderCouponQuery {
  /** `teaApp` or `mallApp`. */
  appId: number;
  /** 0 pickup, 1 delivery, 2 canteen, 3 self-out. */
  is_take: number;
  items: OrderCouponItem[];
  shop_id: number;
  has_combo_product?: boolean;
  boxFee?: number;
  delivery_fee?: number;
  is_usable?: number;
  page?: number;
}

export interface OrderCouponItem {
  product_id: number;
  /** Yuan, without the toppings. */
  price: number;
  quantity: number;
  /** Drinks. */
  material_ids?: string[];
  attribute_ids?: string[];
  skuNo?: string;
  binds?: { skuId: number; quantity: number; productId?: number; price?: number }[];
  /** Department store. */
  categoryId?: number;
}

/** What a scanned code offers: the same coupon, `count` times. */
export interface QrCouponOffer {
  /** 0 receivable, 4005 gone, 4006 expired, 4007 received already, 4008 nothing to show, any other: refused. */
  errorno: number;
  count?: number;
  name?: string;
  threshold?: string;
  discountText?: string;
  discountUnit?: string;
  period_start?: string;
  period_end?: string;
}

export interface OpenScreenCouponOffer {
  /** 3 receivable, 5 all gone, any other: nothing to show. */
  partake_activity_status?: number;
  activity_no?: string;
  coupon_template_id?: string;
  coupon_name?: string;
  /** 4 shows `discount`, 1 shows `cut`. */
  coupon_type?: number;
  discount?: string;
  cut?: string;
  unit?: string;
  content?: string;
  period_time?: string;
  /** Coupons for each customer. */
  open_screen_coupon_limit?: number;
}

export interface OpenScreenCouponReceipt {
  /** 4 received, 7 all gone, 8 received before. */
  partake_activity_status?: number;
  period_time?: string;
}
