import { act, screen } from '@testing-library/react-native';
import { followInterrupted } from '#/app/followInterrupted';
import { routes } from '#/config/routes';
import { navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { isProduct } from '#/rules/bag/records';
import { stores } from '#/store/registry';
import { ordered, placeOrder } from '#/testing/order';
import {
  amount,
  bag,
  calls,
  chooseCoupon,
  customer,
  detail,
  fillCheckout,
  letDeliver,
  orders,
  pay,
  prepay,
  settleAll,
  submit,
  writeRemark,
} from '#/testing/paying';
import { delayAnswerOf, handleTwice, loseAnswerOf, settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { fill, inView, later, openCheckout, topLayer } from '#/testing/wholeApp';
import { timeFormat } from '#/utils/timeUtils';

/* Responses of the server, or of the payment app, that are lost or late. */

const { shoppingBagStore: bags } = stores;
const current = '/api/service-order/vip/mart/order/orderLists';

/** Loses the response to the next order, and the list in which the app then looks for the order. */
function loseOrder() {
  loseAnswerOf(submit);
  standIn().switches.answer({ path: current, none: true });
}

/** The server handles the next request at once, but its response never arrives. */
function hangAnswerOf(path: string) {
  const ask = globalThis.fetch;
  globalThis.fetch = async (url, init) => {
    const answer = await ask(url, init);
    if (!String(url).includes(path)) return answer;
    globalThis.fetch = ask;
    return new Promise(() => {});
  };
}

/** Until when the orders here can be paid, by the phone's clock. */
const quarterPast = timeFormat(new Date('2026-12-23T12:15:00+08:00'), 'HH:mm');

test('lost responses lead neither to a second order nor to a second payment', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await fillCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  const confirm = async () => {
    await pay();
    await press('确认');
  };
  loseOrder();
  await confirm();
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);

  // The gift card pays, but the response is lost, and the order can't be looked up either.
  loseAnswerOf(prepay);
  standIn().switches.answer({ path: detail, delay: 0 });
  standIn().switches.answer({ path: detail, none: true, times: 4 });
  await confirm();
  await confirm();
  expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['paid']]);
  const { gift } = wallet;

  await confirm();
  expect([inView(), bag(), orders(), wallet.gift]).toEqual([routes.code, [], ['paid'], gift]);
  expect(calls(submit)).toBe(1);
});

test('an order that never reached the server is sent again only by the next tap', async () => {
  await fillCheckout();
  standIn().switches.answer({ path: submit, none: true });
  await pay();
  // The server may take long to create an order, so this is believed late.
  await later(14_000);
  await press('付款');
  expect([inView(), orders(), calls(submit)]).toEqual([routes.settlement, [], 1]);
  await later(3000);
  await pay();
  await press('确认支付');
  expect([bag(), orders(), calls(submit)]).toEqual([[], ['paid'], 2]);
});

test('an order that a queuing server makes after it was given up is paid instead of a second one', async () => {
  await fillCheckout();
  const ask = globalThis.fetch;
  let handle = async () => {};
  globalThis.fetch = async (url, init) => {
    if (!String(url).includes(submit)) return ask(url, init);
    globalThis.fetch = ask;
    handle = async () => void (await ask(url, { ...init, signal: undefined }));
    throw new TypeError('Network request failed');
  };
  await pay();
  await later(17_000);
  expect([inView(), orders()]).toEqual([routes.settlement, []]);
  await handle();
  await pay();
  await press('确认支付');
  expect([bag(), orders(), calls(submit)]).toEqual([[], ['paid'], 1]);
});

test('an order that the customer makes on another phone after a lost one isn’t cancelled', async () => {
  await fillCheckout();
  standIn().switches.answer({ path: submit, none: true });
  await pay();
  await later(17_000);
  const [drink] = bags.bagOf().list;
  const skuId = drink && isProduct(drink) ? drink.skuId : 0;
  await placeOrder({ products: [ordered(skuId)], total_fee: bags.totalWithTax() });
  await act(() => reLaunch(routes.menu));
  await later(3000);
  expect(orders()).toEqual(['unpaid']);
});

test('an order that never reached the server isn’t taken for equal ones made just before', async () => {
  for (const paid of [['paid'], ['paid', 'paid']]) {
    await fillCheckout();
    await pay();
    await press('确认支付');
    expect(orders()).toEqual(paid);
  }
  await fillCheckout();
  standIn().switches.answer({ path: submit, none: true });
  await pay();
  await later(17_000);
  expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['paid', 'paid']]);
});

