import { act, screen } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { navigateBack, navigateTo } from '#/framework/stack';
import { belongingsFor } from '#/testing/belongings';
import { settled, standIn } from '#/testing/setup';
import { callsTo } from '#/testing/steps';
import { fill, openCheckout, openForNewMember, takeCoupon } from '#/testing/wholeApp';
import type { Customer } from '../../server/world/customers';

const second = 1000;
const hour = 3600 * second;

let member: Customer;
beforeEach(async () => {
  member = await openForNewMember();
});

const open = async (address: string) => {
  await act(() => navigateTo(address));
  await act(settled);
};

/** The customer is elsewhere for this time. */
async function returnAfter(milliseconds: number) {
  await open(routes.setting);
  jest.setSystemTime(Date.now() + milliseconds);
  await act(() => navigateBack());
  await act(settled);
}

test('a refund that was in review yesterday is shown as it is today', async () => {
  const path = routes.refundCause;
  const params = await belongingsFor({ member, path, orderNo: '' });
  await open(`${path}?${new URLSearchParams({ ...params })}`);
  const isInReview = () => screen.queryAllByText('退款审核中').length > 0;
  expect(isInReview()).toBe(true);
  const { orders, refunds } = standIn().world;
  const [order] = orders.of(member);
  const refund = order && refunds.of(order);
  if (!refund) throw new Error('There is no refund');
  refunds.bringTo(refund, 'REFUNDED');

  await returnAfter(4 * second);
  expect(isInReview()).toBe(true);
  await returnAfter(14 * hour);
  expect(isInReview()).toBe(false);
});

const parcel = '/api/service-order/vip/mart/order/logistics';
test.each<[address: string, path: string, again: number]>([
  [routes.chooseShop, '/api/service-portal/vip/openapi/user/closest/shop-list', 1],
  [`${routes.logisticsDetails}?shippingCompanyCode=SF&shippingNo=SF1`, parcel, 1],
  // This request reserves a gift.
  [routes.mallSureExchange, '/api/service-member/mall_product/exchangeLock', 0],
])(
  '%s asks again the next morning, and not after a look at another page',
  async (address, path, again) => {
    standIn().switches.answer({ path: parcel, data: { waybillId: 'SF1', data: [] } });
    await belongingsFor({ member, path: address.slice(1), orderNo: '' });
    await open(address);
    expect(callsTo(path)).toHaveLength(1);
    await returnAfter(4 * second);
    expect(callsTo(path)).toHaveLength(1);
    await returnAfter(14 * hour);
    expect(callsTo(path)).toHaveLength(1 + again);
  },
);

test('a coupon that has run out during the night leaves the checkout', async () => {
  await fill(1, [2]);
  await openCheckout();
  const { id } = standIn().world.coupons.give(member, { kind: 'welcome', days: [0, 0] });
  await takeCoupon(id);
  const amounts = () => screen.getAllByText(/￥/).map(({ props }) => props.children);
  const reduced = ['￥22', '-￥5', '￥39', '￥39'];
  expect(amounts()).toEqual(reduced);
  await returnAfter(4 * second);
  expect(amounts()).toEqual(reduced);
  await returnAfter(23 * hour);
  expect(amounts()).toEqual(['￥22', '￥44', '￥44']);
  expect(feedbackState.shown?.title).toBe('所选优惠券已不适用于此订单');
});
