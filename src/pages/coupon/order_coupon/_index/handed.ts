import {
  GetRoutePassParamSingleton,
  handed,
  type RoutePassParams,
} from '#/adapter/routePassParams';
import { type OrderCoupon, type OrderCouponQuery, orderCouponIn } from '#/api/records/coupon';
import type { ZolveaGoods } from '#/rules/checkout/records';
import { like, listOf } from '#/utils/shape';

const query = like<OrderCouponQuery>({
  appId: 0,
  is_take: 0,
  items: [{ product_id: 0, price: 0, quantity: 0 }],
  shop_id: 0,
});
const prices = like<Pick<ZolveaGoods, 'totalPrice' | 'paymentPrice'>>({
  totalPrice: 0,
  paymentPrice: 0,
});

/** The order to choose coupons for, and the current choice. */
export const handedOver = () => ({
  order: handed('orderCouponParam', query),
  selected: handed('selectedOrderCoupons', listOf(orderCouponIn)) ?? [],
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
