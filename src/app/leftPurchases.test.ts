import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, screen } from '@testing-library/react-native';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { endApp } from '#/testing/restart';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../server/world/customers';

/** The modules of the app that runs now. Each start has its own. */
async function startApp() {
  const app = await import('#/testing/wholeApp');
  const { navigateTo } = await import('#/framework/stack');
  const { phone } = await import('#/platform/phone');
  const { feedbackState } = await import('#/framework/feedbackState');
  await app.openApp();
  const visit = async (page: string) => {
    await act(async () => navigateTo(page));
    await app.later();
  };
  return { ...app, phone, feedbackState, visit };
}
type App = Awaited<ReturnType<typeof startApp>>;

interface Thing {
  page: (customer: Customer) => string | Promise<string>;
  buy: () => Promise<unknown>;
  /** How many of it the customer has. */
  ownedBy: (customer: Customer) => number;
  news: RegExp;
}

const things: Record<string, Thing> = {
  'a gift card': {
    page: () => url(routes.giftCardPerchaseDetail, { id: 712 }),
    buy: () => press(/^立即购买/),
    ownedBy: (customer) => standIn().world.giftCardSales.boughtBy(customer).length,
    news: /之前买的礼品卡到了/,
  },
  'a top-up': {
    page: () => routes.cardRecharge,
    buy: async () => {
      await press(/￥100/, 'radio');
      await press('充值');
      await press('确定充值');
    },
    ownedBy: (customer) => standIn().world.wallets.of(customer).movements.length / 2,
    news: /上次充值的￥100已到账/,
  },
  'a membership': {
    page: () => routes.openNebbix,
    buy: async () => {
      await press(/^/, 'checkbox');
      await press('去支付');
      await press(/微信支付/);
    },
    ownedBy: (customer) => standIn().world.memberships.purchasesOf(customer).length,
    news: /Nebbix会员已生效/,
  },
  'a gift card of a flash sale': {
    page: async (customer) => {
      const { lineUp, wonBy } = await import('#/testing/flashSale');
      jest.setSystemTime(Date.parse('2026-12-24T04:00:00Z'));
      await lineUp(customer, { kind: 'cards' });
      jest.setSystemTime(Date.now() + 1000);
      standIn().world.catchUp();
      return url(routes.seckillSettlement, { seckillOrderNo: await wonBy(customer) });
    },
    buy: async () => {
      await press(/支付/);
      await press(/微信支付/);
    },
    ownedBy: (customer) => standIn().world.giftCards.of(customer).length,
    news: /之前买的礼品卡到了/,
  },
};

/** Begins to buy something, until the phone closes the app. Returns who pays, and for what. */
async function beginToBuy({ page, buy }: Thing, known?: Customer) {
  const { signIn, signInAs } = await import('#/testing/customer');
  const customer = known ? signInAs(known) : signIn();
  const address = await page(customer);
  const app = await startApp();
  await app.visit(address);
  let reference = '';
  app.phone.on('outside', ({ details }) => {
    ({ reference } = details as { reference: string });
  });
  await buy();
  expect(reference).not.toBe('');
  await endApp();
  return { customer, address, pay: () => standIn().world.payments.notice(reference, 'paid') };
}

beforeEach(async () => {
  await AsyncStorage.clear();
  await endApp();
  await import('./session');
});

const isPaying = ({ topLayer }: App) => !!topLayer()?.texts.includes('确认支付');

test.each(Object.entries(things))(
  'whoever pays for %s while the app is closed hears of it at the next start, once',
  async (_, thing) => {
    const { customer, address, pay } = await beginToBuy(thing);
    pay();
    const app = await startApp();
    await app.later();
    expect(screen.getByText(thing.news)).toBeOnTheScreen();
    await app.later(4000);
    await app.visit(address);
    expect(screen.queryByText(thing.news)).toBeNull();
    expect(thing.ownedBy(customer)).toBe(1);
  },
);

