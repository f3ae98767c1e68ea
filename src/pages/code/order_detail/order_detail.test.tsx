import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { fetchCurrentOrder, getOrderDetail } from '#/api/order';
import type { OrderRecord } from '#/api/records/order';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import { phone } from '#/platform/phone';
import { signIn } from '#/testing/customer';
import { ordered, orderMugs, placeOrder } from '#/testing/order';
import { showPage } from '#/testing/render';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { timeFormat } from '#/utils/timeUtils';
import { aroundTheCorner } from '../../../../server/world/addresses';
import { CurrentOrders } from '../_code/CurrentOrders';
import OrdersTabPage from '../code';
import { headerState } from './_parts/headerState';
import OrderDetailPage from './index';

const detail = '/api/service-order/vip/mart/order/detail';
const status = '/api/service-order/vip/order/orderStatus';
const list = '/api/service-order/vip/mart/order/orderLists';
const orders = () => standIn().world.orders;
const asked = (path = '/api/service-order') =>
  standIn().switches.calls.filter((call) => call.path.startsWith(path)).length;
const bringTo = (no: string, state: string) => {
  const order = orders().byName(no);
  if (order) orders().bringTo(order, state);
};

let page: OrderDetailPage;
let no: string;

beforeEach(async () => {
  phone.reset();
  signIn();
  ({ no } = await placeOrder());
  page = new OrderDetailPage({ orderNo: no });
});
afterEach(() => {
  page.dispose();
});

test('a paid order refreshes itself until the drinks are ready', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  await showPage(page, 'zh-CN');
  expect(screen.getByText('等待付款')).toBeOnTheScreen();
  bringTo(no, 'WAIT_SELLER_SEND_GOODS');
  await pass(11_000);
  expect(screen.getByText('做好后会通知您取餐')).toBeOnTheScreen();
  bringTo(no, 'WAIT_BUYER_CONFIRM_GOODS');
  await pass(11_000);
  expect(screen.getByText('请凭取餐码到店取餐')).toBeOnTheScreen();
  expect(say).toHaveBeenLastCalledWith('可取餐', expect.anything());

  await act(async () => {
    for (const _ of [1, 2]) fireEvent.press(screen.getByRole('button', { name: '确认取餐' }));
    await settled();
  });
  expect(asked('/api/service-order/vip/order/check_done')).toBe(1);
  expect(screen.getByRole('button', { name: '去评价' })).toBeOnTheScreen();
  const before = asked(status) + asked(detail);
  await pass(60_000);
  expect(asked(status) + asked(detail)).toBe(before);
});

test('drinks ordered before midnight still show their number after it', async () => {
  bringTo(no, 'WAIT_BUYER_CONFIRM_GOODS');
  await showPage(page, 'zh-CN');
  const { orderInfo, orderState } = page.order;
  if (!orderInfo || !orderState) throw new Error('No order');
  const yesterday = timeFormat(Date.now() - 86_400_000, 'YYYY-MM-DD');
  const ofYesterday = { ...orderInfo, created_at: `${yesterday} 23:58:00` };
  expect(headerState(ofYesterday, orderState, false)).toMatchObject({
    showPickUp: true,
    showSteps: true,
  });
  const over = { ...ofYesterday, order_status: 'TRADE_CLOSED' as const };
  const closed = { ...orderState, statusType: 'TRADE_CLOSED' as const };
  expect(headerState(over, closed, false)).toMatchObject({ showPickUp: false, showSteps: false });
});

test.each([
  ['the cancel dialog tells', false],
  ['a message tells who has left the page', true],
])('%s why an order can’t be cancelled any more', async (_, hasLeft) => {
  await showPage(page, 'en-US');
  await press('Cancel order');
  await press('Cancel order');
  bringTo(no, 'WAIT_SELLER_SEND_GOODS');
  fireEvent.press(screen.getByRole('radio', { name: 'It takes too long' }));
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/orderCancel', delay: 1000 });
  await press('Cancel order');
  if (hasLeft) act(() => setCurrentFrame(new PageFrame()));
  await pass(1000);
  const refusal = 'Your order is being made and can’t be cancelled';
  expect(within(screen.getByRole('alert')).getByText(refusal)).toBeOnTheScreen();
  expect(page.order.orderInfo?.order_status).toBe('WAIT_SELLER_SEND_GOODS');
  expect(feedbackState.shown?.title).toBe(hasLeft ? refusal : undefined);
});

