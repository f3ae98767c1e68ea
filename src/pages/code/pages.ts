import type { Pages, Samples } from '../family';
import OrdersTabPage from './code';
import EvaluationDetailPage from './evaluation/detail/index';
import EvaluationFinishPage from './evaluation/finish/index';
import EvaluationPage from './evaluation/index';
import SelectMoreGoodsPage from './evaluation/select_more_goods/index';
import OrderDetailPage from './order_detail';

const ratedOrder = { orderId: '1', shopName: 'Raffles', isTakeaway: 'true', company: '1' };

export const pages: Pages = {
  'pages/code/code': OrdersTabPage,
  'pages/code/order_detail/index': OrderDetailPage,
  'pages/code/evaluation/index': EvaluationPage,
  'pages/code/evaluation/detail/index': EvaluationDetailPage,
  'pages/code/evaluation/finish/index': EvaluationFinishPage,
  'pages/code/evaluation/select_more_goods/index': SelectMoreGoodsPage,
};

export const samples: Samples = {
  'pages/code/evaluation/index': ratedOrder,
  'pages/code/evaluation/detail/index': ratedOrder,
  'pages/code/evaluation/select_more_goods/index': ratedOrder,
};
