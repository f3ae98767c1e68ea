import { act, fireEvent, screen } from '@testing-library/react-native';
import { applyInvoice } from '#/api/invoice';
import { getOrderDetail } from '#/api/order';
import { requestType, titleKind } from '#/api/records/invoice';
import type { OrderRefund } from '#/api/records/order';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { ordered, orderForm, orderGoods, orderMugs } from '#/testing/order';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { aroundTheCorner } from '../../../../server/world/addresses';
import { CurrentOrders } from '../_code/CurrentOrders';
import MallOrderPage from './index';

async function openOrder(options?: { drink: boolean }) {
  const placed = await orderMugs(signIn(), options);
  const { orders } = standIn().world;
  return { order: placed, orders, page: new MallOrderPage({ orderNo: placed.no }) };
}

test('goods paid in another window are no longer shown as unpaid', async () => {
  const { order, orders, page } = await openOrder({ drink: false });
  await showPage(page);
  screen.getByText('To pay');
  orders.settle(order);
  await pass(16_000);
  expect(screen.queryByText('To pay')).toBeNull();
});

test.each([0, ''])(
  'goods with %j for their number and list price still cost theirs',
  async (none) => {
    const { order, page } = await openOrder({ drink: false });
    const { data } = await getOrderDetail(order.no);
    const storeOrderInfo = {
      ...data?.storeOrderInfo,
      orderItemDOList: data?.storeOrderInfo?.orderItemDOList.map((item) => ({
        ...item,
        itemCount: none,
        originalPrice: none,
      })),
    };
    const path = '/api/service-order/vip/mart/order/detail';
    standIn().switches.answer({ path, data: { storeOrderInfo } });
    await showPage(page);
    screen.getByText('x1');
    expect(screen.getByText('￥59.00')).toBeOnTheScreen();
  },
);

test('the parcel can be confirmed while the drink still shows its pickup number', async () => {
  const { order, orders, page } = await openOrder();
  orders.bringTo(order, 'GOODS_DELIVERY');
  await showPage(page);
  screen.getByText(String(order.id).slice(-4));
  fireEvent.press(screen.getByText("I've received it"));
  await act(settled);
  fireEvent.press(screen.getByText('Confirm'));
  await act(settled);
  expect(page.mallOrder?.status).toBe('TRADE_CLOSED');
  expect(page.zolveaOrder?.order_status).not.toBe('TRADE_CLOSED');
});

test('drinks that are brought have their rider on the page, until only the goods are left', async () => {
  const { addresses, clock, orders } = standIn().world;
  const customer = signIn();
  const drinks = orderForm({
    products: [ordered(10411, 3)],
    is_takeaway: 1,
    address_id: addresses.add(customer, aroundTheCorner(customer)).id,
    total_fee: 48,
    deliveryFee: 2,
  });
  const mugs = [{ itemNo: '3003', quantity: 2, productPrice: 59 }];
  const order = await orderGoods(customer, mugs, 118, drinks);
  const page = new MallOrderPage({ orderNo: order.no });
  orders.bringTo(order, 'DISPATCHING_GOODS');
  await showPage(page);
  screen.getByRole('button', { name: 'Call rider' });

  orders.bringTo(order, 'TRADE_CLOSED');
  clock.set(Date.now() + 86_400_000);
  await act(async () => page.componentDidShow());
  await act(settled);
  expect(screen.queryByRole('button', { name: 'Call rider' })).toBeNull();
  screen.getByText('Zolvea Store');
});

test('without a connection, the page shows the pickup number of a listed order', async () => {
  const { order, orders } = await openOrder();
  orders.bringTo(order, 'WAIT_BUYER_CONFIRM_GOODS');
  await new CurrentOrders().list.refresh();
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/detail', none: true });
  const page = new MallOrderPage({ orderNo: order.no });
  await showPage(page);
  screen.getByText(String(order.id).slice(-4));
  screen.getByText(/^Updated at/);
  expect(screen.queryByText(/^Total/)).toBeNull();
});

test('drinks from a shelf are taken with their code, which can open with the page', async () => {
  const { order, orders } = await openOrder();
  orders.bringTo(order, 'WAIT_BUYER_CONFIRM_GOODS');
  const { data } = await getOrderDetail(order.no);
  const orderInfo = { ...data?.orderInfo, pickup_code_qrcode: 'https://shop.example/qr.png' };
  const path = '/api/service-order/vip/mart/order/detail';
  standIn().switches.answer({
    path,
    data: { ...data, orderInfo: { ...orderInfo, button: [{ code: 'pickup_code' }] } },
  });
  const page = new MallOrderPage({ orderNo: order.no, isPickUpTeaCode: 'true' });
  await showPage(page);
  for (const _ of ['opened with the page', 'opened by its button']) {
    screen.getByText(/scan this code/);
    fireEvent.press(screen.getByRole('button', { name: 'Close' }));
    await act(settled);
    expect(screen.queryByText(/scan this code/)).toBeNull();
    fireEvent.press(screen.getByRole('button', { name: 'Pickup code' }));
    await act(settled);
  }
});

test('the drink can be refunded while the parcel is on its way', async () => {
  const opened = noteOpened();
  const { order, orders, page } = await openOrder();
  orders.bringTo(order, 'WAIT_BUYER_CONFIRM_GOODS');
  await showPage(page);
  fireEvent.press(screen.getByRole('button', { name: 'Request refund' }));
  await act(settled);
  expect(opened).toEqual([expect.stringMatching(`^to ${routes.refundApply}.*orderNo=${order.no}`)]);
});