test.each(Object.entries(things))(
  'whoever has paid for %s isn’t asked to pay again before the server has the money',
  async (_, thing) => {
    const { customer, address, pay } = await beginToBuy(thing);
    const app = await startApp();
    await app.visit(address);
    await thing.buy();
    await app.later();
    // In a browser, the indicator would lie above the question.
    expect(app.feedbackState.shown).toBeUndefined();
    await press('已付款');
    await app.later(20_000);
    expect(isPaying(app)).toBe(false);
    pay();
    await app.later(4000);
    expect([thing.ownedBy(customer), isPaying(app)]).toEqual([1, false]);
  },
);

test('whoever stops waiting for a payment is asked, too, before they pay again', async () => {
  const thing = things['a gift card of a flash sale'] as Thing;
  const { signIn } = await import('#/testing/customer');
  const address = await thing.page(signIn());
  let app = await startApp();
  await app.visit(address);
  await thing.buy();
  // What the button “先离开” does. The simulated payment app covers it.
  await act(async () => app.feedbackState.leave());
  await endApp();
  app = await startApp();
  await app.visit(address);
  await thing.buy();
  await app.later();
  expect(app.topLayer()?.texts).toContain('已付款');
});

test('nobody pays again while the server can’t say if they have paid', async () => {
  const thing = things['a gift card of a flash sale'] as Thing;
  const { address } = await beginToBuy(thing);
  const app = await startApp();
  await app.visit(address);
  const path = '/api/service-seckill/vip/seckill/activity/order/queue';
  standIn().switches.answer({ path, code: 500, times: 10 });
  await thing.buy();
  await app.later();
  expect(app.feedbackState.shown?.title).toMatch(/^还没有收到付款结果/);
  expect(isPaying(app)).toBe(false);
});

test('whoever has paid for two things can read of both', async () => {
  const [card, topUp] = [things['a gift card'], things['a top-up']] as [Thing, Thing];
  const first = await beginToBuy(card);
  const second = await beginToBuy(topUp, first.customer);
  first.pay();
  second.pay();
  const { feedbackState, later } = await startApp();
  const read = [feedbackState.shown?.title];
  await later(3000);
  read.push(feedbackState.shown?.title);
  expect(read.join()).toMatch(card.news);
  expect(read.join()).toMatch(topUp.news);
});

test('nobody is asked about a payment of the day before, and after some days the app forgets it', async () => {
  const thing = things['a gift card'] as Thing;
  const { address } = await beginToBuy(thing);
  const day = 24 * 60 * 60_000;
  jest.setSystemTime(Date.now() + day);
  const app = await startApp();
  await app.visit(address);
  await thing.buy();
  await app.later();
  expect(isPaying(app)).toBe(true);

  const stored = async () => (await AsyncStorage.getAllKeys()).join();
  expect(await stored()).toContain(localStorageKeys.openCardOrder);
  await endApp();
  jest.setSystemTime(Date.now() + 8 * day);
  await startApp();
  expect(await stored()).not.toContain(localStorageKeys.openCardOrder);
});

test('whoever has cancelled a payment pays the same order after a restart', async () => {
  const thing = things['a gift card'] as Thing;
  const { signIn } = await import('#/testing/customer');
  const address = await thing.page(signIn());
  let app = await startApp();
  await app.visit(address);
  await thing.buy();
  await press('取消');
  await endApp();
  app = await startApp();
  await app.later();
  await app.visit(address);
  await thing.buy();
  await app.later();
  expect(isPaying(app)).toBe(true);
  expect(standIn().world.giftCardSales.everyones()).toHaveLength(1);
});

test('whoever hasn’t paid can do so at once', async () => {
  const thing = things['a gift card'] as Thing;
  const { address } = await beginToBuy(thing);
  const app = await startApp();
  await app.visit(address);
  await thing.buy();
  await app.later();
  await press('未付，去支付');
  await app.later();
  expect(isPaying(app)).toBe(true);
});
