import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { fetchCurrentOrder } from '#/api/order';
import { localStorageKeys as keys } from '#/config/names';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { LangStore } from '#/lang/langStore';
import { analyticsSdk } from '#/platform/analyticsSdk';
import { phone } from '#/platform/phone';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { makeOrderInfo } from '#/store/orders/makeOrderInfo';
import { openOrders } from '#/store/orders/openOrders';
import { stores } from '#/store/registry';
import { endSession, logInAgain, signIn, signOut } from '#/testing/customer';
import { drag } from '#/testing/drag';
import { noteOpened } from '#/testing/opened';
import { keepOpen, orderMugs, placeOrder } from '#/testing/order';
import { pressBack } from '#/testing/pressBack';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import type { Customer } from '../../../server/world/customers';
import { dailyOrders } from '../../../server/world/orders/past';
import { orderTime } from './_order/orderTime';
import OrdersTabPage from './code';

const currentPath = '/api/service-order/vip/mart/order/orderLists';
const pastPath = '/api/service-order/vip/order/orderHistoryLists';
const waitPath = '/api/service-order/vip/order/pickup-page/expect-time';
const salesPath = '/api/service-seckill/vip/seckill/activity/orders/count';
const paidPath = '/api/service-order/vip/order/isPay';

let customer: Customer;
let page: OrdersTabPage;
let opened: string[];

beforeEach(async () => {
  phone.reset();
  signOut();
  customer = signIn();
  await stores.user.updateGuest(false);
  await makeOrderInfo.forget();
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

const open = async () => {
  page = new OrdersTabPage({});
  return showPage(page, 'en-US');
};
const showAgain = () =>
  act(async () => {
    void page.componentDidShow();
    await settled();
  });
const asked = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === path).length;
const bring = (no: string, state: string) => {
  const { orders } = standIn().world;
  orders.bringTo(orders.find(customer, no), state);
};

test('after logging in again, the action that was tapped is carried out', async () => {
  const { no } = await placeOrder();
  bring(no, 'WAIT_BUYER_CONFIRM_GOODS');
  await open();
  endSession();
  await press("I've picked it up");
  const { orders } = standIn().world;
  expect(orders.teaStep(orders.find(customer, no))?.state).toBe('WAIT_BUYER_CONFIRM_GOODS');
  await act(async () => logInAgain(customer));
  await act(settled);
  expect(orders.teaStep(orders.find(customer, no))?.state).toBe('TRADE_CLOSED');
});

test('an order refreshes itself only while it is in view', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  const { no } = await placeOrder();
  bring(no, 'WAIT_SELLER_SEND_GOODS');
  const drawn = await open();
  expect(asked(currentPath)).toBe(1);
  screen.getByText('Making');
  expect(screen.getByText(/ready at about \d\d:\d\d$/)).toBeOnTheScreen();

  bring(no, 'WAIT_BUYER_CONFIRM_GOODS');
  await pass(10_000);
  screen.getByText('Ready');
  screen.getByText('Show your pickup number in the shop');
  screen.getByText(no.slice(-4));
  expect(say).toHaveBeenLastCalledWith('Ready', expect.anything());

  standIn().switches.answer({ path: currentPath, times: 1, status: 500 });
  await pass(10_000);
  screen.getByText('Ready');
  await press(/may be out of date/);
  expect(screen.queryByText(/may be out of date/)).toBeNull();

  bring(no, 'TRADE_CLOSED');
  await pass(30_000);
  const count = asked(currentPath);
  await pass(60_000);
  expect(asked(currentPath)).toBe(count);
  drawn.unmount();
});

test('an order that ends appears in the history, also while that is in view', async () => {
  const { no } = await placeOrder();
  bring(no, 'WAIT_BUYER_CONFIRM_GOODS');
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  const past = () => page.drinks.records.map((order) => order.no);
  expect(past()).toEqual([]);
  bring(no, 'TRADE_CLOSED');
  await pass(10_000);
  expect([page.current.list.records, past()]).toEqual([[], [no]]);
  const count = asked(pastPath);
  await pass(10_000);
  expect(asked(pastPath)).toBe(count);
});

