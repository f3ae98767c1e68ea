import { postCreateOrder } from '#/api/order';
import { signIn } from '#/testing/customer';
import { ordered, orderForm, placeOrder } from '#/testing/order';
import { settled, standIn } from '#/testing/setup';
import { askForItems } from './bag/mallGoods';
import { askedNow, identified, openOrder, standingOf } from './openOrder';
import { stores } from './registry';

test('without the server’s time, a lost order is the one that wasn’t in the list before', async () => {
  const ask = globalThis.fetch;
  globalThis.fetch = async (...request) => {
    const answer = await ask(...request);
    answer.headers.delete('date');
    return answer;
  };
  signIn();
  standIn().world.clock.set(Date.now() - 10 * 60_000);
  const forms = { zolveaOrder: orderForm({ products: [ordered(10411)], total_fee: 16 }) };
  await postCreateOrder(forms);
  const asked = await askedNow(forms);
  const made = { kind: 'a' as const, isParty: false, ordered: [], isFromBag: true, wish: '' };
  const lost = { ...made, orderId: '', orderNo: '', asked };
  // Too old for the server to be still creating it.
  const longLost = { ...lost, asked: { ...asked, at: 0 } };
  expect(await identified(longLost)).toBeUndefined();
  const { data } = await postCreateOrder(forms);
  expect(await identified(lost)).toMatchObject({ orderNo: data?.order_no });
});

test.each<[string, object, string | undefined]>([
  ['unpaid', { orderInfo: { status: 'WAIT_BUYER_PAY' } }, 'unpaid'],
  [
    'unpaid, as only its goods say',
    { orderInfo: { no: 'M1' }, storeOrderInfo: { status: 'WAIT_BUYER_PAY' } },
    'unpaid',
  ],
  ['on its way', { storeOrderInfo: { status: 'WAIT_SELLER_SEND_GOODS' } }, 'paid'],
  ['cancelled', { orderInfo: { status: 'CANCELED' } }, 'over'],
  ['unpaid, as only its drinks say', { orderInfo: { order_status: 'WAIT_BUYER_PAY' } }, 'unpaid'],
  [
    'paid, as only its drinks say',
    { orderInfo: { order_status: 'DELIVERY_MAKE_COMPLETED' } },
    'paid',
  ],
  ['in a state that is new to the app', { orderInfo: { status: 'WAIT_BANK' } }, undefined],
  ['without a status', { orderInfo: { no: 'M1' } }, undefined],
])('payment status of an order: %s', async (_, data, expected) => {
  signIn();
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/detail', code: 0, data });
  expect(await standingOf({ orderNo: 'M1' })).toBe(expected);
});

test('a server that is slow to cancel an unpaid order delays the customer only once', async () => {
  signIn();
  const { id: orderId, no: orderNo } = await placeOrder();
  const made = { kind: 'a' as const, isParty: false, ordered: [], isFromBag: true, wish: '' };
  await openOrder.keep({ ...made, orderId, orderNo, mayCancel: true });
  const path = '/api/service-order/vip/mart/order/detail';
  standIn().switches.answer({ path, delay: 50_000 });
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const waited: number[] = [];
  for (let time = 0; time < 2; time += 1) {
    const start = Date.now();
    void askForItems(stores.shoppingBagStore, [{ itemNo: '3003' }]).then(() =>
      waited.push(Date.now() - start),
    );
    await jest.advanceTimersByTimeAsync(10_000).then(settled);
  }
  jest.useRealTimers();
  expect(waited).toEqual([3000, 0]);
});
