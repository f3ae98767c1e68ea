import { flag, listFrom, listOf, number, orEmpty, recordOf, type Shape, text } from '#/utils/shape';
import { pageFrom } from './page';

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
  /** 1: can be used at this time of day, 0: can't. */
  time_gray?: number;
  /** 1: the customer hasn't seen it. */
  tab?: number;
  soon_expire?: boolean;
  /** Whether it can be used for the current order; missing without an order. */
  usable?: boolean;
  /** 0 to 5. Coupons of types 4 and 5 have the order made first. */
  type_num: number;
}

const face = {
  id: 0,
  codeId: '',
  name: '',
  threshold: '',
  unuse_text: '',
  discountText: '',
  discountUnit: '',
  unitIndex: number,
  period_start: '',
  period_end: '',
  interval_time: text,
  status: 0,
  lock: flag,
  time_gray: number,
  tab: 0,
  soon_expire: false,
  usable: flag,
  type_num: 0,
};

const couponIn = recordOf<CouponRecord>(face, 'id');
export const couponPageIn = pageFrom(couponIn);
export const unusableCouponsIn = listFrom(couponIn);

export interface OrderCoupon extends CouponRecord {
  /** Discount on the current order, in yuan. */
  discount: number;
  /** Types of coupons that it can be combined with; null: it bars none. */
  share?: string[] | null;
}

/** Coupons that have the order made first. Those of type 5 may also reduce the price. */
const priorityTypes = [4, 5];

type Offered = Omit<OrderCoupon, 'discount'> & { discount?: number };

/** Missing means an empty list. Null and other values that aren't lists bar no other coupon. */
const shareIn = (sent: unknown = []) => listOf(text)(sent) ?? null;

const offeredIn = recordOf<Offered>({ ...face, discount: number, share: shareIn }, 'id');

/** A coupon that the customer has chosen. */
export const orderCouponIn = recordOf<OrderCoupon>({ ...face, discount: 0, share: shareIn }, 'id');

/**
 * Priority coupons need no discount, and neither do those of the department store, whose prices the
 * server calculates. Any other coupon without a discount is left out.
 */
export const usableCouponsIn = (appId: number) =>
  listFrom<OrderCoupon>((sent) => {
    const coupon = offeredIn(sent);
    if (!coupon) return undefined;
    const needsNone = appId === mallApp || priorityTypes.includes(coupon.type_num);
    const discount = coupon.discount ?? (needsNone ? 0 : undefined);
    return discount === undefined ? undefined : { ...coupon, discount };
  });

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

/** Limits are sent as a number, a text or a list of names. */
const limit: Shape<number | string | string[]> = (sent) =>
  listOf(text)(sent) ?? number(sent) ?? text(sent);

/** `id` is optional, because the caller already knows it. */
export const couponDetailIn = recordOf<CouponDetail>({
  ...face,
  app_id: '',
  region: '',
  shop_limit: limit,
  product_limit: limit,
  use_limit: 0,
  category_limit: '',
  price_limit: '',
  contentText: '',
  productShow: '',
  origin_flag: '',
});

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

export const qrOfferIn = recordOf<QrCouponOffer>({
  errorno: 0,
  count: 0,
  name: '',
  threshold: '',
  discountText: '',
  discountUnit: '',
  period_start: '',
  period_end: '',
});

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

/** A missing offer is one of which there is nothing to show. */
export const openScreenOfferIn = orEmpty(
  recordOf<OpenScreenCouponOffer>({
    partake_activity_status: 0,
    activity_no: '',
    coupon_template_id: '',
    coupon_name: '',
    coupon_type: 0,
    discount: '',
    cut: '',
    unit: '',
    content: '',
    period_time: '',
    open_screen_coupon_limit: 0,
  }),
);

export interface OpenScreenCouponReceipt {
  /** 4 received, 7 none left, 8 already received. */
  partake_activity_status?: number;
  period_time?: string;
}

export const openScreenReceiptIn = orEmpty(
  recordOf<OpenScreenCouponReceipt>({
    partake_activity_status: 0,
    period_time: '',
  }),
);
