import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import * as ImagePicker from 'expo-image-picker';
import { AccessibilityInfo } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import { phone } from '#/platform/phone';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import ExchangeAreaPage from './exchange_area/index';
import ExchangeResultPage from './exchange_result/index';

jest.mock('expo-image-picker');

let opened: string[];
let pages: AnyPage[] = [];

beforeEach(async () => {
  await AsyncStorage.clear();
  phone.reset();
  feedbackState.clear();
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
const tick = async () => {
  fireEvent.press(screen.getByRole('checkbox'));
  await act(settled);
};
const field = () => screen.getByLabelText(/^Enter (your|the card number)/);
const enter = (code: string) => fireEvent.changeText(field(), code);
const redeem = async (code: string) => {
  enter(code);
  await press('Redeem');
};
/** Returns the page's warning, without the toast that has the same role. */
const warning = () => {
  act(() => feedbackState.clear());
  return screen.getByRole('alert');
};
const seen = (path: string) =>
  standIn().switches.calls.filter((call) => call.path.endsWith(path)).length;

const codes = () => standIn().world.exchangeCodes;
const area = (type: string, from?: string) => new ExchangeAreaPage({ type, from });
const result = (codeType: number) => `${routes.exchangeResult}?codeType=${codeType}`;

test.each([
  ['member', '1990-03-05', `redirect ${result(1)}`],
  ['coupon', '1990-03-05', `redirect ${result(1)}`],
  ['member', '', `redirect ${routes.setBrithday}?codeType=2`],
])(
  'a membership code on the page for %s (birthday "%s") leads to: %s',
  async (type, birthday, next) => {
    const customer = signIn({ phone: '13800000001', birthday });
    const { coupons, memberships } = standIn().world;
    const before = coupons.of(customer).length;
    await show(area(type));
    if (type === 'member') await tick();
    await redeem(' hy26000001');
    expect(opened).toEqual([next]);
    expect(customer.record.star_level).toBe(1);
    expect(coupons.of(customer).length).toBeGreaterThanOrEqual(before + 10);
    expect(memberships.purchasesOf(customer)).toMatchObject([{ paidType: 4, price: 0 }]);
    expect(field().props.value).toBe('');

    screen.unmount();
    await show(new ExchangeResultPage({ codeType: '1' }));
    expect(screen.getByText(/^Now yours: Nebbix for 12 months/)).toBeOnTheScreen();
    expect(screen.getByText('Buy 2, get 1 free')).toBeOnTheScreen();
    // The details are shown once.
    screen.unmount();
    await show(new ExchangeResultPage({ codeType: '1' }));
    expect(screen.getByText('Now yours: Nebbix')).toBeOnTheScreen();
  },
);

test('an exchanged membership is shown even if the birthday check fails', async () => {
  signIn();
  await show(area('coupon'));
  standIn().switches.answer({ path: '/api/service-member/vip/user/check/birthday', status: 500 });
  await redeem('HY26000001');
  expect(opened).toEqual([`redirect ${result(1)}`]);
});

test('a coupon code gives its coupons, once', async () => {
  const customer = signIn();
  const { coupons } = standIn().world;
  const before = coupons.of(customer).length;
  await show(area('coupon'));
  expect(screen.getByRole('button', { name: 'Redeem' })).toBeDisabled();
  enter('cp26000001 ');
  expect(field().props.value).toBe('CP26000001 ');
  fireEvent.press(screen.getByRole('button', { name: 'Redeem' }));
  fireEvent.press(screen.getByRole('button', { name: 'Redeem' }));
  await act(settled);
  expect(opened).toEqual([`to ${result(2)}`]);
  const sent = standIn().switches.calls.find(({ path }) => path.endsWith('/coupon/exchange'));
  expect(JSON.parse(String(sent?.body))).toEqual({ code: 'CP26000001' });
  expect(coupons.of(customer)).toHaveLength(before + 2);
});

test.each([
  ['HY26000003', 'HY26000003', 'already been used'],
  ['HY26000004', 'HY26000004', 'has expired'],
  ['HY26000005', 'HY26000005', "can't be used yet"],
  ['HY26000006', 'HY26000006', 'with your account'],
  ['CP26000004', 'CP26000004', 'already been used'],
  ['CP26000005', 'CP26000005', 'has expired'],
  ['CP26000006', 'CP26000006', "can't be used yet"],
  ['CP99999999', 'CP99999999', "isn't valid"],
  ['TS26000001', 'TS26000001', "isn't valid"],
  ['CP2600', '', 'code is wrong'],
])('%s is refused, and "%s" stays in its field: %s', async (code, left, reason) => {
  const customer = signIn();
  const isMembership = code.startsWith('HY');
  await show(area(isMembership ? 'member' : 'coupon'));
  if (isMembership) await tick();
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
  await redeem(code);
  const { children } = warning().props;
  expect(children).toMatch(reason);
  // The toast says the same.
  expect(say.mock.calls.filter(([text]) => text === children)).toHaveLength(1);
  expect([field().props.value, opened, customer.record.star_level]).toEqual([left, [], 0]);
  // The log must not contain the code, which may still be valid later.
  const { logs } = standIn().world;
  expect([logs.length, logs.join().includes(code)]).toEqual([1, false]);
});

test('each customer can use one code of a campaign, and is locked out after too many wrong codes', async () => {
  const customer = signIn();
  await show(area('coupon'));
  await redeem('CP26000002');
  await redeem('CP26000003');
  expect(warning()).toHaveTextContent(/reached the limit/);
  for (let guess = 0; guess < 5; guess += 1) await redeem(`CP9999999${guess}`);
  await redeem('CP26000001');
  expect(warning()).toHaveTextContent("You've tried too many times. Please try again later");
  expect(opened).toHaveLength(1);
  expect(codes().isLocked(customer)).toBe(true);

  screen.unmount();
  await show(area('member'));
  expect(warning()).toHaveTextContent(/tried too many times/);
});

test('a member is told why they can’t renew yet', async () => {
  const { memberships } = standIn().world;
  memberships.grant(signIn(), {});
  await show(area('member'));
  expect(screen.getByText(/Nebbix members can renew .* in their last 15 days$/)).toBeOnTheScreen();
  screen.unmount();
  await show(area('coupon'));
  await redeem('HY26000001');
  expect(warning()).toHaveTextContent(/^You're a Nebbix member already/);
});

test('after a lost response the customer can check their account before they try again', async () => {
  signIn();
  await show(area('coupon'));
  const { world, switches } = standIn();
  const path = '/api/service-member/vip/coupon-library/coupon/exchange';
  // The server exchanges the code, but its response is lost.
  world.exchangeCodes.exchange(
    world.customers.named({ phone: '13800000001' }),
    'coupon',
    'CP26000001',
    () => '',
  );
  switches.answer({ path, code: 503001, msg: 'Busy' });
  await redeem('CP26000001');
  expect(warning()).toHaveTextContent(/try again later$/);
  expect(screen.queryByText(/in your account already/)).toBeNull();
  switches.answer({ path, none: true });
  await press('Redeem');
  expect(warning()).toHaveTextContent(/^We didn't hear back/);
  expect(screen.getByText(/in your account already/)).toBeOnTheScreen();
  await press('Redeem');
  expect(warning()).toHaveTextContent(/already been used/);
  fireEvent.press(screen.getByRole('link', { name: 'View coupons' }));
  expect(opened).toEqual([`redirect ${routes.coupon}`]);
});

test('a gift card is added with its number and password', async () => {
  const customer = signIn();
  const told = jest.fn();
  const listening = AppEvents.getInstance().events.on('refreshMyGiftCards', told);
  const page = area('giftCard', 'myGiftCard');
  await show(page);
  const password = () => screen.getByLabelText('Enter the card password');
  const add = async (card: string, word: string) => {
    enter(card);
    fireEvent.changeText(password(), word);
    await press('Redeem');
    return feedbackState.shown?.title;
  };
  enter('TS26000001');
  fireEvent.changeText(password(), 'tea888');
  expect(screen.getByRole('button', { name: 'Redeem' })).toBeDisabled();
  await tick();
  expect(await add('TS26000001 ', 'tea888')).toMatch(/^Remove the spaces/);
  expect(seen('prepaid-card/exchange')).toBe(0);
  expect(await add('TS26000001', 'tea')).toMatch(/password is wrong/);
  expect(await add('TS26000004', 'tea888')).toMatch(/has expired/);
  expect(await add('TS26000003', 'tea888')).toMatch(/already been added/);
  expect(screen.getByRole('link', { name: 'View gift cards' })).toBeOnTheScreen();
  // Android's fields keep the line break of a copied text.
  await add('TS26000001\n', 'tea888\n');
  expect(screen.getByText('Tessivo gift card 100 yuan')).toBeOnTheScreen();
  expect(standIn().world.giftCards.moneyOf(customer)).toBe(10_000);

  await press('Add another');
  expect([field().props.value, password().props.value]).toEqual(['', '']);
  expect(screen.getByRole('checkbox')).not.toBeChecked();
  page.componentWillUnmount();
  listening.remove();
  expect(told.mock.calls).toEqual([[{ toastType: 3 }]]);
  expect(JSON.stringify(standIn().world.logs)).not.toContain('TEA');
});

test('codes can be typed in the wide letters and digits of Japanese keyboards', async () => {
  const customer = signIn();
  await show(area('coupon'));
  await redeem('ＨＹ２６０００００３');
  expect(screen.getByRole('link', { name: 'View membership' })).toBeOnTheScreen();
  await redeem('ｈｙ２６０００００１　');
  expect(customer.record.star_level).toBe(1);

  screen.unmount();
  await show(area('giftCard'));
  await tick();
  const password = screen.getByLabelText('Enter the card password');
  fireEvent.changeText(password, 'ｔｅａ８８８');
  await redeem('ＴＳ２６０００００１　');
  expect(feedbackState.shown?.title).toMatch(/^Remove the spaces/);
  await redeem('ＴＳ２６０００００１');
  expect(standIn().world.giftCards.moneyOf(customer)).toBe(10_000);
});

test('the terms of gift cards are found by their type', async () => {
  signIn();
  const path = '/api/service-member/openapi/user/app/agreement/';
  const data = [3, 0, 1, 2].map((type) => ({ type, path: `https://a.test/${type}.pdf?a=1&b=2` }));
  standIn().switches.answer({ path, code: 0, data });
  await show(area('giftCard'));
  fireEvent.press(screen.getByRole('link', { name: 'Prepaid card terms' }));
  await act(settled);
  const file = encodeURIComponent('https://a.test/3.pdf?a=1&b=2');
  const title = encodeURIComponent('Prepaid card terms');
  expect(opened).toEqual([`to ${routes.serviceProtocol}?path=${file}&title=${title}`]);
  expect(standIn().switches.calls.some((call) => call.path === `${path}US`)).toBe(true);
});

test('a photo fills the field, or the page says why it can’t', async () => {
  signIn();
  // Any file can stand in for the picture.
  const uri = `${AppConfig.hosts.cdn}/lang/1/hashKey.json`;
  const camera = jest.mocked(ImagePicker.launchCameraAsync);
  camera.mockResolvedValue({ canceled: false, assets: [{ uri, width: 1, height: 1 }] });
  await show(area('coupon'));
  const photograph = async (holds: string | number) => {
    codes().show(holds);
    await press('Take a photo of the code');
    return field().props.value;
  };
  expect(await photograph('CP26000001')).toBe('');
  // The first photo of the day starts with an explanation.
  await press('Take photo');
  expect(field().props.value).toBe('CP26000001');
  expect(await photograph(10001)).toBe('CP26000001');
  expect(warning()).toHaveTextContent(/isn't clear enough/);
  expect(await photograph('7')).toBe('');
  expect(warning()).toHaveTextContent(/couldn't read the code/);
  expect(await photograph('cp26000001')).toBe('cp26000001');

  standIn().switches.answer({ path: '/api/service-member/ocr/identification', text: 'busy' });
  await photograph('CP26000002');
  expect(feedbackState.shown?.title).toMatch(/Couldn't read the photo/);
  expect(field().props.value).toBe('cp26000001');

  const before = camera.mock.calls.length;
  phone.set({ permissions: { camera: 'denied' } });
  await photograph('CP26000002');
  expect(feedbackState.shown?.title).toMatch(/^Allow camera/);
  expect(camera).toHaveBeenCalledTimes(before);
});
