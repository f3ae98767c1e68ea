import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { MallOrderItem } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { refundTypeRouter } from '#/store/orderConstants';

/** True if no refund was requested, or if the customer has withdrawn the request. */
export const isRefundFree = ({ refund_status }: MallOrderItem) =>
  refund_status === 'NO_REFUND' || refund_status === 'CANCEL';

export const isRefunded = ({ refund_status }: MallOrderItem) =>
  refund_status === 'REFUNDED' || refund_status === 'FULL_REFUND';

/** Whether the goods are still in the store. */
const isUnsent = ({ status }: MallOrderItem) =>
  status === 'BUYER_PAY' || status === 'STORE_SURE_GOODS';

/** Goods that haven't been shipped can't be returned, so the form only offers the money back. */
function refundPage(item: MallOrderItem, orderNo: string) {
  const { refundOrderNo = '' } = item;
  if (!isRefundFree(item)) return url(routes.refundDetails, { refundOrderNo });
  return isUnsent(item)
    ? url(routes.refundApplyMall, {
        pagefrom: refundTypeRouter.SHOPPING_MALL,
        refundType: 2,
        goodStateN: 2,
      })
    : url(routes.refundType, { orderNo, isAgain: false });
}

/** Opens the refund of an item, or the form to request one. */
export function openRefund(item: MallOrderItem, orderNo: string) {
  GetRoutePassParamSingleton().mallRefundGoods = { refundOrderNo: orderNo, goods: [item] };
  Navigator.to(refundPage(item, orderNo));
}
