/*
 * Plays flash sales from the customer's side: the tests start a sale in the simulated world, join
 * its queue through the app's API calls, poll for the result, then pay or cancel. Two things are
 * shared by the steps of a test, the world's clock and the customer who is signed in, so the order
 * of `pass`, `signIn` and `signInAs` decides who acts and when. A place wins or lapses only once
 * `pass` has moved the time on. Results are read from the replies and from the world's own records
 * of cards, payments and orders.
 */
import type { SeckillCheckReply } from '#/api/records/seckill';
import {
  checkoutProductJoinSeckill,
  checkPaymentNo,
  getSeckillLineUpCheck,
  getSeckillOrderDetail,
  getSeckillProductDetail,
  getSeckillProductList,
  lineUpOrderPolling,
  postCancelSeckillOrder,
} from '#/api/seckill';
import { signIn, signInAs } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { aroundTheCorner } from '../addresses';
import type { Customer } from '../customers';
import { sumOf } from '../sums';
import { stateOf } from './sale';

const world = () => standIn().world;
const second = 1000;

// 02:00 UTC is 10:00 in China, so the daily noon sale is still two hours away when a test begins.
beforeEach(() => world().clock.set(Date.parse('2026-12-23T02:00:00Z')));

/**
 * The clock is set first, so that `catchUp` already works with the new time. Fractions are fine:
 * 1.5 moves it by 1500 milliseconds.
 */
function pass(seconds: number) {
  world().clock.set(world().clock.now() + seconds * second);
  world().catchUp();
}

/**
 * One card worth 100 yuan at half price: 10,000 fen become 5,000, so the fee is 50 yuan. The
 * product id lacks the sale's number, which doesn't matter here, as `takePart` finds the article
 * by `skuId`.
 */
const wish = { quantity: 1, skuId: 'FC741-100', totalFee: 50, productId: 'FC741' };

/**
 * Fields in `change` replace those of `wish`, because they are spread last. If the reply holds no
 * place, its fields become empty strings, and `isPartIn` tells why.
 */
async function join(activityNo: string, change: object = {}) {
  const { data, msg } = await getSeckillLineUpCheck({
    ...{ activityNo, productType: 0 as const, ...wish, location: '' },
    ...change,
  });
  const { secKillToken = '', traceId = '', skuId = '', isPartIn } = data ?? {};
  const place = { secKillToken, traceId, skuId: String(skuId), activityNo, productType: 0 };
  // Polls anew at each call, for the customer who is signed in at that moment.
  const ask = async (): Promise<Partial<SeckillCheckReply>> =>
    (await lineUpOrderPolling(place)).data ?? {};
  return { isPartIn, msg, place, ask };
}

/**
 * `placesOf` sorts by the time of joining, newest first, so this is the order number of the latest
 * place.
 */
const orderOf = (customer: Customer) => world().flashSales.placesOf(customer)[0]?.place.no;

/**
 * Opens a payment for the order but doesn't pay it yet. The returned `pay` reports exactly this
 * payment as paid and tells whether that was accepted, so a test can hold a payment back and try
 * it later.
 */
const pay = async (no = '') => {
  const { data, code } = await checkPaymentNo(no);
  const reference = data?.weChatPayUnifiedOrderDto?.prepayId ?? '';
  return { code, reference, pay: () => world().payments.notice(reference, 'paid') };
};

test('a customer who reloads or opens a second window has one place, and pays for one card', async () => {
  const customer = signIn();
  const activityNo = world().flashSales.start({ pieces: 3 });
  const first = await join(activityNo);
  expect((await join(activityNo)).place).toEqual(first.place);
  expect(await first.ask()).toMatchObject({ isCheck: 0 });
  pass(2);
  const { isCheck, seckillOrderNo } = await first.ask();
  expect(isCheck).toBe(2);
  expect((await join(activityNo)).isPartIn).toBe('3');

  const window = await pay(seckillOrderNo);
  const other = await pay(seckillOrderNo);
  // Opening the second payment closed the first, so only the newer one can still be paid.
  expect([window.pay(), other.pay()]).toEqual([false, true]);
  expect((await pay(seckillOrderNo)).code).toBe(8007);
  expect(world().giftCards.listsOf(customer).waiting).toMatchObject([{ amount: 10_000 }]);
  expect(await first.ask()).toMatchObject({ isCheck: 3 });

  // Each member may buy two.
  await join(activityNo);
  pass(2);
  expect((await join(activityNo)).isPartIn).toBe('3');
  // The second place was won but not paid. Ten minutes later it has lapsed, no longer counts, and
  // the customer can join again.
  pass(600);
  await join(activityNo);
  pass(2);
  (await pay(orderOf(customer))).pay();
  // Two cards are paid for by now, and one more would make three, above the limit of two.
  expect((await join(activityNo)).isPartIn).toBe('2');
  const { articles } = world().flashSales.saleNamed(activityNo).plan;
  const { productId = '', skuId = '', price = 0 } = articles.at(-1) ?? {};
  const otherCard = { productId, skuId, totalFee: price / 100 };
  // The limit counts pieces of all articles together, so a different card is refused as well.
  expect((await join(activityNo, otherCard)).isPartIn).toBe('2');
});

