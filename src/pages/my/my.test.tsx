import { act, fireEvent, screen } from '@testing-library/react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics } from '#/api/analytics';
import { appearance } from '#/app/appConfig';
import { IEventName } from '#/config/analyticsEvents';
import { routes } from '#/config/routes';
import { tabBarState } from '#/framework/tabBarState';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { show, showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { cardPassword } from '../../../server/world/exchangeCodes';
import { CountUpNumber } from './_index/CountUpNumber';
import MyPage from './index';

let opened: string[];
let page: MyPage;

const open = async () => {
  page = new MyPage({});
  return showPage(page);
};
const comeBack = async () => {
  await act(async () => {
    page.componentDidHide();
    page.componentDidShow();
    await settled();
  });
};
const login = () => screen.queryByRole('heading', { name: 'Welcome to Zolvea' });

beforeEach(() => {
  tabBarState.start(appearance.tabBar.list);
  opened = noteOpened();
  phone.reset();
  stores.user.loginCloseAction();
  signOut();
});
afterEach(() => {
  page?.dispose();
  jest.restoreAllMocks();
});

test('a guest has to log in for every action, and sees no numbers', async () => {
  await open();
  expect(screen.getAllByText('***')).toHaveLength(3);
  for (const name of ['Log in', 'Profile', /Coupons/, 'Contact us', 'Messages', /^Missions/]) {
    expect(login()).toBeNull();
    await press(name);
    expect(login()).toBeTruthy();
    await press('Close');
  }
  expect(opened).toEqual([]);
});

test('a member sees their name, their numbers and what is new', async () => {
  const customer = signIn({ phone: '13800000001', name: 'Mei' });
  const { points, memberships } = standIn().world;
  points.add(customer, { source: 'mission', points: 50 });
  await open();
  expect(page.points.data).toMatchObject({ usableScore: 250 });
  expect(screen.getByText('Mei')).toBeOnTheScreen();
  expect(screen.getByText('Join Nebbix')).toBeOnTheScreen();
  expect(screen.getByLabelText('New')).toBeOnTheScreen();
  await press(/Coupons/);
  expect(opened).toEqual([`to ${routes.coupon}`]);
  expect(screen.queryByLabelText('New')).toBeNull();

  memberships.buy(customer, { orderNo: '1', price: 17900, paidType: 1 });
  await comeBack();
  expect(screen.getByText('Silver member')).toBeOnTheScreen();
  expect(screen.getByText(/^Until 20/)).toBeOnTheScreen();
  expect(screen.getByText('My monthly benefits')).toBeOnTheScreen();
  await press('More');
  expect(opened.at(-1)).toBe(`to ${routes.memberBenefits}`);
});

test('Japanese words below icons stay whole, and are read as usual', async () => {
  signIn({ phone: '13800000001' });
  await open();
  await act(() => LangStore.setLang('ja-JP'));
  const whole = [...'クーポン'].join('\u2060');
  expect(screen.getByLabelText('クーポン')).toHaveTextContent(whole);
  expect(screen.getByLabelText('優先クーポン x2')).toHaveTextContent(new RegExp(`先${whole} x2`));
});

test('numbers that couldn’t be loaded come with the connection, and nothing is loaded twice', async () => {
  signIn();
  const path = '/api/service-member/vip/coupon-library/point-coupon';
  standIn().switches.answer({ path, times: 1, none: true });
  await open();
  expect(page.points.data).toBeUndefined();
  const reconnect = async () => {
    const before = standIn().switches.calls.length;
    phone.set({ network: 'none' });
    phone.set({ network: 'wifi' });
    await act(async () => {
      await jest.advanceTimersByTimeAsync(1000);
      await settled();
    });
    return standIn().switches.calls.length - before;
  };
  expect(await reconnect()).toBeGreaterThan(0);
  expect(page.points.data).toBeDefined();
  expect(await reconnect()).toBe(0);
});

test('news are marked until they are opened, and numbers aren’t animated again', async () => {
  const customer = signIn();
  const { coupons, exchangeCodes } = standIn().world;
  const marked = () => screen.queryAllByLabelText('New').length;
  exchangeCodes.exchangeCard(customer, 'TS26000001', cardPassword);
  await open();
  act(() => jest.advanceTimersByTime(600));
  const held = String(page.points.data?.couponNum);
  expect([marked(), !!screen.queryByText(held)]).toEqual([2, true]);
  coupons.look(customer);
  await press(/Tessivo gift card/);
  await comeBack();
  expect([marked(), !!screen.queryByText(held)]).toEqual([0, true]);
});

test('the counters report views and taps, those of gift cards twice', async () => {
  const told: unknown[] = [];
  jest
    .spyOn(Analytics, 'postUserBase')
    .mockImplementation(({ type, data }) => void told.push(`${type} ${data.eventId}`));
  jest.spyOn(Analytics, 'event').mockImplementation(async (name) => void told.push(name));
  await open();
  const counters = ['1.6.2.5', '1.6.2.6', '1.6.2.8'].map((id) => `show ${id}`);
  expect(told).toEqual([...counters, IEventName.CLICK_VOPP_ENTRY]);
  told.length = 0;
  // Taps of guests are also reported.
  await press(/Tessivo gift card/);
  expect(told).toEqual(['click 1.6.2.8', IEventName.CLICK_VOPP_ENTRY]);
});

test('opening the page removes its red dot', async () => {
  tabBarState.setRedDot(4, true);
  await open();
  expect(tabBarState.redDots[4]).toBe(false);
});

test('a number counts up, and continues from its last value', async () => {
  const { rerender } = await show(<CountUpNumber end={250} />);
  const shownAfter = (ms: number) => {
    act(() => jest.advanceTimersByTime(ms));
    return screen.getByText(/\d+/).props.children;
  };
  expect([shownAfter(16), shownAfter(16), shownAfter(500)]).toEqual([8, 16, 250]);
  rerender(<CountUpNumber end={260} />);
  expect(shownAfter(16)).toBe(260);
  rerender(<CountUpNumber end={100} />);
  expect(shownAfter(16)).toBe(100);
});

test('the card shows the chosen cover, and a cover is recommended only once', async () => {
  const customer = signIn();
  const { points, covers } = standIn().world;
  points.add(customer, { source: 'mission', points: 300 });
  const asked = jest.spyOn(UiFeedback, 'showModal').mockImplementation(() => undefined);
  await open();
  await comeBack();
  expect(asked).toHaveBeenCalledTimes(1);
  expect(page.cover).toBeUndefined();
  covers.use(customer, 'V1');
  await comeBack();
  expect(page.cover?.areaOneUrl).toMatch(/home-hero-6/);
  // Another customer doesn't see the cover.
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  expect(page.cover).toBeUndefined();
});

test('an expired session makes the member a guest', async () => {
  signIn();
  standIn().switches.answer({ path: '/api/service-member/vip/user/wx/info', code: 1002 });
  await open();
  await press('Settings');
  expect(login()).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Log in' })).toBeTruthy();
});

test('each region has its own rows', async () => {
  signIn();
  for (const [simCountry, rows] of [
    ['cn', ['Contact us', 'Messages', 'Coupons', 'Settings']],
    ['hk', ['Coupons', 'Settings']],
    ['jp', ['Coupons', 'Settings']],
  ] as const) {
    phone.set({ simCountry });
    const drawn = await open();
    const shown = ['Contact us', 'Messages', 'Coupons', 'Settings'].filter((name) =>
      screen.queryByRole('button', { name }),
    );
    expect([simCountry, shown]).toEqual([simCountry, rows]);
    drawn.unmount();
    page.dispose();
  }
});

test('a header appears while the page is scrolled', async () => {
  await open();
  for (const [y, opacity] of [
    [125, 1],
    [50, 0.4],
    [2, 0.016],
    [1, undefined],
  ]) {
    const nativeEvent = { contentOffset: { y } };
    fireEvent(screen.getByText('Log in'), 'scroll', { nativeEvent });
    const header = screen.queryByRole('heading', { name: 'Me' });
    if (opacity) expect(header?.parent?.parent).toHaveStyle({ opacity });
    else expect(header).toBeNull();
  }
});
