import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { OrderCoupon, OrderCouponQuery } from '#/api/records/coupon';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';

/** What coupons are chosen for, and those chosen so far. */
interface Handed {
  order: OrderCouponQuery;
  selected: OrderCoupon[];
}

const key = 'orderCoupons';
const sound = like<Handed>({ order: { items: [] }, selected: [{ name: '' }] });

/** By the checkout, or before a reload. */
export function handedOver(): Handed | undefined {
  const { orderCouponParam: order, selectedOrderCoupons } = GetRoutePassParamSingleton();
  return order ? { order, selected: selectedOrderCoupons ?? [] } : tabMemory.read(key, sound);
}

/** It outlives a reload from now on: the page that reads it may still have to be downloaded. */
export function handOver(order: OrderCouponQuery | null, selected: OrderCoupon[] = []) {
  const passed = GetRoutePassParamSingleton();
  passed.orderCouponParam = order;
  passed.selectedOrderCoupons = selected;
  tabMemory.write(key, order && { order, selected });
}

stores.user.onCustomerChange(() => handOver(null));
