import type { Pages } from '../family';
import OrdersTabPage from './code';

export const pages: Pages = {
  'pages/code/code': OrdersTabPage,
};
