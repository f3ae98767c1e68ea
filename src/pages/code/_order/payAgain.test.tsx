import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState, View } from 'react-native';
import { localStorageKeys as keys } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { phone } from '#/platform/phone';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { weChat } from '#/platform/wechat';
import { makeOrderInfo } from '#/store/orders/makeOrderInfo';
import { openOrders } from '#/store/orders/openOrders';
import type { PaymentEnd } from '#/store/payment/cashier';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { keepOpen, placeOrder } from '#/testing/order';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { PaymentPresenter } from './PaymentPresenter';

const secondPrepay = '/api/service-order/vip/combination/second/prepay';

beforeEach(async () => {
  signIn();
  await show(<View />, 'zh-CN');
});

/** Starts a payment. The returned list receives its result. */
async function begin(order: { id: string; no: string }) {
  const ends: (PaymentEnd | undefined)[] = [];
  await act(async () => {
    void PaymentPresenter.orderPay({ payment: '32', orderType: 'drinks', ...order }).then((end) =>
      ends.push(end),
    );
    await settled();
  });
  return ends;
}

const isPaid = (no: string) => !!standIn().world.orders.byName(no)?.paidAt;

test('an order stored with a numeric id by an earlier version of the app is still found', async () => {
  const made = { orderId: 500001, orderNo: 'N1', isPaySuccess: true };
  await setStorage(keys.makeOrderInfo, made);
  expect(await makeOrderInfo.find()).toEqual({ ...made, orderId: '500001' });
});

test('several taps pay an order once, and its products leave the bag', async () => {
  const { id, no } = await placeOrder();
  const ordered = [{ uniqueId: '1-1----', quantity: 1 }];
  await keepOpen({ orderId: id, orderNo: no, ordered });
  const clear = jest.spyOn(stores.shoppingBagStore, 'clearSelectedBagItems');

  const cancelled = await begin({ id, no });
  await press('取消');
  expect([cancelled, isPaid(no), clear.mock.calls]).toEqual([['cancelled'], false, []]);
  expect(screen.getByText('取消支付')).toBeOnTheScreen();

  const first = await begin({ id, no });
  const second = await begin({ id, no });
  await press('确认支付');
  expect([first, second, isPaid(no)]).toEqual([['paid'], [undefined], true]);
  expect(clear).toHaveBeenCalledWith({
    isParty: false,
    ordered: [expect.objectContaining(ordered[0])],
  });
  expect(await openOrders.all()).toEqual([]);
  expect(await getStorage(keys.makeOrderInfo)).toMatchObject({ orderNo: no, isPaySuccess: true });

  // An order that is already paid opens no payment dialog.
  expect(await begin({ id, no })).toEqual(['paid']);
  expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
});

test('who stops waiting can pay again, but not while their money may be on its way', async () => {
  const { id, no } = await placeOrder();
  standIn().switches.answer({ path: secondPrepay, delay: 200 });
  const ends: (PaymentEnd | undefined)[] = [];
  const tap = () =>
    act(async () => {
      void PaymentPresenter.orderPay({ payment: '32', orderType: 'drinks', id, no }).then((end) =>
        ends.push(end),
      );
    });
  const leave = () => act(async () => feedbackState.leave());

  await tap();
  await leave();
  expect(ends).toEqual(['putOff']);
  await tap();
  await pass(200);
  // Only the second attempt opens the payment.
  screen.getByRole('button', { name: '确认支付' });

  await leave();
  await tap();
  expect(ends).toEqual(['putOff', 'unknown', undefined]);
  expect(feedbackState.shown?.title).toBe('正在查询付款情况');
  await press('确认支付');
  expect(isPaid(no)).toBe(true);
});

/** The customer begins to pay, and doesn't want to wait any longer. */
async function stopWaiting(order: Parameters<typeof begin>[0]) {
  await begin(order);
  await pass(10_000);
  await act(async () => feedbackState.leave());
}

test('a payment app that an iPhone’s customer refuses to open doesn’t bar the next payment', async () => {
  const { id, no } = await placeOrder();
  jest.spyOn(weChat, 'pay').mockReturnValueOnce(new Promise(() => {}));
  await stopWaiting({ id, no });
  for (let time = 0; time < 6; time += 1) await pass(2000);
  await begin({ id, no });
  await press('确认支付');
  expect(isPaid(no)).toBe(true);
});