test('screen readers hear each time that an order can’t be cancelled', async () => {
  await showPage(page, 'en-US');
  await press('Cancel order');
  await press('Cancel order');
  fireEvent.press(screen.getByRole('radio', { name: 'It takes too long' }));
  const refusal = {
    path: '/api/service-order/vip/mart/order/orderCancel',
    code: 1,
    msg: 'Too late',
  };
  standIn().switches.answer({ ...refusal, times: 2 });
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  await press('Cancel order');
  await press('Cancel order');
  expect(say.mock.calls.filter(([text]) => text === 'Too late')).toHaveLength(2);
});

test.each([
  [
    'though the answer was lost',
    async () => {
      loseAnswerOf('/order/orderCancel');
      fireEvent.press(screen.getByRole('radio', { name: 'It takes too long' }));
      await press('Cancel order');
    },
  ],
  ['in another window', async () => bringTo(no, 'CANCELED')],
])('the cancel dialog closes once the order is cancelled, %s', async (_, cancel) => {
  await showPage(page, 'en-US');
  await press('Cancel order');
  await press('Cancel order');
  await cancel();
  await pass(11_000);
  expect(screen.queryByRole('radio')).toBeNull();
  expect(page.order.orderInfo?.order_status).toBe('CANCELED');
});

/** Pays 5 of 32 yuan from gift cards. */
function payPart() {
  const { customers, orders, wallets } = standIn().world;
  const customer = customers.named({ phone: '13800000001' });
  wallets.of(customer).gift = 500;
  orders.till.prepay(customer, { order_no: no, selectWallet: true });
}

test('an order partly paid from the balance shows the rest until it is cancelled', async () => {
  payPart();
  await showPage(page, 'en-US');
  expect(screen.getByText('-￥5.00')).toBeOnTheScreen();
  expect(screen.getByText('Left to pay')).toBeOnTheScreen();
  expect(screen.getByText('￥27.00')).toBeOnTheScreen();

  bringTo(no, 'CANCELED');
  await pass(11_000);
  expect(screen.getByText('Order cancelled')).toBeOnTheScreen();
  expect(screen.queryByText(/gift card|Left to pay|[Rr]efund/)).toBeNull();
});

test('a paid order that is cancelled shows that the money has gone back', async () => {
  payPart();
  bringTo(no, 'BUYER_PAY');
  bringTo(no, 'CANCELED');
  await showPage(page, 'en-US');
  for (const text of [
    'Returned to Tessivo gift card',
    '￥5.00',
    'Online payment returned',
    '￥27.00',
  ])
    expect(screen.getByText(text)).toBeOnTheScreen();
});

const askRefund = () => {
  const { orders, refunds } = standIn().world;
  const order = orders.byName(no);
  if (!order) throw new Error('No order');
  return refunds.ask(order, { reason: '不想要了', words: '', pictures: [] });
};

test('a refund is shown together with drinks that are ready, under review and declined', async () => {
  bringTo(no, 'WAIT_SELLER_SEND_GOODS');
  const refund = askRefund();
  await showPage(page, 'zh-CN');
  screen.getByText('退款审核中');
  expect(screen.queryByText(/可取餐/)).toBeNull();
  bringTo(no, 'WAIT_BUYER_CONFIRM_GOODS');
  await pass(11_000);
  screen.getByText('退款审核中');
  screen.getByText('可取餐 · 请凭取餐码到店取餐');
  expect(screen.getAllByText(no.slice(-4))).toHaveLength(2);
  screen.getByRole('button', { name: '确认取餐' });
  standIn().world.refunds.bringTo(refund, 'REFUSED');
  await pass(11_000);
  screen.getByText('请凭取餐码到店取餐');
  screen.getByText('退款未通过');
});

test('a delivery can be followed while its refund is reviewed, and no longer once it is refunded', async () => {
  const { world } = standIn();
  const customer = signIn();
  ({ no } = await placeOrder({
    products: [ordered(10411, 3)],
    is_takeaway: 1,
    address_id: world.addresses.add(customer, aroundTheCorner(customer)).id,
    total_fee: 48,
    deliveryFee: 2,
  }));
  bringTo(no, 'DISPATCHING_GOODS');
  const refund = askRefund();
  page.params = { orderNo: no };
  await showPage(page, 'zh-CN');
  screen.getByText('退款审核中');
  expect(page.order.showMap).toBe(true);
  screen.getByRole('button', { name: '联系骑手' });
  world.refunds.bringTo(refund, 'REFUNDED');
  await pass(31_000);
  expect(page.order.showMap).toBe(false);
});

