import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import type { OrderCoupon } from '#/api/records/coupon';
import { followInterrupted } from '#/app/followInterrupted';
import { eventNames, localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import { navigateBack, navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { isProduct, type MallShoppingBagItem, type TeaBagItem } from '#/rules/bag/records';
import { addMallGoods } from '#/store/bag/mallGoods';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { openOrders } from '#/store/orders/openOrders';
import { stores } from '#/store/registry';
import { logInAgain, signOut } from '#/testing/customer';
import { goods } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { keepOpen, ordered, orderMugs, placeOrder } from '#/testing/order';
import { pressBack } from '#/testing/pressBack';
import { handleTwice, loseAnswerOf, settled, standIn } from '#/testing/setup';
import {
  drinksOf,
  fill,
  inView,
  later,
  openCheckout as openFilledCheckout,
  openForNewMember,
  orderEndsOf,
  press,
  takeCoupon,
  topLayer,
} from '#/testing/wholeApp';
import { timeFormat } from '#/utils/timeUtils';
import { aroundTheCorner } from '../../../../server/world/addresses';
import type { Customer } from '../../../../server/world/customers';

const { shoppingBagStore: bags } = stores;

/** Requests that an order and its payment send. */
const submit = '/api/service-order/vip/mart/combine/submit';
const detail = '/api/service-order/vip/mart/order/detail';
const prepay = '/api/service-order/vip/combination/prepay';
const cancel = '/api/service-order/vip/mart/order/orderCancel';
const current = '/api/service-order/vip/mart/order/orderLists';
const info = '/api/service-member/vip/user/wx/info';

const calls = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === path).length;
const bag = () => bags.bagOf().list.map(({ quantity }) => quantity);

const pay = async () => {
  await later();
  await press('付款');
};

async function openCheckout(shopId = 1, quantities?: number[]) {
  await act(() => fill(shopId, quantities));
  await openFilledCheckout();
}

/** The first drink stays in the bag, and another one is ordered. */
async function chooseOther() {
  const [, other] = await act(() => drinksOf(1, 2));
  const { uniqueId = '' } = other ?? {};
  act(() => {
    bags.changeShoppingBagItem([], uniqueId, 1, other);
    bags.setShoppingBagSelectedItemUniqueIds([{ type: 'zolvea', uniqueId }]);
  });
}

/** Delays only the next response, or the one with this number. The server handles the request at once. */
function delayAnswerOf(path: string, ms: number, number = 1) {
  const ask = globalThis.fetch;
  let time = 0;
  globalThis.fetch = async (url, init) => {
    time += Number(String(url).includes(path));
    const isDelayed = String(url).includes(path) && time === number;
    if (isDelayed) globalThis.fetch = ask;
    const answer = await ask(url, init);
    if (isDelayed) await new Promise((resolve) => setTimeout(resolve, ms));
    return answer;
  };
}

/** Loses the response to the next order, and the list in which the app then looks for the order. */
function loseOrder() {
  loseAnswerOf(submit);
  standIn().switches.answer({ path: current, none: true });
}

let customer: Customer;
const orders = () => orderEndsOf(customer);

/** Chooses delivery to the customer's home for the next order. */
function letDeliver({ isPacked }: { isPacked: boolean }) {
  const { addresses } = standIn().world;
  bags.setTakeoutAddress(addresses.add(customer, aroundTheCorner(customer)));
  bags.setIsSelectPackingFee(isPacked);
}

beforeEach(async () => {
  customer = await openForNewMember();
});

/** Payment methods, and what the request for the payment contains. */
const ways: [shopId: number, way: string, asked: object][] = [
  [1, '微信支付', { trade_type: 'APP' }],
  [1, '支付宝', { trade_type: 'ALIPAY' }],
  [61, '微信支付', { trade_type: 'IPAY_APP_WECHAT' }],
  [61, '支付宝', { trade_type: 'IPAY_APP_ALIPAY' }],
  [71, '银联', {}],
  [81, '支付宝', { trade_type: 'IPAY_APP_ALIPAY' }],
  [101, 'PayPay', { trade_type: 'ELEPAY', paymentSchema: 'paypay' }],
  [101, '云闪付', { trade_type: 'ELEPAY', paymentSchema: 'unionpay' }],
];

test.each(ways)(
  'shop %i, %s: a payment that fails, is cancelled, and succeeds',
  async (shopId, way, asked) => {
    await openCheckout(shopId, [1, 2]);
    await press(/^支付方式/);
    await press(way, 'radio');

    await pay();
    await press('支付失败');
    expect([inView(), bag(), orders()]).toEqual([routes.settlement, [2, 1], ['unpaid']]);
    const prepaid = standIn().switches.calls.find(({ path }) => path === prepay);
    expect(JSON.parse(String(prepaid?.body ?? '{}'))).toMatchObject(asked);

    // The next tap pays the same order.
    await pay();
    await press('取消');
    const isAtHome = shopId === 1;
    expect([inView(), bag(), orders()]).toEqual(
      isAtHome ? [routes.code, [], ['unpaid']] : [routes.settlement, [2, 1], ['unpaid']],
    );
    if (isAtHome) {
      await openCheckout(shopId, [1, 2]);
      await press('取消订单');
    }

    await pay();
    await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid', 'over']]);
  },
);

describe('an order waits in the list, and the customer', () => {
  const question = /^您有一笔订单还未支付，还需支付￥\d+$/;
  const orderAgain = async (before: number[], now: number[]) => {
    await openCheckout(1, before);
    await pay();
    await press('取消');
    await openCheckout(1, now);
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
    const { world } = standIn();
    for (const order of world.orders.of(customer)) world.orders.settle(order);
    await pay();
    await press(choice);
    if (paid.length > 1) await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.code, paid.length > 1 ? [] : [3], paid]);
  });
});

