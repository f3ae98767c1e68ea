import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import { LocationAdapter, type LocationFix } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import type { ShopRecord } from '#/api/records/shop';
import { eventNames, localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { hideToast } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import { removeStorage, setStorage } from '#/platform/storageUtil';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { searchUntilFound } from '#/testing/lateFix';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { aroundTheCorner } from '../../../../../server/world/addresses';
import ChooseShopPage from './index';

const { user, shoppingBagStore: store } = stores;
const { Busy, BusySupportPreMade, ComingSoon, OutOfService } = ShopState;

const listPath = '/api/service-portal/vip/openapi/user/closest/shop-list';
const myListPath = '/api/service-portal/vip/user/myshop/shop-list';
const createPath = '/api/service-order/vip/spell/create';
const movePath = '/api/service-order/vip/spell/update';

/** Position beside shop 1, Coast Park. */
const here = { latitude: 22.5178, longitude: 113.9392 };
let page: ChooseShopPage;
let opened: string[];
let fix: jest.SpyInstance;

beforeEach(() => {
  signOut();
  runInAction(() => {
    store.shop = {};
    store.takeoutAddress = null;
    store.ownPlace = null;
  });
  user.setUserLocation({ longitude: 0, latitude: 0 });
  user.setPartyOrder(null);
  opened = noteOpened();
  jest.spyOn(Navigator, 'back').mockImplementation(() => void opened.push('back'));
  fix = jest.spyOn(LocationAdapter, 'getLocation').mockResolvedValue(here as LocationFix);
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

const open = (params: ConstructorParameters<typeof ChooseShopPage>[0] = {}) => {
  page = new ChooseShopPage(params);
  return showPage(page, 'en-US');
};
const queries = () => callsTo(listPath).map(({ query }) => query);
const shops = () => standIn().world.shops;
const bodies = (path: string) => callsTo(path).map(({ body }) => JSON.parse(String(body)));

/** Names of the shops in the list, from top to bottom. */
const names = () =>
  screen
    .queryAllByRole('button', { name: /Order|View/ })
    .map((card) => within(card).getAllByText(/./)[0]?.props.children);

const noted = (name: keyof AppEventPayloads) => {
  const heard: unknown[] = [];
  AppEvents.getInstance().events.off(name);
  AppEvents.getInstance().events.on(name, (...values: unknown[]) => heard.push(values[0] ?? name));
  return heard;
};

/** Shop as the server lists it. */
async function recordOf(id: number) {
  const { world } = standIn();
  return world.shops.find(id, { say: (wording) => wording['en-US'] }) as ShopRecord;
}

test('the current shop comes first, then frequent ones, then those that can serve soonest', async () => {
  shops().change(6, { frequently_used: true });
  shops().change(4, { name: '测试店' });
  runInAction(() => {
    store.shop = { id: 3, country_code: '156', city_code: '156440300' };
  });
  await open();
  expect(queries()).toEqual([
    { country_code: '156', city_code: '156440300', user_location: '113.9392,22.5178' },
  ]);
  expect(names().slice(0, 5)).toEqual([
    'Tech Park South',
    'Lixiang Park',
    'Coast Park',
    'Houhai Station',
    'Software Base',
  ]);
  expect(names()).not.toContain('测试店');
  expect(screen.getByRole('button', { name: 'Shenzhen, all areas' })).toBeOnTheScreen();
  await press('Shenzhen, all areas');
  expect(opened).toEqual([`to ${routes.chooseArea}?cityCode=156440300`]);
});

test('a chosen area replaces the list; a late response to an earlier request is ignored', async () => {
  standIn().switches.answer({ path: listPath, delay: 3000 });
  await open();
  expect(names()).toEqual([]);
  const { city_code, district, district_code = '' } = await recordOf(23);
  await act(async () => {
    emit(eventNames.storeSelectArea, {
      country: { name: 'China', name_en: 'China', code: '156' },
      city: { name: 'Guangzhou', name_en: 'Guangzhou', city_code, is_current: 0 },
      district: { name: district, name_en: district, code: district_code },
    });
    await settled();
  });
  expect(names()).toEqual(['Beijing Road']);
  await pass(3000);
  expect(names()).toEqual(['Beijing Road']);
  // Both tabs share one request for the position.
  expect(fix).toHaveBeenCalledTimes(1);
  await press('Yuexiu, Guangzhou');
  expect(opened).toEqual([
    `to ${routes.chooseArea}?cityCode=${city_code}&districtCode=${district_code}`,
  ]);
});

test('without a position the list shows a default city, and favourites load without one', async () => {
  await removeStorage(localStorageKeys.shop);
  fix.mockResolvedValue(null);
  signIn();
  await open();
  expect(queries()).toEqual([{ country_code: '156', city_code: '156440100' }]);
  expect(callsTo(myListPath).map(({ query }) => query)).toEqual([{}]);
  expect(names()).toContain('Tiyu West');
});

test('without a position the list shows the city of the last shop, also after a start', async () => {
  fix.mockResolvedValue(null);
  const { country_code, city_code } = await recordOf(101);
  await setStorage(localStorageKeys.shop, { id: 101, country_code, city_code });
  await open();
  expect(queries()).toEqual([{ country_code, city_code }]);
});

describe('while the phone still searches for its position', () => {
  const shenzhen = { country_code: '156', city_code: '156440300' };
  const user_location = '113.9392,22.5178';

  test('the shops of the current city are listed, and sorted once it is found', async () => {
    runInAction(() => {
      store.shop = { id: 3, ...shenzhen };
    });
    shops().star(signIn(), 14, true);
    const find = searchUntilFound();
    await open();
    await pass(1500);
    const unsorted = names();
    expect(unsorted[0]).toBe('Tech Park South');
    await find();
    expect(queries()).toEqual([shenzhen, { ...shenzhen, user_location }]);
    expect(callsTo(myListPath).map(({ query }) => query)).toEqual([{}, { user_location }]);
    expect(names().slice(0, 2)).toEqual(['Tech Park South', 'Coast Park']);
    expect(names()).not.toEqual(unsorted);
  });

  test('whoever has begun to look keeps the shops in their places, with their distances', async () => {
    shops().change(4, { name: '测试店' });
    runInAction(() => {
      store.shop = { id: 3, ...shenzhen };
    });
    const find = searchUntilFound();
    await open();
    await pass(1500);
    const before = names();
    fireEvent.scroll(screen.getByRole('button', { name: /Coast Park/ }), {
      nativeEvent: { contentOffset: { y: 300 }, contentSize: {}, layoutMeasurement: {} },
    });
    expect(screen.queryAllByText(/km$/)).toEqual([]);
    await find();
    expect(names()).toEqual(before);
    expect(screen.queryAllByText(/km$/)).not.toEqual([]);
    expect(page.area.shops?.map(({ name }) => name)).not.toContain('测试店');
  });
});

describe('a list that failed to load can be reloaded', () => {
  const wrong = [
    ['a refusal', { code: 500, msg: 'Busy' }],
    ['a record', { code: 0, data: { total: 3 } }],
    ['a list of something else', { code: 0, data: [{ title: 'Ad' }, null] }],
  ] as const;

  test.each(wrong)('%s instead of the shops of an area', async (_, answer) => {
    standIn().switches.answer({ path: listPath, times: 2, ...answer });
    await open();
    expect(names()).toEqual([]);
    await press('Reload');
    await press('Reload');
    expect(names()).toContain('Coast Park');
    expect(screen.queryByRole('button', { name: 'Reload' })).toBeNull();
    expect(queries()).toHaveLength(3);
  });

  test.each(wrong)('%s instead of the favourites', async (_, answer) => {
    shops().star(signIn(), 14, true);
    standIn().switches.answer({ path: myListPath, times: 3, ...answer });
    await open();
    await press('Favourites', 'tab');
    await press('Reload');
    await press('Reload');
    expect(screen.getByRole('checkbox', { name: /Chegongmiao/ })).toBeOnTheScreen();

    // Favourites stay in view if a refresh fails.
    standIn().switches.answer({ path: myListPath, ...answer });
    await press(/Chegongmiao/, 'checkbox');
    expect(screen.getByRole('checkbox', { name: /Chegongmiao/ })).toBeOnTheScreen();
  });

  test('the button shows that it is at work until the shops arrive', async () => {
    standIn().switches.answer({ path: listPath, code: 500, msg: 'Busy' });
    await open();
    standIn().switches.answer({ path: listPath, delay: 3000 });
    await press('Reload');
    expect(screen.getByRole('button', { name: 'Reload' })).toBeBusy();
    await pass(3000);
    expect(names()).toContain('Coast Park');
  });

  test('a slow list can be reloaded, and doesn’t block the rest of the page', async () => {
    shops().star(signIn(), 14, true);
    for (const path of [listPath, myListPath]) standIn().switches.answer({ path, delay: 50_000 });
    await open();
    expect(screen.queryByRole('progressbar')).toBeNull();
    await pass(8000);
    await press('Reload');
    expect(names()).toContain('Coast Park');
    await press('Favourites', 'tab');
    expect(screen.getByRole('checkbox', { name: /Chegongmiao/ })).toBeOnTheScreen();
  });

  test('an area without shops says so', async () => {
    standIn().switches.answer({ path: listPath, code: 0, data: [] });
    await open();
    expect(screen.getByText('No matching shops')).toBeOnTheScreen();
  });
});

test('one tap chooses a nearby shop; a distant one needs a confirmation', async () => {
  const refreshed = noted(eventNames.refreshMenu);
  shops().change(3, { distance: 1000 });
  shops().change(11, { distance: 1001 });
  const { addresses, customers } = standIn().world;
  const customer = customers.add({ phone: '13800000001' });
  store.setTakeoutAddress(addresses.add(customer, aroundTheCorner(customer)));
  await open();
  await press(/Software Base/);
  expect([store.shop.id, opened]).toEqual([undefined, []]);
  await press('Cancel');
  expect([store.shop.id, !!store.takeoutAddress]).toEqual([undefined, true]);
  await press(/Software Base/);
  await press('OK');
  expect([store.shop.id, opened]).toEqual([11, [`tab ${routes.index}`]]);
  // Orders there are for pickup, as nobody has checked whether the shop delivers.
  expect(store.takeoutAddress).toBeNull();

  await press(/Tech Park South/);
  expect([store.shop.id, opened.length, refreshed.length]).toEqual([3, 2, 2]);
});

describe('for a group order', () => {
  const limit = /up to 3 drinks/;
  const keep = 'Continue';

  test.each<
    [
      what: string,
      change: Partial<ShopRecord>,
      state: ShopState,
      answers: string[],
      isChosen: boolean,
    ]
  >([
    ['a shop that serves', { limit_cup: 7 }, ShopState.InService, [], true],
    ['few cups', { limit_cup: 6 }, ShopState.InService, [keep], true],
    [
      'few cups, and another shop wanted',
      { limit_cup: 6 },
      ShopState.InService,
      ['Change shop'],
      false,
    ],
    ['few cups and a busy kitchen', { limit_cup: 3 }, BusySupportPreMade, [keep, keep], true],
    ['a closed shop', {}, OutOfService, ['OK'], false],
    ['a busy shop', {}, Busy, ['Change shop'], false],
    ['a shop that opens soon', { limit_cup: 3 }, ComingSoon, [], false],
  ])('%s', async (_, change, state, answers, isChosen) => {
    signIn();
    shops().setState(1, state);
    shops().change(1, { ...change, name: 'Our shop' });
    // The current shop comes first in the list, whatever its state.
    runInAction(() => {
      store.shop = { id: 1, country_code: '156', city_code: '156440300' };
    });
    const refreshed = noted(eventNames.refreshMenu);
    await open({ creatParty: '1' });
    await press(/Our shop/);
    if (change.limit_cup === 3 && answers.length) {
      expect(screen.getByText(limit)).toBeOnTheScreen();
    }
    for (const answer of answers) await press(answer);
    expect(screen.queryByRole('button', { name: keep })).toBeNull();
    expect(bodies(createPath)).toEqual(isChosen ? [{ shop_id: 1 }] : []);
    // The customer's own menu isn't reloaded.
    expect(refreshed).toEqual([]);
  });

  test('two quick taps start one group order, and open it', async () => {
    signIn();
    await open({ creatParty: '1' });
    const card = screen.getByRole('button', { name: /Coast Park/ });
    fireEvent.press(card);
    fireEvent.press(card);
    await act(settled);
    expect(callsTo(createPath)).toHaveLength(1);
    const { uniqueId } = user.partyOrder as { uniqueId: string };
    expect(opened).toEqual([`reset ${routes.partyOrder}?no=${uniqueId}`]);
  });

  test('an existing one moves to the shop; a refusal is shown and changes nothing', async () => {
    const customer = signIn();
    const { uniqueId: partyId } = standIn().world.parties.start(customer, { shop_id: 4 });
    const moved = noted(eventNames.updatePartyShop);
    const refreshed = noted(eventNames.refreshMenu);
    standIn().switches.answer({ path: movePath, code: 4030, msg: 'Being paid' });
    await open({ partyId });
    await press(/Coast Park/);
    expect(screen.getByText('Being paid')).toBeOnTheScreen();
    expect([store.shop.id, opened, moved, refreshed]).toEqual([undefined, [], [], []]);

    await press(/Coast Park/);
    expect(bodies(movePath).at(-1)).toEqual({ unique_id: partyId, shop_id: 1 });
    expect([store.shop.id, opened, refreshed.length]).toEqual([1, ['back'], 1]);
    expect(moved).toEqual([
      expect.objectContaining({ id: 1, shopName: 'Coast Park', limitCup: 20 }),
    ]);
  });
});

describe('favourites', () => {
  test('guests log in to see their shops', async () => {
    await open();
    await press('Favourites', 'tab');
    expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
    expect(screen.getByRole('tab', { name: 'All shops' })).toBeSelected();
    const customer = signIn();
    shops().star(customer, 14, true);
    await act(async () => {
      user.loginHandleCallBack();
      await settled();
    });
    expect(screen.getByRole('tab', { name: 'Favourites' })).toBeSelected();
    expect(screen.getByRole('checkbox', { name: /Chegongmiao/ })).toBeOnTheScreen();
  });

  test('a star can be removed; a distant favourite needs no confirmation', async () => {
    const customer = signIn();
    for (const id of [15, 41]) shops().star(customer, id, true);
    shops().makeRegular(customer, 41);
    const hidden = { ...(await recordOf(15)), id: 2, name: 'Hidden', collection_flag: true };
    const starred = { ...hidden, id: 15, name: 'Dongmen' };
    standIn().switches.answer({ path: myListPath, code: 0, data: [hidden, starred] });
    await open();
    await press('Favourites', 'tab');
    const stars = () =>
      screen
        .queryAllByRole('checkbox')
        .map(({ props }) => props.accessibilityLabel ?? props['aria-label']);
    expect(stars()).toEqual(['Favourite shop Dongmen']);
    await press(/Dongmen/, 'checkbox');
    expect(screen.getByText('Removed from favourites')).toBeOnTheScreen();
    expect(stars()).toEqual(['Favourite shop Sanlitun']);
    expect(screen.getByText('Often used')).toBeOnTheScreen();

    await press(/Sanlitun/);
    expect([store.shop.id, opened]).toEqual([41, [`tab ${routes.index}`]]);
  });
});

describe('the search', () => {
  const searches = () => queries().flatMap(({ name }) => name ?? []);
  const write = (text: string) => fireEvent.changeText(screen.getByRole('searchbox'), text);

  test('starts when the customer pauses or submits, and leads to the shop', async () => {
    await open();
    await press('Search');
    for (const text of ['o', 'or', 'orchard']) write(text);
    await pass(499);
    expect(searches()).toEqual([]);
    await pass(1);
    expect(searches()).toEqual(['orchard']);

    write('bay');
    fireEvent(screen.getByRole('searchbox'), 'submitEditing', { nativeEvent: { text: 'bay' } });
    await pass(0);
    await pass(1000);
    expect(searches()).toEqual(['orchard', 'bay']);

    await press(/Marina Bay · /);
    expect(screen.queryByRole('searchbox')).toBeNull();
    expect(queries().at(-1)).toMatchObject({ country_code: '702', city_code: expect.any(String) });
    expect(names()).toEqual(['Marina Bay']);
    await press('Search');
    expect(screen.getByRole('searchbox').props.value).toBe('');
  });

  test('shows that it is under way, unless the answer is there at once', async () => {
    const isBusy = () => !!screen.queryByLabelText('Loading…');
    await open();
    await press('Search');
    standIn().switches.answer({ path: listPath, delay: 3000 });
    write('zzz');
    await pass(500);
    expect(isBusy()).toBe(false);
    await pass(300);
    expect(isBusy()).toBe(true);
    await pass(3000);
    expect([isBusy(), !!screen.queryByText('No matching shops')]).toEqual([false, true]);

    // Nobody knows yet whether there are shops for the new text.
    standIn().switches.answer({ path: listPath, delay: 3000 });
    write('bay');
    await pass(500);
    await pass(300);
    expect([isBusy(), !!screen.queryByText('No matching shops')]).toEqual([true, false]);
    await press('Clear text');
    expect(isBusy()).toBe(false);
  });

  test('shows why it failed, and can be repeated', async () => {
    await open();
    await press('Search');
    standIn().switches.answer({ path: listPath, code: 500, msg: 'Busy' });
    write('bay');
    await pass(500);
    expect(screen.getByText('Busy')).toBeOnTheScreen();
    await press('Reload');
    await pass(0);
    expect(screen.getByRole('button', { name: /Marina Bay · / })).toBeOnTheScreen();
  });

  test('reports no results only for the current text', async () => {
    await open();
    const long = { ...(await recordOf(1)), address: 'A'.repeat(29) };
    const exact = { ...(await recordOf(3)), address: 'B'.repeat(28) };
    await press('Search');
    standIn().switches.answer({ path: listPath, delay: 3000, code: 0, data: [] });
    write('zzz');
    await pass(500);
    standIn().switches.answer({ path: listPath, code: 0, data: [long, exact] });
    write('park');
    await pass(500);
    await pass(3000);
    expect(screen.queryByText('No matching shops')).toBeNull();
    expect(screen.getByText(`${'A'.repeat(28)}...`)).toBeOnTheScreen();
    expect(screen.getByText('B'.repeat(28))).toBeOnTheScreen();

    standIn().switches.answer({ path: listPath, code: 0, data: [{ ...long, name: '测试' }] });
    write('test');
    await pass(500);
    expect(screen.getByText('No matching shops')).toBeOnTheScreen();
    await press('Clear text');
    expect(screen.queryByText('No matching shops')).toBeNull();
    await pass(500);
    expect(searches()).toEqual(['zzz', 'park', 'test']);
  });
});
