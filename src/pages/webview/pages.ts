import type { Pages } from '../family';
import WebViewPage from './index';

export const pages: Pages<'webview'> = {
  'pages/webview/index': WebViewPage,
};
