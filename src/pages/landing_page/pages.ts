import type { Pages } from '../family';
import LandingPage from './index';

export const pages: Pages<'landing_page'> = {
  'pages/landing_page/index': LandingPage,
};
