import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { AnyPage } from '#/framework/page';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { logInAgain, signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import PointsMallHomePage from '.';
import { GiftExchange } from './_mall/GiftExchange';
import PointsMallDetailPage from './mall_detail';

const service = '/api/service-member';
const madeFirst = { id: 502, score: 50 };
const mug = 509;

let page: AnyPage;
let opened: string[];

beforeEach(() => {
  standIn().world.clock.set(Date.parse('2026-12-23T12:00:00+08:00'));
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

function member(points = 200, phone = '13800000001') {
  const customer = signIn({ phone });
  standIn().world.points.add(customer, { source: 'activity', points: points - 200 });
  return customer;
}
const open = async (made: AnyPage) => {
  page = made;
  await showPage(page);
};
const openGift = (id: number) => open(new PointsMallDetailPage({ id: String(id), type: '0' }));
const press = async (name: string, taps = 1) => {
  const button = screen.getByRole('button', { name });
  await act(async () => {
    for (let tap = 0; tap < taps; tap += 1) fireEvent.press(button);
    await settled();
  });
};
const comeBack = () =>
  act(async () => {
    page.componentDidShow();
    await settled();
  });
const asked = (path: string) =>
  standIn().switches.calls.filter((call) => call.path.startsWith(`${service}/${path}`)).length;

test('a gift shows how many points are missing until there are enough', async () => {
  const customer = member();
  await open(new PointsMallHomePage({}));
  expect(screen.getByText('60 points short')).toBeOnTheScreen();
  standIn().world.points.add(customer, { source: 'mission', points: 100 });
  await comeBack();
  expect(screen.getByText('300', { exact: true })).toBeOnTheScreen();
  expect(screen.queryByText('60 points short')).not.toBeOnTheScreen();
});

test('the mall updates the points after an exchange', async () => {
  member();
  await open(new PointsMallHomePage({}));
  await act(async () => {
    const exchange = new GiftExchange();
    await exchange.lock(madeFirst.id, null);
    await exchange.pay({ id: madeFirst.id }, { name: 'Priority coupon', image_url: '' });
    await settled();
  });
  expect(screen.getByText('150', { exact: true })).toBeOnTheScreen();
});

test('each area keeps its own gifts if responses arrive late', async () => {
  member();
  const home = new PointsMallHomePage({});
  await open(home);
  await act(() => home.lists.vy.loadMore());
  expect(home.lists.vy.records).toHaveLength(13);
  await comeBack();
  expect(home.lists.vy.records).toHaveLength(13);

  const [, stars] = screen.getAllByRole('tab');
  standIn().switches.answer({ path: `${service}/mall_product/productLst`, delay: 20 });
  home.componentDidShow();
  fireEvent.press(stars ?? {});
  await pass(20);
  expect(screen.getByText('Jasmine tea tin')).toBeOnTheScreen();
  expect(screen.queryByText('Boba stickers')).not.toBeOnTheScreen();
  expect(screen.getByText('Join Nebbix to redeem these')).toBeOnTheScreen();
});

type Prepare = (customer: ReturnType<typeof member>) => void;

test.each<[why: string, id: number, reason: string]>([
  ['it is for paid members', 551, 'Nebbix members only'],
  ['it has run out', 513, 'Back soon'],
  ['it is too expensive', mug, 'Not enough points'],
])('the only button says why a gift isn’t available: %s', async (_, id, reason) => {
  member();
  await setStorage('points', 200);
  await openGift(id);
  expect(screen.getAllByRole('button')).toHaveLength(1);
  expect(screen.getByRole('button', { name: reason })).toBeDisabled();
  expect(asked('vip/mall/product/show/msg')).toBe(0);
});

test('gifts without a stock in the list aren’t sold out', async () => {
  member();
  const data = [{ id: 1, name: 'Mug', score: 50 }];
  standIn().switches.answer({ path: `${service}/mall_product/productLst`, data });
  await open(new PointsMallHomePage({}));
  expect(screen.getByText('Mug')).toBeOnTheScreen();
  expect(screen.queryByText('All gone')).toBeNull();
});

test('a coupon only says where it can be used if the server does', async () => {
  member();
  const gift = { id: madeFirst.id, name: 'Coupon', score: 50, mall_type: 1, store: 9 };
  for (const [use_limit, times] of [
    [undefined, 0],
    [2, 1],
  ] as const) {
    const path = `${service}/mall_product/productDetail/${gift.id}`;
    standIn().switches.answer({ path, data: { ...gift, use_limit } });
    await openGift(madeFirst.id);
    expect(screen.queryAllByText('Valid for')).toHaveLength(times);
    act(() => page.dispose());
  }
});

test('outdated points don’t block an exchange', async () => {
  member(900);
  await setStorage('points', 200);
  await openGift(mug);
  expect(screen.getByRole('button', { name: 'Choose options' })).toBeEnabled();
});

test.each<[why: string, id: number, prepare: Prepare, says: RegExp]>([
  [
    'the points are on hold',
    madeFirst.id,
    (customer) => standIn().world.points.setFrozen(customer, true),
    /^Your points are on hold Please contact us/,
  ],
  [
    'the limit is reached',
    551,
    (customer) => {
      customer.record.star_level = 1;
      for (const _ of [1, 2]) {
        standIn().world.points.add(customer, { source: 'activity', points: 120 });
        standIn().world.gifts.lock(customer, 551, null);
        standIn().world.gifts.exchange(customer, { id: 551 });
      }
    },
    /^You've reached the limit/,
  ],
  [
    'the reason is unknown',
    madeFirst.id,
    () => standIn().switches.answer({ path: `${service}/vip/mall/product/show/msg`, code: 9 }),
    /^You can't redeem this right now/,
  ],
])('the server can refuse before the customer confirms: %s', async (_, id, prepare, says) => {
  prepare(member());
  await openGift(id);
  await press('Redeem now');
  expect(screen.getByText(says)).toBeOnTheScreen();
  expect([asked('vip/mall/product/show/msg'), asked('mall_product/exchangeLock')]).toEqual([1, 0]);
});

test('a coupon is exchanged once, and not again without enough points', async () => {
  const customer = member(madeFirst.score);
  await openGift(madeFirst.id);
  await press('Redeem now', 2);
  await press('Redeem', 2);
  expect(screen.getByText('Redeemed')).toBeOnTheScreen();
  expect([standIn().world.points.of(customer), asked('mall_product/exchange/')]).toEqual([0, 1]);
  expect(screen.getByRole('button', { name: 'Not enough points' })).toBeDisabled();
});

test.each([
  ['before the confirmation', 'vip/mall/product/show/msg'],
  ['before the reservation', 'mall_product/exchangeLock'],
  ['before the payment', 'mall_product/exchange/'],
])('a customer whose session ended %s logs in and continues', async (_, path) => {
  const customer = member();
  await openGift(madeFirst.id);
  standIn().switches.answer({ path: `${service}/${path}`, code: 1002, msg: 'Session over' });
  await press('Redeem now');
  if (path.startsWith('mall_product')) await press('Redeem');
  expect(screen.getByRole('heading', { name: 'Welcome to Zolvea' })).toBeOnTheScreen();
  await act(async () => {
    logInAgain(customer);
    await settled();
  });
  if (!path.startsWith('mall_product')) await press('Redeem');
  expect(screen.getByText('Redeemed')).toBeOnTheScreen();
  expect(standIn().world.points.of(customer)).toBe(150);
});

test('a declined exchange costs no points', async () => {
  const customer = member();
  await openGift(madeFirst.id);
  await press('Redeem now');
  await press('Not now');
  expect(standIn().world.points.free(customer)).toBe(200);
});

test('points that were spent in another window can’t be spent again', async () => {
  const customer = member(60);
  await openGift(madeFirst.id);
  standIn().world.points.add(customer, { source: 'cover', points: -40 });
  await press('Redeem now');
  await press('Redeem');
  expect(screen.getByText("You don't have enough points")).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Not enough points' })).toBeDisabled();
  expect(asked('mall_product/exchange/')).toBe(0);
});

test('a gift that is withdrawn before the confirmation shows a message', async () => {
  member();
  await openGift(madeFirst.id);
  await press('Redeem now');
  standIn().world.gifts.change(madeFirst.id, { isOffered: false });
  await press('Redeem');
  expect(screen.getByText('This gift is no longer offered')).toBeOnTheScreen();
  standIn().world.gifts.change(madeFirst.id, { isOffered: true });
});

test('no failure is shown while the outcome is unknown', async () => {
  member();
  await openGift(madeFirst.id);
  await press('Redeem now');
  const { switches } = standIn();
  switches.answer({ path: `${service}/mall_product/exchange/`, none: true });
  switches.answer({ path: `${service}/vip/mall/order/list`, none: true, times: 2 });
  await press('Redeem');
  expect(screen.getByText(/Please check “Redeemed” to see if it went through/)).toBeOnTheScreen();
  await press('Close');
  await press('Redeem now');
  await press('Redeem');
  expect(screen.getByText('Redeemed')).toBeOnTheScreen();
});

test('the next customer sees no message about the last one’s exchange', async () => {
  member();
  await openGift(madeFirst.id);
  await press('Redeem now');
  const { switches } = standIn();
  const exchange = `${service}/mall_product/exchange/`;
  switches.answer({ path: exchange, delay: 200 });
  fireEvent.press(screen.getByRole('button', { name: 'Redeem' }));
  await waitFor(() =>
    expect(switches.calls.some(({ path }) => path.startsWith(exchange))).toBe(true),
  );
  act(() => void member(90, '13800000002'));
  await pass(200);
  expect(screen.queryByText('Redeemed')).not.toBeOnTheScreen();
  expect(screen.queryByText(/Couldn't/)).not.toBeOnTheScreen();
});

test('a physical gift keeps its chosen options for the confirmation, but not for the next customer', async () => {
  member(1000);
  await openGift(mug);
  await press('Choose options');
  await press('Redeem');
  expect(screen.getByText('Please choose all the options')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('radio', { name: 'Tea green' }));
  expect(screen.getByRole('radio', { name: '450 ml' })).toBeDisabled();
  fireEvent.press(screen.getByRole('radio', { name: '300 ml' }));
  await press('Redeem');
  expect(opened).toEqual(['to /pages/mall/mall_sure_exchange/index']);
  expect(await getStorage('chooseProduct')).toMatchObject({
    id: mug,
    score: 800,
    chooseFormatArray: [expect.any(Number), expect.any(Number)],
    skuId: 5093,
    chosseSkus: [
      { name: 'Colour', value: 'Tea green' },
      { name: 'Size', value: '300 ml' },
    ],
  });
  await act(async () => {
    member(200, '13800000002');
    await settled();
  });
  expect(await getStorage('chooseProduct')).toBeNull();
});