test('taps rest for a moment when orders have moved', async () => {
  const isResting = (list: string) =>
    screen.getByTestId(list).props.contentContainerStyle?.pointerEvents === 'none';
  const orders = [await placeOrder(), await placeOrder({ remarks: 'another' })];
  await open();
  await pass(0);
  expect(isResting('current-orders')).toBe(false);
  standIn().switches.answer({ path: salesPath, data: { count: 1, isActive: 1 }, times: 9 });
  await showAgain();
  screen.getByText('My flash-sale orders');
  expect(isResting('current-orders')).toBe(true);

  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  for (const [index, { no }] of orders.entries()) {
    bring(no, 'TRADE_CLOSED');
    await pass(10_000);
    expect(page.drinks.records[0]?.no).toBe(no);
    expect(isResting('past-orders')).toBe(index > 0);
  }
  await pass(500);
  expect(isResting('past-orders')).toBe(false);
});

test('a ready order moves to the top, but not while the customer has scrolled', async () => {
  const older = await placeOrder();
  const newer = await placeOrder({ remarks: 'another' });
  for (const { no } of [older, newer]) bring(no, 'WAIT_SELLER_SEND_GOODS');
  await open();
  const scroll = (y: number) =>
    fireEvent.scroll(screen.getByTestId('current-orders'), {
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 375, height: 900 },
        layoutMeasurement: { width: 375, height: 600 },
      },
    });
  const first = () => page.current.list.records[0]?.no;
  scroll(200);
  bring(older.no, 'WAIT_BUYER_CONFIRM_GOODS');
  await pass(10_000);
  screen.getByText('Ready');
  expect(first()).toBe(newer.no);
  scroll(0);
  await pass(10_000);
  expect(first()).toBe(older.no);
});

test('the card of an order counts everything that its amount includes', async () => {
  await orderMugs(customer);
  const drawn = await open();
  screen.getByText('￥134');
  screen.getByText('3 items');
  drawn.unmount();
});

test('paying an earlier order from the list charges all of it and leaves the bag alone', async () => {
  await keepOpen({ orderId: '9', orderNo: 'N9' });
  const clear = jest.spyOn(stores.shoppingBagStore, 'clearSelectedBagItems');
  const { no } = await placeOrder();
  const isPaid = () => !!standIn().world.orders.byName(no)?.paidAt;
  await open();
  const path = '/api/service-order/vip/combination/second/prepay';
  standIn().switches.answer({ path, data: [{ payType: 'GIFT' }, { payType: 'EPAY' }] });
  await press(/^Pay/);
  expect(screen.getByText(/airport/i)).toBeOnTheScreen();
  await press(/^Pay/);
  await press('确认支付');
  expect([isPaid(), clear.mock.calls]).toEqual([true, []]);
  expect(await openOrders.all()).toMatchObject([{ orderNo: 'N9' }]);
});

test('an order without an id is listed and can be paid', async () => {
  const { no } = await placeOrder();
  const record = (await fetchCurrentOrder()).data?.records[0];
  standIn().switches.answer({ path: currentPath, data: { records: [{ ...record, id: null }] } });
  await open();
  expect(asked(waitPath)).toBe(0);
  await press(/^Pay/);
  await press('确认支付');
  expect(standIn().world.orders.find(customer, no).paidAt).toBeDefined();
});

test('orders are listed even if no remaining times arrive', async () => {
  const { no } = await placeOrder();
  bring(no, 'WAIT_SELLER_SEND_GOODS');
  standIn().switches.answer({ path: waitPath, delay: 60_000 });
  await open();
  await pass(3000);
  screen.getByText('Making');
  expect(screen.queryByText(/ready at about/)).toBeNull();
});

test('opening the tab with a receipt adds its order and shows it', async () => {
  await open();
  AppEvents.getInstance().setInspirationParam('https://shop.example/orderid=4711');
  await showAgain();
  expect(opened).toEqual([expect.stringContaining('/pages/code/order_detail/index?orderNo=')]);
  AppEvents.getInstance().setInspirationParam('https://shop.example/orderid=none');
  await showAgain();
  expect(feedbackState.shown?.title).toBe('This receipt can’t be read');
});

