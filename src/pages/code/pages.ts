import type { Pages } from '../family';
import OrdersTabPage from './code';
import LogisticsDetailsPage from './logistics_details';
import LogisticsWritePage from './logistics_write';
import MallOrderPage from './mall_order';
import OrderDetailPage from './order_detail';
import RefundApplyPage from './refund_apply';
import MallRefundApplyPage from './refund_apply_mall';
import RefundCausePage from './refund_cause';
import RefundDetailPage from './refund_detail';
import RefundTypePage from './refund_type';

export const pages: Pages = {
  'pages/code/code': OrdersTabPage,
  'pages/code/logistics_details/index': LogisticsDetailsPage,
  'pages/code/logistics_write/index': LogisticsWritePage,
  'pages/code/mall_order/index': MallOrderPage,
  'pages/code/order_detail/index': OrderDetailPage,
  'pages/code/refund_apply/index': RefundApplyPage,
  'pages/code/refund_apply_mall/index': MallRefundApplyPage,
  'pages/code/refund_cause/index': RefundCausePage,
  'pages/code/refund_detail/index': RefundDetailPage,
  'pages/code/refund_type/index': RefundTypePage,
};
