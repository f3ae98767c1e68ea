import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { offerOver } from '#/api/mallOrder';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { navigateBack, navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import type { MallShoppingBagItem, TeaBagItem } from '#/rules/bag/records';
import { orderGoodsAgain } from '#/store/bag/goodsAgain';
import { stores } from '#/store/registry';
import { logInAgain } from '#/testing/customer';
import { keepOpen, orderMugs } from '#/testing/order';
import {
  bag,
  calls,
  customer,
  fillCheckout,
  letDeliver,
  orders,
  pay,
  prepay,
  submit,
  writeRemark,
} from '#/testing/paying';
import { delayAnswerOf, settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { fill, inView, later, openCheckout, topLayer } from '#/testing/wholeApp';
import { aroundTheCorner } from '../../../../server/world/addresses';

/* From the tap on “pay” to the paid order. */

const { shoppingBagStore: bags } = stores;
const info = '/api/service-member/vip/user/wx/info';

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
    await fillCheckout(shopId, [1, 2]);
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
      await fillCheckout(shopId, [1, 2]);
      await press('取消订单');
    }

    await pay();
    await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid', 'over']]);
  },
);

test('fast taps, and taps while the server is busy, make one order', async () => {
  await fillCheckout();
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

test.each([
  [
    'has been over for a while',
    '',
    (token: string) => stores.user.setToken({ token, expired_at: '' }),
  ],
  ['ends before the order', submit, () => {}],
  ['ends before the payment', prepay, () => {}],
])('a member whose session %s logs in, and the payment goes on', async (_, path, end) => {
  await fillCheckout();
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
    await fillCheckout();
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

test('after leaving a card gateway’s page, the server decides whether the order is paid', async () => {
  await fillCheckout(71, [1, 2]);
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

test('a refused order leads back to the menu, with the bag as it was', async () => {
  await fillCheckout(1, [1, 2]);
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
  await fillCheckout(61);
  await press(/^支付方式/);
  await press(saved.maskedAccountNumber, 'radio');
  await pay();
  await press('取消');
  expect([inView(), orders()]).toEqual([routes.settlement, ['unpaid']]);

  phone.set({ apps: [] });
  await act(() => reLaunch(routes.my));
  await fillCheckout();
  await pay();
  expect(screen.getByText('未安装微信，请换一种支付方式')).toBeTruthy();
  phone.set({ apps: ['wechat'] });
  await pay();
  await press('确认支付');
  expect([inView(), orders()]).toEqual([routes.code, ['paid', 'over']]);
});

test('if the shop refuses a delivery, the customer can choose another one that delivers', async () => {
  letDeliver({ isPacked: true });
  await fillCheckout(1, [5]);
  standIn().switches.answer({ path: submit, code: 1242 });
  await pay();
  await press('更换门店');
  expect(inView()).toBe(routes.chooseTakeawayStore);
});

test('the customer confirms a shop that has others nearby, and only once', async () => {
  await fillCheckout();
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
  await fillCheckout(1, quantities);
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

test('an address that was changed or deleted elsewhere stops the payment until the customer has seen it', async () => {
  const { addresses } = standIn().world;
  letDeliver({ isPacked: true });
  await fillCheckout(1, [5]);
  const [address] = addresses.of(customer);
  if (!address) throw new Error('No address');
  addresses.replace(customer, address, { ...address, description: '5栋808' });
  // The department store's address must not matter for drinks.
  act(() => bags.setDepartmentAddress({ ...address, id: 1 }));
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
  await fillCheckout(61);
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
  await fillCheckout();
  delayAnswerOf(submit, 5000);
  await pay();
  act(() => AppEvents.getInstance().events.trigger(eventNames.refreshMenu));
  await later();
  expect(feedbackState.isWaiting).toBe(true);
  await later(5000);
  await press('取消');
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

test('an offer of the store that ends at the checkout is refused once, and then the full price is paid', async () => {
  const { world, switches } = standIn();
  world.addresses.sendParcel(customer, world.addresses.add(customer, aroundTheCorner(customer)));
  await act(() => orderGoodsAgain(bags, [{ itemNo: '3011', skuId: 0, count: 2 }]));
  await openCheckout();
  world.goods.change('3011', { isOffered: false });
  switches.answer({ path: submit, code: offerOver, msg: '活动已结束' });
  await pay();
  expect(topLayer()?.texts).toContain('活动已结束');
  await press('知道了');
  await pay();
  expect(world.orders.of(customer)).toMatchObject([{ payment: 17_600 }]);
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

test.each([
  ['drinks', fillCheckout, routes.teaOrderDetail],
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