test('while the list of orders fails, a lost order bars the same drinks, and no others', async () => {
  await fillCheckout();
  loseAnswerOf(submit);
  standIn().switches.answer({ path: current, code: 500000, times: 50 });
  await pay();
  await pay();
  expect(screen.getByText(/^网络不稳定，还不确定订单是否已提交/)).toBeTruthy();
  expect([inView(), orders(), calls(submit)]).toEqual([routes.settlement, ['unpaid'], 1]);

  await act(() => reLaunch(routes.my));
  await act(() => fill(1, [1, 1]));
  const [, other] = bags.bagOf().list;
  act(() => bags.setShoppingBagList(bags.bagOf().list.filter((item) => item === other)));
  await act(() => navigateTo(routes.settlement));
  await act(settled);
  await pay();
  await press('确认支付');
  expect(orders()).toEqual(['paid', 'unpaid']);
});

test('an order whose response was lost, and that was paid from the list of orders, is recognised', async () => {
  await fillCheckout();
  loseOrder();
  await pay();
  await act(() => reLaunch(routes.my));
  settleAll();
  await act(() => navigateTo(routes.settlement));
  await later();
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('an order whose response was lost is found, and leaves the bag though it isn’t paid yet', async () => {
  await fillCheckout();
  loseAnswerOf(submit);
  await pay();
  await press('取消');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['unpaid']]);
});

test('an order whose response never comes is found and paid', async () => {
  await fillCheckout();
  hangAnswerOf(submit);
  await pay();
  await later(10_000);
  await press('确认支付');
  expect([inView(), bag(), orders(), calls(submit)]).toEqual([routes.code, [], ['paid'], 1]);
  // The same drink again is another order.
  await fillCheckout();
  await pay();
  await press('确认支付');
  expect([orders(), calls(submit)]).toEqual([['paid', 'paid'], 2]);
});

test.each([
  ['去支付', routes.teaOrderDetail, [], 'unpaid'],
  ['取消订单', routes.my, [1], 'over'],
])('a customer who stopped waiting hears of the order: %s', async (choice, page, left, end) => {
  await fillCheckout();
  hangAnswerOf(submit);
  await pay();
  standIn().switches.answer({ path: current, none: true });
  await later(10_000);
  expect(screen.getByText('正在查询订单是否已提交')).toBeTruthy();
  await press('先离开');
  expect(inView()).toBe(routes.my);
  await later(12_000);
  expect(screen.getByText(`订单已提交，请在${quarterPast}前付款`)).toBeTruthy();
  await press(choice);
  expect([inView(), bag(), orders(), calls(submit)]).toEqual([page, left, [end], 1]);
});

test.each([
  ['order', submit],
  ['payment', prepay],
])(
  'who has also waited for the check of their address hears of the order: late %s',
  async (_, path) => {
    letDeliver({ isPacked: true });
    await fillCheckout(1, [2]);
    await later();
    const addresses = '/api/service-portal/vip/v2/addresses-takeaway';
    standIn().switches.answer({ path: addresses, delay: 2000 });
    delayAnswerOf(path, 8500);
    await press('付款');
    await later(10_000);
    await press('先离开');
    await later(1000);
    expect(screen.getByText(`订单已提交，请在${quarterPast}前付款`)).toBeTruthy();
  },
);

test('one order is made though the phone changes its network while the server takes long', async () => {
  await fillCheckout();
  delayAnswerOf(submit, 9000);
  // The list of orders has it only with the response.
  standIn().switches.answer({ path: current, data: { records: [], pages: 1 }, times: 7 });
  await pay();
  phone.set({ network: 'none' });
  phone.set({ network: 'cellular' });
  await later(9000);
  await press('确认支付');
  expect([inView(), bag(), orders(), calls(submit)]).toEqual([routes.code, [], ['paid'], 1]);
});

test('what became of a lost order is told once the phone is connected again', async () => {
  // Earlier tests may still look for an order of the same millisecond.
  await later(7);
  await fillCheckout();
  loseOrder();
  await pay();
  expect(screen.getByText(/^网络不稳定，还不确定订单是否已提交/)).toBeTruthy();
  phone.set({ network: 'none' });
  phone.set({ network: 'wifi' });
  await later(100);
  await press('去支付');
  await later();
  await press('确认支付');
  expect([inView(), bag(), orders(), calls(submit)]).toEqual([routes.code, [], ['paid'], 1]);
});

test.each([
  ['order', loseOrder, async () => {}],
  [
    'payment',
    () => hangAnswerOf(prepay),
    async () => {
      await later(10_000);
      await press('先离开');
    },
  ],
])(
  'a lost %s isn’t cancelled before the next menu, as the customer will hear of it',
  async (_, lose, stopWaiting) => {
    await fillCheckout();
    lose();
    await pay();
    await stopWaiting();
    await act(() => reLaunch(routes.menu));
    await later(1000);
    phone.set({ network: 'none' });
    phone.set({ network: 'wifi' });
    await later(3000);
    expect(screen.getByText(`订单已提交，请在${quarterPast}前付款`)).toBeTruthy();
    expect([inView(), bag(), orders()]).toEqual([routes.menu, [1], ['unpaid']]);
  },
);