test('a payment app that opens only after the customer has stopped waiting bars the next payment', async () => {
  const { id, no } = await placeOrder();
  jest.spyOn(weChat, 'pay').mockReturnValueOnce(new Promise(() => {}));
  await stopWaiting({ id, no });
  const { currentState } = AppState;
  Object.assign(AppState, { currentState: 'background' });
  await pass(20_000);
  Object.assign(AppState, { currentState });
  await act(async () => phone.emit('return', undefined));
  // They have paid there, but the chain doesn't know yet.
  await begin({ id, no });
  expect(feedbackState.shown?.title).toBe('正在查询付款情况');
  for (let time = 0; time < 6; time += 1) await pass(2000);
  await begin({ id, no });
  await press('确认支付');
  expect(isPaid(no)).toBe(true);
});

test('a request that gets no response doesn’t bar the next payment', async () => {
  const { id, no } = await placeOrder();
  standIn().switches.answer({ path: secondPrepay, delay: 60_000 });
  await stopWaiting({ id, no });
  await begin({ id, no });
  await press('确认支付');
  expect(isPaid(no)).toBe(true);
});

test('a payment whose response was lost counts', async () => {
  const { id, no } = await placeOrder();
  const ends = await begin({ id, no });
  await press('支付失败');
  expect([ends, isPaid(no)]).toEqual([['failed'], false]);

  // The payment channel has the money, but reports a failure.
  const late = await begin({ id, no });
  standIn().world.orders.settle(standIn().world.orders.byName(no) as never);
  await press('支付失败');
  expect(late).toEqual(['paid']);
});

test.each([
  [2827, '订单状态已变化，请刷新后再试'],
  [1160, '订单已取消或超过付款时间，请重新下单'],
  [1, '说不行就不行'],
])('error %i explains why the order can’t be paid', async (code, text) => {
  standIn().switches.answer({ path: secondPrepay, code, msg: '说不行就不行' });
  expect(await begin({ id: '1', no: 'N1' })).toEqual(['refused']);
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test.each<[string, string[], PaymentEnd, string]>([
  ['the airport', ['EPAY', 'ALIPAY'], 'refused', '暂不支持机场支付'],
  ['another app', ['JSAPI', 'APP'], 'refused', '请在原下单平台完成付款'],
  ['an unknown channel', ['MOONPAY'], 'refused', '暂不支持'],
  ['gift cards, which have paid', ['GIFT'], 'paid', ''],
])('paying by %s', async (_, payTypes, end, text) => {
  const data = payTypes.map((payType) => ({ payType, preCreateData: payType !== 'GIFT' && {} }));
  standIn().switches.answer({ path: secondPrepay, data });
  expect(await begin({ id: '1', no: 'N1' })).toEqual([end]);
  if (text) expect(screen.getByText(text)).toBeOnTheScreen();
});

test.each([
  ['and a channel takes the rest', 1000, 0, '还需支付￥22'],
  ['with the gift cards', 2200, 1000, undefined],
])('the wallet pays its share after its password is entered, %s', async (_, cash, gift, left) => {
  const { world } = standIn();
  const customer = signIn();
  Object.assign(world.wallets.of(customer), { cash, gift, password: '112233' });
  const { id, no } = await placeOrder();
  world.orders.till.prepay(customer, { order_no: no, selectWallet: true });

  // A payment that the customer closed can be resumed.
  expect(await begin({ id, no })).toEqual([]);
  await press('关闭');
  const ends = await begin({ id, no });
  expect(screen.getByText(`￥${cash / 100}`)).toBeOnTheScreen();
  expect(screen.queryByText(/还需支付/)?.props.children).toBe(left);
  fireEvent.changeText(screen.getAllByLabelText('请输入支付密码').at(-1), '112233');
  await act(settled);
  if (left) {
    expect(screen.getByText('￥22')).toBeOnTheScreen();
    await press('确认支付');
  }
  expect([ends, isPaid(no)]).toEqual([['paid'], true]);
});

test('the next customer isn’t asked for the wallet’s password', async () => {
  const { world } = standIn();
  const customer = signIn();
  Object.assign(world.wallets.of(customer), { cash: 1000, password: '112233' });
  const { id, no } = await placeOrder();
  world.orders.till.prepay(customer, { order_no: no, selectWallet: true });
  const ends = await begin({ id, no });
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  expect(ends).toEqual(['putOff']);
});
