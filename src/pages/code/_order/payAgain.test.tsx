import '#/app/session';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { AppConfig } from '#/config/appConfig';
import { getStorage } from '#/platform/storageUtil';
import { openOrder } from '#/store/openOrder';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { placeOrder } from '#/testing/order';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { type PayEnd, PaymentPresenter } from './PaymentPresenter';
import { WalletPayPasswordSheet } from './WalletPayPasswordSheet';

const { localStorageKeys: keys } = AppConfig;
const secondPrepay = '/api/service-order/vip/combination/second/prepay';

beforeEach(async () => {
  signIn();
  await show(<View />, 'zh-CN');
});

/** Begins, and answers how it ended once it has. */
async function begin(pay: () => Promise<PayEnd>) {
  const ends: PayEnd[] = [];
  await act(async () => {
    void pay().then((end) => ends.push(end));
    await settled();
  });
  return ends;
}

async function press(name: string) {
  fireEvent.press(screen.getByRole('button', { name }));
  await act(settled);
}

const isPaid = (no: string) => !!standIn().world.orders.byName(no)?.paidAt;

test('an order is paid once, however often it is tapped on, and leaves the bag', async () => {
  const { id, no } = await placeOrder();
  const ordered = [{ uniqueId: '1-1----', quantity: 1 }];
  const made = { orderId: id, orderNo: no, kind: 'a' as const, isParty: false, wish: '' };
  await openOrder.keep({ ...made, ordered, isFromBag: true });
  const clear = jest.spyOn(stores.shoppingBagStore, 'clearSelectedBagItems');

  const cancelled = await begin(() => PaymentPresenter.orderPay(id, no));
  await press('取消');
  expect([cancelled, isPaid(no), clear.mock.calls]).toEqual([[false], false, []]);
  expect(screen.getByText('支付已取消')).toBeOnTheScreen();

  const first = await begin(() => PaymentPresenter.orderPay(id, no));
  const second = await begin(() => PaymentPresenter.orderPay(id, no));
  await press('确认支付');
  expect([first, second, isPaid(no)]).toEqual([['WEAPP'], [false], true]);
  expect(clear).toHaveBeenCalledWith({ isParty: false, ordered });
  expect(await openOrder.find()).toBeFalsy();
  expect(await getStorage(keys.makeOrderInfo)).toMatchObject({ orderNo: no, isPaySuccess: true });

  // Nothing is left to pay: whoever taps again is told so by the order itself.
  expect(await begin(() => PaymentPresenter.orderPay(id, no))).toEqual(['WEAPP']);
  expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
});

test('a payment whose answer was lost counts', async () => {
  const { id, no } = await placeOrder();
  const ends = await begin(() => PaymentPresenter.orderPay(id, no));
  await press('支付失败');
  expect([ends, isPaid(no)]).toEqual([[false], false]);

  // The channel has the money, and says that it failed.
  const late = await begin(() => PaymentPresenter.orderPay(id, no));
  standIn().world.orders.settle(standIn().world.orders.byName(no) as never);
  await press('支付失败');
  expect(late).toEqual(['WEAPP']);
});

test.each([
  [2827, '订单状态已变化，请刷新后再试'],
  [1160, '订单已超过付款时间，请重新下单'],
  [1, '说不行就不行'],
])('refused with %i, the customer reads why', async (code, text) => {
  standIn().switches.answer({ path: secondPrepay, code, msg: '说不行就不行' });
  expect(await begin(() => PaymentPresenter.orderPay('1', 'N1'))).toEqual([false]);
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test.each<[string, string[], PayEnd, string]>([
  ['the airport', ['EPAY', 'ALIPAY'], false, '暂不支持机场支付'],
  ['another app', ['JSAPI', 'APP'], false, '请在原下单平台完成付款'],
  ['an unknown channel', ['MOONPAY'], false, '暂不支持，请联系门店'],
  ['the wallet first', ['ZOLVEA', 'APP'], 'ZOLVEA', ''],
  ['gift cards, which have paid', ['GIFT'], 'WEAPP', ''],
])('paying by %s', async (_, payTypes, end, text) => {
  const data = payTypes.map((payType) => ({ payType, preCreateData: payType !== 'GIFT' && {} }));
  standIn().switches.answer({ path: secondPrepay, data });
  expect(await begin(() => PaymentPresenter.orderPay('1', 'N1'))).toEqual([end]);
  if (text) expect(screen.getByText(text)).toBeOnTheScreen();
});

test('after the wallet’s share the channel takes the rest', async () => {
  const { world } = standIn();
  const customer = signIn();
  Object.assign(world.wallets.of(customer), { cash: 1000, password: '112233' });
  const { id, no } = await placeOrder();
  const order = world.orders.byName(no);
  if (order) order.tradeType = 'CENTER';
  expect(await begin(() => PaymentPresenter.orderPay(id, no))).toEqual(['ZOLVEA']);
  const tradeNo = String(order?.cashTrade?.no);
  world.orders.till.confirm(customer, tradeNo, '112233');
  const rest = await begin(() => PaymentPresenter.payRest());
  expect(screen.getByText('￥22')).toBeOnTheScreen();
  await press('确认支付');
  expect([rest, isPaid(no)]).toEqual([['WEAPP'], true]);
});

test.each([
  ['what a channel will take', 1000, 0, '还需支付 ￥22'],
  ['nothing that the gift cards have paid', 2200, 1000, undefined],
])('beside the wallet’s share, the customer reads %s', async (_, cash, gift, left) => {
  const { world } = standIn();
  const customer = signIn();
  Object.assign(world.wallets.of(customer), { cash, gift, password: '112233' });
  const { id, no } = await placeOrder();
  world.orders.till.prepay(customer, { order_no: no, selectWallet: true });
  await begin(() => PaymentPresenter.orderPay(id, no));
  const close = () => {};
  await show(
    <WalletPayPasswordSheet orderTotal="32" onClose={close} paymentSuccess={close} />,
    'zh-CN',
  );
  expect(screen.getByText(`￥${cash / 100}`)).toBeOnTheScreen();
  expect(screen.queryByText(/还需支付/)?.props.children).toBe(left);
});

test('the wallet isn’t asked for one order with the amounts of another', async () => {
  const { world } = standIn();
  const customer = signIn();
  Object.assign(world.wallets.of(customer), { cash: 1000, password: '112233' });
  const [first, other] = [await placeOrder(), await placeOrder({ remarks: 'another' })];
  world.orders.till.prepay(customer, { order_no: first.no, selectWallet: true });
  await begin(() => PaymentPresenter.orderPay(first.id, first.no));
  const close = jest.fn();
  await show(
    <WalletPayPasswordSheet orderTotal="32" onClose={close} paymentSuccess={close} />,
    'zh-CN',
  );
  expect(close).not.toHaveBeenCalled();
  await begin(() => PaymentPresenter.orderPay(other.id, other.no));
  expect(close).toHaveBeenCalledTimes(1);
  await press('取消');
});
