import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { ShareSheetButton } from '#/components/ShareSheetButton';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass } from '#/testing/steps';
import MallFusionCategoryDetailPage from '../category_detail';
import MallFusionProductListPage from '../product_list';

const portal = '/api/service-mall-portal';
const items = `${portal}/item/query/item_list`;

let page: AnyPage;

async function open(opened: AnyPage) {
  signIn();
  page = opened;
  await showPage(page);
}
const openCups = () => open(new MallFusionCategoryDetailPage({ categoryId: '31' }));

afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

const press = (role: 'radio' | 'tab' | 'button', name: string) =>
  fireEvent.press(screen.getByRole(role, { name }));
const goods = () =>
  screen.getAllByRole('link').map((card) => within(card).getAllByText(/./)[0]?.props.children);

test('each choice loads its first page, and another tap on the price reverses the order', async () => {
  await openCups();
  standIn().switches.calls.length = 0;
  const taps = [
    ['radio', 'Price'],
    ['radio', 'Price, lowest first'],
    ['radio', 'Price, highest first'],
    ['tab', 'Mugs'],
    ['radio', 'Best sellers'],
    ['radio', 'Featured'],
  ] as const;
  for (const [role, name] of taps) {
    press(role, name);
    await act(settled);
  }
  const asked = standIn()
    .switches.calls.filter(({ path, query }) => path === items && query.pageNo === '1')
    .map(({ query: { categoryId, sortField, sortType } }) => [categoryId, sortField, sortType]);
  expect(asked).toEqual([
    ['31', 'salePrice', 'asc'],
    ['31', 'salePrice', 'desc'],
    ['31', 'salePrice', 'asc'],
    ['312', 'salePrice', 'asc'],
    ['312', 'salesVolume', 'desc'],
    ['312', undefined, undefined],
  ]);
});

const pagesAsked = () => callsTo(items).map(({ query }) => query.pageNo);

test('the list doesn’t end after a short page, and loads the next one on scrolling', async () => {
  const nine = Array.from({ length: 9 }, (_, index) => ({ itemNo: `${index}`, name: 'Cup' }));
  standIn().switches.answer({ path: items, data: nine, times: 2 });
  await openCups();
  press('radio', 'Best sellers');
  await act(settled);
  expect(pagesAsked()).toEqual(['1', '1']);
  fireEvent.scroll(screen.getAllByRole('link')[0] ?? {}, {
    nativeEvent: {
      contentOffset: { y: 900 },
      contentSize: { width: 375, height: 3000 },
      layoutMeasurement: { width: 375, height: 700 },
    },
  });
  await act(settled);
  expect(pagesAsked()[2]).toBe('2');
});

test('goods stay visible until others have loaded, and responses to earlier choices are ignored', async () => {
  await openCups();
  const before = goods();
  standIn().switches.answer({ path: items, delay: 50 });
  press('tab', 'Mugs');
  expect(goods()).toEqual(before);

  press('tab', 'Flasks');
  await act(settled);
  const flasks = ['Vacuum flask', 'Osmanthus night flask'];
  expect(goods()).toEqual(flasks);
  await pass(50);
  expect(goods()).toEqual(flasks);
});

test('the old goods disappear if the new ones take too long', async () => {
  await openCups();
  standIn().switches.answer({ path: items, delay: 20_000 });
  press('tab', 'Flasks');
  await pass(2000);
  expect(screen.queryAllByRole('link')).not.toEqual([]);
  await pass(2000);
  expect(screen.queryAllByRole('link')).toEqual([]);
  await pass(20_000);
  expect(goods()).toHaveLength(2);
});

test('the old goods disappear if the new ones fail to load, and a reload works', async () => {
  await openCups();
  standIn().switches.answer({ path: items, code: 1500, msg: 'Not now' });
  press('tab', 'Flasks');
  await act(settled);
  expect(screen.getByText('Not now')).toBeOnTheScreen();
  expect(screen.queryAllByRole('link')).toEqual([]);
  press('button', 'Reload');
  await act(settled);
  expect(goods()).toHaveLength(2);
});

test('the tabs show the category and its sections, and the children of the last section', async () => {
  const category = (name: string, ...childrenCategory: object[]) => ({
    id: name.charCodeAt(0),
    category: name,
    childrenCategory,
  });
  const e = category('E');
  const data = category('A', category('B', e), category('C', category('D')));
  standIn().switches.answer({ path: `${portal}/item/query/category/detail`, data });
  await openCups();
  const tabs = screen.getAllByRole('tab').map((tab) => tab.props.accessibilityLabel);
  expect(tabs).toEqual(['A', 'B', 'C', 'D']);
});

test.each([
  ['id=12', '?index=pages/custom/index?id=12'],
  ['id=12&from=home', '?index=pages/custom/index?id=12&from=home'],
  ['id=12#', undefined],
  ['id=12 HTTP/1.1', undefined],
  ['id=12\u0000', undefined],
])(
  'the page parameter %j is requested as %s and kept in the shared link',
  async (queryParam, query) => {
    const fetched = jest.spyOn(globalThis, 'fetch');
    await open(new MallFusionProductListPage({ queryParam }));
    const asked = fetched.mock.calls.map(([url]) => String(url).split('/ma/config/page')[1]);
    expect(asked.filter((part) => part !== undefined)).toEqual(query ? [query] : []);
    const shown = query ? 'Oolong tea tin' : 'This page no longer exists';
    expect(screen.getByText(shown)).toBeOnTheScreen();
    const { shareData } = screen.UNSAFE_getByType(ShareSheetButton).props;
    expect(shareData.path?.split('?queryParam=')[1]).toBe(queryParam);
  },
);

test('a carousel without pictures leaves the shared picture to the poster', async () => {
  const poster = { id: 'posterModule', config: { data: [{ src: 'poster.png' }] } };
  const data = JSON.stringify([{ id: 'imageModule', config: { data: [] } }, poster]);
  standIn().switches.answer({ path: `${portal}/ma/config/page`, data });
  await open(new MallFusionProductListPage({ queryParam: 'id=12' }));
  const { shareData } = screen.UNSAFE_getByType(ShareSheetButton).props;
  expect(shareData.thumbImage).toMatch(/^poster\.png/);
});