test('an order that was paid from the list doesn’t count for the same drinks in the bag', async () => {
  await openCheckout();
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

test('after a long payment that fails, the promised time counts from now', async () => {
  await openCheckout();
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

test('fast taps, and taps while the server is busy, make one order', async () => {
  await openCheckout();
  standIn().switches.answer({ path: submit, delay: 4000 });
  await press('付款');
  await press('付款');
  await later();
  fireEvent.press(screen.getByRole('button', { name: '付款' }));
  await later(3000);
  expect(calls(submit)).toBe(1);
  await press('确认支付');
  expect([bag(), orders()]).toEqual([[], ['paid']]);
});

test('if the shop refuses a delivery, the customer can choose another one that delivers', async () => {
  letDeliver({ isPacked: true });
  await openCheckout(1, [5]);
  standIn().switches.answer({ path: submit, code: 1242 });
  await pay();
  await press('更换门店');
  expect(inView()).toBe(routes.chooseTakeawayStore);
});

test('lost responses lead neither to a second order nor to a second payment', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await openCheckout();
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

test.each([
  [
    'has been over for a while',
    '',
    (token: string) => stores.user.setToken({ token, expired_at: '' }),
  ],
  ['ends before the order', submit, () => {}],
  ['ends before the payment', prepay, () => {}],
])('a member whose session %s logs in, and the payment goes on', async (_, path, end) => {
  await openCheckout();
  await writeRemark('少冰');
  if (path) standIn().switches.answer({ path, code: 1002, msg: '登录失败' });
  act(() => end(''));
  await pay();
  expect(screen.queryByText('登录失败')).toBeNull();
  // The next tap opens the login again if it was closed.
  await press('关闭');
  await pay();
  await act(async () => {
    logInAgain(customer);
    await settled();
  });
  await press('确认支付');
  expect([inView(), bag()]).toEqual([routes.code, []]);
  const paid = standIn()
    .world.orders.of(customer)
    .filter(({ paidAt }) => paidAt);
  expect(paid.map(({ tea }) => tea?.form.remarks)).toEqual(['少冰']);
});

test.each([false, true])(
  'a login as another customer orders nothing (customer unknown: %s)',
  async (isUnknown) => {
    await openCheckout();
    const { world, switches } = standIn();
    switches.answer({ path: submit, code: 1002 });
    await pay();
    const other = world.customers.add({ phone: '13800000009' });
    // The response to the login doesn't contain the customer.
    if (isUnknown) switches.answer({ path: info, none: true, times: 9 });
    await act(async () => {
      const named = {
        guest: false,
        nickName: '',
        avatarUrl: '',
        bindEmail: false,
        bindPhone: true,
      };
      stores.user.logIn({ ...world.customers.logIn(other), ...named });
      stores.user.loginHandleCallBack();
      await settled();
    });
    expect([calls(submit), world.orders.of(other)]).toEqual([1, []]);
  },
);

test('an order that never reached the server is sent again only by the next tap', async () => {
  await openCheckout();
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
  await openCheckout();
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
  await openCheckout();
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
    await openCheckout();
    await pay();
    await press('确认支付');
    expect(orders()).toEqual(paid);
  }
  await openCheckout();
  standIn().switches.answer({ path: submit, none: true });
  await pay();
  await later(17_000);
  expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['paid', 'paid']]);
});

test('while the list of orders fails, a lost order bars the same drinks, and no others', async () => {
  await openCheckout();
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
  await openCheckout();
  loseOrder();
  await pay();
  await act(() => reLaunch(routes.my));
  const { world } = standIn();
  for (const order of world.orders.of(customer)) world.orders.settle(order);
  await act(() => navigateTo(routes.settlement));
  await later();
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('an order whose response was lost is found, and leaves the bag though it isn’t paid yet', async () => {
  await openCheckout();
  loseAnswerOf(submit);
  await pay();
  await press('取消');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['unpaid']]);
});

/** Until when the orders here can be paid, by the phone's clock. */
const quarterPast = timeFormat(new Date('2026-12-23T12:15:00+08:00'), 'HH:mm');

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

test('an order whose response never comes is found and paid', async () => {
  await openCheckout();
  hangAnswerOf(submit);
  await pay();
  await later(10_000);
  await press('确认支付');
  expect([inView(), bag(), orders(), calls(submit)]).toEqual([routes.code, [], ['paid'], 1]);
  // The same drink again is another order.
  await openCheckout();
  await pay();
  await press('确认支付');
  expect([orders(), calls(submit)]).toEqual([['paid', 'paid'], 2]);
});

test.each([
  ['去支付', routes.teaOrderDetail, [], 'unpaid'],
  ['取消订单', routes.my, [1], 'over'],
])('a customer who stopped waiting hears of the order: %s', async (choice, page, left, end) => {
  await openCheckout();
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
    await openCheckout(1, [2]);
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
  await openCheckout();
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
  await openCheckout();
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
    await openCheckout();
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
  await openCheckout();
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
  await openCheckout();
  standIn().switches.answer({ path: prepay, none: true, times: 2 });
  await pay();
  expect(screen.getByText(`订单已提交，请在${quarterPast}前付款`)).toBeTruthy();
  await later();
  await press('去支付');
  await press('确认支付');
  expect([inView(), bag(), orders(), calls(submit)]).toEqual([routes.code, [], ['paid'], 1]);
});

test('a gift card pays a part, and the customer pays the rest', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await openCheckout();
  const toPay = () => Number(screen.getAllByText(/^￥\d/).at(-1)?.props.children.slice(1));
  const price = toPay();
  screen.getByText('可抵￥10');
  await press(/^Tessivo礼品卡/, 'checkbox');
  expect(toPay()).toBe(price - 10);
  const sums = screen.getAllByText(/^-?￥/).map(({ props }) => props.children);
  expect(sums.slice(-3)).toEqual([`￥${price}`, '-￥10', `￥${price - 10}`]);
  await pay();
  expect(screen.getByText('￥10')).toBeTruthy();
  expect(screen.getByText(`还需支付￥${price - 10}`)).toBeTruthy();
  await press('确认');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);
  await press('确认支付');
  expect([inView(), orders(), wallet.gift]).toEqual([routes.code, ['paid'], 0]);
});

