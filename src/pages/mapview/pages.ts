import type { Pages } from '../family';
import MapViewPage from './index';

export const pages: Pages<'mapview'> = { 'pages/mapview/index': MapViewPage };
