import { apiPath, httpGet, httpPost } from './client';
import type {
  OpenScreenCouponOffer,
  OpenScreenCouponReceipt,
  QrCouponOffer,
} from './records/coupon';

export const getCoupons = (query: { coupon_id: number }) =>
  httpGet<QrCouponOffer>('/memberApi/service-member/vip/qrcode_show', query);

/** Code 4005: none is left; 4008: nothing changes. */
export const receiveCouponToAccount = (body: { coupon_id: number }) =>
  httpPost<null>('/memberApi/service-member/vip/qrcode_change', body);

export const checkOpenhaveCoupons = ({ shopId }: { shopId: number }) =>
  httpGet<OpenScreenCouponOffer>(
    apiPath('/memberApi/service-member/vip/activity/open/screen/partake/status/:shopId', {
      shopId,
    }),
  );

export const getOpenScreenCoupons = (body: {
  activityNo: string;
  couponTemplateId: string;
  activityCouponLimit: number;
}) =>
  httpPost<OpenScreenCouponReceipt>(
    '/memberApi/service-member/vip/activity/open/screen/partake',
    body,
  );

// Earlier lists, which no page uses

export { getOrderCoupon } from './member';

export const getUsableCoupon = ({ page }: { page: number }) =>
  httpGet('/memberApi/service-member/vip/coupon-library-mini/usable-coupon', { page });

const usedAndPeriodCoupon = (page: number, type: 'used' | 'period') =>
  httpGet('/memberApi/service-member/vip/coupon-library-mini/used-and-period-coupon', {
    page,
    type,
  });

export const getUsedCoupon = ({ page }: { page: number }) => usedAndPeriodCoupon(page, 'used');
export const getExpiredCoupon = ({ page }: { page: number }) => usedAndPeriodCoupon(page, 'period');
