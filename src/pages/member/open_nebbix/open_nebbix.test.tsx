import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { hideToast } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import * as stack from '#/framework/stack';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { signIn, signInAs, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import MemberBenefitsPage from '../member_benefits/index';
import BenefitUpgradePage from '../upgrade_publicity/index';
import OpenNebbixPage from './index';
import NebbixOpenResultPage from './open_nebbix_reuslt/index';

let opened: string[];
let pages: AnyPage[] = [];

beforeEach(async () => {
  await AsyncStorage.clear();
  opened = noteOpened();
  jest.spyOn(Navigator, 'redirect').mockImplementation((address) => {
    opened.push(`redirect ${address}`);
  });
});
afterEach(() => {
  for (const page of pages) page.dispose();
  pages = [];
  jest.restoreAllMocks();
});

async function show(page: AnyPage) {
  pages.push(page);
  return showPage(page);
}
const press = async (text: string | RegExp) => {
  fireEvent.press(screen.getAllByText(text).at(-1) ?? {});
  await act(settled);
};
/** Pays in the messenger, where `how` is the button to press. */
async function pay(how: string) {
  await press('Pay');
  await press('WeChat Pay');
  await press(how);
  await pass(100);
}
const agree = async () => {
  fireEvent.press(screen.getByRole('checkbox'));
  await act(settled);
};

test('a purchase starts the membership at once and adds the gifts to the coupons', async () => {
  const customer = signIn({ phone: '13800000001', birthday: '1990-03-05' });
  const { coupons } = standIn().world;
  const before = coupons.of(customer).length;
  const shop = await show(new OpenNebbixPage({}));
  for (const mark of ['No queue', 'Your drink is made first']) {
    expect(screen.getByText(mark)).toBeOnTheScreen();
  }
  // The member day and double points benefits.
  expect(screen.getAllByText('Perk')).toHaveLength(2);
  await press('Pay');
  expect(screen.getByText('Please accept the agreement first')).toBeOnTheScreen();
  await agree();
  await pay('取消');
  expect([customer.record.star_level, opened]).toEqual([0, []]);
  await pay('确认支付');
  expect(opened).toEqual([`redirect ${routes.openNebbixSuccess}`]);
  expect(customer.record.star_level).toBe(1);
  // Ten opening gifts and four monthly coupons; on some days there is one more.
  expect(coupons.of(customer).length).toBeGreaterThanOrEqual(before + 14);

  shop.unmount();
  await show(new NebbixOpenResultPage({}));
  expect(screen.getByText(/^Congratulations/)).toBeOnTheScreen();
  expect(screen.getByText('Buy 2, get 1 free x2')).toBeOnTheScreen();
});

test('pages survive empty fields in the response', async () => {
  signIn();
  const { switches, world } = standIn();
  const offer = world.memberCards.offer(world.customers.add({}), {
    say: (text) => text['en-US'],
    cdn: '',
  });
  const service = '/api/service-member/vip';
  switches.answer({ path: `${service}/member-card/menu`, data: { ...offer, coupons: null } });
  const shop = await show(new OpenNebbixPage({}));
  expect(screen.getByText('Pay')).toBeOnTheScreen();
  shop.unmount();

  const data = { isStar: false, starLevel: 0, levenName: null };
  switches.answer({ path: `${service}/member/club`, data });
  await show(new MemberBenefitsPage({}));
  expect(screen.getByText('How levels work')).toBeOnTheScreen();
});

test.each([
  '/api/service-order/vip/order/create/membership-card',
  '/api/service-order/vip/combination/prepay',
])('a session that ends at %s leads to the login, and the payment continues', async (path) => {
  const customer = signIn({ phone: '13800000001', birthday: '1990-03-05' });
  await show(new OpenNebbixPage({}));
  await agree();
  standIn().switches.answer({ path, code: 1002, times: 1 });
  await press('Pay');
  await press('WeChat Pay');
  expect(screen.getByText(/^Log in to order/)).toBeOnTheScreen();
  signInAs(customer);
  await act(async () => stores.user.loginHandleCallBack());
  await act(settled);
  await press('确认支付');
  await pass(100);
  expect(customer.record.star_level).toBe(1);
});

test('a payment without a response counts and isn’t made twice', async () => {
  const customer = signIn();
  await show(new OpenNebbixPage({}));
  await agree();
  const path = '/api/service-member/vip/member-card/order-status';
  standIn().switches.answer({ path, none: true, times: 20 });
  await pay('已付款，但应用收不到结果');
  await pass(12_000);
  expect(screen.getByText(/haven't heard back about your payment/)).toBeOnTheScreen();
  expect(screen.getByText(/^Yours until/)).toBeOnTheScreen();
  expect(screen.queryByText('Pay')).toBeNull();
  expect(standIn().world.memberships.purchasesOf(customer)).toHaveLength(1);
});

test('a payment that arrives after thirty requests still counts', async () => {
  signIn({ phone: '13800000001', birthday: '1990-03-05' });
  await show(new OpenNebbixPage({}));
  await agree();
  const path = '/api/service-member/vip/member-card/order-status';
  standIn().switches.answer({ path, data: { status: false }, times: 30 });
  await pay('确认支付');
  await pass(28_000);
  expect(opened).toEqual([]);
  await pass(1000);
  expect(screen.getByText(/haven't heard back about your payment/)).toBeOnTheScreen();
  expect(opened).toEqual([`redirect ${routes.openNebbixSuccess}`]);
});

test('an unconfirmed payment is looked up before another membership is sold', async () => {
  const customer = signIn({ phone: '13800000001', birthday: '1990-03-05' });
  const { switches, world } = standIn();
  const service = '/api/service-member/vip/member-card';
  const offer = world.memberCards.offer(customer, { say: (text) => text['en-US'], cdn: '' });
  await show(new OpenNebbixPage({}));
  await agree();
  // The server has the money, but doesn't say so, and still offers the membership.
  switches.answer({ path: `${service}/menu`, data: offer, times: 3 });
  switches.answer({ path: `${service}/order-status`, none: true, times: 32 });
  await pay('确认支付');
  await pass(30_000);
  const buyAgain = async () => {
    act(() => hideToast());
    await press('Pay');
    await press('WeChat Pay');
    await pass(100);
  };
  await buyAgain();
  expect(screen.getByText(/haven't heard back about your payment/)).toBeOnTheScreen();
  expect(opened).toEqual([]);
  await buyAgain();
  expect(opened).toEqual([`redirect ${routes.openNebbixSuccess}`]);
  const orders = switches.calls.filter(({ path }) => path.endsWith('/create/membership-card'));
  expect([orders.length, world.memberships.purchasesOf(customer).length]).toEqual([1, 1]);
});

test('a membership that was paid elsewhere is waited for, because the next page depends on it', async () => {
  signIn({ phone: '13800000001', birthday: '1990-03-05' });
  await show(new OpenNebbixPage({}));
  await agree();
  await pay('取消');
  const data = [{ payType: 'APP', zeroPay: true }];
  const { switches } = standIn();
  switches.answer({ path: '/api/service-order/vip/combination/prepay', data });
  const path = '/api/service-member/vip/member-card/order-status';
  switches.answer({ path, data: { status: false }, times: 6 });
  await press('Pay');
  await press('WeChat Pay');
  await pass(2000);
  expect(opened).toEqual([]);
  switches.answer({ path, data: { status: true } });
  await pass(6000);
  expect(opened).toEqual([`redirect ${routes.openNebbixSuccess}`]);
});

test('after a cancelled payment a membership can be bought at once, though the order has no status', async () => {
  const customer = signIn({ phone: '13800000001', birthday: '1990-03-05' });
  await show(new OpenNebbixPage({}));
  await agree();
  const path = '/api/service-member/vip/member-card/order-status';
  standIn().switches.answer({ path, times: 2, data: null });
  await pay('取消');
  await pass(100);
  await pay('确认支付');
  await pass(100);
  expect(standIn().world.memberships.purchasesOf(customer)).toHaveLength(1);
});

test.each([1160, 1161])(
  'an earlier order that nobody can pay any more (%i) doesn’t bar the next one',
  async (code) => {
    const customer = signIn({ phone: '13800000001', birthday: '1990-03-05' });
    await show(new OpenNebbixPage({}));
    await agree();
    await pay('取消');
    await pass(100);
    const path = '/api/service-order/vip/combination/prepay';
    standIn().switches.answer({ path, code, msg: 'Over' });
    await pay('确认支付');
    expect(standIn().world.memberships.purchasesOf(customer)).toHaveLength(1);
  },
);

test('a payment that arrived while the page was closed is announced, and isn’t taken for a renewal', async () => {
  const customer = signIn({ phone: '13800000001', birthday: '1990-03-05' });
  const { switches, world } = standIn();
  const first = await show(new OpenNebbixPage({}));
  await agree();
  const path = '/api/service-member/vip/member-card/order-status';
  switches.answer({ path, none: true, times: 31 });
  await pay('确认支付');
  await pass(30_000);
  first.unmount();
  hideToast();
  const second = await show(new OpenNebbixPage({}));
  expect(screen.getByText('Your Nebbix membership is paid')).toBeOnTheScreen();
  second.unmount();

  world.clock.set(world.clock.now() + 355 * 86_400_000);
  world.memberships.catchUp();
  await show(new OpenNebbixPage({}));
  await agree();
  await pay('确认支付');
  expect(world.memberships.purchasesOf(customer)).toHaveLength(2);
});

test.each([
  [false, 25, /coupons\. The next ones come on day 25/],
  [false, -1, /coupons\. The next ones come each month, on the day you joined/],
  [true, 25, /^They come on day 25/],
  [true, 0, /^They come on the last day of each month/],
])('a purchase (renewal: %s) with gifts on day %i shows %s', async (isStar, day, tip) => {
  signIn();
  const bought = { price: 99, saleAmount: 99, isStar, monthlyWelfareDay: day };
  await setStorage(localStorageKeys.openMemberInfo, bought);
  await show(new NebbixOpenResultPage({}));
  expect(screen.getByText(tip)).toBeOnTheScreen();
});

test('members can switch to the new benefits after they start to read about them', async () => {
  const customer = signIn();
  standIn().world.memberships.grant(customer, { upgrade: false });
  signInAs(customer);
  const left = jest.spyOn(stack, 'leavePage').mockImplementation();
  const letter = new BenefitUpgradePage({});
  const { UNSAFE_getByType } = await show(letter);
  expect(screen.queryByText('Move to the new benefits')).toBeNull();
  fireEvent.scroll(UNSAFE_getByType(ScrollView), {});
  await agree();
  await press('Move to the new benefits');
  await press('OK');
  expect([customer.record.upgrade, left.mock.calls]).toEqual([true, []]);
  await pass(1500);
  expect(left).toHaveBeenCalledTimes(1);
});

test('a payment that WeChat took counts even if it reports a failure', async () => {
  const customer = signIn({ phone: '13800000001', birthday: '1990-03-05' });
  await show(new OpenNebbixPage({}));
  await agree();
  const { payments } = standIn().world;
  const desk = phone.on('outside', ({ details }) => {
    payments.notice((details as { reference: string }).reference, 'paid');
  });
  await pay('支付失败');
  desk.remove();
  expect(screen.queryByText('Payment failed')).toBeNull();
  expect(opened).toEqual([`redirect ${routes.openNebbixSuccess}`]);
  expect(customer.record.star_level).toBe(1);
});

test.each([
  [{ code: 2003, msg: 'Error 2003', message: 'The price has changed' }, 'The price has changed'],
  [{ code: 0, msg: 'success', data: {} }, "We're having a problem. Please try again"],
])('an order that ends with %j shows the message for customers', async (answer, message) => {
  signIn();
  await show(new OpenNebbixPage({}));
  await agree();
  const path = '/api/service-order/vip/order/create/membership-card';
  standIn().switches.answer({ path, text: JSON.stringify(answer) });
  await press('Pay');
  await press('WeChat Pay');
  expect(screen.getByText(message)).toBeOnTheScreen();
});

test('an outdated page doesn’t sell a second membership', async () => {
  const customer = signIn();
  const { memberships, memberCards } = standIn().world;
  await show(new OpenNebbixPage({}));
  await agree();
  memberCards.give(customer, { orderNo: '1', price: 17900, paidType: 1 });
  await press('Pay');
  await press('WeChat Pay');
  await pass(100);
  expect(screen.getByText("You can't renew yet")).toBeOnTheScreen();
  expect(screen.getByText(/^Yours until/)).toBeOnTheScreen();
  expect(memberships.purchasesOf(customer)).toHaveLength(1);
});

test('a member isn’t asked to join when their level fails to load', async () => {
  signOut();
  const customer = signIn();
  standIn().world.memberships.grant(customer, { level: 3 });
  standIn().switches.answer({ path: '/api/service-member/vip/member/club', code: 500 });
  await show(new MemberBenefitsPage({}));
  expect(screen.queryByText('Join Nebbix')).toBeNull();
  await press('Reload');
  expect(screen.getByText('Monthly benefits')).toBeOnTheScreen();
});

test('a customer without a birthday is asked for it first', async () => {
  signIn();
  await show(new OpenNebbixPage({}));
  await agree();
  await pay('确认支付');
  expect(opened).toEqual([`redirect ${routes.setBrithday}?codeType=3`]);
});

test.each<[terms: object | undefined, button: string | undefined, first: string]>([
  [undefined, 'Join Nebbix', 'Member level benefits'],
  [{ level: 3, days: 100 }, undefined, 'Monthly benefits'],
  [{ level: 3, days: 14 }, 'Renew Nebbix', 'Monthly benefits'],
  [{ level: 3, days: -1 }, 'Rejoin Nebbix', 'Member level benefits'],
])(
  'with the membership %j the button is "%s" and the first heading "%s"',
  async (terms, button, first) => {
    const customer = signIn();
    const { world, switches } = standIn();
    if (terms) world.memberships.grant(customer, terms);
    world.memberships.catchUp();
    signInAs(customer);
    // The end of the membership is known from the customer's own record.
    const data = { ...customer.club, expireTime: null };
    switches.answer({ path: '/api/service-member/vip/member/club', data });
    await show(new MemberBenefitsPage({}));
    expect(screen.getAllByRole('heading')[0]).toHaveTextContent(first);
    for (const text of ['Join Nebbix', 'Renew Nebbix', 'Rejoin Nebbix']) {
      expect([text, !!screen.queryByText(text)]).toEqual([text, text === button]);
    }
  },
);

test('a benefit shows its value at the member’s level', async () => {
  const customer = signIn();
  standIn().world.memberships.grant(customer, { level: 4 });
  await show(new MemberBenefitsPage({}));
  await press('Delivery discount');
  expect(screen.getByText(/50% off delivery \(Current level\)/)).toBeOnTheScreen();
});
