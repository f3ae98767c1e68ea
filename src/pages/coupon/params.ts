import type { OrderCoupon, OrderCouponQuery } from '#/api/records/coupon';
import type { ZolveaGoods } from '#/rules/checkout/records';

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/coupon/detail/index': {
      id?: string;
      /** Set if the coupon is opened from an order, which has its own button to use it. */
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
    /** The order to choose coupons for, and the current choice. */
    orderCouponParam?: OrderCouponQuery | null;
    selectedOrderCoupons?: OrderCoupon[] | null;
    /** What the order costs without coupons; missing if they end no other discounts. */
    orderPrices?: Pick<ZolveaGoods, 'totalPrice' | 'paymentPrice'> | null;
  }
}
