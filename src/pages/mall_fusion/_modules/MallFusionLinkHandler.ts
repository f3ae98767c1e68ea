import { Navigator } from '#/adapter/navigate';
import { Analytics } from '#/api/analytics';
import type { MallFusionLinkItem, MallNavigationEntry } from '#/api/records/mallPage';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { parse, recordOf, text as textIn } from '#/utils/shape';

const goods = (itemNo: string) => url(routes.mallFusionProductDetail, { itemNo });
const category = (categoryId: string, name?: string) =>
  url(routes.mallFusionCategoryDetail, { categoryId, name });
/** The server identifies a composed page by the text after the last "?" of its address. */
const composedPage = (address: string, id = '') =>
  url(routes.mallFusionProductList, {
    queryParam: address.slice(address.lastIndexOf('?') + 1) + id,
  });

/** Addresses in the server's data and the matching pages of the app. */
const pages = new Map<string, (id: string) => string>([
  ['wxat-common/pages/goods-detail/index?itemNo=', goods],
  ['wxat-common/pages/category-detail/index?id=', category],
  ['wxat-common/pages/more/index?type=', goods],
]);

/** Returns the page that a picture links to, if any. */
export function addressOf({ linkPage = '', linkType, detailId = '' }: MallFusionLinkItem) {
  const id = linkType === 1 ? String(detailId) : '';
  const page = pages.get(linkPage);
  if (page) return page(id);
  return linkPage.includes('pages/custom/index') ? composedPage(linkPage, id) : undefined;
}

export function MallFusionLinkHandler(item: MallFusionLinkItem, index?: number) {
  const address = addressOf(item);
  if (address) Navigator.to(address);
  const data = { eventId: '1.4.2.1', imgUrl: item.src, idx: index };
  Analytics.postUserBase({ type: 'click', data });
}

const named = recordOf<{ id: string; name?: string }>({ id: '', name: textIn }, 'id');

export function targetOf([kind, text = '']: MallNavigationEntry['link']) {
  const target = parse(text, named);
  if (!target) return {};
  const { id, name } = target;
  if (kind === 'category') return { address: category(id, name), name };
  return kind === 'custom' ? { address: composedPage(id), name } : {};
}
