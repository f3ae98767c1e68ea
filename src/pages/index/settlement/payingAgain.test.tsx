import { act, screen } from '@testing-library/react-native';
import { httpPost } from '#/api/client';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { navigateBack, navigateTo, reLaunch } from '#/framework/stack';
import { isProduct } from '#/rules/bag/records';
import { openOrders } from '#/store/orders/openOrders';
import { stores } from '#/store/registry';
import { keepOpen, placeOrder } from '#/testing/order';
import {
  bag,
  cancel,
  chooseCoupon,
  customer,
  detail,
  fillCheckout,
  orders,
  pay,
  prepay,
  settleAll,
  submit,
  writeRemark,
} from '#/testing/paying';
import { pressBack } from '#/testing/pressBack';
import { delayAnswerOf, loseAnswerOf, settled, standIn } from '#/testing/setup';
import { callsTo, press } from '#/testing/steps';
import { fill, inView, later, topLayer } from '#/testing/wholeApp';

/* An order whose payment has failed, was cancelled or came too late, and what the next tap pays. */

const { shoppingBagStore: bags } = stores;

describe('an order waits in the list, and the customer', () => {
  const question = /^您有一笔订单还未支付，还需支付￥\d+$/;
  const orderAgain = async (before: number[], now: number[]) => {
    await fillCheckout(1, before);
    await pay();
    await press('取消');
    await fillCheckout(1, now);
  };

  test.each<[what: string, before: number[], now: number[], isReplaced: boolean]>([
    ['the same drinks', [2], [2], true],
    ['the same drinks and more', [2], [3, 1], true],
    ['fewer of them', [2, 1], [2], false],
  ])('orders %s', async (_, before, now, isReplaced) => {
    await orderAgain(before, now);
    expect(!!screen.queryByText(question)).toBe(isReplaced);
    if (isReplaced) await pressBack();
    await pay();
    await press('确认支付');
    expect([bag(), orders()]).toEqual([[], ['paid', isReplaced ? 'over' : 'unpaid']]);
  });

  test('orders the same drinks, but pays the first order after all', async () => {
    await orderAgain([2], [2]);
    await press('去支付');
    expect([inView(), bag(), orders()]).toEqual([routes.teaOrderDetail, [], ['unpaid']]);
  });

  test.each<[string, string, string[]]>([
    ['doesn’t want another', '查看订单', ['paid']],
    ['wants another', '再下一单', ['paid', 'paid']],
  ])('orders the same drinks while its payment arrives, and %s', async (_, choice, paid) => {
    await orderAgain([2], [3]);
    await pressBack();
    settleAll();
    await pay();
    await press(choice);
    if (paid.length > 1) await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.code, paid.length > 1 ? [] : [3], paid]);
  });
});

test('an order that was paid from the list doesn’t count for the same drinks in the bag', async () => {
  await fillCheckout();
  await pay();
  await press('取消');
  await act(() => fill(1));
  await press('去付款');
  await press('确认支付');
  expect([bag(), orders()]).toEqual([[1], ['paid']]);
  await act(() => navigateTo(routes.settlement));
  await act(settled);
  await pay();
  await press('确认支付');
  expect([bag(), orders()]).toEqual([[], ['paid', 'paid']]);
});

test('a payment that was cancelled abroad and made later from the list of orders isn’t asked for again', async () => {
  await fillCheckout(61, [2]);
  await press('付款');
  await press('取消');
  await act(() => reLaunch(routes.my));
  settleAll();
  await act(() => navigateTo(routes.settlement));
  await later();
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('after a long payment that fails, the promised time counts from now', async () => {
  await fillCheckout();
  const promised = () => {
    const [hours, minutes] = String(screen.getByText(/^\d\d:\d\d$/).props.children).split(':');
    return Number(hours) * 60 + Number(minutes);
  };
  const before = promised();
  await pay();
  await later(20 * 60_000);
  await press('支付失败');
  expect(promised() - before).toBe(20);
});

test('an order that has expired, or that the customer has changed, is replaced by a new one', async () => {
  await fillCheckout(1, [1, 2]);
  await press('付款');
  await press('支付失败');
  await later(16 * 60_000);
  await pay();
  await press('支付失败');
  expect(orders()).toEqual(['unpaid', 'over']);
  const [entry] = bags.bagOf().list;
  act(() => bags.changeShoppingBagItem([], entry?.uniqueId ?? '', 1));
  await pay();
  await press('确认支付');
  expect([bag(), orders()]).toEqual([[], ['paid', 'over', 'over']]);
});

test('a customer who returns from the payment app too late keeps the bag and can order again', async () => {
  await fillCheckout();
  await press('付款');
  await later(16 * 60_000);
  await press('取消');
  expect(screen.getByText('订单已取消或超过付款时间，请重新下单')).toBeTruthy();
  expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['over']]);
  await pay();
  await press('确认支付');
  expect([bag(), orders()]).toEqual([[], ['paid', 'over']]);
});

