import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import '#/app/session';
import { postCreateOrder } from '#/api/order';
import type { CreatedOrder } from '#/api/records/checkout';
import { signIn } from '#/testing/customer';
import { ordered, orderForm } from '#/testing/order';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { aroundTheCorner } from '../../../../server/world/addresses';
import MallOrderPage from './index';

/** Two mugs, and a drink unless `drink` is false. */
async function orderMugs({ drink = true } = {}) {
  const { world } = standIn();
  const customer = signIn();
  const address = world.addresses.add(customer, aroundTheCorner(customer));
  const { data } = await postCreateOrder({
    ...(drink && { zolveaOrder: orderForm({ products: [ordered(10411)], total_fee: 16 }) }),
    shoppingMallOrder: {
      client: 2,
      addressId: address.id,
      items: [{ itemNo: '3003', quantity: 2, productPrice: 59 }],
      shippingFee: 0,
      remark: '',
      totalFee: 118,
    },
  });
  const { order_no: orderNo = '' } = data as CreatedOrder;
  const order = world.orders.byName(orderNo);
  if (!order) throw new Error('No order was made');
  return { order, orders: world.orders, page: new MallOrderPage({ orderNo }) };
}

test('goods that were paid in another window aren’t waited for any more', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const { order, orders, page } = await orderMugs({ drink: false });
  await showPage(page);
  screen.getByText('To pay');
  orders.settle(order);
  await act(() => jest.advanceTimersByTimeAsync(16_000).then(settled));
  expect(screen.queryByText('To pay')).toBeNull();
  page.dispose();
  jest.useRealTimers();
});

test('the parcel is received while the drink is still waited for by its number', async () => {
  const { order, orders, page } = await orderMugs();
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
