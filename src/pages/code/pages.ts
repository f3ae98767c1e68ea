import type { Pages } from '../family';
import LogisticsDetailsPage from './logistics_details';
import LogisticsWritePage from './logistics_write';
import MallOrderPage from './mall_order';
import OrderDetailPage from './order_detail';

export const pages: Pages = {
  'pages/code/logistics_details/index': LogisticsDetailsPage,
  'pages/code/logistics_write/index': LogisticsWritePage,
  'pages/code/mall_order/index': MallOrderPage,
  'pages/code/order_detail/index': OrderDetailPage,
};
