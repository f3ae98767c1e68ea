import type { Pages } from '../family';
import MyPage from './index';

export const pages: Pages = {
  'pages/my/index': MyPage,
};
