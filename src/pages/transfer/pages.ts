import type { Pages } from '../family';
import TransferPage from './index';

export const pages: Pages<'transfer'> = {
  'pages/transfer/index': TransferPage,
};
