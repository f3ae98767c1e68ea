import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { checkPaymentNo, postCancelSeckillOrder } from '#/api/seckill';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import { logInAgain, signIn } from '#/testing/customer';
import { lineUp, wonBy } from '#/testing/flashSale';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../server/world/customers';
import SeckillHomePage from '.';
import SeckillMallDetailPage from './seckill_mall_detail';
import SeckillSettlementPage from './settlement';

let customer: Customer;
let page: AnyPage;
let opened: string[];

beforeEach(() => {
  jest.setSystemTime(Date.parse('2026-12-24T04:00:00Z'));
  feedbackState.clear();
  customer = signIn();
  opened = noteOpened();
  jest.spyOn(Navigator, 'redirect').mockImplementation((address) => {
    opened.push(`redirect ${address}`);
  });
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

const world = () => standIn().world;
const show = (wanted: AnyPage) => {
  page = wanted;
  return showPage(page);
};
/** Advances in steps of a second, so that responses can arrive in between. */
async function pass(seconds: number) {
  for (let passed = 0; passed < seconds; passed += 1) {
    await act(() => jest.advanceTimersByTimeAsync(1000).then(settled));
  }
}
/** Lets time pass while the app is in the background. */
async function later(minutes: number) {
  jest.setSystemTime(Date.now() + minutes * 60_000);
  await pass(2);
}
const shown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const cards = () => world().giftCards.of(customer).length;

/** Returns the order number. */
async function win(kind: 'cards' | 'goods') {
  await lineUp(customer, { kind });
  jest.setSystemTime(Date.now() + 1000);
  world().catchUp();
  return wonBy(customer);
}

async function settle() {
  const seckillOrderNo = await win('cards');
  await show(new SeckillSettlementPage({ seckillOrderNo }));
  return { orderNo: seckillOrderNo, card: `redirect ${routes.myGiftCard}?acceptTab=1` };
}

async function payElsewhere(orderNo: string) {
  const { data } = await checkPaymentNo(orderNo);
  world().payments.notice(data?.aliPayUnifiedOrderDto?.transNo ?? '', 'paid');
}

test('a cancelled payment can be repeated, and two taps buy one card', async () => {
  const { card } = await settle();
  expect(screen.getByRole('timer')).toHaveTextContent('10:00');
  expect(shown('￥100 (￥50 + ￥50 extra)')).toBe(true);
  await press('Pay ￥50');
  await press('Alipay');
  await press('取消');
  await pass(1);
  expect([cards(), opened]).toEqual([0, []]);

  await press('Pay ￥50');
  const way = screen.getByRole('button', { name: 'Alipay' });
  fireEvent.press(way);
  fireEvent.press(way);
  await act(settled);
  standIn().switches.calls = [];
  await press('确认支付');
  await pass(1);
  expect([cards(), opened]).toEqual([1, [card]]);
  // The page that closes isn't loaded again.
  expect(standIn().switches.calls.filter(({ path }) => path.endsWith('order/detail'))).toEqual([]);
});

test.each<[how: string, pay: (orderNo: string) => unknown]>([
  ['without a response', () => press('已付款，但应用收不到结果')],
  [
    'in another window',
    async (orderNo) => {
      await payElsewhere(orderNo);
      await press('确认支付');
    },
  ],
])('a payment %s leads to the cards and buys only one', async (_, payNow) => {
  const { orderNo, card } = await settle();
  await press('Pay ￥50');
  await press('WeChat Pay');
  await payNow(orderNo);
  await pass(5);
  expect([cards(), opened]).toEqual([1, [card]]);
});

test('a customer whose session ended logs in and pays by the chosen method', async () => {
  const { card } = await settle();
  const path = '/api/service-seckill/vip/seckill/activity/preorder/check';
  standIn().switches.answer({ path, code: 1002, msg: 'Session over' });
  await press('Pay ￥50');
  await press('Alipay');
  expect(feedbackState.shown).toBeUndefined();
  await act(async () => {
    logInAgain(customer);
    await settled();
  });
  await press('确认支付');
  await pass(1);
  expect([cards(), opened]).toEqual([1, [card]]);
});

test('an order can be paid while the list of orders is late or lags behind, and a paid one isn’t shown as expired without it', async () => {
  const seckillOrderNo = await win('cards');
  const path = '/api/service-seckill/vip/seckill/activity/order/queue';
  const inQueue = { secKillOrderVoList: [{ seckillOrderNo, orderClientType: 3 }] };
  for (const answer of [{ data: inQueue }, { delay: 20_000 }]) {
    standIn().switches.answer({ path, ...answer });
    await show(new SeckillSettlementPage({ seckillOrderNo }));
    await pass(3);
    expect(screen.getByRole('button', { name: 'Pay ￥50' })).toBeEnabled();
    act(() => page.dispose());
  }

  await payElsewhere(seckillOrderNo);
  standIn().switches.answer({ path, none: true });
  await show(new SeckillSettlementPage({ seckillOrderNo }));
  await pass(2);
  expect(screen.getByRole('button', { name: 'See my card' })).toBeOnTheScreen();
});

const tooLate = () => {
  expect(shown(/^The time to pay has run out/)).toBe(true);
  expect(screen.getByRole('button', { name: "Time's up" })).toBeDisabled();
};

test('a payment that takes too long isn’t charged and shows the reason', async () => {
  await settle();
  await press('Pay ￥50');
  await press('WeChat Pay');
  await later(11);
  await press('确认支付');
  await pass(1);
  expect([cards(), opened]).toEqual([0, []]);
  expect(feedbackState.shown?.title).toMatch(/ran out of time/);
  tooLate();
});

test('the time to pay also ends without a connection', async () => {
  await settle();
  const path = '/api/service-seckill/vip/seckill/activity/order/detail';
  standIn().switches.answer({ path, none: true, times: 9 });
  await later(11);
  tooLate();
});

test('an order of goods shows the shipping costs, and its cancellation in another window', async () => {
  const seckillOrderNo = await win('goods');
  await show(new SeckillMallDetailPage({ seckillOrderNo }));
  for (const text of ['￥44.00', 'Courier ￥12.00', '￥56.00', /海岸公寓/])
    expect(shown(text)).toBe(true);
  await postCancelSeckillOrder(seckillOrderNo, '3011');
  await press('Pay now');
  expect(shown('Pay for this order now?')).toBe(true);
  await press('Confirm');
  await press('Alipay');
  await pass(1);
  expect(shown('Order cancelled')).toBe(true);
  expect(screen.queryByRole('button', { name: 'Pay now' })).toBeNull();
});

test('without the time that is left, an order waits for its status before it can be paid', async () => {
  const path = '/api/service-seckill/vip/seckill/activity/order';
  const seckillOrderNo = await win('cards');
  await payElsewhere(seckillOrderNo);
  const data = { giftCardOrder: { payment: '50', items: [{ saleFee: 50 }] } };
  standIn().switches.answer({ path: `${path}/detail`, data });
  standIn().switches.answer({ path: `${path}/queue`, delay: 5000 });
  await show(new SeckillSettlementPage({ seckillOrderNo }));
  await pass(12);
  expect(screen.queryByRole('button', { name: 'Pay ￥50' })).toBeNull();
});

test('an order can be paid without its name, its amount or the time that is left', async () => {
  const path = '/api/service-seckill/vip/seckill/activity/order/detail';
  const items = [{ price: 44, quantity: 2, totalFee: '100.00' }];
  standIn().switches.answer({ path, data: { mallOrder: { items } } });
  await show(new SeckillMallDetailPage({ seckillOrderNo: 'FS1' }));
  expect(screen.getAllByText('￥100.00')).toHaveLength(3);
  expect([shown('***'), shown('￥44.00')]).toEqual([true, true]);
  expect(screen.getByRole('button', { name: 'Pay now' })).toBeEnabled();
  act(() => page.dispose());

  standIn().switches.answer({ path, data: { giftCardOrder: { items: [{ saleFee: 50 }] } } });
  await show(new SeckillSettlementPage({ seckillOrderNo: 'FS1' }));
  expect(screen.getByRole('button', { name: 'Pay ￥50' })).toBeEnabled();
  act(() => page.dispose());

  standIn().switches.answer({ path, data: { giftCardOrder: {} } });
  await show(new SeckillSettlementPage({ seckillOrderNo: 'FS1' }));
  expect(screen.queryByRole('button', { name: /^Pay/ })).toBeNull();
  expect(screen.getByRole('button', { name: 'Reload' })).toBeEnabled();
});

test('an unknown amount isn’t shown as 0', async () => {
  const path = '/api/service-seckill/vip/seckill/activity/order/detail';
  const mallOrder = { items: [{ name: 'Tin', skuId: 1 }], orderWaitTime: 60 };
  standIn().switches.answer({ path, data: { mallOrder } });
  await show(new SeckillMallDetailPage({ seckillOrderNo: 'FS1' }));
  expect([shown('Tin'), shown(/￥0/)]).toEqual([true, false]);
});

test('who has paid for goods sees the orders once the payment has arrived', async () => {
  const seckillOrderNo = await win('goods');
  await show(new SeckillMallDetailPage({ seckillOrderNo }));
  await press('Pay now');
  await press('Confirm');
  await press('Alipay');
  const unpaid = { secKillOrderVoList: [{ seckillOrderNo, orderClientType: 1 }] };
  const path = '/api/service-seckill/vip/seckill/activity/order/queue';
  standIn().switches.answer({ path, data: unpaid, times: 3 });
  await press('确认支付');
  await pass(1);
  expect(opened).toEqual([]);
  await pass(3);
  expect([opened, feedbackState.shown?.title]).toEqual([
    [`redirect ${routes.code}`],
    'Payment successful',
  ]);
});

/** The lists that were requested, by `orderType`. */
const listsAsked = () =>
  standIn()
    .switches.calls.filter(({ path }) => path.endsWith('/order/queue'))
    .map(({ body }) => JSON.parse(String(body)).orderType);
/** Returns the tabs that aren't shown, by their names with counts. */
const missing = (...lists: string[]) =>
  lists.filter((name) => !screen.queryByRole('tab', { name }));

test('each list is requested separately with the server’s counts, and cancelled entries disappear', async () => {
  await lineUp(customer, { pieces: 1, rivals: 1 });
  const orderNo = await win('goods');
  await show(new SeckillHomePage({ activityNo: 'SALE2', tabType: 'orders', tabIndex: '2' }));
  expect(screen.getByRole('tab', { selected: true, name: 'To pay (1)' })).toBeOnTheScreen();
  expect(missing('All (2)', 'In queue (1)', 'Bought (0)')).toEqual([]);

  await payElsewhere(orderNo);
  await pass(5);
  expect(listsAsked()).toEqual([2]);
  await press('Refresh');
  expect(missing('All (2)', 'In queue (1)', 'To pay (0)', 'Bought (1)')).toEqual([]);

  await press('In queue (1)', 'tab');
  expect(listsAsked()).toEqual([2, 2, 1]);
  // The response to the cancellation is lost.
  const ask = globalThis.fetch;
  let losses = 1;
  globalThis.fetch = async (url, init) => {
    const response = await ask(url, init);
    if (String(url).endsWith('queue/cancal') && losses-- > 0) throw new TypeError('Lost');
    return response;
  };
  await press('Leave queue');
  await press('Confirm');
  await pass(1);
  expect(feedbackState.shown?.title).toBe('You have left the queue');
  expect(missing('All (1)', 'In queue (0)', 'To pay (0)', 'Bought (1)')).toEqual([]);

  // A list is requested again only if the server's count has changed.
  await press('To pay (0)', 'tab');
  await pass(1);
  await press('In queue (0)', 'tab');
  await win('goods');
  const before = listsAsked().length;
  await press('Refresh');
  await pass(1);
  await press('To pay (1)', 'tab');
  expect(listsAsked().slice(before)).toEqual([1, 2]);
  expect(screen.getByRole('button', { name: 'Pay now' })).toBeOnTheScreen();
});