test.each(['PARTIAL_REFUND', 'NO_REFUND', 'CANCEL', null])(
  'drinks that are ready stay so with the refund state %s, on the page and in the list',
  async (order_refund_status) => {
    bringTo(no, 'WAIT_BUYER_CONFIRM_GOODS');
    const change = (record?: OrderRecord) => ({ ...record, order_refund_status });
    const orderInfo = change((await getOrderDetail(no)).data?.orderInfo);
    const listed = change((await fetchCurrentOrder()).data?.records[0]);
    const records = [listed, { ...listed, no: 'M1', orderType: 'M' }];
    standIn().switches.answer({ path: detail, data: { orderInfo } });
    standIn().switches.answer({ path: list, data: { records } });
    const drawn = await showPage(page, 'zh-CN');
    screen.getByText('请凭取餐码到店取餐');
    expect(screen.getAllByText(no.slice(-4))).toHaveLength(2);
    screen.getByRole('button', { name: '确认取餐' });
    drawn.unmount();

    const tab = new OrdersTabPage({});
    await showPage(tab, 'zh-CN');
    expect(screen.getAllByText('可取餐')).toHaveLength(2);
    expect(screen.getAllByRole('button', { name: '确认取餐' })).toHaveLength(2);
    expect(screen.getAllByText(no.slice(-4))).toHaveLength(2);
    tab.dispose();
  },
);

test.each([
  [true, false],
  [true, true],
  [false, false],
  [false, true],
])(
  'an order with goods opens its own page (with drinks: %s, known from the list: %s)',
  async (drink, isListed) => {
    const { no: orderNo } = await orderMugs(signIn(), { drink });
    if (isListed) await new CurrentOrders().list.refresh();
    const redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
    page = new OrderDetailPage({ orderNo, isPickUpTeaCode: 'true' });
    await showPage(page, 'zh-CN');
    const address = `${routes.mallOrderDetail}?orderNo=${orderNo}&isPickUpTeaCode=true`;
    expect(redirect.mock.calls).toEqual([[address]]);
    expect(screen.queryByText('取消订单')).toBeNull();
    redirect.mockRestore();
  },
);

test('a late response about an order of goods leaves the next order on its page', async () => {
  const { no: orderNo } = await orderMugs(signIn(), { drink: false });
  ({ no } = await placeOrder());
  const redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
  page.params = { orderNo };
  standIn().switches.answer({ path: detail, delay: 3000 });
  await showPage(page, 'zh-CN');
  page.params = { orderNo: no };
  await act(async () => page.componentDidShow());
  await pass(5000);
  expect(redirect).not.toHaveBeenCalled();
  expect(screen.getByText('取消订单')).toBeOnTheScreen();
  redirect.mockRestore();
});

test('a delivery in a state without texts has its buttons, and no empty heading', async () => {
  const { data } = await getOrderDetail(no);
  const state = { is_takeaway: true, order_status: 'WAIT_BUYER_CONFIRM_GOODS' };
  const orderInfo = { ...data?.orderInfo, ...state, button: [{ code: 'confirm' }] };
  standIn().switches.answer({ path: detail, data: { orderInfo } });
  await showPage(page, 'zh-CN');
  expect(screen.getByRole('button', { name: '确认取餐' })).toBeOnTheScreen();
  for (const heading of screen.getAllByRole('heading')) expect(heading).toHaveTextContent(/./);
});

test('a locker that opened is shown as open even if the response was lost', async () => {
  ({ no } = await placeOrder({ shop_id: 4 }));
  bringTo(no, 'WAIT_BUYER_CONFIRM_GOODS');
  page.params = { orderNo: no };
  await showPage(page, 'en-US');
  const locker = '/api/service-pickupbox';
  standIn().switches.answer({ path: locker, none: true });
  await press('Open locker');
  await press('OK');
  expect(feedbackState.shown?.title).toBe('Something went wrong. Please try again');
  loseAnswerOf(locker);
  await press('Open locker');
  await press('OK');
  expect(screen.getByText('The locker is open')).toBeOnTheScreen();
});

test('only what the wallet has really paid is taken off the amount left to pay', async () => {
  const { world } = standIn();
  const customer = world.customers.named({ phone: '13800000001' });
  Object.assign(world.wallets.of(customer), { gift: 500, cash: 1000, password: '112233' });
  world.orders.till.prepay(customer, { order_no: no, selectWallet: true });
  await showPage(page, 'en-US');
  await press('Pay now');
  // The wallet is charged only after the page has reloaded the order.
  standIn().switches.answer({ path: '/api/service-order/vip/zolvea/trade/confirm', none: true });
  fireEvent.changeText(screen.getAllByLabelText('Enter your payment password').at(-1), '112233');
  await act(settled);
  expect(screen.getByText('￥27.00')).toBeOnTheScreen();
  const { cashTrade } = world.orders.byName(no) ?? {};
  world.orders.till.confirm(customer, cashTrade?.no ?? '', '112233');
  await pass(11_000);
  expect(screen.getByText('￥17.00')).toBeOnTheScreen();
});

