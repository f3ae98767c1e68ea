import type { Pages } from '../family';
import FaqPage from './index';

export const pages: Pages = { 'pages/question/index': FaqPage };
