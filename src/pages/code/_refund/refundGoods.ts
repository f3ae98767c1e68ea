import { handed, type RoutePassParams } from '#/adapter/routePassParams';
import { like } from '#/utils/shape';

export type RefundGoods = NonNullable<RoutePassParams['mallRefundGoods']>;

const sound = like<RefundGoods>({
  refundOrderNo: '',
  goods: [{ id: '', itemNo: '', itemName: '', itemCount: 0 }],
});

/** The goods that the customer wants a refund for. */
export function refundGoods(): RefundGoods | undefined {
  const passed = handed('mallRefundGoods', sound);
  return passed?.goods.length ? passed : undefined;
}
