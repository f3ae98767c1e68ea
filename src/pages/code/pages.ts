import type { Pages } from '../family';
import OrdersTabPage from './code';
import OrderDetailPage from './order_detail';

export const pages: Pages = {
  'pages/code/code': OrdersTabPage,
  'pages/code/order_detail/index': OrderDetailPage,
};
