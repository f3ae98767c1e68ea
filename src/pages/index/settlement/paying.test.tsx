import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { getOrderUsableCoupon } from '#/api/member';
import { getClosetStore, getProductDetail, getStoreMenu } from '#/api/shop';
import { AppRoot } from '#/app/AppRoot';
import { AppConfig } from '#/config/appConfig';
import { eventNames } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import { currentPages, navigateBack, navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { entryOf } from '#/rules/bag/entry';
import { isProduct, type MallShoppingBagItem, type TeaBagItem } from '#/rules/bag/records';
import { couponQueryOf } from '#/rules/checkout/couponQuery';
import { generateProductDetailData } from '#/rules/menu/productDetail';
import { addMallGoods } from '#/store/bag/mallGoods';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { openOrder } from '#/store/openOrder';
import { stores } from '#/store/registry';
import { logInAgain, signIn, signOut } from '#/testing/customer';
import { goods } from '#/testing/goods';
import { placeOrder } from '#/testing/order';
import { pressBack } from '#/testing/pressBack';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { aroundTheCorner } from '../../../../server/world/addresses';
import type { Customer } from '../../../../server/world/customers';

const { routes, localStorageKeys: keys } = AppConfig;
const { shoppingBagStore: bags } = stores;

/** Calls of the way to pay. */
const submit = '/api/service-order/vip/mart/combine/submit';
const detail = '/api/service-order/vip/mart/order/detail';
const prepay = '/api/service-order/vip/combination/prepay';
const cancel = '/api/service-order/vip/mart/order/orderCancel';
const current = '/api/service-order/vip/mart/order/orderLists';
const info = '/api/service-member/vip/user/wx/info';

const calls = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === path).length;
const inView = () => `/${currentPages().at(-1)?.path}`;
const bag = () => bags.bagOf().list.map(({ quantity }) => quantity);

/** Puts the shop's first drinks into the bag. */
async function fill(shopId: number, quantities = [1]) {
  const { data: shop } = await getClosetStore({ location: '', shopId });
  const { data: menu } = await getStoreMenu({ shopId, menuType: false });
  const rows = (menu?.categories ?? []).flatMap(({ id, products }) =>
    products
      .filter(({ is_enable, activity_ids }) => is_enable && !activity_ids?.length)
      .map((product) => ({ ...product, category_id: id })),
  );
  const chosen = rows.slice(0, quantities.length);
  const productIds = chosen.map(({ id }) => id).join();
  const { data } = await getProductDetail({ shopId, productIds });
  await bags.restored;
  runInAction(() => {
    bags.shop = shop ?? {};
  });
  bags.clearShoppingBag();
  chosen.forEach((row, index) => {
    const quantity = quantities[index] ?? 1;
    const known = data?.products?.find(({ product_id }) => product_id === row.id);
    const product = { specifications: [], videos: [], skus: [], ...row, ...known };
    const entry = entryOf(generateProductDetailData(product), { quantity, shopId });
    bags.changeShoppingBagItem([], entry.uniqueId, quantity, entry);
  });
  bags.bagOf().select(...bags.bagOf().list.map(({ uniqueId }) => uniqueId));
  await holdAgainstMenu(stores);
}

async function press(name: string | RegExp, role: 'button' | 'radio' | 'checkbox' = 'button') {
  fireEvent.press(screen.getAllByRole(role, { name }).at(-1) ?? {});
  await act(settled);
}
const later = (ms = 1600) => act(() => jest.advanceTimersByTimeAsync(ms).then(settled));
const pay = async () => {
  await later();
  await press('付款');
};

async function openCheckout(shopId = 1, quantities?: number[]) {
  await act(() => fill(shopId, quantities));
  await act(() => navigateTo(routes.settlement));
  await act(settled);
}

/** The server does what it is asked at once, and its next answer takes so long. */
function delayAnswerOf(path: string, ms: number) {
  const ask = globalThis.fetch;
  globalThis.fetch = async (url, init) => {
    const isDelayed = String(url).includes(path);
    if (isDelayed) globalThis.fetch = ask;
    const answer = await ask(url, init);
    if (isDelayed) await new Promise((resolve) => setTimeout(resolve, ms));
    return answer;
  };
}

