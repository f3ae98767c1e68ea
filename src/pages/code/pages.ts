import type { Pages } from '../family';
import RefundApplyPage from './refund_apply/index';
import MallRefundApplyPage from './refund_apply_mall/index';
import RefundCausePage from './refund_cause/index';
import RefundDetailPage from './refund_detail/index';
import RefundTypePage from './refund_type/index';

export const pages: Pages = {
  'pages/code/refund_apply/index': RefundApplyPage,
  'pages/code/refund_apply_mall/index': MallRefundApplyPage,
  'pages/code/refund_cause/index': RefundCausePage,
  'pages/code/refund_detail/index': RefundDetailPage,
  'pages/code/refund_type/index': RefundTypePage,
import OrdersTabPage from './code';

import OrderDetailPage from './order_detail';

export const pages: Pages = {
  'pages/code/code': OrdersTabPage,
  'pages/code/order_detail/index': OrderDetailPage,
};
