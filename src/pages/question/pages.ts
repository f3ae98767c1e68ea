import type { Pages } from '../family';
import FaqPage from './index';

export const pages: Pages<'question'> = { 'pages/question/index': FaqPage };
