import { signIn } from '#/testing/customer';
import { placeOrder } from '#/testing/order';
import { loseAnswerOf, standIn } from '#/testing/setup';
import { sendCancellation } from './sharedActions';

const path = '/api/service-order/vip/mart/order/orderCancel';

test.each([
  ['a lost response doesn’t hide that it is cancelled', () => loseAnswerOf(path), true],
  [
    'a request that never arrived has no effect',
    () => standIn().switches.answer({ path, none: true }),
    false,
  ],
])('cancelling takes one request: %s', async (_, fail, isCancelled) => {
  signIn();
  const { no: orderNo } = await placeOrder();
  fail();
  const { code } = await sendCancellation({ orderNo, reason: 'Too long' });
  const { calls } = standIn().switches;
  expect([code === 0, calls.filter((call) => call.path === path).length]).toEqual([isCancelled, 1]);
});
