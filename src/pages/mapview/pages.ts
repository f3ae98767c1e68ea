import type { Pages } from '../family';
import MapViewPage from './index';

export const pages: Pages = { 'pages/mapview/index': MapViewPage };