/** The next order is made, and nobody hears of it: its answer is lost, and then the customer's orders, too. */
function loseOrder() {
  loseAnswerOf(submit);
  standIn().switches.answer({ path: current, none: true });
}

let customer: Customer;
const orders = () =>
  standIn()
    .world.orders.of(customer)
    .map(({ paidAt, canceledAt }) => (paidAt ? 'paid' : canceledAt ? 'over' : 'unpaid'));

/** The next order goes to the customer's home. */
function letDeliver({ isPacked }: { isPacked: boolean }) {
  const { addresses } = standIn().world;
  bags.setTakeoutAddress(addresses.add(customer, aroundTheCorner(customer)));
  bags.setIsSelectPackingFee(isPacked);
}

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'], now: new Date('2026-12-23T12:00:00+08:00') });
  await AsyncStorage.clear();
  phone.reset();
  feedbackState.clear();
  await setStorage(keys.agreePortocol, true);
  customer = signIn();
  bags.setTakeoutAddress(null);
  render(<AppRoot />);
  await act(settled);
  await act(() => reLaunch(routes.my));
  await act(settled);
});
afterEach(() => jest.useRealTimers());

/** How the customer pays, and what the server is asked for it. */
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

test.each(ways)('shop %i, %s: each end of a payment', async (shopId, way, asked) => {
  await openCheckout(shopId, [1, 2]);
  await press(/^支付方式/);
  await press(way, 'radio');

  await pay();
  await press('支付失败');
  expect([inView(), bag(), orders()]).toEqual([routes.settlement, [2, 1], ['unpaid']]);
  const prepaid = standIn().switches.calls.find(({ path }) => path === prepay);
  expect(JSON.parse(String(prepaid?.body ?? '{}'))).toMatchObject(asked);

  // The same order is tried again.
  await pay();
  await press('取消');
  const isAtHome = shopId === 1;
  expect([inView(), bag(), orders()]).toEqual(
    isAtHome ? [routes.code, [], ['unpaid']] : [routes.settlement, [2, 1], ['unpaid']],
  );
  if (isAtHome) await openCheckout(shopId, [1, 2]);

  await pay();
  await press('确认支付');
  // The first one is theirs to pay, too, while there is time.
  const first = isAtHome ? 'unpaid' : 'over';
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid', first]]);
});

