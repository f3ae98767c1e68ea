export interface CouponRecord {
  id: number;
  codeId: string;
  name: string;
  /** Condition that an order must meet, as text. */
  threshold: string;
  /** Why the coupon can't be used. */
  unuse_text?: string;
  discountText: string;
  discountUnit: string;
  /** Position of the unit: 1 before the value, 0 after it, otherwise hidden. */
  unitIndex?: number;
  period_start: string;
  period_end: string;
  /** Hours in which the coupon is valid, as text; 1: always. */
  interval_time?: number | string;
  /** 1 valid, 2 used, 3 expired. */
  status: number;
  /** Locked. Only coupons with an explicit `false` are marked as new. */
  lock?: boolean;
  /** 0: can't be used at this time of day. */
  time_gray: number;
  /** 1: the customer hasn't seen it. */
  tab?: number;
  soon_expire?: boolean;
  /** Whether it can be used for the current order; missing without an order. */
  usable?: boolean;
  /** 0 to 5. Coupons of types 4 and 5 have the order made first. */
  type_num: number;
}

export interface OrderCoupon extends CouponRecord {
  /** Discount on the current order, in yuan. */
  discount: number;
  /** Types of coupons that it can be combined with; null: it bars none. */
  share?: string[] | null;
}

export interface CouponDetail extends CouponRecord {
  /** "100003": for the department store. */
  app_id?: string;
  region?: string;
  /** 1: all shops of the region. Otherwise names of shops, or a text to show. */
  shop_limit?: number | string | string[];
  /** 1: see `category_limit`. Otherwise names of products, or a text to show. */
  product_limit?: number | string | string[];
  /** 0 to 2 select one of the standard texts. */
  use_limit: number;
  category_limit?: string;
  price_limit?: string;
  contentText?: string;
  productShow?: string;
  origin_flag?: string;
}

/** Ids that tell coupons for drinks from those for the department store. */
export const [teaApp, mallApp] = [100001, 100003] as const;

export interface OrderCouponQuery {
  /** `teaApp` or `mallApp`. */
  appId: number;
  /** 0 pickup, 1 delivery, 2 eat in, 3 take away. */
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
  /** In yuan, without toppings. */
  price: number;
  quantity: number;
  /** The next four fields are for drinks only. */
  material_ids?: string[];
  attribute_ids?: string[];
  skuNo?: string;
  binds?: { skuId: number; quantity: number; productId?: number; price?: number }[];
  /** For department store goods only. */
  categoryId?: number;
}

/** Offer of a scanned code: the same coupon, `count` times. */
export interface QrCouponOffer {
  /** 0 available, 4005 none left, 4006 expired, 4007 already received, 4008 no such offer. */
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
  /** 3 available, 5 none left; others: nothing to show. */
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
  open_screen_coupon_limit?: number;
}

export interface OpenScreenCouponReceipt {
  /** 4 received, 7 none left, 8 already received. */
  partake_activity_status?: number;
  period_time?: string;
}