test('the foot says what pays, and its sheet holds the balance, too', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await openCheckout();
  await press('支付方式：微信支付');
  await press('支付宝', 'radio');
  await press('支付方式：支付宝');
  await press(/^Tessivo礼品卡/, 'checkbox');
  await press('关闭');
  screen.getByRole('button', { name: '支付方式：支付宝' });
  await act(() => navigateBack());

  wallet.gift = 100_000;
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  screen.getByRole('button', { name: '支付方式：Tessivo礼品卡 ￥22' });
});

test('when the rest is cancelled after a gift card has paid its part, the customer pays on or gets the money back', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  await pay();
  await press('确认');
  await press('取消');
  expect(screen.getByText('Tessivo礼品卡已为此订单支付￥10，还需支付￥12')).toBeTruthy();
  await press('继续支付');
  expect(screen.getAllByText('￥12').length).toBeGreaterThan(0);
  await press('取消');
  await press('取消订单');
  expect([inView(), bag(), orders(), wallet.gift]).toEqual([
    routes.settlement,
    [1],
    ['over'],
    1000,
  ]);
  // The gift card can be used again.
  await pay();
  await press('确认');
  await press('确认支付');
  expect([inView(), orders(), wallet.gift]).toEqual([routes.code, ['paid', 'over'], 0]);
});

test('a gift card used elsewhere is confirmed with its new amount; the question closes when the bag is empty', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 500;
  await pay();
  expect(screen.getByText('还需支付￥17')).toBeTruthy();
  await act(async () => bags.clearShoppingBag());
  expect(screen.queryByRole('button', { name: '确认' })).toBeNull();
  await later();
  await press('确定');
  expect([inView(), calls(submit)]).toEqual([routes.menu, 0]);

  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 0;
  await pay();
  expect(calls(submit)).toBe(0);
  await pay();
  await press('确认支付');
  expect(orders()).toEqual(['paid']);
});

test('the row of the gift card follows another window, and goes when coupons cover the order', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 6000;
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 500;
  await press(/^备注/);
  await act(() => navigateBack());
  await act(settled);
  screen.getByText('-￥5');
  const free = { id: 1, name: '赠饮券', discount: 22 } as OrderCoupon;
  await press(/^优惠券/);
  await act(async () => {
    emit(eventNames.selectOrderCoupon, [free]);
    await navigateBack();
    await settled();
  });
  expect(screen.queryByRole('checkbox', { name: /^Tessivo礼品卡/ })).toBeNull();
  screen.getByRole('button', { name: '支付方式：微信支付' });
});

test('a gift card can’t be used any more once another window adds goods to the drinks', async () => {
  standIn().world.wallets.of(customer).gift = 5000;
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  const mug = goods({ itemNo: '3003', quantity: 1, salePrice: 5900 });
  await act(async () => {
    addMallGoods(bags, [mug]);
    await settled();
  });
  expect(screen.queryByRole('checkbox', { name: /^Tessivo礼品卡/ })).toBeNull();
  const toPay = screen.getAllByText(/^￥\d/).at(-1)?.props.children;
  expect(toPay).toBe(`￥${bags.shoppingBagTotalPrice + 12}`);
});

test('if a gift card was used elsewhere, the customer pays the difference', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  wallet.gift = 100;
  await pay();
  await press('确认');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});

test('an address that was changed or deleted elsewhere stops the payment until the customer has seen it', async () => {
  const { addresses } = standIn().world;
  letDeliver({ isPacked: true });
  await openCheckout(1, [5]);
  const [address] = addresses.of(customer);
  if (!address) throw new Error('No address');
  addresses.replace(customer, address, { ...address, description: '5栋808' });
  // The department store's address must not matter for drinks.
  bags.setDepartmentAddress({ ...address, id: 1 });
  await pay();
  expect([screen.getByText(/5栋808/), calls(submit)]).toEqual([expect.anything(), 0]);
  expect(screen.getByText('收货地址有修改，请确认后再付款')).toBeTruthy();
  await pay();
  await press('支付失败');

  addresses.remove(customer, address);
  await pay();
  expect(screen.getByText('所选收货地址已删除，请重新选择')).toBeTruthy();
  fireEvent.press(screen.getByRole('link', { name: '请选择收货地址' }));
  await act(settled);
  expect([inView(), calls(submit)]).toEqual([routes.shoppingAddress, 1]);
});

test('a bank card that was removed elsewhere is replaced by another payment method', async () => {
  const { cards } = standIn().world;
  const saved = cards.add(customer, 'acquirer', 'HKD');
  await openCheckout(61);
  await press(/^支付方式/);
  await press(saved.maskedAccountNumber, 'radio');
  cards.remove(customer, saved.cardId);
  await pay();
  expect([screen.getByText(/已解绑/), calls(submit)]).toEqual([expect.anything(), 0]);
  await pay();
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});

test('the message about a payment stays while the menu below loads', async () => {
  await act(() => reLaunch(routes.menu));
  await later();
  await openCheckout();
  delayAnswerOf(submit, 5000);
  await pay();
  act(() => AppEvents.getInstance().events.trigger(eventNames.refreshMenu));
  await later();
  expect(feedbackState.isWaiting).toBe(true);
  await later(5000);
  await press('取消');
});