test('taps that come fast, or while the server thinks, make one order', async () => {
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

test('who wants a delivery that the kitchen refuses is led to shops that deliver', async () => {
  letDeliver({ isPacked: true });
  await openCheckout(1, [5]);
  standIn().switches.answer({ path: submit, code: 1242 });
  await pay();
  await press('更换门店');
  expect(inView()).toBe(routes.chooseTakeawayStore);
});

test('answers that are lost make no second order, and take no money twice', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await openCheckout();
  await press('Tessivo卡', 'checkbox');
  const confirm = async () => {
    await pay();
    await press('确认');
  };
  loseOrder();
  await confirm();
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);

  // The gift card has paid, and nobody can be asked whether it has.
  loseAnswerOf(prepay);
  standIn().switches.answer({ path: detail, delay: 0 });
  standIn().switches.answer({ path: detail, none: true, times: 3 });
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
])('a member whose session %s logs in, and has paid what they had chosen', async (_, path, end) => {
  await openCheckout();
  await writeRemark('少冰');
  if (path) standIn().switches.answer({ path, code: 1002, msg: '登录失败' });
  act(() => end(''));
  await pay();
  expect(screen.queryByText('登录失败')).toBeNull();
  // Whoever closes the login is asked again.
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
  'whoever else logs in then orders nothing by it (unknown: %s)',
  async (isUnknown) => {
    await openCheckout();
    const { world, switches } = standIn();
    switches.answer({ path: submit, code: 1002 });
    await pay();
    const other = world.customers.add({ phone: '13800000009' });
    // The login itself names nobody.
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

test('an order that never reached the server is asked for again by the next tap, not by itself', async () => {
  await openCheckout();
  standIn().switches.answer({ path: submit, none: true });
  await pay();
  await later(6000);
  expect([inView(), orders(), calls(submit)]).toEqual([routes.settlement, [], 1]);
  await pay();
  await press('确认支付');
  expect([bag(), orders(), calls(submit)]).toEqual([[], ['paid'], 2]);
});

test('an order that nobody has heard of, and that is paid among the orders, is paid', async () => {
  await openCheckout();
  loseOrder();
  await pay();
  await act(() => reLaunch(routes.my));
  const { world } = standIn();
  for (const order of world.orders.of(customer)) world.orders.settle(order);
  await act(() => navigateTo(routes.settlement));
  await act(settled);
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('an order whose first answer was lost is heard of, and leaves the bag though it isn’t paid yet', async () => {
  await openCheckout();
  loseAnswerOf(submit);
  await pay();
  await press('取消');
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['unpaid']]);
});

test('a gift card that covers a part takes that off, and leaves the rest to pay', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await openCheckout();
  const toPay = () => Number(screen.getAllByText(/^￥\d/).at(-1)?.props.children.slice(1));
  const price = toPay();
  await press('Tessivo卡', 'checkbox');
  expect(toPay()).toBe(price - 10);
  await pay();
  expect(screen.getByText('￥10')).toBeTruthy();
  expect(screen.getByText(`还需支付￥${price - 10}`)).toBeTruthy();
  await press('确认');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);
  await press('确认支付');
  expect([inView(), orders(), wallet.gift]).toEqual([routes.code, ['paid'], 0]);
});

test('a gift card that has paid its part when the rest is cancelled goes on, or has its money back', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 1000;
  await openCheckout();
  await press('Tessivo卡', 'checkbox');
  await pay();
  await press('确认');
  await press('取消');
  expect(screen.getByText('Tessivo卡已为此订单支付￥10，还需支付￥12')).toBeTruthy();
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
  // It can pay again.
  await pay();
  await press('确认');
  await press('确认支付');
  expect([inView(), orders(), wallet.gift]).toEqual([routes.code, ['paid', 'over'], 0]);
});

test('whoever’s gift card was used elsewhere reads what it pays now, and nothing of an order that is gone', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await openCheckout();
  await press('Tessivo卡', 'checkbox');
  wallet.gift = 500;
  await pay();
  expect(screen.getByText('还需支付￥17')).toBeTruthy();
  await act(async () => bags.clearShoppingBag());
  expect(screen.queryByRole('button', { name: '确认' })).toBeNull();
  await later();
  await press('确定');
  expect([inView(), calls(submit)]).toEqual([routes.menu, 0]);

  await openCheckout();
  await press('Tessivo卡', 'checkbox');
  wallet.gift = 0;
  await pay();
  expect(calls(submit)).toBe(0);
  await pay();
  await press('确认支付');
  expect(orders()).toEqual(['paid']);
});

test('a gift card pays for drinks, not for goods that join them in another window', async () => {
  standIn().world.wallets.of(customer).gift = 5000;
  await openCheckout();
  await press('Tessivo卡', 'checkbox');
  const mug = goods({ itemNo: '3003', quantity: 1, salePrice: 5900 });
  await act(async () => {
    addMallGoods(bags, [mug]);
    await settled();
  });
  expect(screen.queryByRole('checkbox', { name: 'Tessivo卡' })).toBeNull();
  const toPay = screen.getAllByText(/^￥\d/).at(-1)?.props.children;
  expect(toPay).toBe(`￥${bags.shoppingBagTotalPrice + 12}`);
});

test('a gift card that has been used elsewhere leaves the rest to pay', async () => {
  const wallet = standIn().world.wallets.of(customer);
  wallet.gift = 100_000;
  await openCheckout();
  await press('Tessivo卡', 'checkbox');
  wallet.gift = 100;
  await pay();
  await press('确认');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
});

