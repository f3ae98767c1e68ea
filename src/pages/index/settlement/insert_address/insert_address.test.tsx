import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import type { DeliveryAddress } from '#/api/records/address';
import { eventNames, localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { isPhoneNumber } from '#/rules/shop/phoneNumbers';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../../../server/world/customers';
import InsertAddressPage from './index';

const { shoppingBagStore: store } = stores;
const path = '/api/service-member/vip/addresses';

const place = {
  name: 'Sea Tower',
  address: '广东省深圳市南山区海德二道1号',
  latitude: 22.5178,
  longitude: 113.9392,
  citycode: '0755',
  adcode: '440305',
  country: '中国',
  province: '广东省',
  city: '深圳市',
};

const places = {
  Shenzhen: place,
  Singapore: { ...place, latitude: 1.3041, longitude: 103.8319 },
  Tokyo: { ...place, latitude: 35.658, longitude: 139.7016 },
};

let customer: Customer;
let opened: string[];
let page: InsertAddressPage;

beforeEach(async () => {
  signOut();
  customer = signIn();
  await removeStorage(localStorageKeys.userInputPhone);
  runInAction(() => {
    store.shop = {};
  });
  opened = noteOpened();
  jest.spyOn(Navigator, 'back').mockImplementation(() => void opened.push('back'));
  jest.spyOn(Navigator, 'redirect').mockImplementation((to) => void opened.push(`instead ${to}`));
});
afterEach(() => {
  page?.componentWillUnmount();
  page?.dispose();
  hideToast();
  jest.restoreAllMocks();
});

const open = async (
  params: ConstructorParameters<typeof InsertAddressPage>[0] = {},
  address: DeliveryAddress | null = null,
) => {
  RoutePassParams.getInstance().insertAddress = address;
  page = new InsertAddressPage(params);
  await showPage(page, 'en-US');
};
const field = (name: string) => screen.getByLabelText(name);
const write = (name: string, text: string) => fireEvent.changeText(field(name), text);
const choose = (chosen: typeof place = place) =>
  act(() => AppEvents.getInstance().events.trigger(eventNames.mapSelectAddress, chosen));
const fill = (chosen = place) => {
  write('Name', 'Mei');
  write('Phone', '13800000001');
  choose(chosen);
  write('Flat or floor', '12F');
};
const book = () => standIn().world.addresses.of(customer);
const saves = () => standIn().switches.calls.filter((call) => call.path.startsWith(path));

test.each([
  ['13000000000', true, true],
  ['12000000000', false, false],
  ['1380000000', false, false],
  ['138000000000', false, false],
  ['51000000', true, true],
  ['57000000', true, true],
  ['58000000', true, true],
  ['71000000', true, true],
  ['84000000', true, true],
  ['81000000', false, true],
  ['66000000', true, true],
  ['98000000', true, true],
  ['99000000', false, false],
  ['6600000', false, false],
  ['660000000', false, false],
  ['09012345678', false, true],
  ['+447911123456', true, true],
  ['+44791', false, false],
  ['447911123456', false, false],
])('a courier can call %s in mainland China: %s, abroad: %s', (phone, inMainland, abroad) => {
  expect([isPhoneNumber(phone, false), isPhoneNumber(phone, true)]).toEqual([inMainland, abroad]);
});

test('a new address is saved once, after naming each missing field', async () => {
  await open();
  const missing = async (text: string) => {
    await press('Save');
    expect(feedbackState.shown?.title).toBe(text);
  };
  await missing('Enter a name');
  write('Name', 'Mei');
  await missing('Enter a valid phone number');
  // Without a place, the address may be in Singapore.
  write('Phone', '8123 4567');
  await missing('Choose a place');
  write('Phone', '13800000001');
  await press(/^Delivery address/);
  expect(opened).toEqual([`to ${routes.selectAddress}`]);
  choose();
  await missing('Enter the flat or floor');
  write('Flat or floor', '12F');
  fireEvent.press(screen.getByRole('radio', { name: 'Ms' }));
  fireEvent.press(screen.getByRole('checkbox', { name: 'Use as my default address' }));
  expect(saves()).toEqual([]);

  const save = screen.getByRole('button', { name: 'Save' });
  fireEvent.press(save);
  fireEvent.press(save);
  await act(settled);
  expect(saves()).toHaveLength(1);
  expect(screen.getByText('Saved')).toBeOnTheScreen();
  expect(opened.at(-1)).toBe('back');
  expect(book()).toEqual([
    {
      id: expect.any(Number),
      name: 'Mei',
      phone: '13800000001',
      sex: 'female',
      is_default: 1,
      address: 'Sea Tower',
      complete_address: place.address,
      description: '12F',
      latitude: '22.5178',
      longitude: '113.9392',
      citycode: '0755',
      ad_code: '440305',
      country: '中国',
      province: '广东省',
      city: '深圳市',
      address_channel: 1,
    },
  ]);
});

test.each<[written: string, place: keyof typeof places, saved: string]>([
  ['080-1111-2222', 'Tokyo', '08011112222'],
  ['０８０ー１１１１ー２２２２', 'Tokyo', '08011112222'],
  ['+44 7911 123456', 'Tokyo', '+447911123456'],
  ['8123 4567', 'Singapore', '81234567'],
  ['+86 138 0000 0001', 'Singapore', '+8613800000001'],
  // Contacts are copied with invisible marks around the number.
  ['\u202d+86 138 0000 0001\u202c', 'Shenzhen', '13800000001'],
  ['+86 755 8618 0001', 'Shenzhen', '+8675586180001'],
])(
  'without a shop, the phone number %s of an address in %s is saved as %s',
  async (written, town, saved) => {
    await setStorage(localStorageKeys.userInputPhone, [saved]);
    await open();
    fill(places[town]);
    fireEvent(field('Phone'), 'focus');
    write('Phone', written.slice(0, 8));
    expect(screen.getByRole('button', { name: saved })).toBeOnTheScreen();
    write('Phone', written);
    await press('Save');
    expect(book()).toMatchObject([{ phone: saved }]);
    expect(await getStorage(localStorageKeys.userInputPhone)).toEqual([saved]);
  },
);

test.each([
  ['Tower 3, #28-114', 'Tower 3, #28-114'],
  ['Tower 3, Block B, floor 28, flat 114', 'Tower 3, Block B, floor 28, fl'],
  ['海德公寓三期东座二十八楼一一四室后门', '海德公寓三期东座二十八楼一一四'],
  ['东座28楼Flat 114（从后门上楼，右转）', '东座28楼Flat 114（从后门上楼，'],
  ['海德公寓三期东座二十八楼一一A𠮷', '海德公寓三期东座二十八楼一一A'],
])('of the flat %s, the order says %s', async (written, kept) => {
  await open();
  fill();
  write('Flat or floor', written);
  expect(field('Flat or floor').props.value).toBe(kept);
  await press('Save');
  expect(book()).toMatchObject([{ description: kept }]);
});

test('an address with a wrong position needs another place, and is then updated', async () => {
  const { addresses } = standIn().world;
  const written = { ...place, ad_code: place.adcode, complete_address: place.address };
  const { adcode, ...rest } = written;
  const old = addresses.add(customer, {
    ...rest,
    name: 'Mei',
    phone: '13800000001',
    sex: 'female',
    is_default: 0,
    address: 'Old Tower',
    description: '12F',
    deviate_status: 2,
  });
  await open({}, old);
  const tip = 'The map position may be off. Choose the place again';
  expect(screen.getByText(tip)).toBeOnTheScreen();
  await press('Save');
  expect(screen.getByText('Choose the place again first')).toBeOnTheScreen();
  expect(saves()).toEqual([]);
  choose();
  expect(screen.queryByText(tip)).toBeNull();
  await press('Save');
  expect(JSON.parse(String(saves()[0]?.body))).toMatchObject({
    id: old.id,
    addr_no: '',
    addressChannel: 1,
  });
  expect(book()).toMatchObject([{ id: old.id, address: 'Sea Tower', sex: 'female' }]);
  expect(book()[0]?.deviate_status).toBeUndefined();

  page.componentWillUnmount();
  expect(RoutePassParams.getInstance().insertAddress).toBeNull();
});

test.each([{}, { isSeckill: 'true' }])(
  'an address whose response was lost is saved only once (%j)',
  async (params) => {
    const { addresses, saleAddresses } = standIn().world;
    const written = params.isSeckill ? saleAddresses : addresses;
    await open(params);
    fill();
    loseAnswerOf(params.isSeckill ? '/api/service-seckill/vip/seckill/address/new' : path);
    await press('Save');
    expect([opened.at(-1), written.of(customer)]).toMatchObject(['back', [{ name: 'Mei' }]]);
  },
);

test('an address that the server refuses stays in the form', async () => {
  await open();
  fill();
  const refuse = async (code: number) => {
    standIn().switches.answer({ path, code, msg: 'Your address book is full' });
    await press('Save');
  };
  await refuse(7);
  expect(screen.getByText('Your address book is full')).toBeOnTheScreen();
  await refuse(1240);
  await press('Complete it');
  expect(opened).toEqual([]);
  await refuse(510999);
  await press('Got it');
  const tip = 'The street number has changed. Choose the place again';
  expect(screen.getByText(tip)).toBeOnTheScreen();
  choose();
  expect(screen.queryByText(tip)).toBeNull();
  await refuse(401011);
  expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
  stores.user.setToken(standIn().world.customers.logIn(customer));
  expect(field('Name').props.value).toBe('Mei');
  await refuse(1240);
  await press('Not now');
  expect(opened).toEqual(['back']);
});

test('flash sales have their own address book, and a group order continues in the address book', async () => {
  await open({ isSeckill: 'true' });
  fill();
  await press('Save');
  expect([book().length, standIn().world.saleAddresses.of(customer).length]).toEqual([0, 1]);

  page.dispose();
  await open({ isParty: '1' });
  fill();
  await press('Save');
  expect(opened).toEqual(['back', `instead ${routes.shoppingAddress}?isParty=1`]);
});

test('phone numbers that were used before are offered', async () => {
  const known = ['13800000001', '13911112222', '66001111'];
  await setStorage(localStorageKeys.userInputPhone, known);
  await open();
  const count = () => screen.queryAllByRole('button', { name: /^\d+$/ }).length;
  expect(count()).toBe(0);
  fireEvent(field('Phone'), 'focus');
  expect(count()).toBe(3);
  write('Phone', '1111');
  expect(count()).toBe(2);
  write('Phone', '777');
  expect(count()).toBe(0);
  write('Phone', '6600');
  await press('66001111');
  act(() => jest.advanceTimersByTime(100));
  expect([field('Phone').props.value, count()]).toEqual(['66001111', 0]);

  write('Name', 'Mei');
  choose();
  write('Flat or floor', '12F');
  await press('Save');
  expect(await getStorage(localStorageKeys.userInputPhone)).toEqual(known);
});