test('an unpaid place goes to the next in line, and can’t be paid for any more', async () => {
  const activityNo = world().flashSales.start({ pieces: 1 });
  const [one, other] = [signIn({ phone: '13800000001' }), signIn({ phone: '13800000002' })];
  // The customer who signed in last acts here, and so is ahead of the other one in line.
  const second = await join(activityNo);
  pass(1);
  const { seckillOrderNo } = await second.ask();
  const { pay: payLate } = await pay(seckillOrderNo);

  signInAs(one);
  const third = await join(activityNo);
  pass(5);
  // The single piece is held for the winner who hasn't paid, so the next in line keeps waiting.
  expect(await third.ask()).toMatchObject({ isCheck: 0 });
  signInAs(other);
  await postCancelSeckillOrder(seckillOrderNo ?? '', 'FC741-100');
  // Cancelling closed the payment that was opened before, so paying it now has no effect.
  expect(payLate()).toBe(false);
  pass(1);
  signInAs(one);
  const next = await third.ask();
  expect(next).toMatchObject({ isCheck: 2 });
  // The ten minutes begin when the place wins.
  const { data } = await getSeckillOrderDetail(next.seckillOrderNo ?? '');
  expect(data?.giftCardOrder?.orderWaitTime).toBe(600);
});

// With `lasts: 0` the end equals the start, and the end itself no longer belongs to a sale. Two
// cards cost 10,000 fen, so the 50 yuan in `wish` don't match.
test.each([
  ['before it begins', { startsIn: 60 }, {}, 8002],
  ['after its end', { lasts: 0 }, {}, 8003],
  ['at another price', {}, { totalFee: 1 }, 8004],
  ['for two at the price of one', {}, { quantity: 2 }, 8004],
])('a customer can’t take part %s', async (_, sale, change, code) => {
  signIn();
  const activityNo = world().flashSales.start(sale);
  const form = { activityNo, productType: 0 as const, ...wish, ...change };
  expect(await getSeckillLineUpCheck(form)).toMatchObject({ code });
});

test('a customer who joins in the first second has a chance, one who comes late has none', async () => {
  const activityNo = world().flashSales.start({ startsIn: 1, pieces: 50, rivals: 200 });
  // Half a second after the beginning. The late customer joins four seconds after that, behind the
  // rivals who came in between.
  pass(1.5);
  signIn();
  const early = await join(activityNo);
  pass(4);
  signIn({ phone: '13800000002' });
  const late = await join(activityNo);
  pass(40);
  const { places } = world().flashSales.saleNamed(activityNo);
  const won = places.filter(({ wonAt }) => wonAt).map(({ traceId }) => traceId);
  expect([early, late].map(({ place }) => won.includes(place.traceId))).toEqual([true, false]);
});