test('the drinks of an order whose time may be up stay in the bag while the server is silent', async () => {
  await fillCheckout();
  await press('付款');
  await later(16 * 60_000);
  standIn().switches.answer({ path: detail, none: true, times: 9 });
  await press('取消');
  await later(4000);
  expect([inView(), bag(), orders()]).toEqual([routes.code, [1], ['over']]);
});

test('an order that couldn’t be cancelled is cancelled when the coupons are opened again', async () => {
  await fillCheckout();
  await pay();
  await press('支付失败');
  standIn().switches.answer({ path: cancel, none: true });
  for (const standing of ['unpaid', 'over']) {
    await press(/^优惠券/);
    expect([inView(), orders()]).toEqual([routes.couponOrder, [standing]]);
    await act(() => navigateBack());
    await act(settled);
  }
});

test('after a failed payment, a changed order can use the same coupon and the last item in stock', async () => {
  const { menus } = standIn().world;
  await fillCheckout();
  const [entry] = bags.bagOf().list;
  const productId = entry && isProduct(entry) ? entry.productId : 0;
  menus.take(1, productId, menus.leftOf(1, productId) - 1);
  const coupon = await chooseCoupon();
  await pay();
  await press('支付失败');

  // No new order is made while the first one could still be paid.
  await writeRemark('少冰');
  standIn().switches.answer({ path: cancel, none: true });
  await pay();
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);
  loseAnswerOf(cancel);
  await pay();
  await press('确认支付');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid', 'over']]);
  expect([coupon.isUsed, menus.leftOf(1, productId)]).toEqual([true, 0]);
});

test('a customer who waits long for a failed order to be looked up, and leaves, hears that it waits', async () => {
  await fillCheckout();
  await pay();
  await press('支付失败');
  delayAnswerOf(detail, 13_000);
  await pay();
  await later(11_000);
  await press('先离开');
  await later(5000);
  expect([topLayer()?.texts.includes('去支付'), orders()]).toEqual([true, ['unpaid']]);
});

async function leave() {
  await act(() => navigateBack());
  await later();
}

test.each([
  ['after a failed payment', () => press('支付失败')],
  ['who leaves while the order is made', () => {}, submit],
  ['who has left before paying', leave, prepay],
])('a customer %s finds the last items of the shop still in the bag', async (_, end, late = '') => {
  const { menus } = standIn().world;
  await fillCheckout();
  const [entry] = bags.bagOf().list;
  const productId = entry && isProduct(entry) ? entry.productId : 0;
  menus.take(1, productId, menus.leftOf(1, productId) - 1);
  if (late) delayAnswerOf(late, 1000);
  await pay();
  await end();
  expect([orders(), menus.leftOf(1, productId)]).toEqual([['unpaid'], 0]);
  await act(() => reLaunch(routes.menu));
  await later(3000);
  expect([bag(), orders(), menus.leftOf(1, productId)]).toEqual([[1], ['over'], 1]);
});

test('after a failed payment, a slow server doesn’t keep the menu from the customer', async () => {
  await fillCheckout();
  await pay();
  await press('支付失败');
  standIn().switches.answer({ path: detail, delay: 50_000 });
  await act(() => reLaunch(routes.menu));
  await later(5000);
  expect(screen.getAllByText('当季新品')).not.toEqual([]);
  await later(50_000);
  expect(orders()).toEqual(['over']);
});

test('an order that another window has begun to pay isn’t cancelled after a failed payment', async () => {
  await fillCheckout();
  await pay();
  const [last] = await openOrders.all();
  await openOrders.report('opened', { orderNo: last?.orderNo ?? '' });
  await press('支付失败');
  await act(() => reLaunch(routes.menu));
  await later(1000);
  expect(orders()).toEqual(['unpaid']);
});

