import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { secure } from '#/config/settings';
import { isWebAddress, splitAddress, unwrap, url } from '#/framework/address';
import { currentPages } from '#/framework/stack';
import { Navigator } from './navigate';

const { routerBar } = AppConfig;

/** Links from the server are typed by hand, so anything but a web address is ignored. */
export function openWeb(link = '') {
  const address = secure(unwrap(link));
  if (isWebAddress(address)) Navigator.to(url(routes.webview, { url: address }));
}

const groupPages: string[] = [routes.partyOrder, routes.partyMenu];

/** Opens the menu. From pages above a group order, it leads back to that one instead. */
export function openMenu() {
  const pages = currentPages();
  const group = pages.findLastIndex(({ path }) => groupPages.includes(`/${path}`));
  if (group < 0) Navigator.tab(routes.menu);
  else Navigator.back(pages.length - 1 - group);
}

/** Opens a page of the app by its address, with or without slashes around the path. */
export function openOwnPage(link = '') {
  const { path, query } = splitAddress(link.trim());
  const page = `/${path.replace(/\/$/, '')}`;
  if (page === routes.menu && !query) return openMenu();
  const open = routerBar.includes(page) ? Navigator.tab : Navigator.to;
  open(query ? `${page}?${query}` : page);
}