describe('a customer who leaves during the payment', () => {
  /**
   * Closing the app forgets the chosen coupon and gift card, and nobody hears how the payment ends. Its
   * money could still arrive for half a minute.
   */
  async function reopen() {
    await close();
    await act(() => navigateTo(routes.settlement));
    await later(1000);
    expect(screen.queryByRole('button', { name: '取消订单' })).toBeNull();
    await later(30_000);
  }

  async function close() {
    await act(() => reLaunch(routes.my));
    const stored = await getStorage(keys.openOrder);
    await press('取消');
    await setStorage(keys.openOrder, stored);
    for (const order of await openOrders.all()) await openOrders.report('interrupted', order);
  }

  const settleAll = () => {
    const { world } = standIn();
    for (const order of world.orders.of(customer)) world.orders.settle(order);
  };

  test('waits for its money at the next tap, and isn’t held up by that on another page', async () => {
    await openCheckout();
    await pay();
    await close();
    await openFilledCheckout();
    await pay();
    await later(3000);
    expect(feedbackState.isWaiting).toBe(true);
    delayAnswerOf(detail, 800);
    await later(1000);
    await act(() => navigateBack());
    await later(5000);
    expect([inView(), feedbackState.isWaiting]).toEqual([routes.my, false]);
  });

  test('and wants the same at once is asked about the first order', async () => {
    await openCheckout();
    await pay();
    await close();
    await openFilledCheckout();
    await pay();
    await later(12_000);
    expect([topLayer()?.isQuestion, orders()]).toEqual([true, ['unpaid']]);
    await press('去支付');
    await press('确认支付');
    expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
  });

  test('and looks for other coupons still has the order', async () => {
    await openCheckout();
    await pay();
    await close();
    await openFilledCheckout();
    await later(12_000);
    await press(/^优惠券/);
    expect([inView(), orders()]).toEqual([routes.couponOrder, ['unpaid']]);
  });

  test('keeps the order if nobody can say how the payment has ended', async () => {
    await openCheckout();
    await pay();
    await act(() => reLaunch(routes.my));
    standIn().switches.answer({ path: detail, code: 500, times: 20 });
    await press('支付失败');
    standIn().switches.reset();
    await act(() => reLaunch(routes.menu));
    await later(15_000);
    expect(orders()).toEqual(['unpaid']);
  });

  test('and orders more of the same sees the new total, if the first order is paid meanwhile', async () => {
    await openCheckout(1, [1]);
    await pay();
    await reopen();
    await act(() => navigateBack());
    const [, other] = await act(() => drinksOf(1, 2));
    act(() => {
      bags.changeShoppingBagItem([], other?.uniqueId ?? '', 1, other);
      bags.bagOf().select(...bags.bagOf().list.map(({ uniqueId }) => uniqueId));
    });
    await openFilledCheckout();
    await later();
    screen.getByText(/^您有一笔订单还未支付/);
    await pressBack();
    standIn().switches.answer({ path: cancel, code: 1161 });
    const ask = globalThis.fetch;
    globalThis.fetch = (url, init) => {
      if (String(url).includes(cancel)) settleAll();
      return ask(url, init);
    };
    await pay();
    expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
    expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['paid']]);
  });

  test('and orders something else hears that the first order is paid', async () => {
    await openCheckout(1, [1]);
    await pay();
    await reopen();
    await act(() => navigateBack());
    await chooseOther();
    await openFilledCheckout();
    await later();
    await pressBack();
    settleAll();
    await pay();
    screen.getByText('上一笔订单已支付，请在订单中查看');
    await pay();
    await press('确认支付');
    expect([bag(), orders()]).toEqual([[], ['paid', 'paid']]);
  });

  test('finds the coupon of a failed payment chosen again, also after adding a drink', async () => {
    await openCheckout();
    const coupon = await chooseCoupon();
    await pay();
    await press('支付失败');
    await act(() => navigateBack());
    await openFilledCheckout();
    await later();
    const [entry] = bags.bagOf().list;
    act(() => bags.changeShoppingBagItem([], entry?.uniqueId ?? '', 1));
    await later();
    await pay();
    await press('确认支付');
    expect([orders(), coupon.isUsed]).toEqual([['paid', 'over'], true]);
  });

  test('cancels the rest after a gift card has paid a part, and finds the order paid after all', async () => {
    standIn().world.wallets.of(customer).gift = 1000;
    await openCheckout();
    await press(/^Tessivo礼品卡/, 'checkbox');
    await pay();
    await press('确认');
    await press('取消');
    settleAll();
    await press('取消订单');
    await later();
    expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
  });

  test('finds the bag as it was, and pays the same order later', async () => {
    await openCheckout();
    standIn().switches.answer({ path: submit, delay: 1000 });
    await press('付款');
    await act(() => navigateBack());
    await later();
    expect([inView(), bag(), orders()]).toEqual([routes.my, [1], ['unpaid']]);

    await act(() => navigateTo(routes.settlement));
    await act(settled);
    await pay();
    await press('确认支付');
    expect([bag(), orders()]).toEqual([[], ['paid']]);
  });

  test('makes no second order in the next checkout while the first response is awaited', async () => {
    await openCheckout();
    delayAnswerOf(submit, 10_000);
    await press('付款');
    await act(() => navigateBack());
    await act(() => navigateTo(routes.settlement));
    await act(settled);
    await pay();
    expect(calls(submit)).toBe(1);
    await later(10_000);
    await press('确认支付');
    expect([calls(submit), inView(), bag(), orders()]).toEqual([1, routes.code, [], ['paid']]);
  });

  test('pays the amount shown in the next checkout, though a gift card had already paid a part', async () => {
    const wallet = standIn().world.wallets.of(customer);
    wallet.gift = 1000;
    await openCheckout();
    await press(/^Tessivo礼品卡/, 'checkbox');
    await pay();
    await press('确认');
    await reopen();
    screen.getByText(/^您有一笔订单还未支付/);
    await pressBack();
    await act(settled);
    const amount = () => screen.getAllByText(/^￥[\d.]+$/).at(-1)?.props.children;
    const shown = amount();
    await pay();
    expect(amount()).toBe(shown);
    await press('确认支付');
    expect([orders(), wallet.gift]).toEqual([['paid', 'over'], 1000]);
  });

  test('can pay the order after opening the app again, or cancel it to get coupon and gift card back', async () => {
    const wallet = standIn().world.wallets.of(customer);
    wallet.gift = 100;
    await openCheckout();
    const coupon = await chooseCoupon();
    await press(/^Tessivo礼品卡/, 'checkbox');
    await pay();
    await press('确认');
    await reopen();
    await press('取消订单');
    expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['over']]);
    expect([coupon.isUsed, wallet.gift]).toEqual([false, 100]);
    screen.getByRole('checkbox', { name: /^Tessivo礼品卡/ });

    await chooseCoupon();
    await pay();
    await reopen();
    await press('去支付');
    expect([inView(), bag(), orders()]).toEqual([routes.teaOrderDetail, [], ['unpaid', 'over']]);
  });

  test.each<[shopId: number, way: string | RegExp, path: string]>([
    [1, '微信支付', prepay],
    [61, /\*{4}/, '/creditcard/signature'],
    [71, '银联', '/vip/order/payment'],
    [71, '银行卡', '/vip/order/payment'],
    [81, /\*{4}/, '/firstdata/signature'],
    [101, '微信支付', prepay],
  ])('isn’t sent to a payment app any more (shop %i, %s)', async (shopId, way, path) => {
    const { cards } = standIn().world;
    cards.add(customer, 'acquirer', 'HKD');
    cards.add(customer, 'gateway', 'SGD');
    await openCheckout(shopId);
    await press(/^支付方式/);
    await press(way, 'radio');
    delayAnswerOf(path, 5000);
    await pay();
    await act(() => navigateBack());
    await later(6000);
    expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
    expect(screen.queryByText('取消支付')).toBeNull();
    expect([inView(), bag(), orders()]).toEqual([routes.my, [1], ['unpaid']]);
  });

  test.each([
    ['back', () => navigateBack()],
    ['on', () => navigateTo(routes.setting)],
  ])('by going %s, orders nothing after adding a cooler bag', async (_, leave) => {
    letDeliver({ isPacked: false });
    await openCheckout(1, [5]);
    await press('付款');
    await press('需要');
    await act(leave);
    await later(3000);
    expect([calls(submit), bag()]).toEqual([0, [5]]);
  });

  test('without answering a question, isn’t sent to another page by it', async () => {
    await openCheckout();
    standIn().switches.answer({ path: submit, code: 1242 });
    await press('付款');
    expect(screen.getByText('重新选择')).toBeTruthy();
    await act(() => navigateBack());
    await later();
    expect(inView()).toBe(routes.my);
  });

  test('pays only once, though the app was closed before it learned of the payment', async () => {
    await openCheckout(1, [2]);
    await press('付款');
    await act(() => reLaunch(routes.my));
    const { world } = standIn();
    for (const order of world.orders.of(customer)) world.orders.settle(order);

    await act(() => navigateTo(routes.settlement));
    await later();
    expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);

    // The same drinks, chosen again, must stay in the bag.
    await act(() => fill(1, [2]));
    await press('取消');
    expect(bag()).toEqual([2]);
  });

  test.each([
    ['from the bag is cancelled', { isParty: false, isFromBag: true }, 'over'],
    ['of a group is kept', { isParty: true, isFromBag: true }, 'unpaid'],
    ['without the bag is kept', { isParty: false, isFromBag: false }, 'unpaid'],
  ])('and then orders from the bag: an earlier order %s', async (_, from, before) => {
    const { no: orderNo } = await placeOrder();
    await keepOpen({ state: 'paying', orderNo, ...from });
    await openCheckout();
    await pay();
    await press('确认支付');
    expect(orders()).toEqual(['paid', before]);
  });

  test('for another page, sees the orders after coming back, and keeps drinks that were added since', async () => {
    await openCheckout(1, [2]);
    await press('付款');
    await act(() => navigateTo(routes.setting));
    const [entry] = bags.bagOf().list;
    act(() => bags.changeShoppingBagItem([], entry?.uniqueId ?? '', 3));
    await press('确认支付');
    expect([inView(), bag()]).toEqual([routes.setting, [3]]);
    await act(() => navigateBack());
    await act(settled);
    expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
  });

  test('and whose offers have changed since, finds nothing of the order in the bag', async () => {
    await openCheckout(1, [2]);
    await press('付款');
    const [entry] = bags.bagOf().list;
    const { uniqueId = '' } = entry ?? {};
    const dearer = { ...entry, uniqueId: `${uniqueId}--201` } as TeaBagItem;
    act(() => bags.bagOf().replace(new Map([[uniqueId, dearer]])));
    await press('确认支付');
    expect([bag(), orders()]).toEqual([[], ['paid']]);
  });

  test('and logs out in another window, has still ordered', async () => {
    await openCheckout();
    await press('付款');
    await act(async () => signOut());
    await act(settled);
    expect([inView(), bag()]).toEqual([routes.menu, [1]]);
    await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.menu, [], ['paid']]);
  });
});

