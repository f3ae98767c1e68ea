import '#/app/session';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { standingOf } from './openOrder';

test.each<[string, object, string | undefined]>([
  ['unpaid', { orderInfo: { status: 'WAIT_BUYER_PAY' } }, 'unpaid'],
  [
    'unpaid, as only its goods say',
    { orderInfo: { no: 'M1' }, storeOrderInfo: { status: 'WAIT_BUYER_PAY' } },
    'unpaid',
  ],
  ['on its way', { storeOrderInfo: { status: 'WAIT_SELLER_SEND_GOODS' } }, 'paid'],
  ['cancelled', { orderInfo: { status: 'CANCELED' } }, 'over'],
  ['one that nothing is said of', { orderInfo: { no: 'M1' } }, undefined],
])('how an order stands: %s', async (_, data, expected) => {
  signIn();
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/detail', code: 0, data });
  expect(await standingOf({ orderNo: 'M1' })).toBe(expected);
});
