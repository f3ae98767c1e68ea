import { Navigator } from '#/adapter/navigate';
import type { MallOrderItem } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { leaveRefundGoods } from '#/pages/code/_refund/refundGoods';
import { refundTypeRouter } from '#/store/orderConstants';

/** No refund was asked for, or the customer has taken it back. */
export const isRefundFree = ({ refund_status }: MallOrderItem) =>
  refund_status === 'NO_REFUND' || refund_status === 'CANCEL';

/** Goods that haven't left can't come back: only the money does. */
function refundPage(item: MallOrderItem, orderNo: string) {
  const { status, refundOrderNo = '' } = item;
  if (!isRefundFree(item)) return url(routes.refundDetails, { refundOrderNo });
  const isHere = status === 'BUYER_PAY' || status === 'STORE_SURE_GOODS';
  return isHere
    ? url(routes.refundApplyMall, {
        pagefrom: refundTypeRouter.SHOPPING_MALL,
        refundType: 2,
        goodStateN: 2,
      })
    : url(routes.refundType, { orderNo, isAgain: false });
}

/** The refund of one of the goods: how it goes on, or how to ask for it. */
export function openRefund(item: MallOrderItem, orderNo: string) {
  leaveRefundGoods({ refundOrderNo: orderNo, goods: [item] });
  Navigator.to(refundPage(item, orderNo));
}