test('after leaving a card gateway’s page, the server decides whether the order is paid', async () => {
  await openCheckout(71, [1, 2]);
  await press(/^支付方式/);
  await press('银行卡', 'radio');
  const { world } = standIn();
  await pay();
  expect(inView()).toBe(routes.allH5Pay);
  await act(() => navigateBack());
  await act(settled);
  expect([inView(), bag(), orders()]).toEqual([routes.settlement, [2, 1], ['unpaid']]);

  await pay();
  const [order] = world.orders.of(customer);
  if (order) world.orders.settle(order);
  await act(() => navigateBack());
  await act(settled);
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid', 'over']]);
});

test('a payment that was cancelled abroad and made later from the list of orders isn’t asked for again', async () => {
  await openCheckout(61, [2]);
  await press('付款');
  await press('取消');
  await act(() => reLaunch(routes.my));
  const { world } = standIn();
  for (const order of world.orders.of(customer)) world.orders.settle(order);
  await act(() => navigateTo(routes.settlement));
  await later();
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

describe('after the payment of ￥17 for an order with a coupon has failed, the next one', () => {
  const usable = '/api/service-coupon/couponLibrary/order-usable-list';
  /** What the payment app asks for; undefined if it isn't open. */
  const asked = () => topLayer()?.texts.find((text) => /^￥/.test(text));
  const openMenu = async (ms = 3000) => {
    await act(() => reLaunch(routes.menu));
    await later(ms);
  };

  beforeEach(async () => {
    await openCheckout();
    await chooseCoupon();
    await pay();
    expect(asked()).toBe('￥17');
    await press('支付失败');
  });

  test.each<[string, () => Promise<unknown>]>([
    [
      'the response to the cancellation is lost',
      async () => {
        loseAnswerOf(cancel);
        await openMenu();
        await openFilledCheckout();
      },
    ],
    [
      'the cancellation takes 3 s',
      async () => {
        delayAnswerOf(cancel, 3000);
        await openMenu(100);
        await openFilledCheckout();
        await later();
      },
    ],
    [
      'the customer taps while the checkout cancels it',
      async () => {
        await act(() => navigateBack());
        delayAnswerOf(cancel, 5000);
        await openFilledCheckout();
      },
    ],
    [
      'the list of coupons fails',
      async () => {
        await openMenu();
        standIn().switches.answer({ path: usable, none: true, times: 9 });
        await openFilledCheckout();
      },
    ],
    [
      'the shop refuses another one in between',
      async () => {
        await openMenu();
        await openFilledCheckout();
        await later();
        standIn().switches.answer({ path: submit, code: 1242 });
        await pay();
        await pressBack();
        await openMenu();
        await openFilledCheckout();
      },
    ],
  ])('costs no more without a word if %s', async (_, goOn) => {
    await goOn();
    await pay();
    await later(6000);
    expect(asked()).not.toBe('￥22');
  });

  test('begins at once if it is for something else', async () => {
    await openMenu();
    await chooseOther();
    await openFilledCheckout();
    await pay();
    expect(asked()).toMatch(/^￥/);
  });

  test('costs what the checkout shows, though the coupon arrives while the order is made', async () => {
    await openMenu();
    // The second request looks for the coupon.
    delayAnswerOf(usable, 8000, 2);
    await openFilledCheckout();
    await pay();
    expect(asked()).toBeUndefined();
    delayAnswerOf(submit, 9000);
    await pay();
    await later(7000);
    const total = screen.getAllByText(/^￥[\d.]+$/).at(-1)?.props.children;
    await later(3000);
    expect([total, asked()]).toEqual(['￥22', '￥22']);
  });

  test('has the coupon, though that arrives after the shop has refused an order', async () => {
    await openMenu();
    delayAnswerOf(usable, 8000, 2);
    await openFilledCheckout();
    await pay();
    standIn().switches.answer({ path: submit, code: 1242 });
    await pay();
    await pressBack();
    await later(9000);
    await pay();
    expect(asked()).toBe('￥17');
  });

  test('has the coupon that the customer has chosen since', async () => {
    const { id } = standIn().world.coupons.give(customer, {
      ...{ kind: 'welcome', days: [0, 5], terms: { off: 10 } },
    });
    await openMenu();
    standIn().switches.answer({ path: usable, delay: 2500, times: 2 });
    await openFilledCheckout();
    const chosen = takeCoupon(id);
    await later(6000);
    await chosen;
    await pay();
    expect(asked()).toBe('￥12');
  });
});

test('a gift card that the customer has unticked stays so', async () => {
  standIn().world.wallets.of(customer).gift = 1000;
  const giftCard = (checked: boolean) =>
    screen.getByRole('checkbox', { name: /^Tessivo礼品卡/, checked });
  const openAgain = async () => {
    await act(() => reLaunch(routes.menu));
    await later(3000);
    await openFilledCheckout();
    await later();
  };
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  await pay();
  await press('确认');
  await press('支付失败');
  await openAgain();
  giftCard(true);
  await press(/^Tessivo礼品卡/, 'checkbox');
  await openAgain();
  giftCard(false);
});

test('whoever paid more to have their drink made first reads that the coupon isn’t chosen again', async () => {
  // A drink with a member price, which the coupon ends.
  await act(() => bagAt(1, { 1012: 1 }));
  await act(() => holdAgainstMenu(stores));
  await openFilledCheckout();
  const { id } = standIn().world.coupons.give(customer, { kind: 'priority', days: [0, 5] });
  await takeCoupon(id);
  await pay();
  await press('支付失败');
  await act(() => navigateBack());
  await later(3000);
  await openFilledCheckout();
  screen.getByText('订单有变化，优惠券已放回');
});

test('an order that costs nothing isn’t replaced without a question', async () => {
  await openCheckout();
  const { id } = standIn().world.coupons.give(customer, {
    ...{ kind: 'welcome', days: [0, 5], terms: { off: 22 } },
  });
  await takeCoupon(id);
  standIn().switches.answer({ path: prepay, none: true, times: 2 });
  await pay();
  await pressBack();
  await act(() => reLaunch(routes.menu));
  await later(3000);
  standIn().switches.answer({ path: detail, delay: 2500 });
  await openFilledCheckout();
  await pay();
  await later(3000);
  screen.getByText('您有一笔订单还未支付，还需支付￥0');
  expect(orders()).toEqual(['unpaid']);
});

test('an order that has expired, or that the customer has changed, is replaced by a new one', async () => {
  await openCheckout(1, [1, 2]);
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

const mug: MallShoppingBagItem = {
  type: 'MallShoppingBagItem',
  uniqueId: '31-3003',
  quantity: 3,
  id: 3003,
  itemNo: '3003',
  name: '茶叶马克杯',
  thumbnail: '',
  attrs: '',
  categoryId: 31,
  salePrice: 5900,
  memberPrice: 5900,
  barcode: '3003',
};

/** Opens the checkout for goods that are bought directly, without the bag. */
async function buyMug() {
  await act(() => fill(1));
  const { addresses } = standIn().world;
  act(() => {
    bags.setDepartmentAddress(addresses.add(customer, aroundTheCorner(customer)));
    bags.setMallFusionImmediatelyBuyBagList([{ ...mug, quantity: 1 }]);
  });
  await act(() => navigateTo(routes.settlement));
  await later();
}

test.each([
  ['drinks', openCheckout, routes.teaOrderDetail],
  ['goods', buyMug, routes.mallOrderDetail],
])(
  'money that a channel takes for an expired order of %s buys nothing, and the customer reads whom to ask',
  async (_, open, page) => {
    await open();
    await press('付款');
    await later(16 * 60_000);
    const ask = globalThis.fetch;
    globalThis.fetch = async (url, init) =>
      /payments\/[^/]+\/paid$/.test(String(url)) ? Response.json({ holds: true }) : ask(url, init);
    await press('确认支付');
    expect(screen.queryByText('支付成功')).toBeNull();
    screen.getByText(/^付款前订单已取消/);
    expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['over']]);
    await press('查看订单');
    expect(inView()).toBe(page);
  },
);

test('a customer who returns from the payment app too late keeps the bag and can order again', async () => {
  await openCheckout();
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
  await openCheckout();
  await press('付款');
  await later(16 * 60_000);
  standIn().switches.answer({ path: detail, none: true, times: 9 });
  await press('取消');
  await later(4000);
  expect([inView(), bag(), orders()]).toEqual([routes.code, [1], ['over']]);
});

test('after a restart, nobody is asked at once about a payment that the app has heard nothing of', async () => {
  await openCheckout();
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
  await openCheckout();
  await pay();
  await payUnheard();
  await later(pause);
  await act(() => reLaunch(routes.my));
  await openCheckout(1, now);
  await pay();
  await later(20_000);
  expect([topLayer()?.texts.includes('取消订单'), orders()]).toEqual([true, ['unpaid']]);
});

test('who is asked about a payment before the app gives it up, and pays that order, isn’t asked again', async () => {
  await openCheckout();
  await pay();
  // The customer is asked 10 seconds after coming back. The app looks up the payment for longer.
  standIn().switches.answer({ path: detail, delay: 300, times: 99 });
  await payUnheard();
  await later(3000);
  await act(() => reLaunch(routes.my));
  await openFilledCheckout();
  await pay();
  await later(9000);
  await press('去支付');
  await later();
  await press('确认支付');
  await later();
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});

const writeRemark = (text: string) => act(async () => emit(eventNames.zolveaRemark, text));

/** Chooses a coupon that takes 5 yuan off the order. */
async function chooseCoupon() {
  const coupon = standIn().world.coupons.give(customer, { kind: 'welcome', days: [0, 5] });
  await takeCoupon(coupon.id);
  return coupon;
}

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
  await openCheckout();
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
  await openCheckout();
  const coupon = await chooseCoupon();
  const amount = () => screen.getAllByText(/^￥[\d.]+$/).at(-1)?.props.children;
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
    await openCheckout();
    const coupon = await chooseCoupon();
    loseOrder();
    await pay();
    await pay();
    await press('确认支付');
    expect([orders(), coupon.isUsed, calls(submit)]).toEqual([['paid'], true, 1]);
  },
);