describe('an order isn’t cancelled while the customer pays it from the list, though', () => {
  const payListed = async () => {
    await act(() => reLaunch(routes.code));
    await press('去付款');
    await later(20_000);
    expect(orders()).toEqual(['unpaid']);
    await press('确认支付');
    expect(orders()).toEqual(['paid']);
  };

  test('its payment couldn’t begin after a gift card had paid a part', async () => {
    standIn().world.wallets.of(customer).gift = 1000;
    await fillCheckout();
    await press(/^Tessivo礼品卡/, 'checkbox');
    standIn().switches.answer({ path: prepay, status: 503 });
    await pay();
    delayAnswerOf(detail, 10_000, 2);
    await press('确认');
    await payListed();
  });

  test('they have tapped on “pay” for more of the same, and stopped waiting', async () => {
    await fillCheckout();
    await pay();
    await press('取消');
    await fillCheckout(1, [2]);
    await pressBack();
    delayAnswerOf(detail, 20_000);
    await pay();
    await later(12_000);
    await press('先离开');
    await payListed();
  });
});

test('a failed payment doesn’t replace the order that another window has made since', async () => {
  await fillCheckout();
  await pay();
  const { id: orderId, no: orderNo } = await placeOrder();
  const [entry] = bags.bagOf().list;
  const ordered = [{ uniqueId: entry?.uniqueId ?? '', quantity: 1 }];
  await keepOpen({ orderId, orderNo, ordered });
  await press('支付失败');
  await act(() => openOrders.hear({ orderNo }, 'paid'));
  expect(bag()).toEqual([]);
});

test.each([
  ['arrived after all', detail],
  ['arrives while it is being cancelled', cancel],
])('a changed order isn’t made if the first payment %s', async (_, path) => {
  await fillCheckout();
  await pay();
  await press('支付失败');
  standIn().switches.answer({ path: cancel, code: 1161 });
  const ask = globalThis.fetch;
  globalThis.fetch = (url, init) => {
    if (String(url).includes(path)) settleAll();
    return ask(url, init);
  };
  await writeRemark('少冰');
  await pay();
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('a refused order isn’t taken for one that the customer has paid on another phone', async () => {
  const refuse = () => standIn().switches.answer({ path: submit, code: 4999, msg: '门店繁忙' });
  await fillCheckout();
  refuse();
  await pay();
  await later(3000);
  const sent = String(callsTo(submit).at(-1)?.body);
  expect(orders()).toEqual([]);

  // The other phone orders the same, and pays.
  await httpPost(submit, JSON.parse(sent));
  settleAll();
  expect(orders()).toEqual(['paid']);

  await later(3000);
  if (topLayer()) await press(/^(知道了|确定|好的|关闭)$/);
  feedbackState.clear();
  refuse();
  await press('付款');
  await later(1000);
  const said = feedbackState.shown?.title;
  await later(3000);
  expect([said, bag()]).toEqual([expect.not.stringContaining('支付成功'), [1]]);
});

// Nobody promises what the server says of an earlier order. It may never keep customers from ordering.

const isAsked = () => !!topLayer()?.texts.includes('确认支付');

/** Taps on “pay” until the payment app opens, at most five times. */
async function payOn() {
  for (let tap = 0; tap < 5 && !isAsked(); tap += 1) await pay();
}

/** Pays, or returns what the app says if the payment app hasn't opened. */
const confirm = async () => (isAsked() ? press('确认支付') : feedbackState.shown?.title);

/** The server takes one request for the payment of each order. */
function prepayOnce() {
  const ask = globalThis.fetch;
  const known: string[] = [];
  globalThis.fetch = async (url, init) => {
    if (!String(url).includes(prepay)) return ask(url, init);
    const { order_no: no } = JSON.parse(String(init?.body));
    if (known.includes(no)) return Response.json({ code: 1199, msg: 'Already begun' });
    known.push(no);
    return ask(url, init);
  };
}

test('an order whose payment can’t be requested again is replaced by another', async () => {
  prepayOnce();
  await fillCheckout();
  await pay();
  await press('支付失败');
  await payOn();
  expect([await confirm(), ...orders()]).toEqual([undefined, 'paid', 'over']);
});

test('an order whose payment a busy server turns away is kept', async () => {
  await fillCheckout();
  standIn().switches.answer({ path: prepay, code: 500_001, times: 2 });
  await payOn();
  expect([await confirm(), ...orders()]).toEqual([undefined, 'paid']);
});

test.each([{ data: null }, { code: 500 }])(
  'an order of yesterday of which the server says nothing bars no other: %o',
  async (says) => {
    await fillCheckout();
    await pay();
    await press('取消');
    jest.setSystemTime(Date.now() + 24 * 60 * 60_000);
    standIn().world.catchUp();
    standIn().switches.answer({ path: detail, times: 99, ...says });
    await fillCheckout();
    await pay();
    expect([await confirm(), ...orders()]).toEqual([undefined, 'paid', 'over']);
  },
);
