import type { Pages } from '../family';
import MyPage from './index';

export const pages: Pages<'my'> = {
  'pages/my/index': MyPage,
};