test('a coupon that was used elsewhere leaves the order, and the next tap pays without it', async () => {
  await openCheckout();
  const coupon = await chooseCoupon();
  coupon.isUsed = true;
  await pay();
  await press('知道了');
  expect([inView(), orders()]).toEqual([routes.settlement, []]);
  await pay();
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});

test('an order that couldn’t be cancelled is cancelled when the coupons are opened again', async () => {
  await openCheckout();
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
  await openCheckout();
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
  await openCheckout();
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
  await openCheckout();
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
  await openCheckout();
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
  await openCheckout();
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
    await openCheckout();
    await press(/^Tessivo礼品卡/, 'checkbox');
    standIn().switches.answer({ path: prepay, status: 503 });
    await pay();
    delayAnswerOf(detail, 10_000, 2);
    await press('确认');
    await payListed();
  });

  test('they have tapped on “pay” for more of the same, and stopped waiting', async () => {
    await openCheckout();
    await pay();
    await press('取消');
    await openCheckout(1, [2]);
    await pressBack();
    delayAnswerOf(detail, 20_000);
    await pay();
    await later(12_000);
    await press('先离开');
    await payListed();
  });
});

test('a failed payment doesn’t replace the order that another window has made since', async () => {
  await openCheckout();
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
  await openCheckout();
  await pay();
  await press('支付失败');
  const { world, switches } = standIn();
  switches.answer({ path: cancel, code: 1161 });
  const ask = globalThis.fetch;
  globalThis.fetch = (url, init) => {
    if (String(url).includes(path))
      for (const order of world.orders.of(customer)) world.orders.settle(order);
    return ask(url, init);
  };
  await writeRemark('少冰');
  await pay();
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('after a failed payment the checkout shows what the next one asks for', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 500;
  await openCheckout();
  await press(/^Tessivo礼品卡/, 'checkbox');
  // The last amount on the screen: in the bar of the page, or in the payment sheet above it.
  const amount = () => screen.getAllByText(/^￥[\d.]+$/).at(-1)?.props.children;
  for (const remark of ['', '少冰']) {
    if (remark) await writeRemark(remark);
    const shown = amount();
    await pay();
    await press('确认');
    expect([shown, amount()]).toEqual(['￥17', '￥17']);
    await press('支付失败');
    expect([amount(), wallet.gift]).toEqual(['￥17', 500]);
  }
});

test('after a failed payment, gift cards can pay the same order', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 5000;
  await openCheckout();
  await pay();
  await press('支付失败');
  await press(/^Tessivo礼品卡/, 'checkbox');
  await pay();
  await press('确认');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
  expect(wallet.gift).toBe(2800);
});

