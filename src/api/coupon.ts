import { flag, listFrom, listOf, number, recordOf, type Shape, text } from '#/utils/shape';
import { apiPath, httpGet, httpPost, readAs } from './client';
import {
  type CouponDetail,
  type CouponRecord,
  mallApp,
  type OpenScreenCouponOffer,
  type OpenScreenCouponReceipt,
  type OrderCoupon,
  type QrCouponOffer,
} from './records/coupon';

// How coupons are read, whoever lists them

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
  time_gray: 0,
  tab: 0,
  soon_expire: false,
  usable: flag,
  type_num: 0,
};

export const couponIn = recordOf<CouponRecord>(face, 'id');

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

/** Coupons that have the order made first. Those of type 5 may also reduce the price. */
const priorityTypes = [4, 5];

type Offered = Omit<OrderCoupon, 'discount' | 'share'> & { discount?: number; share?: unknown };

const offeredIn = recordOf<Offered>({ ...face, time_gray: 1, discount: number }, 'id');

/** Missing means an empty list. Null and other values that aren't lists bar no other coupon. */
const shareIn = (sent: unknown = []) => listOf(text)(sent) ?? null;

/**
 * Priority coupons need no discount, and neither do those of the department store, whose prices the
 * server calculates. Any other coupon without a discount is left out.
 */
export const usableCouponsIn = (appId?: number) =>
  listFrom<OrderCoupon>((sent) => {
    const coupon = offeredIn(sent);
    if (!coupon) return undefined;
    const needsNone = appId === mallApp || priorityTypes.includes(coupon.type_num);
    const discount = coupon.discount ?? (needsNone ? 0 : undefined);
    const share = shareIn(coupon.share);
    return discount === undefined ? undefined : { ...coupon, discount, share };
  });
export const unusableCouponsIn = listFrom(couponIn);

// Coupons that are given away

export const getCoupons = (query: { coupon_id: number }) =>
  httpGet('/memberApi/service-member/vip/qrcode_show', query).then(
    readAs(
      recordOf<QrCouponOffer>({
        errorno: 0,
        count: 0,
        name: '',
        threshold: '',
        discountText: '',
        discountUnit: '',
        period_start: '',
        period_end: '',
      }),
    ),
  );

/** Code 4005: none left. 4008: the offer does not exist. */
export const receiveCouponToAccount = (body: { coupon_id: number }) =>
  httpPost('/memberApi/service-member/vip/qrcode_change', body);

const offerIn = recordOf<OpenScreenCouponOffer>({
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
});
const receiptIn = recordOf<OpenScreenCouponReceipt>({
  partake_activity_status: 0,
  period_time: '',
});

export const checkOpenhaveCoupons = ({ shopId }: { shopId: number }) =>
  httpGet(
    apiPath('/memberApi/service-member/vip/activity/open/screen/partake/status/:shopId', {
      shopId,
    }),
  ).then(readAs((sent) => offerIn(sent ?? {})));

export const getOpenScreenCoupons = (body: {
  activityNo: string;
  couponTemplateId: string;
  activityCouponLimit: number;
}) =>
  httpPost('/memberApi/service-member/vip/activity/open/screen/partake', body).then(
    readAs((sent) => receiptIn(sent ?? {})),
  );

// Earlier lists, which no page uses

export const getUsableCoupon = ({ page }: { page: number }) =>
  httpGet('/memberApi/service-member/vip/coupon-library-mini/usable-coupon', { page });

const usedAndPeriodCoupon = (page: number, type: 'used' | 'period') =>
  httpGet('/memberApi/service-member/vip/coupon-library-mini/used-and-period-coupon', {
    page,
    type,
  });

export const getUsedCoupon = ({ page }: { page: number }) => usedAndPeriodCoupon(page, 'used');
export const getExpiredCoupon = ({ page }: { page: number }) => usedAndPeriodCoupon(page, 'period');
