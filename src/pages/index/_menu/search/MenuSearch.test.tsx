import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { useState } from 'react';
import { AppEvents } from '#/adapter/appEvents';
import type { MenuReply } from '#/api/records/menu';
import { getClosetStore, getStoreMenu } from '#/api/shop';
import { eventNames, localStorageKeys } from '#/config/names';
import { hideToast } from '#/framework/feedbackState';
import { LangStore } from '#/lang/langStore';
import { analyticsSdk } from '#/platform/analyticsSdk';
import { phone } from '#/platform/phone';
import { clearStorage, getStorage, setStorage } from '#/platform/storageUtil';
import { MenuData, type MenuSection } from '#/rules/menu/menuData';
import { runsOf } from '#/rules/menu/searchMatches';
import type { CurrentShop } from '#/store/currentShop';
import { stores } from '#/store/registry';
import { row, section } from '#/testing/goods';
import { show } from '#/testing/render';
import { resizeWindow, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { MenuHeader } from '../head/MenuHeader';
import { MenuSearch } from './MenuSearch';
import { addToSearchHistory, readSearchHistory } from './searchHistory';

const { shoppingBagStore: store } = stores;
const searchPath = '/api/service-portal/vip/grayapi/searchProduct';

beforeEach(async () => {
  clearStorage();
  await setStorage(localStorageKeys.userLang, 'en-US');
  await LangStore.setLang('en-US');
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  runInAction(() => {
    store.shop = data as CurrentShop;
    store.isShowShopDetailInfo = false;
  });
});
afterEach(() => {
  hideToast();
  jest.restoreAllMocks();
});

const scrolledTo: number[] = [];

function Menu({ products }: { products: MenuSection[] }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <MenuHeader
        isShowSearch={isOpen}
        handleToggleSearch={setIsOpen}
        curCityNoShop={false}
        clickPartyButton={() => {}}
      />
      {isOpen && (
        <MenuSearch
          products={products}
          onProductPositioning={(id) => scrolledTo.push(id)}
          handleToggleSearch={setIsOpen}
        />
      )}
    </>
  );
}

/** Shows the menu page with its search, and records the product sheets that it opens. */
async function showMenu(given?: MenuSection[]) {
  const { data } = await getStoreMenu({ shopId: 1 });
  const products = given ?? new MenuData(data as MenuReply).productsArr;
  const sheets: unknown[] = [];
  const { events } = AppEvents.getInstance();
  events.off(eventNames.showSelectSpecEvent);
  events.on(eventNames.showSelectSpecEvent, (id, found, gone) => {
    sheets.push(id);
    if (products.some(({ data }) => data.some((product) => product.id === id))) found?.();
    else gone?.();
  });
  scrolledTo.length = 0;
  await show(<Menu products={products} />);
  await press('Search drinks');
  return { sheets, products };
}

const field = () => screen.queryByRole('searchbox');
const write = (text: string) => fireEvent.changeText(screen.getByRole('searchbox'), text);
const queries = () =>
  standIn()
    .switches.calls.filter(({ path }) => path === searchPath)
    .map(({ query }) => query.key);
const names = async () => (await readSearchHistory()).map(({ name }) => name);

test('a drink is found once the customer pauses, opens, and is remembered', async () => {
  const track = jest.spyOn(analyticsSdk, 'track');
  store.setIsShowShopDetailInfo();
  const { sheets, products } = await showMenu();
  expect(store.isShowShopDetailInfo).toBe(false);

  for (const text of ['  ', 'mang', 'mango ']) {
    write(text);
    await pass(700);
  }
  expect(queries()).toEqual([]);
  // The field keeps the trailing space, because a second word may follow.
  expect(field()?.props.value).toBe('mango ');
  await pass(100);
  expect(queries()).toEqual(['mango']);

  const mango = products.flatMap(({ data }) => data).find(({ name }) => /mango/i.test(name));
  await press(`${mango?.name} ￥${mango?.price}`);
  expect([sheets, scrolledTo]).toEqual([[mango?.id], [mango?.id]]);
  expect(field()).toBeNull();

  await press('Search drinks');
  expect(screen.getByText('Recent searches')).toBeOnTheScreen();
  expect(await names()).toEqual([mango?.name]);
  await press('Clear');
  expect(screen.queryByText('Recent searches')).toBeNull();
  expect(await names()).toEqual([]);
  const events = new Set(track.mock.calls.map(([name]) => name));
  for (const name of ['hotView', 'searchWordsMatch', 'searchlistClick', 'hotStaytime']) {
    expect(events).toContain(name);
  }
});

