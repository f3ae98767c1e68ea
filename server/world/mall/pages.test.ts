import {
  getCustomPageConfig,
  getMallCategoryDetail,
  getMallPageConfig,
  getMallProductDetail,
  getMallProductList,
} from '#/api/mall';
import type { MallListQuery } from '#/api/records/mall';
import type { MallFusionLinkItem, MallPageModule } from '#/api/records/mallPage';
import { LangStore } from '#/lang/langStore';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { isDrawn } from '../../cdn/pictures/render';
import { categories } from './catalogue';

const withdraw = (itemNo: string) =>
  standIn().fetch(
    new Request('http://localhost/control/goods', {
      method: 'POST',
      body: JSON.stringify({ itemNo, isSold: false }),
    }),
  );

const customPage = (query: string) =>
  getCustomPageConfig({ par: `index=pages/custom/index?${query}` });

/** Collects a page's pictures and its links, as "good 3001", "category 31" or "page id=9". */
function contentOf(modules: MallPageModule[] = []) {
  const links: string[] = [];
  const pictures: string[] = [];
  const follow = ({ src, linkPage = '', linkType, detailId }: MallFusionLinkItem) => {
    pictures.push(src);
    const address = `${linkPage}${linkType === 1 ? detailId : ''}`;
    const [, kind = '', query = ''] = address.match(/pages\/([\w-]+)\/index\?(.+)$/) ?? [];
    const name = { 'goods-detail': 'good', 'category-detail': 'category', custom: 'page' }[kind];
    if (address) links.push(`${name} ${name === 'page' ? query : query.split('=')[1]}`);
  };
  for (const { id, config } of modules) {
    if (id === 'imageModule' || id === 'posterModule' || id === 'magicModule')
      config?.data?.forEach(follow);
    if (id === 'topMenuModule')
      links.push(...(config?.data ?? []).map(({ linkPage }) => `category ${linkPage}`));
    if (id === 'navigationModule')
      for (const { logo, link } of config?.list ?? []) {
        pictures.push(logo);
        links.push(`category ${JSON.parse(link[1]).id}`);
      }
    if (id === 'productModule') {
      links.push(...(config?.data ?? []).map(({ itemNo }) => `good ${itemNo}`));
      if (config?.publicPicUrl) pictures.push(config.publicPicUrl);
      // A heading picture needs products below it.
      expect(config?.data).not.toEqual([]);
    }
  }
  return { links, pictures };
}

async function leadsSomewhere(link: string) {
  const [kind, name = ''] = link.split(' ');
  if (kind === 'good')
    return (await getMallProductDetail({ itemNo: name })).data?.wxItem.isShelf === 1;
  if (kind === 'category') return (await getMallCategoryDetail({ id: Number(name) })).code === 0;
  return kind === 'page' && (await customPage(name)).code === 0;
}

test.each([
  ['zh-CN', []],
  ['zh-HK', []],
  ['en-US', ['3073', '3074', '3008']],
  ['ja-JP', []],
] as const)('every link from the home page in %s works; withdrawn: %j', async (language, gone) => {
  await LangStore.setLang(language);
  signIn();
  for (const itemNo of gone) await withdraw(itemNo);

  const home = contentOf((await getMallPageConfig()).data);
  const pages = home.links.filter((link) => link.startsWith('page'));
  expect(pages.length).toBeGreaterThanOrEqual(3);
  const further = await Promise.all(
    pages.map(async (link) => contentOf((await customPage(link.slice(5))).data)),
  );
  const all = [home, ...further];

  const links = [...new Set(all.flatMap((page) => page.links))];
  const dead = await Promise.all(links.map(async (link) => !(await leadsSomewhere(link)) && link));
  expect(dead.filter(Boolean)).toEqual([]);
  const undrawn = all
    .flatMap(({ pictures }) => pictures)
    .filter((address) => !isDrawn(address.replace(/^.*\/img\//, '')));
  expect(undrawn).toEqual([]);
});

test('an unknown page is refused', async () => {
  signIn();
  expect((await customPage('id=12')).code).toBe(0);
  expect((await customPage('id=13')).code).toBe(1404);
  expect((await customPage('')).code).toBe(1404);
});

describe('the goods of a category', () => {
  const list = async (query: Partial<MallListQuery>) =>
    (await getMallProductList({ categoryId: '31', pageSize: 20, pageNo: 1, ...query })).data ?? [];
  const numbers = (goods: { itemNo: string }[]) => goods.map(({ itemNo }) => itemNo);

  test('are sorted by price and by sales, page by page', async () => {
    signIn();
    const prices = async (sortType: 'asc' | 'desc') =>
      (await list({ sortField: 'salePrice', sortType })).map(({ salePrice = 0 }) => salePrice);
    const rising = await prices('asc');
    expect(rising).toEqual(rising.toSorted((a, b) => a - b));
    expect(await prices('desc')).toEqual(rising.toReversed());

    const sold = { sortField: 'salesVolume', sortType: 'desc' } as const;
    const whole = await list(sold);
    const amounts = whole.map(({ itemSalesVolume = 0 }) => itemSalesVolume);
    expect(amounts).toEqual(amounts.toSorted((a, b) => b - a));
    const parts = await Promise.all(
      [1, 2, 3, 4].map((pageNo) => list({ ...sold, pageNo, pageSize: 3 })),
    );
    expect(parts.map(({ length }) => length)).toEqual([3, 3, 2, 0]);
    expect(numbers(parts.flat())).toEqual(numbers(whole));
  });

  test('include those of its sections, but no withdrawn ones', async () => {
    signIn();
    const sections = categories.find(({ id }) => id === 31)?.sections ?? [];
    const ofSections = await Promise.all(sections.map(({ id }) => list({ categoryId: `${id}` })));
    expect(ofSections.every(({ length }) => length > 0)).toBe(true);
    const whole = numbers(await list({}));
    expect(numbers(ofSections.flat()).toSorted()).toEqual(whole.toSorted());

    await withdraw('3003');
    expect(numbers(await list({}))).toEqual(whole.filter((itemNo) => itemNo !== '3003'));
    expect((await getMallProductDetail({ itemNo: '3003' })).data?.wxItem.isShelf).toBe(0);
  });
});
