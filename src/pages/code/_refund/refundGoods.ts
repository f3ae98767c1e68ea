import { GetRoutePassParamSingleton, type RoutePassParams } from '../../../adapter/routePassParams';
import type { MallRefundRequest } from '../../../api/records/refund';
import { tabMemory } from '../../../platform/tabMemory';
import { like } from '../../../utils/shape';

type RefundGoods = NonNullable<RoutePassParams['mallRefundGoods']>;

const key = 'mallRefundGoods';
const sound = like<RefundGoods>({
  refundOrderNo: '',
  goods: [{ id: 0, itemNo: '', itemName: '', itemCount: 0 }],
});

/** What the page before has left to be refunded. It outlives a reload, as the page does. */
export function refundGoods(): RefundGoods | undefined {
  const passed = GetRoutePassParamSingleton();
  const goods = sound(passed.mallRefundGoods ?? tabMemory.read(key, sound));
  if (!goods?.goods.length) return undefined;
  leaveRefundGoods(goods);
  return goods;
}

export function leaveRefundGoods(goods: RefundGoods) {
  GetRoutePassParamSingleton().mallRefundGoods = goods;
  tabMemory.write(key, goods);
}

/** What of an application the goods settle. */
export const requestFor = ({
  refundOrderNo,
  goods,
}: RefundGoods): Pick<MallRefundRequest, 'orderNo' | 'refundOrderNo' | 'requestItemDTOS'> => ({
  orderNo: refundOrderNo,
  refundOrderNo,
  requestItemDTOS: goods.map(({ id, itemCount, itemNo }) => ({
    itemCount,
    itemNo,
    orderItemId: id,
  })),
});
