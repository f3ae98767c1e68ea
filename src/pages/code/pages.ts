import type { Pages, Samples } from '../family';
import OrdersTabPage from './code';
import EvaluationDetailPage from './evaluation/detail/index';
import EvaluationFinishPage from './evaluation/finish/index';
import EvaluationPage from './evaluation/index';
import SelectMoreGoodsPage from './evaluation/select_more_goods/index';
import LogisticsDetailsPage from './logistics_details';
import LogisticsWritePage from './logistics_write';
import MallOrderPage from './mall_order';
import OrderDetailPage from './order_detail';
import RefundApplyPage from './refund_apply';
import MallRefundApplyPage from './refund_apply_mall';
import RefundCausePage from './refund_cause';
import RefundDetailPage from './refund_detail';
import RefundTypePage from './refund_type';

const ratedOrder = { orderId: '1', shopName: 'Raffles', isTakeaway: 'true', company: '1' };

export const pages: Pages<'code'> = {
  'pages/code/code': OrdersTabPage,
  'pages/code/order_detail/index': OrderDetailPage,
  'pages/code/mall_order/index': MallOrderPage,
  'pages/code/evaluation/index': EvaluationPage,
  'pages/code/evaluation/detail/index': EvaluationDetailPage,
  'pages/code/evaluation/finish/index': EvaluationFinishPage,
  'pages/code/evaluation/select_more_goods/index': SelectMoreGoodsPage,
  'pages/code/refund_apply/index': RefundApplyPage,
  'pages/code/refund_apply_mall/index': MallRefundApplyPage,
  'pages/code/refund_cause/index': RefundCausePage,
  'pages/code/refund_detail/index': RefundDetailPage,
  'pages/code/refund_type/index': RefundTypePage,
  'pages/code/logistics_write/index': LogisticsWritePage,
  'pages/code/logistics_details/index': LogisticsDetailsPage,
};

export const samples: Samples = {
  'pages/code/evaluation/index': ratedOrder,
  'pages/code/evaluation/detail/index': ratedOrder,
  'pages/code/evaluation/select_more_goods/index': ratedOrder,
};