test('goods without a quantity count as one, and have no refund unless the server says so', async () => {
  const { order, page } = await openOrder({ drink: false });
  const { data } = await getOrderDetail(order.no);
  for (const item of data?.storeOrderInfo?.orderItemDOList ?? []) {
    Reflect.deleteProperty(item, 'itemCount');
    Reflect.deleteProperty(item, 'refund_status');
  }
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/detail', data });
  await showPage(page);
  expect(screen.getByText('Total (1 item)')).toBeOnTheScreen();
  expect(screen.queryByText('View refund')).toBeNull();
});

test.each<[OrderRefund, title: string, button: string | undefined]>([
  ['WAIT_EXAMINE', '退款售后', undefined],
  ['REFUND_ITEM_SHIPPING', '退款售后', undefined],
  ['REFUSED', '待收货', '确认收货'],
  ['PARTIAL_REFUND', '待收货', '确认收货'],
  ['REFUND_TIME_OUT_CLOSE', '待收货', '确认收货'],
  ['REFUNDED', '已退款', '再来一单'],
])('goods on their way whose refund is %s: %s', async (refund_status, title, button) => {
  const { order, orders, page } = await openOrder({ drink: false });
  orders.bringTo(order, 'GOODS_DELIVERY');
  const { data } = await getOrderDetail(order.no);
  const storeOrderInfo = { ...data?.storeOrderInfo, refund_status };
  standIn().switches.answer({
    path: '/api/service-order/vip/mart/order/detail',
    data: { storeOrderInfo },
  });
  await showPage(page, 'zh-CN');
  expect(screen.getByText(title)).toBeOnTheScreen();
  if (button) expect(screen.getByText(button)).toBeOnTheScreen();
});

test('cancelling shipped goods explains why it is too late', async () => {
  const { order, orders, page } = await openOrder({ drink: false });
  await showPage(page);
  const cancel = async () => {
    fireEvent.press(screen.getAllByText('Cancel order').at(-1) ?? screen.root);
    await act(settled);
  };
  await cancel();
  fireEvent.press(screen.getByRole('radio', { name: 'It takes too long' }));
  // Meanwhile the order was paid in another window, and shipped.
  orders.bringTo(order, 'GOODS_DELIVERY');
  await cancel();
  expect(order.canceledAt).toBeUndefined();
  expect(feedbackState.shown?.title).toMatch(/can’t be cancelled/);
});

test('of two refunds, the order names the one that was paid, with its amount', async () => {
  const customer = signIn();
  const items = [
    { itemNo: '3003', quantity: 2, productPrice: 59 },
    { itemNo: '3021', quantity: 1, productPrice: 49 },
    { itemNo: '3073', quantity: 1, productPrice: 15 },
  ];
  const order = await orderGoods(customer, items, 182);
  const { orders, refunds } = standIn().world;
  orders.settle(order);
  for (const [index, state] of (['REFUNDED', 'REFUSED'] as const).entries()) {
    const application = { reason: '', words: '', pictures: [] };
    const refund = refunds.ask(order, application, { line: order.mall?.lines[index] });
    refunds.bringTo(refund, state);
  }
  const page = new MallOrderPage({ orderNo: order.no });
  await showPage(page);
  expect(screen.getByText('Refunded: ￥118.00')).toBeOnTheScreen();
  expect(screen.getAllByText('View refund')).toHaveLength(2);
  for (const price of ['￥59.00', '￥49.00', '￥15.00']) screen.getByText(price);
  expect(screen.getAllByText('￥182.00')).toHaveLength(2);
});

test('an order that has its invoice leads to it', async () => {
  const opened = noteOpened();
  const { order, orders, page } = await openOrder({ drink: false });
  order.channel = order.payment;
  orders.settle(order);
  orders.bringTo(order, 'ACCEPTANCE');
  await showPage(page);
  screen.getByText('Get invoice');
  const { invoices } = standIn().world;
  await applyInvoice({
    address: '',
    bank: '',
    bankCardNumber: '',
    invoiceOrderType: requestType.mart,
    invoiceTitle: 'Mei',
    openType: 3,
    orderNumbers: [order.no],
    taxNumber: '',
    userInvoiceType: titleKind.person,
    userTakeEmail: 'mei@mail.example',
    userTakeMobile: '',
  });
  const [invoice] = invoices.of(order.customer);
  const again = new MallOrderPage({ orderNo: order.no });
  standIn().switches.answer({ path: '/api/service-order/vip/invoice/details', code: 500 });
  await showPage(again);
  screen.getByText('Get invoice');
  await showPage(again);
  fireEvent.press(screen.getByText('View invoice'));
  expect(opened).toEqual([`to ${routes.invoiceLogDetail}?no=${invoice?.no}`]);
});

test('a late order is shown although the server has turned the repeated question away', async () => {
  const { page } = await openOrder({ drink: false });
  const path = '/api/service-order/vip/mart/order/detail';
  standIn().switches.answer({ path, delay: 25_000 });
  standIn().switches.answer({ path, status: 503 });
  await showPage(page);
  await pass(30_000);
  screen.getByText('To pay');
});