test('a payment that gets no response doesn’t bar the next one', async () => {
  await fillCheckout();
  hangAnswerOf(prepay);
  await pay();
  await later(10_000);
  await press('先离开');
  await act(() => navigateTo(routes.settlement));
  await later();
  await pay();
  await press('确认支付');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('a customer reads until when an order waits whose payment couldn’t begin', async () => {
  await fillCheckout();
  standIn().switches.answer({ path: prepay, none: true, times: 2 });
  await pay();
  expect(screen.getByText(`订单已提交，请在${quarterPast}前付款`)).toBeTruthy();
  await later();
  await press('去支付');
  await press('确认支付');
  expect([inView(), bag(), orders(), calls(submit)]).toEqual([routes.code, [], ['paid'], 1]);
});

/** The browser sends the request again, and a gateway turns away the second one. */
function turnAwaySecond(path: string) {
  const ask = globalThis.fetch;
  globalThis.fetch = async (url, init) => {
    const answer = await ask(url, init);
    if (!String(url).includes(path)) return answer;
    globalThis.fetch = ask;
    return new Response('{"message":"Too many requests"}', { status: 429 });
  };
}

test.each([
  ['though its coupon is then used', handleTwice],
  ['though a gateway turns the second away', turnAwaySecond],
])('an order that the browser has sent twice is paid, %s', async (_, send) => {
  await fillCheckout();
  await chooseCoupon();
  send(submit);
  await pay();
  await press('确认支付');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test.each([
  ['the same order', ''],
  ['a changed order', '少冰'],
])('an order whose response was lost doesn’t block its coupon for %s', async (_, remark) => {
  await fillCheckout();
  const coupon = await chooseCoupon();
  const shown = amount();
  loseOrder();
  await pay();
  expect([inView(), amount(), orders()]).toEqual([routes.settlement, shown, ['unpaid']]);
  if (remark) await writeRemark(remark);
  await pay();
  expect(amount()).toBe(shown);
  await press('确认支付');
  expect([orders(), coupon.isUsed]).toEqual([remark ? ['paid', 'over'] : ['paid'], true]);
});

test.each([-24 * 60, -10, -3, 1, 10, 24 * 60])(
  'an order whose response was lost is found though the phone’s clock is %i minutes ahead',
  async (minutes) => {
    standIn().world.clock.set(Date.now() - minutes * 60_000);
    await fillCheckout();
    const coupon = await chooseCoupon();
    loseOrder();
    await pay();
    await pay();
    await press('确认支付');
    expect([orders(), coupon.isUsed, calls(submit)]).toEqual([['paid'], true, 1]);
  },
);

test('after a restart, nobody is asked at once about a payment that the app has heard nothing of', async () => {
  await fillCheckout();
  await press('付款');
  await act(async () => phone.emit('return', undefined));
  await later(14_000);
  await press('取消');
  expect([inView(), bag()]).toEqual([routes.code, []]);
  await act(() => reLaunch(routes.my));
  void followInterrupted();
  await later(5000);
  expect(screen.queryByText('草莓雪顶')).toBeNull();
  await later(7000);
  screen.getByText('草莓雪顶');
});

/** The payment app sends the money, which the server hears of later, and no answer. */
async function payUnheard() {
  const ask = globalThis.fetch;
  globalThis.fetch = (url, init) => {
    if (!/payments\/.*\/paid/.test(String(url))) return ask(url, init);
    globalThis.fetch = ask;
    return Promise.resolve(new Response('{"holds":true}'));
  };
  await press('已付款，但应用收不到结果');
  await act(async () => phone.emit('return', undefined));
}

test.each([
  ['the same', 14_000, [1]],
  ['the same before the app has given up', 3000, [1]],
  ['more before the app has given up', 3000, [2]],
])('who gets no answer from the payment app and orders %s is asked', async (_, pause, now) => {
  await fillCheckout();
  await pay();
  await payUnheard();
  await later(pause);
  await act(() => reLaunch(routes.my));
  await fillCheckout(1, now);
  await pay();
  await later(20_000);
  expect([topLayer()?.texts.includes('取消订单'), orders()]).toEqual([true, ['unpaid']]);
});

test('who is asked about a payment before the app gives it up, and pays that order, isn’t asked again', async () => {
  await fillCheckout();
  await pay();
  // The customer is asked 10 seconds after coming back. The app looks up the payment for longer.
  standIn().switches.answer({ path: detail, delay: 300, times: 99 });
  await payUnheard();
  await later(3000);
  await act(() => reLaunch(routes.my));
  await openCheckout();
  await pay();
  await later(9000);
  await press('去支付');
  await later();
  await press('确认支付');
  await later();
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});
