import { act, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { money } from '#/adapter/money';
import { UiFeedback } from '#/adapter/uiFeedback';
import { followInterrupted } from '#/app/followInterrupted';
import { routes } from '#/config/routes';
import { navigateBack, reLaunch } from '#/framework/stack';
import { isProduct } from '#/rules/bag/records';
import { openOrders } from '#/store/orders/openOrders';
import { stores } from '#/store/registry';
import { keepOpen, ordered, placeOrder } from '#/testing/order';
import { placeParty } from '#/testing/party';
import { customer, detail, orders, prepay, settleAll } from '#/testing/paying';
import { pressBack } from '#/testing/pressBack';
import { settled, standIn } from '#/testing/setup';
import { callsTo, press } from '#/testing/steps';
import { drinksOf, fill, inView, later, openCheckout, topLayer } from '#/testing/wholeApp';

const { shoppingBagStore: bags } = stores;

let told: string[];

beforeEach(() => {
  told = [];
  const { showToast } = UiFeedback;
  jest.spyOn(UiFeedback, 'showToast').mockImplementation((options) => {
    told.push(options.title);
    return showToast(options);
  });
});
afterEach(() => jest.restoreAllMocks());

/** An unpaid order of two drinks, which are still in the bag, and the question about it. */
async function leaveUnpaid(shopId: number) {
  await act(() => fill(shopId, [2]));
  const [drink] = bags.bagOf().list;
  if (!drink || !isProduct(drink)) throw new Error('No drink');
  const { uniqueId, skuId } = drink;
  const { id: orderId, no: orderNo } = await placeOrder({
    shop_id: shopId,
    products: [ordered(skuId, 2)],
    total_fee: bags.totalWithTax(),
    is_takeaway: shopId === 101 ? 2 : 0,
  });
  const units = [{ uniqueId, quantity: 2 }];
  await keepOpen({ state: 'waiting', orderId, orderNo, ordered: units, payments: 1 });
  // The customer looks at another shop now.
  await act(() => drinksOf(1, 1));
  void followInterrupted();
  await later(100);
}

/** An unpaid order of a group in Japan, and the question about it to its master. */
async function leavePartyUnpaid() {
  const { no: orderNo } = placeParty([[customer, 1]], {
    ...{ shop_id: 101, is_takeaway: 2, total_fee: 495 },
  });
  await keepOpen({ state: 'waiting', orderNo, isParty: true });
  void followInterrupted();
  await later(100);
}

const isPaying = () => screen.queryAllByRole('button', { name: '确认支付' }).length > 0;

describe('abroad, an order that waits is paid where the customer is', () => {
  test.each([
    ['Hong Kong', 61, '微信支付', 'HKD'],
    ['Singapore', 81, '支付宝', 'SGD'],
    ['Japan', 101, 'PayPay', 'JPY'],
  ])('in %s', async (_, shopId, way, currency) => {
    await leaveUnpaid(shopId);
    expect(orders()).toEqual(['unpaid']);
    await press('去支付');
    const [order] = standIn().world.orders.of(customer);
    screen.getByText(`支付方式 ${money(Number(order?.payment) / 100, currency)}`);
    await press('关闭');
    expect([isPaying(), orders(), bags.bagOf().list.length]).toEqual([false, ['unpaid'], 1]);

    void followInterrupted();
    await later(100);
    await press('去支付');
    await press(way);
    await press('取消');
    expect([orders(), bags.bagOf().list.length]).toEqual([['unpaid'], 1]);

    void followInterrupted();
    await later(100);
    await press('去支付');
    await press(way);
    await press('确认支付');
    expect([inView(), orders(), bags.bagOf().list]).toEqual([routes.code, ['paid'], []]);
    expect(told.filter((text) => text === '支付成功')).toHaveLength(1);
  });

  test('in Macau, whose bank cards need the address of the shop', async () => {
    await leaveUnpaid(71);
    await press('去支付');
    await press('银行卡');
    expect(inView()).toBe(routes.allH5Pay);
    const [asked] = callsTo('/api/service-order/vip/order/payment');
    expect(asked?.query['h5.shipping']).toMatch(/"city":"澳門"/);
    settleAll();
    await act(() => navigateBack());
    await act(settled);
    expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
  });

  test('also above a checkout, which then leads on', async () => {
    await leaveUnpaid(61);
    await pressBack();
    const [, other] = await act(() => drinksOf(61, 2));
    act(() => {
      bags.changeShoppingBagItem([], other?.uniqueId ?? '', 1, other);
      bags.bagOf().select(...bags.bagOf().list.map(({ uniqueId }) => uniqueId));
    });
    await openCheckout();
    await later();
    await press('去支付');
    await press('微信支付');
    await press('确认支付');
    // What wasn't part of the order is still there.
    expect([inView(), orders(), bags.bagOf().list.length]).toEqual([
      routes.settlement,
      ['paid'],
      1,
    ]);
    expect(told.filter((text) => text === '支付成功')).toHaveLength(1);
  });

  test('by a bank card that is added before any shop is chosen', async () => {
    await leaveUnpaid(61);
    act(() => bags.enterPlace({}, null));
    await press('去支付');
    await press('添加银行卡');
    await press('添加银行卡');
    await press('添加');
    await press('确认支付');
    await later(11_000);
    await act(() => navigateBack());
    await later();
    await press(/\*{4}/);
    await press('确认支付');
    expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
  });

  test('by a saved bank card, even if the list of cards takes long', async () => {
    standIn().world.cards.add(customer, 'acquirer', 'HKD');
    await leaveUnpaid(61);
    standIn().switches.answer({ path: '/api/service-order/payment/creditcard/card/', delay: 5000 });
    await press('去支付');
    await later(3000);
    screen.getByRole('button', { name: '支付宝' });
    await later(3000);
    await press(/\*{4}/);
    expect(isPaying()).toBe(true);
  });

  test.each(['支付失败', '取消'])('the master of a group tries again after “%s”', async (end) => {
    await leavePartyUnpaid();
    await press('去支付');
    await press('PayPay');
    await press(end);
    expect(topLayer()).toBeUndefined();
    await later(2500);
    await press('去支付');
    await press('PayPay');
    await press('确认支付');
    expect(orders()).toEqual(['paid']);
  });

  test('and a group has its draw', async () => {
    standIn().world.partyDraws.run(101, true);
    await leavePartyUnpaid();
    await press('去支付');
    await press('PayPay');
    await press('确认支付');
    expect([inView(), orders()]).toEqual([routes.partyActivity, ['paid']]);
  });
});

describe('above a checkout in Hong Kong, for an order whose payment couldn’t begin,', () => {
  beforeEach(async () => {
    await act(() => fill(61, [1]));
    await openCheckout();
    await later();
    standIn().switches.answer({ path: prepay, none: true, times: 2 });
    await press('付款');
    await later();
    await press('去支付');
  });

  test('who stops waiting isn’t sent to a payment app any more, and pays once', async () => {
    standIn().switches.answer({ path: detail, delay: 20_000 });
    await press('微信支付');
    await later(10_000);
    await press('先离开');
    await openCheckout();
    await later();
    await press('付款');
    await later(10_000);
    await press('确认支付');
    await later();
    expect([orders(), isPaying()]).toEqual([['paid'], false]);
  });

  test('the keyboard can’t begin a second payment below the first', async () => {
    standIn().switches.answer({ path: prepay, delay: 3000 });
    await press('微信支付');
    await later();
    await press('付款');
    await later(4000);
    await press('确认支付');
    await later();
    expect([orders(), isPaying()]).toEqual([['paid'], false]);
  });

  test('whose session has ended logs in', async () => {
    standIn().switches.answer({ path: prepay, code: 401011 });
    await press('微信支付');
    expect(stores.user.showLogin).toBe(true);
  });

  test('who looks at the menu when the money arrives stays there', async () => {
    await press('微信支付');
    await act(() => reLaunch(routes.menu));
    await press('确认支付');
    await later();
    expect([inView(), orders()]).toEqual([routes.menu, ['paid']]);
  });
});

describe('while a question about an unpaid order is open', () => {
  test('its money arrives: the question goes', async () => {
    // Android's own alerts stay.
    jest.replaceProperty(Platform, 'OS', 'ios');
    await leaveUnpaid(1);
    screen.getByRole('button', { name: '去支付' });
    settleAll();
    await later(6000);
    expect(screen.queryByRole('button', { name: '去支付' })).toBeNull();
    expect([told.at(-1), bags.bagOf().list]).toEqual(['上一笔订单已支付，请在订单中查看', []]);
  });

  test('its time is up: the answer says so', async () => {
    jest.replaceProperty(Platform, 'OS', 'ios');
    await leaveUnpaid(1);
    await later(16 * 60_000);
    await press('去支付');
    expect(told.at(-1)).toBe('订单已取消或超过付款时间，请重新下单');
  });

  test('and the list behind it shows that it is paid, nobody hears that it is cancelled', async () => {
    await leaveUnpaid(1);
    settleAll();
    const [order] = await openOrders.all();
    await act(() => openOrders.hear(order ?? {}, 'paid'));
    await press('取消订单');
    expect([told.at(-1), orders()]).toEqual(['上一笔订单已支付，请在订单中查看', ['paid']]);
  });
});

test('who goes to pay an order isn’t asked about it again', async () => {
  await leaveUnpaid(1);
  void followInterrupted();
  await later(100);
  await press('去支付');
  await later(10_000);
  expect([inView(), screen.queryByRole('button', { name: '去支付' })]).toEqual([
    routes.teaOrderDetail,
    null,
  ]);
});