test('drinks go where the customer reads, though the address was changed elsewhere', async () => {
  const { addresses } = standIn().world;
  letDeliver({ isPacked: true });
  await openCheckout(1, [5]);
  const [address] = addresses.of(customer);
  if (!address) throw new Error('No address');
  addresses.replace(customer, address, { ...address, description: '5栋808' });
  // Where goods once went is no matter of drinks.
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

test('a bank card that was unbound elsewhere leaves its place to another way to pay', async () => {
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

describe('who leaves while the payment is under way', () => {
  async function leaveAndReturn() {
    await act(() => reLaunch(routes.my));
    await press('取消');
    await act(() => navigateTo(routes.settlement));
    await act(settled);
  }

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

  test('makes no other order in the next checkout while the first is awaited', async () => {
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

  test('pays next time what they read there, though a gift card had begun to pay', async () => {
    const wallet = standIn().world.wallets.of(customer);
    wallet.gift = 1000;
    await openCheckout();
    await press('Tessivo卡', 'checkbox');
    await pay();
    await press('确认');
    await leaveAndReturn();
    screen.getByText('您有一笔订单还未支付');
    await pressBack();
    await act(settled);
    const amount = () => screen.getAllByText(/^￥[\d.]+$/).at(-1)?.props.children;
    const shown = amount();
    await pay();
    expect(amount()).toBe(shown);
    await press('确认支付');
    expect([orders(), wallet.gift]).toEqual([['paid', 'over'], 1000]);
  });

  test('pays their order as it was when the app is open again, or has coupon and gift card back', async () => {
    const wallet = standIn().world.wallets.of(customer);
    wallet.gift = 100;
    await openCheckout();
    const coupon = await chooseCoupon();
    await press('Tessivo卡', 'checkbox');
    await pay();
    await press('确认');
    // The phone closes the app, and with it what was chosen here.
    await leaveAndReturn();
    await press('取消订单');
    expect([inView(), bag(), orders()]).toEqual([routes.settlement, [1], ['over']]);
    expect([coupon.isUsed, wallet.gift]).toEqual([false, 100]);
    screen.getByRole('checkbox', { name: 'Tessivo卡' });

    await chooseCoupon();
    await pay();
    await leaveAndReturn();
    await press('去支付');
    expect([inView(), bag(), orders()]).toEqual([routes.teaOrderDetail, [], ['unpaid', 'over']]);
  });

  test.each([1, 101])('is sent to no other app any more, from shop %i', async (shopId) => {
    await openCheckout(shopId);
    delayAnswerOf(prepay, 5000);
    await press('付款');
    await act(() => navigateBack());
    await later(6000);
    expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
    expect([inView(), bag(), orders()]).toEqual([routes.my, [1], ['unpaid']]);
  });

  test.each([
    ['back', () => navigateBack()],
    ['on', () => navigateTo(routes.setting)],
  ])('by going %s, orders nothing with a delivery bag that was just added', async (_, leave) => {
    letDeliver({ isPacked: false });
    await openCheckout(1, [5]);
    await press('付款');
    await press('需要');
    await act(leave);
    await later(3000);
    expect([calls(submit), bag()]).toEqual([0, [5]]);
  });

  test('without an answer to a question, isn’t led on by it', async () => {
    await openCheckout();
    standIn().switches.answer({ path: submit, code: 1242 });
    await press('付款');
    expect(screen.getByText('重新选择')).toBeTruthy();
    await act(() => navigateBack());
    await later();
    expect(inView()).toBe(routes.my);
  });

  test('has paid once, though the app was closed before it heard of that', async () => {
    await openCheckout(1, [2]);
    await press('付款');
    await act(() => reLaunch(routes.my));
    const { world } = standIn();
    for (const order of world.orders.of(customer)) world.orders.settle(order);

    await act(() => navigateTo(routes.settlement));
    await act(settled);
    expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);

    // The same drinks again are the customer's own.
    await act(() => fill(1, [2]));
    await press('取消');
    expect(bag()).toEqual([2]);
  });

  test.each([
    ['from the bag is given up for it', { isParty: false, isFromBag: true }, 'over'],
    ['for friends waits', { isParty: true, isFromBag: true }, 'unpaid'],
    ['past the bag waits', { isParty: false, isFromBag: false }, 'unpaid'],
  ])('and orders drinks of their own: what was ordered %s', async (_, from, before) => {
    const { no: orderNo } = await placeOrder();
    await openOrder.keep({ orderId: '', orderNo, kind: 'a', ordered: [], wish: '', ...from });
    await openCheckout();
    await pay();
    await press('确认支付');
    expect(orders()).toEqual(['paid', before]);
  });

  test('for a page above it, goes on to the orders once they are back, and keeps what was added since', async () => {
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

  test('and logs out in another window, has ordered all the same', async () => {
    await openCheckout();
    await press('付款');
    await act(async () => signOut());
    await act(settled);
    expect([inView(), bag()]).toEqual([routes.menu, [1]]);
    await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.menu, [], ['paid']]);
  });
});

test('a card gateway’s page: back from there, the server says whether it was paid', async () => {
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

test('a payment that is cancelled abroad, and made later among the orders, leaves nothing to pay again', async () => {
  await openCheckout(61, [2]);
  await press('付款');
  await press('取消');
  await act(() => reLaunch(routes.my));
  const { world } = standIn();
  for (const order of world.orders.of(customer)) world.orders.settle(order);
  await act(() => navigateTo(routes.settlement));
  await act(settled);
  expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid']]);
});

test('an order that is over, or not what is wanted any more, isn’t paid', async () => {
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

test('who comes back from the other app too late has their bag, and can order anew', async () => {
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

const writeRemark = (text: string) => act(async () => emit(eventNames.zolveaRemark, text));

/** Takes 5 off the order. */
async function chooseCoupon() {
  const coupon = standIn().world.coupons.give(customer, { kind: 'welcome', days: [0, 5] });
  const items = bags.selectedShoppingBagList;
  const query = couponQueryOf({ items, mode: 'store', shopId: 1, boxFee: 0, deliveryFee: 0 });
  const { data } = await getOrderUsableCoupon(query);
  const chosen = data?.filter(({ id }) => Number(id) === coupon.id) ?? [];
  await act(async () => emit(eventNames.selectOrderCoupon, chosen));
  return coupon;
}

test.each([
  ['the same', ''],
  ['another thing', '少冰'],
])('an order whose answer was lost keeps no coupon from %s', async (_, remark) => {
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
  'an order whose answer was lost is made once, and with its coupon, though the phone is %i minutes ahead',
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

test('an order that couldn’t be given up at once is given up with the next look at the coupons', async () => {
  await openCheckout();
  await pay();
  await press('支付失败');
  standIn().switches.answer({ path: cancel, none: true });
  for (const standing of ['unpaid', 'over']) {
    await press(/^Zolvea券/);
    expect([inView(), orders()]).toEqual([routes.couponOrder, [standing]]);
    await act(() => navigateBack());
    await act(settled);
  }
});

test('who changes their mind after a failed payment has their coupon and the last piece again', async () => {
  const { menus } = standIn().world;
  await openCheckout();
  const [entry] = bags.bagOf().list;
  const productId = entry && isProduct(entry) ? entry.productId : 0;
  menus.take(1, productId, menus.leftOf(1, productId) - 1);
  const coupon = await chooseCoupon();
  await pay();
  await press('支付失败');

  // Nothing new is ordered while the first could still be paid.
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

test.each([
  ['has arrived after all', detail],
  ['arrives while it is being cancelled', cancel],
])('who changes their mind, though the first payment %s, pays nothing more', async (_, path) => {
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
  await press('Tessivo卡', 'checkbox');
  // What the customer reads last: at the foot of the page, then at the desk that lies over it.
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

test('what keeps the money in the pocket, and what the customer can do then', async () => {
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

test('one of several shops is asked about until the customer is sure', async () => {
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
])('%s that aren’t delivered leave the bag, and nothing else', async (_, quantities, left) => {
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

test.each([
  ['from the bag', [], []],
  ['at once, past the bag', [{ ...mug, quantity: 1 }], [3]],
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
