import type { Pages } from '../family';
import HomePage from './home';

export const pages: Pages = {
  'pages/home/home': HomePage,
};