test('a paid order of a festive shop shows its sticker, an unpaid one doesn’t', async () => {
  const { id, no } = await placeOrder({ shop_id: 4 });
  const follow = async (isPaySuccess: boolean) => {
    await makeOrderInfo.keep({ orderId: id, orderNo: no, isPaySuccess });
    await showAgain();
    return page.paid.stickerImage;
  };
  await open();
  expect(await follow(false)).toBe('');
  bring(no, 'BUYER_PAY');
  expect(await follow(true)).toMatch(/sticker\.png$/);
  act(() => page.paid.closeSticker());
});

test('a guest’s receipt is added once they have logged in', async () => {
  signOut();
  AppEvents.getInstance().setInspirationParam('https://shop.example/orderid=4712');
  await open();
  expect(opened).toEqual([]);
  await act(async () => {
    signIn();
    page.refreshAll();
    await settled();
  });
  expect(opened).toEqual([expect.stringContaining('/pages/code/order_detail/index?orderNo=')]);
});

test('a payment is checked until the server knows of it, six times at most', async () => {
  const { id, no } = await placeOrder();
  await makeOrderInfo.keep({ orderId: id, orderNo: no, isPaySuccess: true });
  await open();
  for (let second = 0; second < 9; second += 1) await pass(1000);
  expect(asked(paidPath)).toBe(6);

  await makeOrderInfo.keep({ orderId: id, orderNo: no, isPaySuccess: true });
  await showAgain();
  bring(no, 'BUYER_PAY');
  await pass(1000);
  screen.getByText('Order placed');
  expect(asked(paidPath)).toBe(8);
});

test.each([
  ['empty', { data: { records: [], current: 1, pages: 1 } }, 10_000],
  ['lost', { none: true }, 10_000],
  ['refused', { status: 500 }, 10_000],
  ['late', { delay: 60_000 }, 20_000],
])('a paid order appears by itself when the first list is %s', async (_, answer, wait) => {
  const { id, no } = await placeOrder();
  bring(no, 'BUYER_PAY');
  await makeOrderInfo.keep({ orderId: id, orderNo: no, isPaySuccess: true });
  standIn().switches.answer({ path: currentPath, times: 1, ...answer });
  await open();
  expect(screen.queryByText(no.slice(-4))).toBeNull();
  for (let passed = 0; passed < wait; passed += 10_000) await pass(10_000);
  screen.getByText(no.slice(-4));
});

test('after the checkout the tab shows the current orders, and once what the order has earned', async () => {
  const { id, no } = await placeOrder();
  bring(no, 'BUYER_PAY');
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  expect(page.currentTabIndex).toBe(1);
  for (const reminded of [true, false]) {
    await setStorage(keys.isCurrentOrders, true);
    await setStorage(keys.isShowReminder, true);
    await makeOrderInfo.keep({ orderId: id, orderNo: no, isPaySuccess: true });
    await showAgain();
    expect(page.currentTabIndex).toBe(0);
    expect(!!page.paid.reward).toBe(reminded);
    act(() => page.paid.closeReward());
  }
  expect(await getStorage(keys.isCurrentOrders)).toBe(false);
});

test('cancelling an order takes a reason; a refusal says why', async () => {
  const { no } = await placeOrder();
  bring(no, 'BUYER_PAY');
  await open();
  const cancel = async () => {
    await press('Cancel order');
    await press('Cancel order');
    fireEvent.press(screen.getByRole('radio', { name: 'It takes too long' }));
    await press('Cancel order');
  };
  bring(no, 'WAIT_SELLER_SEND_GOODS');
  await cancel();
  expect(feedbackState.shown?.title).toBe('Your order is being made and can’t be cancelled');
  screen.getByText('Making');

  const other = await placeOrder({ remarks: 'another' });
  await showAgain();
  await cancel();
  expect(standIn().world.orders.find(customer, other.no).canceledAt).toBeDefined();
  expect(screen.queryByText('To pay')).toBeNull();
});

test('frequent refunds have to be confirmed, and are tracked once the customer was warned', async () => {
  const { no } = await placeOrder();
  bring(no, 'WAIT_SELLER_SEND_GOODS');
  const path = '/api/service-member/vip/userrisk/check';
  standIn().switches.answer({ path, times: 3, delay: 1000, data: { riskFlag: 1 } });
  const reports = jest.spyOn(analyticsSdk, 'track').mockReset();
  const isReported = () =>
    reports.mock.calls.some(([, data]) => JSON.stringify(data).includes('REQUEST_REFUND'));
  await open();
  for (const answer of [() => press('No'), pressBack]) {
    await press('Request refund');
    expect(isReported()).toBe(false);
    await pass(1000);
    expect(isReported()).toBe(true);
    await answer();
    reports.mockClear();
    expect(opened).toEqual([]);
  }
  await press('Request refund');
  await pass(1000);
  await press('Yes');
  expect(opened).toEqual([expect.stringContaining('/pages/code/refund_apply/index?')]);
});

