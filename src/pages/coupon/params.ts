import type { OrderCoupon, OrderCouponQuery } from '#/api/records/coupon';

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/coupon/detail/index': {
      id?: string;
      /** Given: the coupon is looked at for an order, which has its own way to use it. */
      ordercounpon?: string;
    };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    selectOrderCoupon: [coupons: OrderCoupon[]];
  }
}

declare module '#/adapter/routePassParams' {
  interface RoutePassParams {
    /** The order that coupons are chosen for, and those chosen so far. */
    orderCouponParam?: OrderCouponQuery | null;
    selectedOrderCoupons?: OrderCoupon[] | null;
  }
}
