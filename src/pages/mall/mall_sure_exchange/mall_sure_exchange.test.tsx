import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import type { DeliveryAddress } from '#/api/records/address';
import { eventNames } from '#/config/names';
import { hideToast } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import * as stack from '#/framework/stack';
import { getStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { aroundTheCorner } from '../../../../server/world/addresses';
import type { Customer } from '../../../../server/world/customers';
import { chooseGift } from '../_mall/chosenGift';
import type { ChooseProduct } from '../params';
import PointsMallConfirmExchangePage from './index';

const mall = '/api/service-member/mall_product';
const mug: ChooseProduct = {
  id: 509,
  name: "Members' mug",
  score: 800,
  http_url: 'https://cdn.example/img/goods',
  image_url: 'mug-white.png',
  chooseFormatArray: [1, 3],
  skuId: 5091,
  chosseSkus: [
    { name: 'Colour', value: 'White' },
    { name: 'Size', value: '300 ml' },
  ],
  productUserType: 'For all members',
};

let customer: Customer;
let home: DeliveryAddress;
let opened: string[];
let page: PointsMallConfirmExchangePage;

beforeEach(async () => {
  jest.setSystemTime(Date.parse('2026-12-24T04:00:00Z'));
  customer = signIn();
  const { points, addresses } = standIn().world;
  points.add(customer, { source: 'activity', points: 2800 });
  home = addresses.add(customer, aroundTheCorner(customer));
  addresses.sendParcel(customer, home);
  stores.shoppingBagStore.setDepartmentAddress(home);
  await chooseGift(mug);
  opened = noteOpened();
  jest.spyOn(Navigator, 'back').mockImplementation(() => void opened.push('back'));
  jest.spyOn(stack, 'leavePage').mockImplementation(() => void opened.push('back'));
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

async function open() {
  page = new PointsMallConfirmExchangePage({});
  await showPage(page);
}
/** Returns from the address book with an address. */
const pickAddress = () =>
  act(() => emit(eventNames.takeawayAddress, { ...home, malladdress: 'true' }));
const redeem = () => screen.getByRole('button', { name: 'Redeem now' });
const tap = () =>
  act(async () => {
    fireEvent.press(redeem());
    await settled();
  });
const wait = (seconds: number) =>
  act(async () => {
    jest.advanceTimersByTime(seconds * 1000);
    await settled();
  });
const pointsLeft = () => standIn().world.points.of(customer);

test('a gift needs an address and is paid once', async () => {
  await open();
  expect(screen.getByText('Colour: White · Size: 300 ml')).toBeOnTheScreen();
  expect(screen.queryByText(/海岸公寓/)).toBeNull();
  await tap();
  expect(screen.getAllByText('Choose a delivery address')).toHaveLength(2);
  expect(pointsLeft()).toBe(3000);

  await pickAddress();
  expect(screen.getByText(/海岸公寓/)).toBeOnTheScreen();
  await act(async () => {
    fireEvent.press(redeem());
    fireEvent.press(redeem());
    await settled();
  });
  expect(screen.getByText('Redeemed')).toBeOnTheScreen();
  await tap();
  expect(opened).toEqual([]);
  await wait(1);
  expect(opened).toEqual(['back']);
  expect(
    standIn().switches.calls.filter(({ path }) => path === `${mall}/exchange/509`),
  ).toHaveLength(1);
  expect(pointsLeft()).toBe(2200);
  page.componentWillUnmount();
  expect(await getStorage('chooseProduct')).toBeNull();
  expect(await getStorage('lockPayload')).toBeNull();
});

test('the address book offers all addresses, and the server decides about the chosen one', async () => {
  const { addresses } = standIn().world;
  const abroad = { latitude: 22.2819, longitude: 114.1577, city_code: '1852' };
  home = addresses.add(customer, { ...aroundTheCorner(customer), ...abroad });
  await open();
  fireEvent.press(screen.getByText('Choose a delivery address'));
  expect(opened).toEqual(['to /pages/index/settlement/shopping_address/index?mall=1']);
  act(() => stores.shoppingBagStore.setDepartmentAddress(home));
  await pickAddress();
  await tap();
  expect(screen.getByText("We can't deliver to this address yet")).toBeOnTheScreen();
  expect(pointsLeft()).toBe(3000);
});

test.each<[code: number, said: string, whenLocked: RegExp, whenPaid: string]>([
  [2001, '', /Someone got there first/, 'This gift has run out'],
  [2004, '', /You don't have enough points/, "You don't have enough points"],
  [2006, 'This gift is gone', /This gift is gone/, 'This gift is gone'],
  [403, 'Not to this address', /Not to this address/, 'Not to this address'],
  [2999, '', /Couldn't redeem it/, "Couldn't redeem it. Please try again later"],
])(
  'refusal %i shows its reason, and the customer can try again',
  async (code, msg, whenLocked, whenPaid) => {
    const { switches } = standIn();
    await open();
    await pickAddress();
    switches.answer({ path: `${mall}/exchange/`, code, msg });
    await tap();
    expect(screen.getByText(whenPaid)).toBeOnTheScreen();
    await tap();
    expect(pointsLeft()).toBe(2200);
    screen.unmount();
    page.dispose();
    hideToast();

    opened.length = 0;
    await chooseGift(mug);
    switches.answer({ path: `${mall}/exchangeLock`, code, msg });
    await open();
    expect(screen.getByText(whenLocked)).toBeOnTheScreen();
    fireEvent.press(screen.getByRole('button', { name: 'Go back' }));
    expect(opened).toEqual(['back']);
  },
);

test('a customer who has spent the points elsewhere is told so, instead of being asked to try again', async () => {
  await open();
  await pickAddress();
  standIn().world.points.add(customer, { source: 'cover', points: -2900 });
  standIn().switches.answer({ path: `${mall}/exchange/`, code: 2003 });
  await tap();
  expect(screen.getByText(/You don't have enough points/)).toBeOnTheScreen();
  expect(screen.queryByText(/try again/)).toBeNull();
});

test.each([
  ['right', 0],
  ['an hour slow', -3600],
  ['an hour fast', 3600],
])('a phone with a clock that is %s shows the right time left', async (_, seconds) => {
  const { clock } = standIn().world;
  clock.set(Date.now() - seconds * 1000);
  await open();
  expect(screen.getByText('Time left: 10 min 0 s')).toBeOnTheScreen();
  await wait(541);
  expect(screen.getByText('Time left: 59 s')).toBeOnTheScreen();
  await wait(59);
  expect(screen.getByText("Time's up")).toBeOnTheScreen();
});

test('an exchange that outlasts the reservation isn’t cancelled', async () => {
  await open();
  await pickAddress();
  await wait(595);
  let arrive = () => {};
  const { fetch } = globalThis;
  globalThis.fetch = async (url, init) => {
    const answer = await fetch(url, init);
    if (!String(url).includes(`${mall}/exchange/`)) return answer;
    return new Promise((resolve) => {
      arrive = () => resolve(answer);
    });
  };
  await tap();
  await wait(10);
  expect(screen.queryByText("Time's up")).toBeNull();
  await act(async () => {
    arrive();
    await settled();
  });
  expect(screen.getByText('Redeemed')).toBeOnTheScreen();
});

test('an unknown outcome leads to the exchange records', async () => {
  await open();
  await pickAddress();
  const { switches } = standIn();
  switches.answer({ path: `${mall}/exchange/`, none: true });
  switches.answer({ path: '/api/service-member/vip/mall/order/list', none: true, times: 2 });
  await tap();
  expect(screen.getByText(/The connection was lost/)).toBeOnTheScreen();
  expect(opened).toEqual(['back', 'to /pages/mall/my_exchange/index']);
});

test('a reserved gift is noted when the customer leaves', async () => {
  await open();
  page.componentWillUnmount();
  expect(await getStorage('lockPayload')).toEqual({ id: mug.id, sku_id: mug.skuId });
});

test('the next customer sees neither the gift nor the address', async () => {
  await open();
  await pickAddress();
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  expect(screen.getByText('There is no gift to confirm')).toBeOnTheScreen();
  expect(screen.queryByText(/海岸公寓/)).toBeNull();
  expect(stores.shoppingBagStore.departmentAddress).toBeUndefined();
});
