import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { navigateBack, navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { weChat } from '#/platform/wechat';
import type { TeaBagItem } from '#/rules/bag/records';
import { openOrders } from '#/store/orders/openOrders';
import { stores } from '#/store/registry';
import { signOut } from '#/testing/customer';
import { keepOpen, placeOrder } from '#/testing/order';
import {
  amount,
  bag,
  calls,
  cancel,
  chooseCoupon,
  chooseOther,
  customer,
  detail,
  fillCheckout,
  letDeliver,
  orders,
  pay,
  prepay,
  settleAll,
  submit,
} from '#/testing/paying';
import { pressBack } from '#/testing/pressBack';
import { delayAnswerOf, settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { drinksOf, fill, inView, later, openCheckout, topLayer } from '#/testing/wholeApp';

const { shoppingBagStore: bags } = stores;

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

  test('waits for its money at the next tap, and isn’t held up by that on another page', async () => {
    await fillCheckout();
    await pay();
    await close();
    await openCheckout();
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
    await fillCheckout();
    await pay();
    await close();
    await openCheckout();
    await pay();
    await later(12_000);
    expect([topLayer()?.isQuestion, orders()]).toEqual([true, ['unpaid']]);
    await press('去支付');
    await press('确认支付');
    expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
  });

  test('and cancels the first order when asked about it can tap on “pay” again at once', async () => {
    await fillCheckout();
    await pay();
    await close();
    await later(12_000);
    await openCheckout();
    await pay();
    await press('取消订单');
    await press('付款');
    await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.code, [], ['paid', 'over']]);
  });

  test('and looks for other coupons still has the order', async () => {
    await fillCheckout();
    await pay();
    await close();
    await openCheckout();
    await later(12_000);
    await press(/^优惠券/);
    expect([inView(), orders()]).toEqual([routes.couponOrder, ['unpaid']]);
  });

  test('keeps the order if nobody can say how the payment has ended', async () => {
    await fillCheckout();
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
    await fillCheckout(1, [1]);
    await pay();
    await reopen();
    await act(() => navigateBack());
    const [, other] = await act(() => drinksOf(1, 2));
    act(() => {
      bags.changeShoppingBagItem([], other?.uniqueId ?? '', 1, other);
      bags.bagOf().select(...bags.bagOf().list.map(({ uniqueId }) => uniqueId));
    });
    await openCheckout();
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
    await fillCheckout(1, [1]);
    await pay();
    await reopen();
    await act(() => navigateBack());
    await chooseOther();
    await openCheckout();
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
    await fillCheckout();
    const coupon = await chooseCoupon();
    await pay();
    await press('支付失败');
    await act(() => navigateBack());
    await openCheckout();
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
    await fillCheckout();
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
    await fillCheckout();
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
    await fillCheckout();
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
    await fillCheckout();
    await press(/^Tessivo礼品卡/, 'checkbox');
    await pay();
    await press('确认');
    await reopen();
    screen.getByText(/^您有一笔订单还未支付/);
    await pressBack();
    const shown = amount();
    await pay();
    expect(amount()).toBe(shown);
    await press('确认支付');
    expect([orders(), wallet.gift]).toEqual([['paid', 'over'], 1000]);
  });

  test('can pay the order after opening the app again, or cancel it to get coupon and gift card back', async () => {
    const wallet = standIn().world.wallets.of(customer);
    wallet.gift = 100;
    await fillCheckout();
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

  test('without an answer from the payment app, and pays for something else, isn’t told to order again', async () => {
    await fillCheckout();
    jest.spyOn(weChat, 'pay').mockReturnValueOnce(new Promise(() => {}));
    await pay();
    await later(10_000);
    await press('先离开');
    const toast = jest.spyOn(feedbackState, 'showToast');
    await chooseOther();
    await openCheckout();
    await pay();
    await press('确认支付');
    for (let time = 0; time < 6; time += 1) await later(2000);
    expect(orders()).toEqual(['paid', 'over']);
    expect(toast.mock.calls.map(([{ title }]) => title).join()).not.toContain('重新下单');
  });

  test('hears why the server has refused the payment after that', async () => {
    await fillCheckout();
    standIn().switches.answer({ path: prepay, code: 2900, msg: '余额不足', delay: 15_000 });
    await pay();
    await later(10_000);
    await press('先离开');
    await later(6000);
    expect([inView(), feedbackState.shown?.title]).toEqual([routes.my, '余额不足']);
  });

  type Way = [shopId: number, way: string | RegExp, path: string];
  /** Ways that open another app, and the last request before that. */
  const outside: Way[] = [
    [1, '微信支付', prepay],
    [61, /\*{4}/, '/creditcard/signature'],
    [71, '银联', '/vip/order/payment'],
    [101, '微信支付', prepay],
  ];

  async function payLate([shopId, way, path]: Way) {
    const { cards } = standIn().world;
    cards.add(customer, 'acquirer', 'HKD');
    cards.add(customer, 'gateway', 'SGD');
    await fillCheckout(shopId);
    await press(/^支付方式/);
    await press(way, 'radio');
    delayAnswerOf(path, 5000);
    await pay();
  }

  test.each<Way>([
    ...outside,
    [71, '银行卡', '/vip/order/payment'],
    [81, /\*{4}/, '/firstdata/signature'],
  ])('isn’t sent to a payment app any more (shop %i, %s)', async (...way) => {
    await payLate(way);
    await act(() => navigateBack());
    await later(6000);
    expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
    expect(screen.queryByText('取消支付')).toBeNull();
    expect([inView(), bag(), orders()]).toEqual([routes.my, [1], ['unpaid']]);
  });

  /** The customer is in another app, as for a call. */
  async function beAway(ms: number) {
    const { currentState } = AppState;
    Object.assign(AppState, { currentState: 'background' });
    await later(ms);
    expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
    Object.assign(AppState, { currentState });
    await act(async () => phone.emit('return', undefined));
    await later(1000);
  }

  test.each(outside)('for a short call is sent there after it (shop %i, %s)', async (...way) => {
    await payLate(way);
    await beAway(20_000);
    // They take their time to pay.
    await later(15_000);
    expect(inView()).toBe(routes.settlement);
    await press('确认支付');
    expect([inView(), orders()]).toEqual([routes.code, ['paid']]);
  });

  test('for a long call finds the order after it, which may be paid elsewhere by then', async () => {
    await payLate([1, '微信支付', prepay]);
    await beAway(120_000);
    expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
    expect([inView(), orders()]).toEqual([routes.teaOrderDetail, ['unpaid']]);
  });

  test('for a long call finds the page for their card, which is part of this app', async () => {
    await payLate([81, /\*{4}/, '/firstdata/signature']);
    await beAway(120_000);
    expect([inView(), orders()]).toEqual([routes.firstDataPay, ['unpaid']]);
  });

  test.each([
    ['back', () => navigateBack()],
    ['on', () => navigateTo(routes.setting)],
  ])('by going %s, orders nothing after adding a cooler bag', async (_, leave) => {
    letDeliver({ isPacked: false });
    await fillCheckout(1, [5]);
    await press('付款');
    await press('需要');
    await act(leave);
    await later(3000);
    expect([calls(submit), bag()]).toEqual([0, [5]]);
  });

  test('without answering a question, isn’t sent to another page by it', async () => {
    await fillCheckout();
    standIn().switches.answer({ path: submit, code: 1242 });
    await press('付款');
    expect(screen.getByText('重新选择')).toBeTruthy();
    await act(() => navigateBack());
    await later();
    expect(inView()).toBe(routes.my);
  });

  test('pays only once, though the app was closed before it learned of the payment', async () => {
    await fillCheckout(1, [2]);
    await press('付款');
    await act(() => reLaunch(routes.my));
    settleAll();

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
    await fillCheckout();
    await pay();
    await press('确认支付');
    expect(orders()).toEqual(['paid', before]);
  });

  test('for another page, sees the orders after coming back, and keeps drinks that were added since', async () => {
    await fillCheckout(1, [2]);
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
    await fillCheckout(1, [2]);
    await press('付款');
    const [entry] = bags.bagOf().list;
    const { uniqueId = '' } = entry ?? {};
    const dearer = { ...entry, uniqueId: `${uniqueId}--201` } as TeaBagItem;
    act(() => bags.bagOf().replace(new Map([[uniqueId, dearer]])));
    await press('确认支付');
    expect([bag(), orders()]).toEqual([[], ['paid']]);
  });

  test('and logs out in another window, has still ordered', async () => {
    await fillCheckout();
    await press('付款');
    await act(async () => signOut());
    await act(settled);
    expect([inView(), bag()]).toEqual([routes.menu, [1]]);
    await press('确认支付');
    expect([inView(), bag(), orders()]).toEqual([routes.menu, [], ['paid']]);
  });
});
