import { act, screen } from '@testing-library/react-native';
import { consent } from '#/adapter/consent';
import type { DeliveryAddress } from '#/api/records/address';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { hideToast } from '#/framework/feedbackState';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { clearStorage, getStorage, setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import HomePage from './home';

const homeCall = '/api/service-portal/vip/openapi/v2/home';

const hongKong = { latitude: 22.3, longitude: 114.17 };
const singapore = { latitude: 1.3, longitude: 103.8 };

beforeEach(async () => {
  clearStorage();
  signOut();
  phone.reset();
  await settled();
});
const open: HomePage[] = [];
const makeHome = () => {
  const page = new HomePage({});
  open.push(page);
  return page;
};
afterEach(() => {
  for (const page of open.splice(0)) page.dispose();
  jest.restoreAllMocks();
  hideToast();
});

/** Shows the page to a customer who has accepted the agreements before. */
async function showHome() {
  await setStorage(keys.agreePortocol, true);
  const page = makeHome();
  await showPage(page);
  return page;
}

test('the app asks for the position of a new customer only after their consent', async () => {
  signIn();
  await showPage(makeHome());
  expect(phone.state.permissions).toEqual({});
  expect(callsTo(homeCall).map(({ query }) => query)).toEqual([{}]);
  const records = standIn().world.trajectories as { latitude: number | null }[];
  expect(records.map(({ latitude }) => latitude)).toEqual([null, null, null]);

  await act(async () => consent.decide(true));
  await act(settled);
  const { latitude, longitude } = phone.state.position ?? {};
  expect(callsTo(homeCall).at(-1)?.query).toEqual({ location: `${longitude},${latitude}` });
});

test('a member sees their points; an expired session makes them a guest', async () => {
  const customer = signIn();
  standIn().world.points.add(customer, { source: 'activity', points: 68 });
  phone.set({ permissions: { coarseLocation: 'granted' } });
  const page = await showHome();
  expect(screen.getByRole('button', { name: /My points/ })).toHaveTextContent(/^My points 268/);
  expect(standIn().world.trajectories.at(-1)).toMatchObject(phone.state.position ?? {});

  standIn().world.customers.logOut(stores.user.tokenObj.token);
  await act(() => page.refresh());
  expect(screen.getByRole('button', { name: /My points/ })).toHaveTextContent(/^My points \*\*\*/);
  expect(stores.user.isGuest).toBe(true);
});

test('without the server the page shows its last content, or the app’s own', async () => {
  standIn().switches.answer({ path: homeCall, none: true, times: 9 });
  const first = await showHome();
  expect(first.bannerList).toMatchObject([{ id: -1 }]);
  for (const name of ['PICKUP', 'GROUP ORDER', 'GIFT CARDS']) screen.getByRole('button', { name });
  screen.unmount();

  await setStorage('home-region', 'HK');
  await setStorage('home-memberScore', 12);
  await setStorage('home-homeData', {
    bannerVos: [{ id: 5, imageUrl: '/a.png', linkType: 6, activityId: 1 }],
    moduleVos: [
      { moduleType: 1, title: 'Earlier' },
      { moduleType: 1, title: 'Pick me up', copywriting: 'Today' },
    ],
  });
  const second = await showHome();
  expect(second.bannerList).toMatchObject([{ id: 5 }]);
  for (const name of ['Pick me up', 'DELIVERY']) screen.getByRole('button', { name });
  expect(screen.queryByText(/My points/)).toBeNull();
});

test('what got no answer comes once the phone is connected again, and nothing else is asked', async () => {
  signIn();
  const points = '/api/service-member/vip/coupon-library/point-coupon';
  for (const path of [homeCall, points]) standIn().switches.answer({ path, none: true });
  await showHome();
  screen.getByText('PICKUP');
  const askedByReconnecting = async () => {
    const before = [homeCall, points].map((path) => callsTo(path).length);
    act(() => {
      phone.set({ network: 'none' });
      phone.set({ network: 'wifi' });
    });
    await pass(1500);
    return [homeCall, points].map((path, index) => callsTo(path).length - Number(before[index]));
  };
  expect(await askedByReconnecting()).toEqual([1, 1]);
  screen.getByText('Pickup');
  expect(screen.getByRole('button', { name: /My points/ })).toHaveTextContent(/^My points 200/);
  expect(await askedByReconnecting()).toEqual([0, 0]);
});

test('a configuration that can’t be read changes nothing', async () => {
  const page = await showHome();
  const { bannerList } = page;
  standIn().switches.answer({ path: homeCall, code: 0, data: { moduleVos: 'none' } });
  await act(() => page.refresh());
  expect(page.bannerList).toBe(bannerList);
});

test.each([{ none: true }, { code: 0, data: null }, { code: 0, data: {} }])(
  'after %j twice the page asks again, and such an answer takes nothing away',
  async (answer) => {
    standIn().switches.answer({ path: homeCall, times: 2, ...answer });
    const page = await showHome();
    const showAgain = () =>
      act(async () => {
        page.componentDidShow();
        await settled();
      });
    await showAgain();
    screen.getByText('PICKUP');
    await showAgain();
    screen.getByText('Pickup');
    standIn().switches.answer({ path: homeCall, ...answer });
    await showAgain();
    screen.getByText('Pickup');
    expect(page.bannerList.length).toBeGreaterThan(1);
  },
);

test('the tiles wait only a moment for a slow server', async () => {
  try {
    standIn().switches.answer({ path: homeCall, delay: 30_000 });
    await showHome();
    expect(screen.queryByText('PICKUP')).toBeNull();
    act(() => jest.advanceTimersByTime(2000));
    screen.getByText('PICKUP');
    await act(async () => {
      jest.advanceTimersByTime(30_000);
      await settled();
    });
    screen.getByText('Pickup');
  } finally {
  }
});

test('a customer never sees the points of the previous one', async () => {
  const points = '/api/service-member/vip/coupon-library/point-coupon';
  signIn();
  const page = await showHome();
  expect(page.memberScore).toBe(200);

  standIn().switches.answer({ path: points, code: 0, data: { usableScore: 999 } });
  const asked = page.refresh();
  act(signOut);
  expect(page.memberScore).toBe('***');
  act(() => void signIn({ phone: '13800000002' }));
  await act(() => asked);
  expect(page.memberScore).toBe(200);
  expect(await getStorage('home-memberScore')).toBe(200);
});

test('changing the language changes the texts of the tiles, even without the server', async () => {
  const page = await showHome();
  standIn().switches.answer({ path: homeCall, none: true });
  await act(() => LangStore.setLang('ja-JP'));
  await act(settled);
  expect(screen.queryByText('Pickup')).toBeNull();
  screen.getByText('店頭受取');
  await setStorage(keys.userLang, 'ja-JP');
  await act(() => page.refresh());
  screen.getByText('並ばずに受け取り');
});

const closed = 'Not available in your region yet';
const addresses = `to ${routes.shoppingAddress}?isShowUselessAddress=0`;
test.each([
  {
    simCountry: 'cn',
    Delivery: addresses,
    Store: `tab ${routes.mallFusion}`,
    Business: `to ${routes.landingPage}?id=16`,
    'Gift cards': `to ${routes.giftCard}`,
  },
  {
    simCountry: 'hk',
    position: hongKong,
    Delivery: addresses,
    Store: closed,
    Business: `to ${routes.landingPage}?id=53`,
    'Gift cards': closed,
  },
  {
    simCountry: 'sg',
    position: singapore,
    Delivery: addresses,
    Store: closed,
    Business: closed,
    'Gift cards': closed,
  },
  {
    simCountry: 'my',
    position: singapore,
    Delivery: addresses,
    Store: closed,
    Business: `to ${routes.landingPage}?id=9`,
    'Gift cards': closed,
  },
  {
    simCountry: 'mo',
    position: hongKong,
    Delivery: closed,
    Store: closed,
    Business: `to ${routes.landingPage}?id=9`,
    'Gift cards': closed,
  },
])('what is open in $simCountry', async ({ simCountry, position, ...tiles }) => {
  phone.set({ simCountry, ...(position && { position }) });
  signIn();
  const opened = noteOpened();
  await showHome();
  expect(screen.queryAllByText(/My points/)).toHaveLength(simCountry === 'cn' ? 1 : 0);
  for (const [tile, expected] of Object.entries(tiles)) {
    const isClosed = expected === closed;
    await press(isClosed ? `${tile}, Not in your region yet` : tile);
    if (isClosed) screen.getByText(closed);
    else expect(opened.pop()).toBe(expected);
    act(hideToast);
  }
  expect(opened).toEqual([]);

  await press('Group order');
  expect(opened).toEqual([`reset ${routes.menu}?partyOrder=auto`]);
  expect(stores.user.autoPartyOrder).toBe(true);
});

test('pickup opens the menu for pickup, also after a delivery', async () => {
  const opened = noteOpened();
  stores.shoppingBagStore.setTakeoutAddress({ id: 5 } as DeliveryAddress);
  await showHome();
  await press('Pickup');
  expect(opened).toEqual([`tab ${routes.menu}`]);
  expect(stores.shoppingBagStore.takeoutAddress).toBeNull();
});