test('the password dialog closes when the order is paid in another window', async () => {
  const { world } = standIn();
  const order = world.orders.byName(no);
  if (!order) throw new Error('No order');
  Object.assign(world.wallets.of(order.customer), { cash: 1000, password: '112233' });
  order.tradeType = 'CENTER';
  await showPage(page, 'zh-CN');
  await press('去付款');
  expect(screen.getByText('还需支付￥22')).toBeOnTheScreen();
  world.orders.settle(order);
  await pass(11_000);
  expect(screen.queryByText('还需支付￥22')).toBeNull();
});

test('an unknown order says so', async () => {
  page.params = { orderNo: 'none' };
  await showPage(page, 'en-US');
  expect(screen.getByText('There is no such order')).toBeOnTheScreen();
});

test('a hidden page sends no requests', async () => {
  await showPage(page, 'zh-CN');
  act(() => page.componentDidHide());
  const before = asked(status) + asked(detail);
  await pass(60_000);
  expect(asked(status) + asked(detail)).toBe(before);
});

test('a lost connection keeps the order in view with a note, until it is back', async () => {
  await showPage(page, 'zh-CN');
  standIn().switches.answer({ path: status, none: true });
  standIn().switches.answer({ path: detail, none: true });
  await pass(11_000);
  expect(screen.getByText('等待付款')).toBeOnTheScreen();
  expect(screen.getByRole('status')).toBeOnTheScreen();
  await pass(30_000);
  expect(screen.queryByRole('status')).toBeNull();
});

test.each([
  ['order', detail],
  ['status', status],
])(
  'although a response about the %s is lost, the page soon tells that the drinks are ready',
  async (_, path) => {
    bringTo(no, 'WAIT_SELLER_SEND_GOODS');
    await showPage(page, 'zh-CN');
    bringTo(no, 'WAIT_BUYER_CONFIRM_GOODS');
    standIn().switches.answer({ path, delay: 3_600_000 });
    if (path === detail) await act(async () => page.componentDidShow());
    for (let second = 0; second < 32; second += 1) await pass(1000);
    screen.getByText('请凭取餐码到店取餐');
  },
);

test.each([
  [14, 1],
  [25, 2],
])(
  'if each response takes %i seconds, the first one counts after %i requests',
  async (delay, requests) => {
    bringTo(no, 'WAIT_SELLER_SEND_GOODS');
    standIn().switches.answer({ path: '/api/', delay: delay * 1000, times: 99 });
    await showPage(page, 'zh-CN');
    for (let second = 0; second < delay + 4; second += 1) await pass(1000);
    screen.getByText('做好后会通知您取餐');
    expect(asked(detail)).toBe(requests);
  },
);

test('without a connection, the page shows what the list knows, and the rest once it is back', async () => {
  bringTo(no, 'WAIT_BUYER_CONFIRM_GOODS');
  await new CurrentOrders().list.refresh();
  jest.setSystemTime(new Date('2026-12-23T12:05:00+08:00'));
  standIn().switches.answer({ path: detail, none: true });
  page = new OrderDetailPage({ orderNo: no });
  await showPage(page, 'zh-CN');
  screen.getByText('请凭取餐码到店取餐');
  expect(screen.getAllByText(no.slice(-4))).toHaveLength(2);
  screen.getByText(`更新于${timeFormat(new Date('2026-12-23T12:00:00+08:00'), 'HH:mm')}`);
  expect(screen.queryByText('商品金额')).toBeNull();

  phone.set({ network: 'none' });
  phone.set({ network: 'wifi' });
  await pass(1000);
  screen.getByText('商品金额');
  expect(screen.queryByText(/^更新于/)).toBeNull();
});

test('a late response for the previous order is ignored', async () => {
  const other = await placeOrder({ remarks: '少冰' });
  standIn().switches.answer({ path: detail, delay: 5000 });
  await showPage(page, 'zh-CN');
  page.params = { orderNo: other.no };
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  await pass(6000);
  expect(page.order.orderInfo?.no).toBe(other.no);
});

test('an order that failed to load can be reloaded', async () => {
  standIn().switches.answer({ path: detail, none: true });
  await showPage(page, 'zh-CN');
  await press('重新加载');
  expect(screen.getByText('等待付款')).toBeOnTheScreen();
});
