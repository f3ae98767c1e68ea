import { act } from '@testing-library/react-native';
import { httpPost } from '#/api/client';
import { feedbackState } from '#/framework/feedbackState';
import { stores } from '#/store/registry';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import {
  fill,
  later,
  openCheckout,
  openForNewMember,
  orderEndsOf,
  topLayer,
} from '#/testing/wholeApp';

const submit = '/api/service-order/vip/mart/combine/submit';

test('a refused order isn’t taken for one that the customer has paid on another phone', async () => {
  const customer = await openForNewMember();
  await act(() => fill(1));
  await openCheckout();
  await later();
  const refuse = () => standIn().switches.answer({ path: submit, code: 4999, msg: '门店繁忙' });
  refuse();
  await press('付款');
  await later(3000);
  const sent = standIn().switches.calls.findLast(({ path }) => path === submit)?.body;
  expect(orderEndsOf(customer)).toEqual([]);

  // The other phone orders the same, and pays.
  await httpPost(submit, typeof sent === 'string' ? JSON.parse(sent) : (sent as object));
  const { orders, payments } = standIn().world;
  const [order] = orders.of(customer);
  const bill = order && payments.billOf(order.no, customer);
  if (bill) payments.notice(payments.start(bill).reference, 'paid');
  expect(orderEndsOf(customer)).toEqual(['paid']);

  await later(3000);
  if (topLayer()) await press(/^(知道了|确定|好的|关闭)$/);
  feedbackState.clear();
  refuse();
  await press('付款');
  await later(1000);
  const said = feedbackState.shown?.title;
  await later(3000);
  expect([said, stores.shoppingBagStore.shoppingBagTotalCount]).toEqual([
    expect.not.stringContaining('支付成功'),
    1,
  ]);
});
