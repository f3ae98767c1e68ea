import '#/app/session';
import { isBusy } from '#/api/client';
import { signIn } from '#/testing/customer';
import { loseAnswerOf, standIn } from '#/testing/setup';
import { GiftExchange } from './GiftExchange';

const madeFirst = 502;
const path = `/api/service-member/mall_product/exchange/${madeFirst}`;
const records = '/api/service-member/vip/mall/order/list';

type Fault = () => void;
const loseAnswer: Fault = () => loseAnswerOf(path);
const neverArrives: Fault = () => standIn().switches.answer({ path, none: true });
const lateRecords: Fault = () => standIn().switches.answer({ path: records, delay: 50 });
const noRecords: Fault = () => standIn().switches.answer({ path: records, none: true, times: 2 });

test.each<[what: string, faults: Fault[], end: 'theirs' | 'not theirs' | 'unknown']>([
  ['everything arrives', [], 'theirs'],
  ['the answer is lost', [loseAnswer], 'theirs'],
  ['the call never arrives', [neverArrives], 'not theirs'],
  ['the answer is lost, and the records can’t be read', [loseAnswer, noRecords], 'unknown'],
  ['the answer is lost, and the records of before come late', [loseAnswer, lateRecords], 'theirs'],
  ['the call never arrives, and the records can’t be read', [neverArrives, noRecords], 'unknown'],
])('%s: whoever tries again pays once', async (_, faults, expected) => {
  const customer = signIn();
  const { gifts, points } = standIn().world;
  const exchange = new GiftExchange();
  for (const fault of faults) fault();
  const attempt = async () => {
    const lock = await exchange.lock(madeFirst, null);
    expect(lock.code).toBe(0);
    return exchange.pay({ id: madeFirst });
  };
  const end = await attempt();
  if (expected === 'unknown') expect(end).toBe('unknown');
  else if (expected === 'theirs') expect(end).toMatchObject({ code: 0 });
  else expect(isBusy((end as { code: number }).code)).toBe(true);

  if (expected !== 'theirs') expect(await attempt()).toMatchObject({ code: 0 });
  expect(points.of(customer)).toBe(150);
  expect(gifts.exchangedBy(customer)).toEqual([madeFirst]);
});

test('who leaves before the answer comes, and begins anew, pays once', async () => {
  const customer = signIn();
  const redeem = async () => {
    const exchange = new GiftExchange();
    await exchange.lock(madeFirst, null);
    return exchange;
  };
  const left = await redeem();
  loseAnswer();
  noRecords();
  expect(await left.pay({ id: madeFirst })).toBe('unknown');
  standIn().switches.reset();
  expect(await (await redeem()).pay({ id: madeFirst })).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
  // By now they know, and want another one.
  expect(await (await redeem()).pay({ id: madeFirst })).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(100);
});

test('who leaves after a lost exchange, and whose next lock is lost, too, can try again', async () => {
  const customer = signIn();
  const left = new GiftExchange();
  await left.lock(madeFirst, null);
  neverArrives();
  expect(await left.pay({ id: madeFirst })).not.toMatchObject({ code: 0 });
  const next = new GiftExchange();
  standIn().switches.answer({ path: '/api/service-member/mall_product/exchangeLock', none: true });
  expect(isBusy((await next.lock(madeFirst, null)).code)).toBe(true);
  expect(await next.lock(madeFirst, null)).toMatchObject({ code: 0 });
  expect(await next.pay({ id: madeFirst })).toMatchObject({ code: 0 });
  expect(standIn().world.points.of(customer)).toBe(150);
});

test('what is exchanged in another window isn’t taken for this gift', async () => {
  const customer = signIn();
  const { gifts } = standIn().world;
  const exchange = new GiftExchange();
  await exchange.lock(madeFirst, null);
  gifts.lock(customer, 503, null);
  gifts.exchange(customer, { id: 503 });
  neverArrives();
  expect(await exchange.pay({ id: madeFirst })).not.toMatchObject({ code: 0 });
  expect(gifts.exchangedBy(customer)).toEqual([503]);
});
