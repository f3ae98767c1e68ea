import { screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { LocationAdapter, type LocationFix } from '#/adapter/location';
import type { DeliveryAddress } from '#/api/records/address';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { searchUntilFound } from '#/testing/lateFix';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { places } from '../../../../../server/world/shops/list';
import ShopListPage from './shop_list';

const path = '/api/service-portal/vip/openapi/user/closest/product/shop-list';
const store = stores.shoppingBagStore;
let opened: string[];
let refreshed: number;

beforeEach(() => {
  runInAction(() => {
    store.shop = {};
    store.takeoutAddress = { id: 5 } as DeliveryAddress;
  });
  opened = noteOpened();
  refreshed = 0;
  const { events } = AppEvents.getInstance();
  events.off(eventNames.refreshMenu);
  events.on(eventNames.refreshMenu, () => {
    refreshed += 1;
  });
  const here = { latitude: 22.5178, longitude: 113.9392 } as LocationFix;
  jest.spyOn(LocationAdapter, 'getLocation').mockResolvedValue(here);
});
afterEach(() => jest.restoreAllMocks());

const open = (params: ConstructorParameters<typeof ShopListPage>[0]) =>
  showPage(new ShopListPage(params), 'en-US');
const query = () => standIn().switches.calls.find((call) => call.path === path)?.query;

test.each([
  [{ bannerId: '37' }, { banner_id: '37' }],
  [{ productId: '12a' }, { product_id: '12' }],
  [{ productId: 'abc', bannerId: '' }, { product_id: '0' }],
])('%j requests %j', async (params, asked) => {
  await open(params);
  expect(query()).toEqual({ user_location: '113.9392,22.5178', ...asked });
});

test('a nearby shop is chosen for pickup, whatever its state; a distant one needs a confirmation', async () => {
  const { shops } = standIn().world;
  shops.change(1, { distance: 1000 });
  shops.setState(1, ShopState.OutOfService);
  shops.change(3, { distance: 1001 });
  await open({ bannerId: '3' });
  await press(/Tech Park South/);
  await press('Cancel');
  expect([store.shop.id, store.takeoutAddress, opened, refreshed]).toEqual([
    undefined,
    { id: 5 },
    [],
    0,
  ]);

  await press(/Coast Park/);
  expect([store.shop.id, store.takeoutAddress]).toEqual([1, null]);
  expect([opened, refreshed]).toEqual([[`tab ${routes.index}`], 1]);
  await press(/Tech Park South/);
  // The app has switched to the language of the shop.
  await press('确定');
  expect([store.shop.id, opened.length, refreshed]).toEqual([3, 2, 2]);
});

test.each<[where: string, isKept: boolean, latitude: number, longitude: number]>([
  ['the same city, the chosen one stays', true, 22.52, 113.9421],
  ['another city, its shops appear', false, 23.132, 113.322],
])(
  'shops are listed before the position is found; if the customer then is in %s',
  async (_, isKept, latitude, longitude) => {
    const find = searchUntilFound(latitude, longitude);
    const cards = () =>
      screen.getAllByRole('button').map(({ props }) => props.accessibilityState?.selected);
    const { shops } = standIn().world;
    // All are as far away, so that Coast Park is among the first rows.
    for (const { id } of places) shops.change(id, { distance: 1001 });
    await open({ bannerId: '3' });
    await pass(1500);
    for (const shop of [/Tech Park South/, /Coast Park/]) {
      await press(shop);
      await press('Cancel');
      expect(screen.getByRole('button', { selected: true })).toHaveTextContent(shop);
    }
    await find();
    expect(callsTo(path).map(({ query }) => query.user_location)).toEqual([
      undefined,
      `${longitude},${latitude}`,
    ]);
    expect(cards().includes(true)).toBe(isKept);
  },
);

test('if no shop sells the product, the page leads to the menu', async () => {
  standIn().switches.answer({ path, data: { banner_url: 'https://cdn.example/a.png' } });
  await open({ bannerId: '3' });
  expect(screen.getByText('Sorry')).toBeOnTheScreen();
  await press('See the menu');
  expect([store.shop.id, opened, refreshed]).toEqual([undefined, [`tab ${routes.index}`], 0]);
});

test('a failed list can be reloaded; without a position the server decides', async () => {
  jest.spyOn(LocationAdapter, 'getLocation').mockResolvedValue(null);
  standIn().switches.answer({ path, code: 500, data: { shop_list: [] } });
  await open({});
  expect(query()).toEqual({});
  expect(screen.queryByText('Sorry')).toBeNull();
  await press('Reload');
  expect(screen.getByText('Sorry')).toBeOnTheScreen();
});
