import type { Pages } from '../family';
import CouponDetailPage from './detail/index';
import CouponWalletPage from './index';
import OrderCouponPage from './order_coupon/index';

export const pages: Pages<'coupon'> = {
  'pages/coupon/index': CouponWalletPage,
  'pages/coupon/detail/index': CouponDetailPage,
  'pages/coupon/order_coupon/index': OrderCouponPage,
};
