import {
  GetRoutePassParamSingleton,
  handed,
  type RoutePassParams,
} from '#/adapter/routePassParams';
import type { OrderCoupon, OrderCouponQuery } from '#/api/records/coupon';
import type { ZolveaGoods } from '#/rules/checkout/records';
import { like, listOf } from '#/utils/shape';

const query = like<OrderCouponQuery>({ items: [] });
const coupons = listOf(like<OrderCoupon>({ name: '' }));
const prices = like<Pick<ZolveaGoods, 'totalPrice' | 'paymentPrice'>>({
  totalPrice: 0,
  paymentPrice: 0,
});

/** The order to choose coupons for, and the current choice. */
export const handedOver = () => ({
  order: handed('orderCouponParam', query),
  selected: handed('selectedOrderCoupons', coupons) ?? [],
  prices: handed('orderPrices', prices),
});

export const handOver = (
  orderCouponParam: OrderCouponQuery | null,
  selectedOrderCoupons: OrderCoupon[] | null = null,
  orderPrices: RoutePassParams['orderPrices'] = null,
) =>
  Object.assign(GetRoutePassParamSingleton(), {
    orderCouponParam,
    selectedOrderCoupons,
    orderPrices,
  });
