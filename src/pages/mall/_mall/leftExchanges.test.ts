import AsyncStorage from '@react-native-async-storage/async-storage';
import { endApp } from '#/testing/restart';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import type { Customer } from '../../../../server/world/customers';

const madeFirst = 502;
const face = { name: '优先制作券', image_url: 'gift-priority.png' };
const path = `/api/service-member/mall_product/exchange/${madeFirst}`;
const records = '/api/service-member/vip/mall/order/list';

let customer: Customer;
let told: string[];
/** Lets the server handle the request that it hasn't received. */
let handleLate: () => Promise<unknown>;

/** The modules of the app that runs now. Each start has its own. */
async function start() {
  await import('#/app/session');
  const { UiFeedback } = await import('#/adapter/uiFeedback');
  const { stores } = await import('#/store/registry');
  await stores.user.restored;
  told = [];
  jest
    .spyOn(UiFeedback, 'showToast')
    .mockImplementation(async ({ title }) => void told.push(title));
  const { signIn } = await import('#/testing/customer');
  const { GiftExchange, hasArrived } = await import('./GiftExchange');
  const { followInterrupted } = await import('#/app/followInterrupted');
  return {
    signIn,
    hasArrived,
    followInterrupted,
    async redeem() {
      const exchange = new GiftExchange();
      await exchange.lock(madeFirst, null);
      return exchange.pay({ id: madeFirst }, face);
    },
  };
}

const redeemed = () => standIn().world.gifts.exchangedBy(customer).length;

/** The phone closes the app while it waits for the response. */
async function closeDuringExchange({ isReceived = true } = {}) {
  const { signIn, redeem } = await start();
  customer = signIn();
  const ask = globalThis.fetch;
  globalThis.fetch = async (url, init) => {
    if (!String(url).includes(path)) return ask(url, init);
    if (isReceived) await ask(url, init);
    else handleLate = () => ask(url, init);
    return new Promise(() => {});
  };
  void redeem();
  await settled();
  expect(redeemed()).toBe(Number(isReceived));
  await endApp();
  return start();
}

beforeEach(async () => {
  await AsyncStorage.clear();
  await endApp();
});

test('customers hear once what they have got, also on a bad line, and can have another one', async () => {
  const { followInterrupted, redeem, hasArrived } = await closeDuringExchange();
  standIn().switches.answer({ path: records, none: true, times: 2 });
  void followInterrupted();
  await pass(100);
  expect(told).toEqual([]);
  await pass(20_000);
  expect(told).toEqual(['已兑换“优先制作券”']);
  expect(await hasArrived(madeFirst)).toBe(false);
  expect(await redeem()).toMatchObject({ code: 0 });
  expect(redeemed()).toBe(2);
});

test('whoever redeems the gift again before they have heard of it pays once', async () => {
  const { redeem, followInterrupted } = await closeDuringExchange();
  standIn().switches.answer({ path: records, none: true });
  expect(await redeem()).toBe('unknown');
  expect(await redeem()).toEqual({ code: 0 });
  expect(redeemed()).toBe(1);
  await followInterrupted();
  expect(told).toEqual([]);
});

test('whoever has seen the exchange in the list can have another one', async () => {
  const { redeem } = await closeDuringExchange();
  const { default: PointsMallExchangesPage } = await import('../my_exchange');
  const { list } = new PointsMallExchangesPage({});
  await list.loadMore();
  expect(list.records).toHaveLength(1);
  expect(await redeem()).toMatchObject({ code: 0 });
  expect(redeemed()).toBe(2);
});

test('a gift whose request never arrived can be had once that is certain', async () => {
  const { redeem, followInterrupted } = await closeDuringExchange({ isReceived: false });
  void followInterrupted();
  const exchange = redeem();
  await pass(10_000);
  expect(redeemed()).toBe(0);
  await pass(10_000);
  expect(await exchange).toMatchObject({ code: 0 });
  expect(redeemed()).toBe(1);
  // The customer knows of this one, so that it isn't taken for the first.
  await pass(20_000);
  expect(told).toEqual([]);
  expect(await redeem()).toMatchObject({ code: 0 });
  expect(redeemed()).toBe(2);
});

type App = Awaited<ReturnType<typeof start>>;

test.each<[who: string, meanwhile: (app: App) => unknown, hears: (app: App) => unknown]>([
  [
    'whoever is in the app then hears of it',
    ({ followInterrupted }) => void followInterrupted(),
    async () => {
      await pass(30_000);
      expect(told).toEqual(['已兑换“优先制作券”']);
    },
  ],
  [
    'whoever redeems the gift then pays once',
    ({ followInterrupted }) => void followInterrupted(),
    async ({ redeem }) => expect(await redeem()).toEqual({ code: 0 }),
  ],
  [
    'so does whoever was refused the gift before',
    async ({ redeem }) => {
      standIn().switches.answer({ path, code: 2001 });
      expect(await redeem()).toMatchObject({ code: 2001 });
    },
    async ({ redeem }) => expect(await redeem()).toEqual({ code: 0 }),
  ],
])('a queuing server exchanges the gift a minute later: %s', async (_, meanwhile, hears) => {
  const app = await closeDuringExchange({ isReceived: false });
  await pass(30_000);
  await meanwhile(app);
  await pass(30_000);
  await handleLate();
  await hears(app);
  expect(redeemed()).toBe(1);
});

test('the next customer hears nothing of it, and the first one does later', async () => {
  const { signIn, followInterrupted } = await closeDuringExchange();
  const { signInAs } = await import('#/testing/customer');
  signIn({ phone: '13800000002' });
  await followInterrupted();
  expect(told).toEqual([]);
  signInAs(customer);
  await followInterrupted();
  expect(told).toEqual(['已兑换“优先制作券”']);
});