test('a refused order leads back to the menu, with the bag as it was', async () => {
  await openCheckout(1, [1, 2]);
  standIn().switches.answer({
    path: submit,
    code: 1151,
    data: [{ skuName: '茉莉奶绿', stock: 0 }],
  });
  await press('付款');
  expect(screen.getByText(/茉莉奶绿/)).toBeTruthy();
  await press('我知道了');
  expect([inView(), bag(), orders()]).toEqual([routes.menu, [2, 1], []]);
});

test('a cancelled or impossible payment leaves the order unpaid, and the customer can try again', async () => {
  const saved = standIn().world.cards.add(customer, 'acquirer', 'HKD');
  await openCheckout(61);
  await press(/^支付方式/);
  await press(saved.maskedAccountNumber, 'radio');
  await pay();
  await press('取消');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);

  phone.set({ apps: [] });
  await act(() => reLaunch(routes.my));
  await openCheckout();
  await pay();
  expect(screen.getByText('未安装微信，请换一种支付方式')).toBeTruthy();
  phone.set({ apps: ['wechat'] });
  await pay();
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid', 'over']]);
});

test('the customer confirms a shop that has others nearby, and only once', async () => {
  await openCheckout();
  act(() =>
    runInAction(() =>
      Object.assign(bags, { shop: { ...bags.shop, nearby_shop_count: 2, distance: 1240 } }),
    ),
  );
  await press('付款');
  expect(screen.getAllByText('距您1.2km').length).toBeGreaterThan(0);
  await press('关闭');
  await pay();
  await press('就选这家');
  await press('支付失败');
  await pay();
  await press('支付失败');
  expect(calls(submit)).toBe(1);
});

