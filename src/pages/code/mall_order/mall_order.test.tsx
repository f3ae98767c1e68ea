import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import '#/app/session';
import { getOrderDetail } from '#/api/order';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { orderMugs } from '#/testing/order';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { CurrentOrders } from '../_code/CurrentOrders';
import MallOrderPage from './index';

async function openOrder(options?: { drink: boolean }) {
  const placed = await orderMugs(signIn(), options);
  const { orders } = standIn().world;
  return { order: placed, orders, page: new MallOrderPage({ orderNo: placed.no }) };
}

test('goods paid in another window are no longer shown as unpaid', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const { order, orders, page } = await openOrder({ drink: false });
  await showPage(page);
  screen.getByText('To pay');
  orders.settle(order);
  await act(() => jest.advanceTimersByTimeAsync(16_000).then(settled));
  expect(screen.queryByText('To pay')).toBeNull();
  page.dispose();
  jest.useRealTimers();
});

test('the parcel can be confirmed while the drink still shows its pickup number', async () => {
  const { order, orders, page } = await openOrder();
  orders.bringTo(order, 'GOODS_DELIVERY');
  await showPage(page);
  screen.getByText(String(order.id).slice(-4));
  fireEvent.press(screen.getByText('Received'));
  await act(settled);
  fireEvent.press(screen.getByText('Confirm'));
  await act(settled);
  expect(page.mallOrder?.status).toBe('TRADE_CLOSED');
  expect(page.zolveaOrder?.order_status).not.toBe('TRADE_CLOSED');
  page.dispose();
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
  page.dispose();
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
  page.dispose();
});

test('the drink can be refunded while the parcel is on its way', async () => {
  const opened = noteOpened();
  const { order, orders, page } = await openOrder();
  orders.bringTo(order, 'WAIT_BUYER_CONFIRM_GOODS');
  await showPage(page);
  fireEvent.press(screen.getByRole('button', { name: 'Request refund' }));
  await act(settled);
  expect(opened).toEqual([expect.stringMatching(`^to ${routes.refundApply}.*orderNo=${order.no}`)]);
  page.dispose();
});

test('goods without a quantity count as one', async () => {
  const { order, page } = await openOrder({ drink: false });
  const { data } = await getOrderDetail(order.no);
  for (const item of data?.storeOrderInfo?.orderItemDOList ?? []) {
    Reflect.deleteProperty(item, 'itemCount');
  }
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/detail', data });
  await showPage(page);
  expect(screen.getByText('Total (1 item)')).toBeOnTheScreen();
  page.dispose();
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
  page.dispose();
});
