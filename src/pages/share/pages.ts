import type { Pages } from '../family';
import ShareTestPage from './index';

export const pages: Pages = {
  'pages/share/index': ShareTestPage,
};
