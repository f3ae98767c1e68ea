import { acting, httpGet, httpPost } from './client';
import type { ReturnShipment } from './records/logistics';
import type {
  MallRefundDetail,
  MallRefundRequest,
  RefundCauseRecord,
  TeaRefundRequest,
} from './records/refund';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;

/** `riskFlag` 1 or 2: the customer has requested many refunds. */
export const checkRisk = () =>
  httpGet<{ riskFlag: number }>('/memberApi/service-member/vip/userrisk/check');
/** `orderType` is 1 for pickup, 2 for delivery. */
export const getRefundTag = (orderType: 1 | 2) =>
  httpGet<{ labelName: string }[]>('/api/service-portal/vip/refund-label/list', {
    orderType,
    showChannel: 1,
  });
export const postOrderRefund = (request: TeaRefundRequest) => httpPost(`${order}/refund`, request);
export const getOrderRefundCause = (orderNo: string) =>
  httpGet<RefundCauseRecord>(`${order}/refundDetail`, { orderNo });
export const postMallOrderRefund = (request: MallRefundRequest) =>
  httpPost<{ refundOrderNo: string }>(`${mart}/order/orderRefund`, request);
export const postMallChangeRefund = (request: MallRefundRequest) =>
  httpPost<{ refundOrderNo: string }>(`${mart}/order/refundUpdate`, request);
export const getMallRefundDetail = (refund: { refundOrderNo: string }) =>
  httpGet<MallRefundDetail>(`${mart}/order/refundDetail`, refund);
export const postMallCancelRefund = (refundOrderNo: string) =>
  httpGet(`${mart}/order/refundClose`, { refundOrderNo }, false, acting);
export const mallLogisticsWrite = (shipment: ReturnShipment) =>
  httpPost(`${mart}/order/refundFillLogistics`, shipment);
