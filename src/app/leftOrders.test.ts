import { UiFeedback } from '#/adapter/uiFeedback';
import { openOrders } from '#/store/openOrders';
import { signIn } from '#/testing/customer';
import { keepOpen, placeOrder } from '#/testing/order';
import { settled, standIn } from '#/testing/setup';
import { checkoutTexts } from '#/texts/checkout';
import { followLeftOrders } from './leftOrders';

test('a bad line at the start delays the question about an unpaid order by seconds only', async () => {
  const asked = jest.spyOn(UiFeedback, 'showModal').mockReturnValue(undefined);
  signIn();
  const { no: orderNo } = await placeOrder();
  await keepOpen({ state: 'paying', orderNo });
  const path = '/api/service-order/vip/mart/order/detail';
  standIn().switches.answer({ path, none: true, times: 2 });
  void followLeftOrders();
  await jest.advanceTimersByTimeAsync(100).then(settled);
  expect(asked).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(15_000).then(settled);
  const { partGiveBack: cancelText } = checkoutTexts;
  expect(asked).toHaveBeenCalledWith(expect.objectContaining({ cancelText }));
  expect(await openOrders.all()).toMatchObject([{ state: 'waiting' }]);
});
