import { GetRoutePassParamSingleton, type RoutePassParams } from '#/adapter/routePassParams';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';

export type RefundGoods = NonNullable<RoutePassParams['mallRefundGoods']>;

const key = 'mallRefundGoods';
const sound = like<RefundGoods>({
  refundOrderNo: '',
  goods: [{ id: '', itemNo: '', itemName: '', itemCount: 0 }],
});

/** Goods passed by the previous page for a refund. They survive a reload of the browser tab. */
export function refundGoods(): RefundGoods | undefined {
  const { mallRefundGoods } = GetRoutePassParamSingleton();
  const passed = sound(mallRefundGoods ?? tabMemory.read(key, sound));
  return passed?.goods.length ? passed : undefined;
}

export function leaveRefundGoods(goods: RefundGoods) {
  GetRoutePassParamSingleton().mallRefundGoods = goods;
  tabMemory.write(key, goods);
}
