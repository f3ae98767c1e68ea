import type { Pages } from '../family';
import LandingPage from './index';

export const pages: Pages = {
  'pages/landing_page/index': LandingPage,
};
