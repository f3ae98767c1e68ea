import { routes, routesWithoutPage } from '#/config/routes';
import { splitAddress } from '#/framework/address';
import type { PageClass, PageTable } from '#/framework/page';
import type { Family, FamilyName } from '#/pages/family';

/** Page families by name. A family is downloaded when the first of its pages is opened. */
export const families: Record<FamilyName, () => Promise<Family>> = {
  home: () => import('#/pages/home/pages'),
  index: () => import('#/pages/index/pages'),
  mall_fusion: () => import('#/pages/mall_fusion/pages'),
  code: () => import('#/pages/code/pages'),
  my: () => import('#/pages/my/pages'),
  webview: () => import('#/pages/webview/pages'),
  mapview: () => import('#/pages/mapview/pages'),
  transfer: () => import('#/pages/transfer/pages'),
  seckill: () => import('#/pages/seckill/pages'),
  card: () => import('#/pages/card/pages'),
  invoice: () => import('#/pages/invoice/pages'),
  mall: () => import('#/pages/mall/pages'),
  wallet: () => import('#/pages/wallet/pages'),
  login: () => import('#/pages/login/pages'),
  member: () => import('#/pages/member/pages'),
  setting: () => import('#/pages/setting/pages'),
  protocol: () => import('#/pages/protocol/pages'),
  coupon: () => import('#/pages/coupon/pages'),
  landing_page: () => import('#/pages/landing_page/pages'),
  gift_card: () => import('#/pages/gift_card/pages'),
  share: () => import('#/pages/share/pages'),
  question: () => import('#/pages/question/pages'),
};

async function load(path: string): Promise<{ default: PageClass }> {
  const { pages } = await families[path.split('/')[1] as FamilyName]();
  return { default: pages[path] as PageClass };
}

const paths = Object.values(routes)
  .filter((route) => !routesWithoutPage.includes(route))
  .map((route) => splitAddress(route).path);

/** Loaders of all pages by path. */
export const pageTable: PageTable = Object.fromEntries(
  paths.map((path) => [path, () => load(path)]),
);
