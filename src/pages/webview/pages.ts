import type { Pages } from '../family';
import WebViewPage from './index';

export const pages: Pages = {
  'pages/webview/index': WebViewPage,
};