test.each([
  ['some drinks', [3, 4], [4]],
  ['all drinks', [3], []],
])('%s that aren’t delivered are removed from the bag', async (_, quantities, left) => {
  letDeliver({ isPacked: true });
  await openCheckout(1, quantities);
  const [first] = bags.bagOf().list.slice(-1);
  act(() =>
    runInAction(() => {
      const stays = (item: TeaBagItem) => ({ ...item, supportTakeaway: item !== first });
      bags.bagOf().list = bags.bagOf().list.map(stays) as TeaBagItem[];
    }),
  );
  await press('付款');
  await press('不用了');
  expect([inView(), bag()]).toEqual([routes.settlement, quantities.toReversed()]);
  await pay();
  await press('好的');
  expect([inView(), bag(), calls(submit)]).toEqual([routes.my, left, 0]);
  expect(screen.queryByText('商品已失效，请重新选择')).toBeNull();
});

test.each([
  ['from the bag', [], []],
  ['directly, without the bag', [{ ...mug, quantity: 1 }], [3]],
])('goods of the department store, bought %s', async (_, atOnce, left) => {
  const { addresses } = standIn().world;
  addresses.sendParcel(customer, addresses.add(customer, aroundTheCorner(customer)));
  await act(() => fill(1));
  act(() => {
    bags.setDepartmentAddress(addresses.of(customer)[0] ?? null);
    bags.setMallFusionBagList([mug]);
    bags.setShoppingBagSelectedItemUniqueIds([{ type: 'mallFusion', uniqueId: '31-3003' }]);
    bags.setMallFusionImmediatelyBuyBagList(atOnce);
  });
  await act(() => navigateTo(routes.settlement));
  await act(settled);
  await pay();
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
  expect(screen.queryByText('商品已失效，请重新选择')).toBeNull();
  expect([bag(), bags.mallFusionBagList.map(({ quantity }) => quantity)]).toEqual([[1], left]);
});

test.each([
  ['leaves its checkout, which leads to the orders', true],
  ['doesn’t count for the same goods that are bought again', false],
])('a direct purchase that turns out to be paid %s', async (_, isReloaded) => {
  await act(() => fill(1));
  const buy = () => bags.setMallFusionImmediatelyBuyBagList([{ ...mug, quantity: 2 }]);
  act(buy);
  const made = await orderMugs(customer, { drink: false });
  await keepOpen({
    ...{ orderNo: made?.no, customerId: customer.record.id, isFromBag: false },
    ordered: [...bags.mallFusionImmediatelyBuyBagList],
  });
  if (made) standIn().world.orders.settle(made);
  if (!isReloaded) act(buy);
  await act(() => navigateTo(routes.settlement));
  await later();
  const { mallFusionImmediatelyBuyBagList: left } = bags;
  expect([inView(), left.length, bag()]).toEqual(
    isReloaded ? [routes.code, 0, [1]] : [routes.settlement, 1, [1]],
  );
});
