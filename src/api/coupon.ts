import { apiPath, httpGet, httpPost, readAs } from './client';
import { openScreenOfferIn, openScreenReceiptIn, qrOfferIn } from './records/coupon';

// Coupons that are given away

export const getCoupons = (query: { coupon_id: number }) =>
  httpGet('/memberApi/service-member/vip/qrcode_show', query).then(readAs(qrOfferIn));

/** Code 4005: none left. 4008: the offer does not exist. */
export const receiveCouponToAccount = (body: { coupon_id: number }) =>
  httpPost('/memberApi/service-member/vip/qrcode_change', body);

export const checkOpenhaveCoupons = ({ shopId }: { shopId: number }) =>
  httpGet(
    apiPath('/memberApi/service-member/vip/activity/open/screen/partake/status/:shopId', {
      shopId,
    }),
  ).then(readAs(openScreenOfferIn));

export const getOpenScreenCoupons = (body: {
  activityNo: string;
  couponTemplateId: string;
  activityCouponLimit: number;
}) =>
  httpPost('/memberApi/service-member/vip/activity/open/screen/partake', body).then(
    readAs(openScreenReceiptIn),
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
