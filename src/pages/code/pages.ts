import type { Pages } from '../family';
import OrderDetailPage from './order_detail';

export const pages: Pages = {
  'pages/code/order_detail/index': OrderDetailPage,
};
