import type { Pages } from '../family';
import HomePage from './home';

export const pages: Pages<'home'> = {
  'pages/home/home': HomePage,
};
