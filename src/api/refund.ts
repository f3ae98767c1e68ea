import { acting, httpGet, httpPost, readAs } from './client';
import type { ReturnShipment } from './records/logistics';
import {
  type MallRefundRequest,
  madeRefundIn,
  mallRefundOf,
  refundCauseIn,
  refundLabelsIn,
  refundRiskIn,
  type TeaRefundRequest,
} from './records/refund';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;

export const checkRisk = () =>
  httpGet('/memberApi/service-member/vip/userrisk/check').then(readAs(refundRiskIn));
/** `orderType` is 1 for pickup, 2 for delivery. */
export const getRefundTag = (orderType: 1 | 2) =>
  httpGet('/api/service-portal/vip/refund-label/list', { orderType, showChannel: 1 }).then(
    readAs(refundLabelsIn),
  );
export const postOrderRefund = (request: TeaRefundRequest) => httpPost(`${order}/refund`, request);
export const getOrderRefundCause = (orderNo: string) =>
  httpGet(`${order}/refundDetail`, { orderNo }).then(readAs(refundCauseIn));
export const postMallOrderRefund = (request: MallRefundRequest) =>
  httpPost(`${mart}/order/orderRefund`, request).then(readAs(madeRefundIn));
export const postMallChangeRefund = (request: MallRefundRequest) =>
  httpPost(`${mart}/order/refundUpdate`, request).then(readAs(madeRefundIn));
export const getMallRefundDetail = (refund: { refundOrderNo: string }) =>
  httpGet(`${mart}/order/refundDetail`, refund).then(readAs(mallRefundOf(refund.refundOrderNo)));
export const postMallCancelRefund = (refundOrderNo: string) =>
  httpGet(`${mart}/order/refundClose`, { refundOrderNo }, false, acting);
export const mallLogisticsWrite = (shipment: ReturnShipment) =>
  httpPost(`${mart}/order/refundFillLogistics`, shipment);
