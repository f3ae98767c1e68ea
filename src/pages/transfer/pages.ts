import type { Pages } from '../family';
import TransferPage from './index';

export const pages: Pages = {
  'pages/transfer/index': TransferPage,
};
