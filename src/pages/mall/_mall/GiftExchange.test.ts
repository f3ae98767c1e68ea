import AsyncStorage from '@react-native-async-storage/async-storage';
import { isBusy, noAnswer } from '#/api/client';
import { localStorageKeys } from '#/config/names';
import { setStorage } from '#/platform/storageUtil';
import { making } from '#/store/orders/findNumber';
import { signIn, signInAs } from '#/testing/customer';
import { handleTwice, loseAnswerOf, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { gifts } from '../../../../server/world/gifts/catalogue';
import { GiftExchange } from './GiftExchange';
import { refusals } from './refusals';

const madeFirst = 502;
const face = { name: '优先制作券', image_url: 'gift-priority.png' };
const path = `/api/service-member/mall_product/exchange/${madeFirst}`;
const records = '/api/service-member/vip/mall/order/list';

type Fault = () => void;
const loseAnswer: Fault = () => loseAnswerOf(path);
const sentTwice: Fault = () => handleTwice(path);
const neverArrives: Fault = () => standIn().switches.answer({ path, none: true });
const lateRecords: Fault = () => standIn().switches.answer({ path: records, delay: 50 });
const noRecords: Fault = () => standIn().switches.answer({ path: records, none: true, times: 2 });

type End = 'theirs' | 'not theirs' | 'unknown';

async function attempt(exchange: GiftExchange) {
  await exchange.lock(madeFirst, null);
  return exchange.pay({ id: madeFirst }, face);
}

beforeEach(() => AsyncStorage.clear());
afterEach(() => jest.restoreAllMocks());

test.each<[what: string, faults: Fault[], end: End]>([
  ['everything arrives', [], 'theirs'],
  ['the browser sends the call twice', [sentTwice], 'theirs'],
  ['the answer is lost', [loseAnswer], 'theirs'],
  ['the call never arrives', [neverArrives], 'not theirs'],
  ['the answer is lost, and the records can’t be read', [loseAnswer, noRecords], 'unknown'],
  ['the answer is lost, and the records of before come late', [loseAnswer, lateRecords], 'theirs'],
  ['the call never arrives, and the records can’t be read', [neverArrives, noRecords], 'unknown'],
])('%s: a second attempt doesn’t charge the points twice', async (_, faults, expected) => {
  const customer = signIn();
  const { gifts, points } = standIn().world;
  const exchange = new GiftExchange();
  for (const fault of faults) fault();
  const endOfAttempt = async () => {
    const payment = attempt(exchange);
    await pass(50);
    const end = await payment;
    if (end === 'unknown') return end;
    if (isBusy(end.code)) return 'not theirs';
    expect(end.code).toBe(0);
    return 'theirs';
  };
  expect(await endOfAttempt()).toBe(expected);
  if (expected !== 'theirs') expect(await endOfAttempt()).toBe('theirs');
  expect(points.of(customer)).toBe(150);
  expect(gifts.exchangedBy(customer)).toEqual([madeFirst]);
});

test('a customer who leaves before the response and repeats the exchange in another language pays once', async () => {
  const customer = signIn();
  const redeem = async () => {
    const exchange = new GiftExchange();
    await exchange.lock(madeFirst, null);
    return exchange;
  };
  const left = await redeem();
  loseAnswer();
  noRecords();
  expect(await left.pay({ id: madeFirst }, face)).toBe('unknown');
  standIn().switches.reset();
  await setStorage(localStorageKeys.userLang, 'en-US');
  expect(await (await redeem()).pay({ id: madeFirst }, face)).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
  // The customer has seen the result, so this is another exchange.
  expect(await (await redeem()).pay({ id: madeFirst }, face)).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(100);
});

test('a customer who tries again a minute later, still on a bad line, pays once', async () => {
  const customer = signIn();
  const exchange = new GiftExchange();
  standIn().switches.answer({ path: records, none: true, times: 3 });
  loseAnswer();
  expect(await attempt(exchange)).toBe('unknown');
  await pass(60_000);
  expect(await attempt(exchange)).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
});

test('a customer whose session ends before the second attempt pays once', async () => {
  const customer = signIn();
  const exchange = new GiftExchange();
  standIn().switches.answer({ path: records, none: true, times: 3 });
  loseAnswer();
  expect(await attempt(exchange)).toBe('unknown');
  standIn().switches.answer({ path, code: 1002 });
  expect(await attempt(exchange)).toMatchObject({ code: 1002 });
  signInAs(customer);
  expect(await attempt(exchange)).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
});

test('earlier records that arrive too late to be earlier don’t hide the exchange', async () => {
  const customer = signIn();
  const exchange = new GiftExchange();
  standIn().switches.answer({ path: records, delay: 4000 });
  standIn().switches.answer({ path: records, none: true, times: 2 });
  loseAnswer();
  const first = attempt(exchange);
  await pass(3000);
  expect(await first).toBe('unknown');
  await pass(1000);
  expect(await attempt(exchange)).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
});

test('a customer who tries again before the exchange is in the records pays once', async () => {
  const customer = signIn();
  const exchange = new GiftExchange();
  standIn().switches.answer({ path: records, data: { data: [] }, times: 4 });
  loseAnswer();
  expect(await attempt(exchange)).toMatchObject({ code: noAnswer });
  const second = attempt(exchange);
  await pass(1000);
  expect(await second).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
});

test.each([
  ['sold out', 2001],
  ['turned away by a busy server', 500001],
])('%s: customers hear so, though the records don’t load', async (_, code) => {
  signIn();
  standIn().switches.answer({ path, code });
  standIn().switches.answer({ path: records, delay: 30_000, times: 2 });
  const payment = attempt(new GiftExchange());
  await pass(3000);
  await pass(3000);
  expect(await payment).toMatchObject({ code });
});

test('a customer whose exchange and next lock were both lost can try again', async () => {
  const customer = signIn();
  const left = new GiftExchange();
  await left.lock(madeFirst, null);
  neverArrives();
  expect(await left.pay({ id: madeFirst }, face)).not.toMatchObject({ code: 0 });
  const next = new GiftExchange();
  standIn().switches.answer({ path: '/api/service-member/mall_product/exchangeLock', none: true });
  expect(isBusy((await next.lock(madeFirst, null)).code)).toBe(true);
  expect(await next.lock(madeFirst, null)).toMatchObject({ code: 0 });
  const payment = next.pay({ id: madeFirst }, face);
  // The first request may still be on its way.
  await pass(10_000);
  expect(standIn().world.points.of(customer)).toBe(200);
  await jest.advanceTimersByTimeAsync(making);
  expect(await payment).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
});

/** The list of exchanges keeps the Chinese names in every language. */
function keepChineseNames() {
  for (const gift of gifts) {
    const [chinese] = gift.name;
    jest.replaceProperty(gift, 'name', [chinese, chinese, chinese, chinese]);
  }
}

test('a lost response doesn’t hide a gift whose name stays Chinese in the English records', async () => {
  const customer = signIn();
  await setStorage(localStorageKeys.userLang, 'en-US');
  keepChineseNames();
  const exchange = new GiftExchange();
  await exchange.lock(madeFirst, null);
  loseAnswer();
  const gift = { ...face, name: 'Priority coupon', score: 50 };
  expect(await exchange.pay({ id: madeFirst }, gift)).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
});

test.each([
  ['its name', 'zh-CN', { name: '优先制作券', score: 80 }],
  ['its English name', 'en-US', { name: 'Priority coupon', score: 80 }],
  ['its points', 'en-US', { name: 'Priority coupon', score: 50 }],
])(
  'another gift with the same picture isn’t mistaken for this one, thanks to %s',
  async (what, lang, gift) => {
    const customer = signIn();
    await setStorage(localStorageKeys.userLang, lang);
    if (what === 'its points') keepChineseNames();
    const { gifts } = standIn().world;
    const exchange = new GiftExchange();
    await exchange.lock(madeFirst, null);
    gifts.lock(customer, 503, null);
    gifts.exchange(customer, { id: 503 });
    // The app doesn't know that the other one is older.
    standIn().switches.answer({ path: records, none: true });
    neverArrives();
    const end = await exchange.pay({ id: madeFirst }, { ...gift, image_url: 'gift-delivery.png' });
    expect(end).not.toMatchObject({ code: 0 });
  },
);

test('a customer who has redeemed the gift on another phone meanwhile doesn’t hear that they have it twice', async () => {
  const customer = signIn();
  const exchange = new GiftExchange();
  await exchange.lock(madeFirst, null);
  standIn().world.gifts.exchange(customer, { id: madeFirst });
  expect(await exchange.pay({ id: madeFirst }, face)).toMatchObject({ code: refusals.failed });
});
