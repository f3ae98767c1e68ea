import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { LocationAdapter, type LocationFix } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { DeliveryAddress } from '#/api/records/address';
import { eventNames, localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import { off, on } from '#/framework/pageResults';
import { phone } from '#/platform/phone';
import { getStorage } from '#/platform/storageUtil';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { drag } from '#/testing/drag';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import type { Customer } from '../../../../../server/world/customers';
import { flagsOf } from '../../../../../server/world/shops/list';
import ShoppingAddressPage from './index';

const { user, shoppingBagStore: store } = stores;

const bookPath = '/api/service-portal/vip/v2/addresses-takeaway';
const shopsPath = '/api/service-portal/vip/addresses';
const deletePath = '/api/service-member/vip/addresses/delete';
const lastPath = '/api/service-mall-portal/item/last/address/update';
const party = '/api/service-order/vip/spell';

/** Next to the Coast Park shop, which has the id 1. */
const here = { latitude: 22.5178, longitude: 113.9392 };
const guangzhou = { latitude: 23.132, longitude: 113.322 };
const hongKong = { latitude: 22.2966, longitude: 114.1722 };

let customer: Customer;
let opened: string[];
let fix: jest.SpyInstance;
let pages: ShoppingAddressPage[];

beforeEach(() => {
  signOut();
  customer = signIn();
  pages = [];
  runInAction(() => {
    store.shop = {};
    store.takeoutAddress = null;
    store.ownPlace = null;
    store.departmentAddress = undefined;
  });
  user.setUserLocation({ longitude: 0, latitude: 0 });
  phone.reset();
  opened = noteOpened();
  jest.spyOn(Navigator, 'back').mockImplementation(() => void opened.push('back'));
  fix = jest.spyOn(LocationAdapter, 'getLocation').mockResolvedValue(here as LocationFix);
});
afterEach(() => {
  for (const page of pages) page.dispose();
  off(eventNames.takeawayAddress);
  hideToast();
  jest.restoreAllMocks();
});

const open = async (params: ConstructorParameters<typeof ShoppingAddressPage>[0] = {}) => {
  const page = new ShoppingAddressPage(params);
  pages.push(page);
  await showPage(page, 'en-US');
  return page;
};

const base = {
  name: 'Mei',
  phone: '13800000001',
  sex: 'female',
  is_default: 0,
  description: '12F',
  complete_address: '广东省深圳市南山区',
  citycode: '',
  ad_code: '',
  country: '',
  province: '',
  city: '',
  ...here,
} as const;
const add = (address: string, change: Partial<DeliveryAddress> = {}) =>
  standIn().world.addresses.add(customer, { ...base, address, ...change });
const calls = (path: string) =>
  standIn().switches.calls.filter((call) => call.path.startsWith(path));
const bodies = (path: string) => calls(path).map(({ body }) => JSON.parse(String(body)));
const shops = () => standIn().world.shops;
const rows = () => screen.queryAllByText(/12F$/).map(({ props }) => props.children);

/** Makes the server offer a single shop in this state for the delivery. */
const answerShop = (state: ShopState) => {
  const shop = shops().find(1, { say: (wording) => wording['en-US'] });
  const data = [{ ...shop, ...flagsOf[state] }];
  standIn().switches.answer({ path: shopsPath, code: 0, data });
};

describe('a tap on an address decides which shop delivers', () => {
  test.each<[state: ShopState, isTaken: boolean]>([
    [ShopState.SupportTakeaway, true],
    [ShopState.Busy, true],
    [ShopState.BusySupportPreMade, true],
    [ShopState.OnlyTakeaway, false],
    [ShopState.InService, false],
    [ShopState.OutOfService, false],
  ])('when its state is %s: %s', async (state, isTaken) => {
    const address = add('Office');
    answerShop(state);
    await open();
    await press(/^Office/);
    expect(opened).toEqual(isTaken ? [`tab ${routes.menu}`] : []);
    expect(store.shop.id).toBe(isTaken ? 1 : undefined);
    expect(!!screen.queryByText("We can't deliver there right now")).toBe(!isTaken);
    if (!isTaken) return;
    expect(store.takeoutAddress?.id).toBe(address.id);
    expect(GetRoutePassParamSingleton().getIndexTakeawayStatus()).toBe(1);
  });

  test.each([
    ['4949 m away, at once', here, 4949, false],
    ['4950 m away, when it is confirmed', here, 4950, true],
    ['from nowhere, when it is confirmed', null, 0, true],
  ])('%s', async (_, position, distance, isAsked) => {
    fix.mockResolvedValue(position);
    const address = { ...add('Office'), distance };
    const data = { addressList: [address], locationInfo: null };
    standIn().switches.answer({ path: bookPath, code: 0, data, times: 9 });
    await open();
    await press(/^Office/);
    if (isAsked) {
      expect([store.shop.id, opened]).toEqual([undefined, []]);
      expect(!!screen.queryByText(/km from you/)).toBe(distance > 0);
      await press('Change');
      expect(opened).toEqual([]);
      await press(/^Office/);
      await press('Deliver here');
    }
    expect([store.shop.id, opened]).toEqual([1, [`tab ${routes.menu}`]]);
  });

  test('an incomplete address can be completed, a failure is shown, and two quick taps send one request', async () => {
    const address = add('Office');
    const { switches } = standIn();
    await open();
    switches.answer({ path: shopsPath, code: 1240 });
    await press(/^Office/);
    await press('Complete it');
    expect(opened).toEqual([`to ${routes.insertAddress}?isSeckill=false`]);
    expect(GetRoutePassParamSingleton().insertAddress?.id).toBe(address.id);

    switches.answer({ path: shopsPath, code: 7, msg: 'Not now' });
    await press(/^Office/);
    expect(screen.getByText('Not now')).toBeOnTheScreen();
    expect(store.takeoutAddress).toBeNull();

    switches.answer({ path: shopsPath, code: 0, data: [] });
    const row = screen.getByRole('button', { name: /^Office/ });
    fireEvent.press(row);
    fireEvent.press(row);
    await act(settled);
    expect(screen.getByText("We can't deliver there right now")).toBeOnTheScreen();
    expect(calls(shopsPath)).toHaveLength(3);
  });

  test('a late response doesn’t move a customer who has left the page', async () => {
    add('Office');
    standIn().switches.answer({ path: shopsPath, delay: 3000 });
    await open();
    await press(/^Office/);
    act(() => setCurrentFrame(new PageFrame()));
    await act(async () => {
      jest.advanceTimersByTime(3000);
      await settled();
    });
    expect([store.shop.id, opened]).toEqual([undefined, []]);
  });
});

test('an address with a wrong position must be corrected before it can be chosen', async () => {
  add('Old', { deviate_status: 2 });
  add('Mended', { deviate_status: 2, maintained: true });
  await open({ isShowUselessAddress: '1' });
  await press(/^Old/);
  await press('Use another');
  expect(opened).toEqual([]);
  await press(/^Old/);
  await press('Correct it');
  expect(opened).toEqual([`to ${routes.insertAddress}?isSeckill=false`]);
  await press(/^Mended/);
  expect(opened.at(-1)).toBe('back');
});

describe('when it returns an address to the previous page', () => {
  const results = () => {
    const heard: unknown[] = [];
    on(eventNames.takeawayAddress, (address) => heard.push([address.address, address.malladdress]));
    return heard;
  };
  const dimmed = (name: string) =>
    screen.getByRole('button', { name: new RegExp(`^${name}`) }).props.accessibilityState?.disabled;

  test('addresses outside the shop’s delivery area are shown but can’t be chosen', async () => {
    const heard = results();
    add('Far', { ...guangzhou, is_default: 1 });
    const near = add('Near');
    add('Usual', { is_default: 1 });
    runInAction(() => {
      store.shop = { id: 1 };
    });
    await open({ isShowUselessAddress: '1', addressId: String(near.id) });
    expect(rows()).toEqual(['Usual 12F', 'Near 12F', 'Far 12F']);
    expect(screen.getByText('Too far to deliver')).toBeOnTheScreen();
    expect(screen.getByRole('button', { name: /^Near/ })).toBeSelected();
    expect([dimmed('Near'), dimmed('Far')]).toEqual([false, true]);
    await press(/^Far/);
    expect([heard, opened]).toEqual([[], []]);
    await press(/^Near/);
    expect([heard, opened]).toEqual([[['Near', false]], ['back']]);
    // The department store's address isn't changed.
    expect([store.departmentAddress, bodies(lastPath)]).toEqual([undefined, []]);
  });

  test('goods of the department store are not sent to Hong Kong', async () => {
    const heard = results();
    add('Central', hongKong);
    const { id } = add('Canton', guangzhou);
    await open({ isShowUselessAddress: '1', mallShowAddress: 'true' });
    expect([dimmed('Canton'), dimmed('Central')]).toEqual([false, true]);
    await press(/^Canton/);
    expect(heard).toEqual([['Canton', 'true']]);
    expect([store.departmentAddress?.id, bodies(lastPath)]).toEqual([id, [{ addressId: id }]]);
    expect(standIn().world.addresses.lastParcel(customer)?.id).toBe(id);
  });

  test('the points mall takes any address, whether or not a shop delivers there', async () => {
    const heard = results();
    add('Office');
    standIn().switches.answer({ path: shopsPath, code: 1240 });
    await open({ mall: '1' });
    expect(screen.queryByText('In this city')).toBeNull();
    await press(/^Office/);
    expect([heard, opened, calls(shopsPath).length]).toEqual([[['Office', false]], ['back'], 1]);
  });

  test('flash sales have their own address book', async () => {
    const heard = results();
    add('Office');
    const { saleAddresses } = standIn().world;
    for (const address of ['Home', 'Gone']) saleAddresses.add(customer, { ...base, address });
    await open({ isShowUselessAddress: '1', isSeckill: 'true' });
    expect(rows()).toEqual(['Home 12F', 'Gone 12F']);
    drag(screen.getByText('Gone 12F'), -60);
    await press('Delete');
    await press('Confirm');
    expect(saleAddresses.of(customer).map(({ address }) => address)).toEqual(['Home']);
    await press(/^Home/);
    expect(heard).toEqual([['Home', false]]);
    expect([store.departmentAddress, calls(lastPath)]).toEqual([undefined, []]);
  });
});

describe('for a group order', () => {
  test.each([
    ['a shop with many cups', 20, here],
    ['a shop with few', 6, here],
    ['an address far away', 20, guangzhou],
  ])('%s: starts the group order and opens it', async (_, limit_cup, place) => {
    add('Office', place);
    for (const { id } of shops().all({ say: (wording) => wording['en-US'] })) {
      shops().change(id, { limit_cup });
    }
    await open({ isParty: '1' });
    await press(/^Office/);
    if (place === guangzhou) await press('Deliver here');
    if (limit_cup === 6) {
      expect(bodies(`${party}/create`)).toEqual([]);
      await press('Continue');
    }
    expect(bodies(`${party}/create`)).toHaveLength(1);
    expect(opened).toEqual([`reset ${routes.partyOrder}?no=${user.partyOrder?.uniqueId}`]);
  });

  test('changes the address of the group order, or nothing if the server refuses', async () => {
    const changed: unknown[] = [];
    const { events } = AppEvents.getInstance();
    const listeners = [
      events.on(eventNames.partyDataChange, (change) => changed.push(change)),
      // The room and its menu must know the new shop, too.
      events.on(eventNames.updatePartyShop, (shop) => changed.push(shop.id)),
    ];
    const { uniqueId: partyId } = standIn().world.parties.start(customer, { shop_id: 4 });
    const { id } = add('Office', guangzhou);
    standIn().switches.answer({ path: `${party}/update`, code: 4030, msg: 'Being paid' });
    await open({ isParty: '1', partyId });
    for (const isMoved of [false, true]) {
      await press(/^Office/);
      await press('Deliver here');
      expect(!!store.takeoutAddress).toBe(isMoved);
      expect(opened).toEqual(isMoved ? ['back'] : []);
      if (!isMoved) expect(screen.getByText('Being paid')).toBeOnTheScreen();
    }
    expect(changed).toEqual([{ type: 'addressId', value: id }, store.shop.id]);
    for (const listener of listeners) listener.remove();
  });
});

test('a swipe deletes an address, and the bag stops using it', async () => {
  const [office, home] = [add('Office'), add('Home')];
  store.setTakeoutAddress(office);
  await open();
  drag(screen.getByText('Home 12F'), -9);
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();

  const remove = async (name: string) => {
    drag(screen.getByText(`${name} 12F`), -60);
    await press('Delete');
    expect(screen.getByText(`Delete this address? ${name} 12F Mei 13800000001`)).toBeOnTheScreen();
    await press('Confirm');
  };
  standIn().switches.answer({ path: `${deletePath}/${office.id}`, code: 7 });
  await remove('Office');
  expect(screen.queryByText('Address deleted')).toBeNull();
  expect([rows().length, store.takeoutAddress?.id]).toEqual([2, office.id]);
  await remove('Home');
  expect(screen.getByText('Address deleted')).toBeOnTheScreen();
  expect([rows(), store.takeoutAddress?.id]).toEqual([['Office 12F'], office.id]);
  await remove('Office');
  expect([rows(), store.takeoutAddress]).toEqual([[], null]);
  expect(screen.getByText('No delivery addresses yet')).toBeOnTheScreen();
  expect(calls(deletePath).map(({ path }) => Number(path.split('/').pop()))).toEqual([
    office.id,
    home.id,
    office.id,
  ]);
});

describe('the position of the customer', () => {
  test('groups the addresses by city, and can be updated', async () => {
    add('Canton', guangzhou);
    add('Office');
    await open();
    expect(rows()).toEqual(['Office 12F', 'Canton 12F']);
    screen.getByText('In this city');
    screen.getByText('Other cities');
    expect(fix).toHaveBeenCalledTimes(1);

    let find = (_: typeof guangzhou) => {};
    fix.mockReturnValue(
      new Promise((resolve) => {
        find = resolve;
      }),
    );
    await press('Refresh');
    expect(screen.getByText('Finding you…')).toBeOnTheScreen();
    await act(async () => {
      find(guangzhou);
      await settled();
    });
    await pass(500);
    expect(screen.queryByText('Finding you…')).toBeNull();
    expect(calls(bookPath).at(-1)?.query).toMatchObject({ latitude: '23.132' });
    expect(rows()).toEqual(['Canton 12F', 'Office 12F']);
    await press('Refresh');
    expect(screen.getByText('Finding you. Please wait')).toBeOnTheScreen();
    expect(fix).toHaveBeenCalledTimes(2);
  });

  const refuse = () => {
    phone.set({ permissions: { fineLocation: 'denied', coarseLocation: 'denied' } });
    fix.mockResolvedValue(null);
  };

  test('is asked for only once, in place of the addresses, if the customer has none', async () => {
    refuse();
    const page = await open();
    expect(screen.getByRole('button', { name: '+ Delivery address' })).toBeOnTheScreen();
    await press('Open settings');
    await act(async () => {
      page.componentDidShow();
      await settled();
    });
    expect(screen.queryByText('Open settings')).toBeNull();
    expect(screen.getByText('No delivery addresses yet')).toBeOnTheScreen();
    await press('Turn on');
    await press('Choose a shop myself');
    expect(opened).toEqual([`to ${routes.chooseShop}`]);

    await open({ mall: '1' });
    expect(screen.getByText('No delivery addresses yet')).toBeOnTheScreen();
  });

  test('never covers the addresses: those who want to turn it on are led to the settings', async () => {
    refuse();
    add('Office');
    await open();
    expect(calls(bookPath).map(({ query }) => query)).toEqual([{}]);
    expect(screen.queryByText('Open settings')).toBeNull();
    const asked = jest.spyOn(LocationAdapter, 'openLocationSetting').mockResolvedValue();
    await press('Turn on');
    await press('Open settings');
    expect(asked).toHaveBeenCalledTimes(1);
    await press(/^Office/);
    await press('Deliver here');
    expect(store.takeoutAddress?.address).toBe('Office');
  });

  test('may be out of reach indoors, though the customer has allowed it', async () => {
    phone.set({ permissions: { coarseLocation: 'granted' } });
    fix.mockResolvedValue(null);
    await open();
    expect(screen.getByText('No delivery addresses yet')).toBeOnTheScreen();
    await press('Turn on');
    expect(screen.queryByText('Open settings')).toBeNull();
    expect(feedbackState.shown).toMatchObject({ title: expect.stringMatching(/./) });
  });
});

test('a guest is asked to log in; a list that failed to load can be reloaded', async () => {
  add('Office');
  const { token } = user.tokenObj;
  user.setToken({ token: '', expired_at: '' });
  const page = await open();
  expect(screen.getByText("You're not logged in")).toBeOnTheScreen();
  act(() => user.setToken({ token, expired_at: '' }));
  standIn().switches.answer({ path: bookPath, code: 7 });
  await press('Log in');
  expect(screen.getByText("You're not logged in")).toBeOnTheScreen();
  await press('Log in');
  expect(screen.queryByText("You're not logged in")).toBeNull();
  expect(rows()).toEqual(['Office 12F']);

  standIn().switches.answer({ path: bookPath, code: 0, data: null });
  await act(() => page.fetchData());
  expect(rows()).toEqual(['Office 12F']);

  standIn().switches.answer({ path: bookPath, code: 7 });
  await open();
  await press('Reload');
  expect(rows()).toEqual(['Office 12F']);
});

test('a corrected address is also updated where it is in use', async () => {
  const { addresses } = standIn().world;
  const office = add('Office');
  store.setTakeoutAddress(office);
  store.setDepartmentAddress(office);
  const page = await open();
  addresses.replace(customer, office, { ...office, phone: '13900000009' });
  await act(() => page.fetchData());
  expect(store.takeoutAddress?.phone).toBe('13900000009');
  expect(store.departmentAddress?.phone).toBe('13900000009');
});

test('a list that takes long to load can be requested again', async () => {
  add('Office');
  standIn().switches.answer({ path: bookPath, delay: 60_000 });
  await open();
  expect(feedbackState.isWaiting).toBe(true);
  await act(async () => {
    jest.advanceTimersByTime(8000);
    await settled();
  });
  expect(feedbackState.isWaiting).toBe(false);
  await press('Reload');
  expect(rows()).toEqual(['Office 12F']);
});

test('phone numbers from the address book are stored for later, but not for the next customer', async () => {
  const phones = () => getStorage(localStorageKeys.userInputPhone);
  add('Office');
  add('Home', { phone: '13900000002' });
  add('Club');
  await open();
  expect(await phones()).toEqual(['13800000001', '13900000002']);
  await act(async () => {
    signOut();
    await settled();
  });
  expect(await phones()).toBeNull();
  expect(rows()).toEqual([]);
});
