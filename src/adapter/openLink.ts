import { AppConfig } from '#/config/appConfig';
import { isWebAddress, splitAddress, url } from '#/framework/address';
import { Navigator } from './navigate';

const { routes, routerBar } = AppConfig;

/** Links that a server names are written by hand: only a web address is opened as one. */
export function openWeb(address = '') {
  if (isWebAddress(address)) Navigator.to(url(routes.webview, { url: address }));
}

/** With or without the slashes around its path. */
export function openOwnPage(link = '') {
  const { path, query } = splitAddress(link);
  const page = `/${path.replace(/\/$/, '')}`;
  if (routerBar.includes(page)) Navigator.tab(page);
  else Navigator.to(query ? `${page}?${query}` : page);
}
