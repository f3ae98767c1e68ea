import '#/app/session';
import { signIn } from '#/testing/customer';
import { placeOrder } from '#/testing/order';
import { loseAnswerOf, standIn } from '#/testing/setup';
import { cancelOrder } from './sharedActions';

const path = '/api/service-order/vip/mart/order/orderCancel';

test.each([
  ['though the answer was lost, it is cancelled', () => loseAnswerOf(path), true],
  [
    'a call that never arrived has done nothing',
    () => standIn().switches.answer({ path, none: true }),
    false,
  ],
])('an order is cancelled by one call: %s', async (_, fail, isCancelled) => {
  signIn();
  const { no: orderNo } = await placeOrder();
  fail();
  const { code } = await cancelOrder({ orderNo, reason: 'Too long' });
  const { calls } = standIn().switches;
  expect([code === 0, calls.filter((call) => call.path === path).length]).toEqual([isCancelled, 1]);
});
