import { GetRoutePassParamSingleton, type RoutePassParams } from '#/adapter/routePassParams';
import type { OrderCoupon, OrderCouponQuery } from '#/api/records/coupon';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';

/** The order to choose coupons for, and the current choice. */
interface Handed {
  order: OrderCouponQuery;
  selected: OrderCoupon[];
  prices?: RoutePassParams['orderPrices'];
}

const key = 'orderCoupons';
const sound = like<Handed>({ order: { items: [] }, selected: [{ name: '' }] });

/** Data from the checkout, or the stored copy after a reload. */
export function handedOver(): Handed | undefined {
  const passed = GetRoutePassParamSingleton();
  const { orderCouponParam: order, selectedOrderCoupons: selected, orderPrices: prices } = passed;
  return order ? { order, selected: selected ?? [], prices } : tabMemory.read(key, sound);
}

/** Passes the data to the coupon page. It is stored, in case of a reload before the page opens. */
export function handOver(
  order: OrderCouponQuery | null,
  selected: OrderCoupon[] = [],
  prices?: Handed['prices'],
) {
  const passed = GetRoutePassParamSingleton();
  passed.orderCouponParam = order;
  passed.selectedOrderCoupons = selected;
  passed.orderPrices = prices;
  tabMemory.write(key, order && { order, selected, prices });
}

stores.user.onCustomerChange(() => handOver(null));