test('a dialog opened for one customer does nothing after another has logged in', async () => {
  await placeOrder();
  await open();
  await press('Cancel order');
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  await press('Cancel order');
  expect(screen.queryByRole('radio')).toBeNull();
});

test('an order whose refund is under review can’t be deleted', async () => {
  const past = { orderType: 'O', status: 'TRADE_CLOSED', order_status: 'TRADE_CLOSED', payment: 1 };
  const records = [
    { ...past, no: '1', created_at: '2026-12-21 10:01:00', order_refund_status: 'WAIT_EXAMINE' },
    { ...past, no: '2', created_at: '2026-12-21 10:02:00' },
  ];
  standIn().switches.answer({ path: pastPath, data: { records, total: 2, pages: 1 } });
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  drag(screen.getByText(/10:01/), -90);
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
  drag(screen.getByText(/10:02/), -90);
  expect(screen.getByRole('button', { name: 'Delete' })).toBeOnTheScreen();
});

test('deleted and new orders leave no gaps or duplicates in 45 past orders', async () => {
  const { world } = standIn();
  world.orders.addPast(dailyOrders(world, customer, 45));
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  const { drinks } = page;
  expect(drinks.records).toHaveLength(10);
  await act(() => drinks.loadMore());
  const [, , third] = drinks.records;
  const card = screen.getByText(orderTime(third?.created_at));
  drag(card, -90);
  await press('Delete');
  const { no } = await placeOrder();
  bring(no, 'CANCELED');
  await showAgain();
  await press('Confirm');
  expect(drinks.records.map((record) => record.no)).not.toContain(third?.no);

  while (!drinks.isComplete) await act(() => drinks.loadMore());
  const expected = world.orders.of(customer).map((order) => order.no);
  expect(drinks.records.map((record) => record.no)).toEqual(expected);
  expect(expected).toHaveLength(45);
  await showAgain();
  expect(drinks.records).toHaveLength(45);
  expect(asked(pastPath)).toBeLessThan(12);
});

test('a past order without a type is shown and opened as its list says', async () => {
  const record = { id: 1, no: 'S1', status: 'TRADE_CLOSED', refund_status: 'NO_REFUND' };
  const records = [{ ...record, created_at: 'long ago', payment: '59' }];
  const path = '/api/service-order/vip/mart/order/storeOrderList';
  standIn().switches.answer({ path, data: { records, pages: 1 } });
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  for (const text of ['Zolvea Store', 'Completed', 'Order again'])
    expect(screen.getByText(text, { includeHiddenElements: true })).toBeOnTheScreen();
  fireEvent.press(screen.getByText('long ago', { includeHiddenElements: true }));
  expect(opened).toEqual(['to /pages/code/mall_order/index?orderNo=S1']);
});

test('refunded goods show the price paid, which may exceed the refund', async () => {
  const state = { status: 'TRADE_CLOSED', refund_status: 'REFUNDED' };
  const path = '/api/service-order/vip/mart/order/storeOrderList';
  standIn().switches.answer({
    path,
    data: { records: [{ id: 1, no: 'S1', orderType: 'S', payment: '71', ...state }], pages: 1 },
  });
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  expect(screen.getByText('Paid ￥71', { includeHiddenElements: true })).toBeOnTheScreen();
});

test('past orders follow the language', async () => {
  const { world } = standIn();
  world.orders.addPast(dailyOrders(world, customer, 1));
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'History' }));
  await act(async () => {
    await LangStore.setLang('zh-CN');
    await settled();
  });
  expect(screen.getByRole('button', { name: '再来一单' })).toBeOnTheScreen();
});

test('a guest is asked to log in', async () => {
  signOut();
  await stores.user.updateGuest(true);
  const drawn = await open();
  expect(within(drawn.root).getByText('Log in to see your orders')).toBeOnTheScreen();
});
