import type { Pages } from '../family';
import ShareTestPage from './index';

export const pages: Pages<'share'> = {
  'pages/share/index': ShareTestPage,
};