test('with large letters, found and past drinks show their whole names', async () => {
  resizeWindow(390, 2);
  const name = 'Matcha red bean boba';
  await addToSearchHistory({ productId: 1067, productName: name });
  await showMenu();
  expect(screen.getByText(name)).not.toHaveProp('numberOfLines');
  write('matcha');
  await pass(800);
  expect(screen.getByText(name)).not.toHaveProp('numberOfLines');
  act(() => resizeWindow(390));
  expect(screen.getByText(name)).toHaveProp('numberOfLines', 1);
});

test('a search without a connection says so, and finds the drinks after it', async () => {
  await showMenu();
  phone.set({ network: 'none' });
  standIn().switches.answer({ path: searchPath, none: true, times: 2 });
  write('lemon');
  await pass(800);
  expect(screen.getByText(/^No connection/)).toBeOnTheScreen();
  await press('Reload');
  await pass(1000);
  expect(screen.getByText(/^No connection/)).toBeOnTheScreen();
  phone.set({ network: 'wifi' });
  await pass(1000);
  expect(queries()).toEqual(['lemon', 'lemon', 'lemon']);
  expect(screen.getAllByRole('button', { name: /lemon.*￥/i }).length).toBeGreaterThan(0);
});

test('"no results" is shown only for the current query', async () => {
  await showMenu();
  standIn().switches.answer({ path: searchPath, delay: 3000, code: 0, data: [] });
  write('zzz');
  await pass(800);
  write('lemon');
  await pass(3000);
  expect(queries()).toEqual(['zzz', 'lemon']);
  expect(screen.queryByText('No matching items')).toBeNull();
  expect(screen.getAllByRole('button', { name: /lemon.*￥/i }).length).toBeGreaterThan(0);

  write('zzz');
  await pass(800);
  expect(screen.getByText('No matching items')).toBeOnTheScreen();
  write('zzz t');
  expect(screen.queryByText('No matching items')).toBeNull();
});

test('products that the menu lacks aren’t found, and past ones are matched by name', async () => {
  await addToSearchHistory({ productId: 5, productName: 'Drink 12' });
  await addToSearchHistory({ productId: 6, productName: 'Gone tea' });
  const data = [
    { productId: 77, productName: 'Elsewhere' },
    { productId: 12, productName: 'Drink 12', productPrice: '1' },
    { productId: 88, productName: 'Mug', dataType: 2, productPrice: '59' },
  ];
  standIn().switches.answer({ path: searchPath, code: 0, data });
  const { sheets } = await showMenu([section([row()])]);
  write('d');
  await pass(800);
  const found = screen.getAllByRole('button', { name: /￥/ });
  expect(found.map(({ props }) => props.accessibilityLabel)).toEqual(['Drink 12 ￥18', 'Mug ￥59']);
  await press('Mug ￥59');
  expect([sheets, !!field()]).toEqual([[], true]);

  await press('Clear text');
  await press('Gone tea');
  expect(screen.getByText('No matching items')).toBeOnTheScreen();
  await press('Drink 12');
  expect([sheets, scrolledTo, field()]).toEqual([[6, 5, 12], [12], null]);
  expect(await names()).toEqual(['Drink 12', 'Gone tea', 'Mug']);
});

test('the history keeps the last twenty drinks without duplicates, and other stored data', async () => {
  await setStorage(localStorageKeys.searchRecord, { kept: true });
  for (let id = 1; id <= 21; id += 1) {
    await addToSearchHistory({ productId: id, productName: `Tea ${id}` });
  }
  await addToSearchHistory({ productId: 10, productName: 'Renamed' });
  const all = await names();
  expect([all.length, all[0], all[1], all.at(-1)]).toEqual([20, 'Renamed', 'Tea 21', 'Tea 2']);
  expect(all).not.toContain('Tea 10');
  expect(await getStorage(localStorageKeys.searchRecord)).toMatchObject({ kept: true });
});

test.each([
  ['Green tea', 'tea', 'Green [tea]'],
  ['Mango & mango', 'mango', '[Mango] & [mango]'],
  ['满杯芒果', '芒果 满杯', '[满杯][芒果]'],
  ['Tea (hot)', 'tea teas (', '[Tea] [(]hot)'],
  ['Tea', '', 'Tea'],
])('%s, searched with "%s"', (name, query, marked) => {
  const runs = runsOf(name, query).map(({ text, isMatch }) => (isMatch ? `[${text}]` : text));
  expect(runs.join('')).toBe(marked);
});

test('without a serving shop there is no search', async () => {
  await show(
    <MenuHeader
      isShowSearch={false}
      handleToggleSearch={() => {}}
      curCityNoShop
      clickPartyButton={() => {}}
    />,
  );
  expect(screen.queryByRole('button')).toBeNull();
});
