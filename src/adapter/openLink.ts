import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { isWebAddress, splitAddress, url } from '#/framework/address';
import { Navigator } from './navigate';

const { routerBar } = AppConfig;

/** Links from the server are typed by hand, so anything but a web address is ignored. */
export function openWeb(address = '') {
  if (isWebAddress(address)) Navigator.to(url(routes.webview, { url: address }));
}

/** Opens a page of the app by its address, with or without slashes around the path. */
export function openOwnPage(link = '') {
  const { path, query } = splitAddress(link);
  const page = `/${path.replace(/\/$/, '')}`;
  const open = routerBar.includes(page) ? Navigator.tab : Navigator.to;
  open(query ? `${page}?${query}` : page);
}
