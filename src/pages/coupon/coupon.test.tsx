import { act, fireEvent, screen } from '@testing-library/react-native';
import { endSession, signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import type { Page } from '../Page';
import CouponDetailPage from './detail/index';
import CouponWalletPage from './index';

const library = '/api/service-coupon/couponLibrary';
let page: Page;
let opened: string[];

beforeEach(() => {
  standIn().world.clock.set(Date.parse('2026-12-23T12:00:00+08:00'));
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

const open = async (made: Page) => {
  page = made;
  await showPage(page);
};
const press = async (text: string) => {
  fireEvent.press(screen.getByText(text));
  await act(settled);
};

test('the lists show newly received and used coupons', async () => {
  const customer = signIn();
  const wallet = new CouponWalletPage({});
  await open(wallet);
  const ids = () => wallet.usable.records.map((coupon) => coupon.id);
  const { coupons } = standIn().world;
  const { id } = coupons.give(customer, { kind: 'welcome' });
  await act(async () => {
    wallet.componentDidShow();
    await settled();
  });
  expect(ids()).toContain(id);
  coupons.lock([id], 'N1');
  coupons.use('N1');
  await act(async () => {
    wallet.componentDidShow();
    await settled();
  });
  expect(ids()).not.toContain(id);
  expect(wallet.used.records.map((coupon) => coupon.id)).toContain(id);
});

test('empty lists and incomplete coupons are displayed', async () => {
  signIn();
  for (const path of ['unused-page', 'used-page', 'period-page']) {
    standIn().switches.answer({ path: `${library}/${path}`, data: { records: null } });
  }
  await open(new CouponWalletPage({}));
  expect(screen.getAllByText('Nothing here yet').length).toBeGreaterThan(0);
  expect(screen.queryByText('Reload')).toBeNull();
  screen.unmount();
  page.dispose();
  const records = [{ id: 1, name: 'Tea for two', status: 1 }];
  standIn().switches.answer({ path: `${library}/unused-page`, data: { records } });
  await open(new CouponWalletPage({}));
  expect(screen.getByText('Tea for two')).toBeOnTheScreen();
  expect(screen.queryByLabelText('Not valid now')).toBeNull();
  screen.unmount();
  page.dispose();
  const data = { status: 1, time_gray: '1', shop_limit: '1', product_limit: null, type_num: 2 };
  standIn().switches.answer({ path: `${library}/detail`, data });
  await open(new CouponDetailPage({ id: '1' }));
  expect(screen.getByText('All Zolvea shops in the region that issued it')).toBeOnTheScreen();
  expect(screen.queryByText(/^Valid for:/)).toBeNull();
  expect(screen.getByText('Use now')).toBeOnTheScreen();
});

test.each([1, 500001])(
  'a list that fails with code %i can be reloaded beside the others',
  async (code) => {
    signIn();
    standIn().switches.answer({ path: `${library}/unused-page`, code });
    await open(new CouponWalletPage({}));
    expect(screen.queryByText(/^We're very busy/)).toBeNull();
    await press('Reload');
    await press('Drinks for everyone');
    expect(opened).toEqual([expect.stringMatching(/coupon\/detail\/index\?id=\d+$/)]);
  },
);

test('whoever has closed the login can open it again from each list', async () => {
  signIn();
  endSession();
  await open(new CouponWalletPage({}));
  const login = () => screen.queryByRole('heading', { name: 'Welcome to Zolvea' });
  for (const tab of screen.getAllByRole('tab')) {
    fireEvent.press(screen.getByRole('button', { name: 'Close' }));
    expect(login()).toBeNull();
    fireEvent.press(tab);
    fireEvent.press(screen.getByRole('button', { name: 'Log in' }));
    // Waits for the pause between two attempts.
    await pass(1000);
    expect(login()).toBeOnTheScreen();
  }
});

const show = async (change: object, params = {}) => {
  const customer = signIn();
  const { coupons } = standIn().world;
  const coupon = coupons.give(customer, { kind: 'afternoon', ...change });
  await open(new CouponDetailPage({ id: String(coupon.id), ...params }));
  return coupon;
};

test.each<[object, hour: number, button: string, leadsTo?: string]>([
  [{}, 15, 'Use now', '/pages/index/index'],
  [{ kind: 'mallNew' }, 15, 'Use in the Store', '/pages/mall_fusion/index'],
  [{}, 12, 'Not valid now', undefined],
  [{ days: [-40, -11] }, 15, 'Unavailable', undefined],
])('the button of a coupon %j at %i o’clock is "%s"', async (change, hour, button, leadsTo) => {
  standIn().world.clock.set(Date.parse(`2026-12-23T${hour}:00:00+08:00`));
  await show(change);
  if (leadsTo) await press(button);
  else expect(screen.getAllByRole('button', { name: button }).at(-1)).toBeDisabled();
  expect(opened).toEqual(leadsTo ? [`tab ${leadsTo}`] : []);
});

test('a coupon opened from an order has no button, and other customers’ coupons aren’t shown', async () => {
  const { id } = await show({ kind: 'welcome' }, { ordercounpon: '1' });
  expect(screen.getByText('Terms of use')).toBeOnTheScreen();
  expect(screen.queryByText('Use now')).toBeNull();
  screen.unmount();
  page.dispose();
  signIn({ phone: '13800000002' });
  await open(new CouponDetailPage({ id: String(id) }));
  expect(screen.getByText(/^Couldn't load the coupon/)).toBeOnTheScreen();
  expect(screen.queryByText('Terms of use')).toBeNull();
});
