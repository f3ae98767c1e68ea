import type { Pages } from '../family';
import OrderCouponPage from './order_coupon/index';

export const pages: Pages = {
  'pages/coupon/order_coupon/index': OrderCouponPage,
};