test('with eighty buyers for fifty cards, each card sold is paid for and handed over', async () => {
  const activityNo = world().flashSales.start({ pieces: 50, rivals: 50 });
  const customers = Array.from({ length: 30 }, (_, index) =>
    signIn({ phone: `138000001${String(index).padStart(2, '0')}` }),
  );
  const references: string[] = [];
  const payments = async (customer: Customer, index: number) => {
    signInAs(customer);
    for (const { place } of world().flashSales.placesOf(customer)) {
      // Customers 0, 4, 8 and so on up to 28 never pay, which is eight of the thirty. Those still
      // waiting get another chance in the next round.
      if (stateOf(place) !== 'won' || index % 4 === 0) continue;
      const payment = await pay(place.no);
      references.push(payment.reference);
      payment.pay();
    }
  };
  for (const customer of customers) {
    signInAs(customer);
    await join(activityNo);
  }
  for (let time = 0; time < 12; time += 1) {
    pass(3);
    for (const [index, customer] of customers.entries()) await payments(customer, index);
  }
  // Longer than the 600 seconds a winner has, so unpaid places have lapsed before the count.
  pass(700);
  const { places, plan } = world().flashSales.saleNamed(activityNo);
  const sold = places.filter((place) => place.paidAt);
  // Places of rivals have no customer.
  const toCustomers = sold.filter(({ customer }) => customer).length;
  const trades = references.flatMap((reference) => world().payments.find(reference) ?? []);
  const taken = trades.filter(({ state }) => state === 'paid');
  const held = sumOf(customers, (one) => world().giftCards.listsOf(one).waiting.length);
  expect(toCustomers).toBeGreaterThan(0);
  // Each customer joined for one card, so cards held, payments taken and paid places must agree.
  expect([held, taken.length]).toEqual([toCustomers, toCustomers]);
  expect(sold.length).toBeLessThanOrEqual(plan.articles[0]?.pieces ?? 0);
});

test('a product shows the price of a variant that is still available', async () => {
  const customer = signIn();
  const activityNo = world().flashSales.start({ pieces: 1 });
  const shown = async () => {
    const { data } = await getSeckillProductList({ activityNo });
    return data?.secKillProductDtoList?.[0];
  };
  expect(await shown()).toMatchObject({ saleFee: 50, originalFee: 100, saleOut: false });
  await join(activityNo);
  pass(2);
  (await pay(orderOf(customer))).pay();
  // The card of 100 yuan is gone, so the product now shows the one of 200 at its half price.
  expect(await shown()).toMatchObject({ saleFee: 100, originalFee: 200, saleOut: false });
});

test('goods become an order of the department store, sent to the address chosen last', async () => {
  const customer = signIn();
  const [first, second, last] = [1, 2, 3].map(
    () => world().saleAddresses.add(customer, aroundTheCorner(customer)).id,
  );
  const activityNo = world().flashSales.start({ kind: 'goods', pieces: 2 });
  const { data } = await getSeckillProductDetail({ productId: '3011', productType: 1 });
  expect(data?.mallItemDetailDTO).toMatchObject({
    activityNo,
    wxItem: { salePrice: 4400, labelPrice: 8800, itemStock: 2 },
    deliveryFee: '12',
  });
  // Half of 88 yuan is 44, and 12 for delivery make 56.
  const goods = { productType: 1, productId: '3011', skuId: '3011', totalFee: 56 };
  const sendTo = (id?: number) => join(activityNo, { ...goods, addrNo: `FS${id}` });
  // Changing the address keeps the place in the queue.
  const { place } = await sendTo(first);
  expect((await sendTo(second)).place).toEqual(place);
  pass(2);
  // The place is won already, hence '3', but `takePart` stores the new address before it answers.
  expect((await sendTo(last)).isPartIn).toBe('3');
  const no = orderOf(customer);
  (await pay(no)).pay();
  // Both lists of orders show the same time.
  const [createdAt] = world()
    .flashSales.placesOf(customer)
    .map(({ place }) => place.joinedAt);
  expect(world().orders.of(customer)).toMatchObject([
    {
      no,
      createdAt,
      payment: 5600,
      channel: 5600,
      mall: { address: { id: last }, lines: [{ price: 4400 }] },
    },
  ]);
});

test('sales at the same time sell their own cards, and goods belong to the one that is open', async () => {
  signIn();
  const { flashSales } = world();
  // The second sale has no pieces, so it's sold out from the start. Its product ids contain its
  // own number, which keeps the two apart.
  const sales = [5, 0].map((pieces) => flashSales.start({ pieces }));
  const areGone = sales.map(async (activityNo) => {
    const { data } = await getSeckillProductList({ activityNo });
    const productId = data?.secKillProductDtoList?.[0]?.productId ?? '';
    const detail = await getSeckillProductDetail({ productId, productType: 0 });
    return detail.data?.shopItemDetailDTO?.skuNoInfoList?.[0]?.saleOut;
  });
  expect(await Promise.all(areGone)).toEqual([false, true]);

  const activityNo = flashSales.start({ kind: 'goods' });
  // Added last but not begun yet, so `saleOf` must prefer the sale that is on.
  flashSales.start({ kind: 'goods', startsIn: 60 });
  expect((await checkoutProductJoinSeckill('3011')).data).toEqual({ activityNo });
});
