import '#/app/session';
import type { SeckillPartInRequest } from '#/api/records/seckill';
import { routes } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { signIn, signOut } from '#/testing/customer';
import { settled, standIn } from '#/testing/setup';
import { takePlace } from './takePlace';

const partIn = '/api/service-seckill/vip/seckill/activity/part/in';

const card = (change = {}): SeckillPartInRequest => ({
  activityNo: standIn().world.flashSales.start({}),
  productId: 'FC1',
  productType: 0,
  quantity: 1,
  skuId: 'FC1-100',
  totalFee: 50,
  ...change,
});

beforeEach(async () => {
  await LangStore.setLang('en-US');
  signIn();
});

test('who asks twice stands in the queue once, and is led to the same place, though an answer is lost', async () => {
  const { articles } = standIn().world.flashSales.saleNamed(card().activityNo).plan;
  const [{ productId, skuId } = { productId: '', skuId: '' }] = articles;
  const order = card({ productId, skuId });
  standIn().switches.answer({ path: partIn, none: true });
  const [one, other] = await Promise.all([takePlace(order), takePlace(order)]);
  expect(one).toEqual(other);
  const { searchParams, pathname } = new URL(one.link ?? '', 'http://app');
  expect(pathname).toBe(routes.seckillLineUp);
  const { places } = standIn().world.flashSales.saleNamed(order.activityNo);
  expect(Object.fromEntries(searchParams)).toEqual({
    secKillToken: places[0]?.token,
    traceId: places[0]?.traceId,
    skuNo: skuId,
    activityNo: order.activityNo,
    productType: '0',
    lintUpWaitTime: '32',
  });
  expect(places).toHaveLength(1);
});

test('a server that says nothing is asked again while there is something left', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  standIn().switches.answer({ path: partIn, delay: 600_000 });
  const outcome = takePlace(card({ skuId: 'FC741-100', productId: 'FC741' }));
  await settled();
  jest.advanceTimersByTime(15_000);
  jest.useRealTimers();
  expect((await outcome).link).toContain(routes.seckillLineUp);
});

test.each([
  ['without a token there is no place', { isPartIn: '0', traceId: 'R', skuId: 9 }, /didn't work/],
  ['too many people', { isPartIn: 1 }, /very busy/],
  ['as many cards as they may have', { isPartIn: '2' }, /^Two cards/],
  ['all gone, in the server’s words', { isPartIn: '5', msg: 'All gone' }, /^All gone$/],
  ['nothing that makes sense', [], /didn't work/],
])('%s', async (_, data, says) => {
  standIn().switches.answer({ path: partIn, data });
  expect(await takePlace(card())).toEqual({ code: 0, says: expect.stringMatching(says) });
});

test('what is won already leads to its payment', async () => {
  standIn().switches.answer({ path: partIn, data: { isPartIn: 3 } });
  const order = card({ activityNo: 'A&B' });
  expect(await takePlace(order)).toMatchObject({
    says: "It's yours! Pay for it now",
    link: `${routes.seckillHome}?tabType=orders&tabIndex=2&payWait=true&activityNo=A%26B`,
  });
});

test('a session that is over is left to the page', async () => {
  signOut();
  expect(await takePlace(card())).toEqual({ code: -1 });
});
