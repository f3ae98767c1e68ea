import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import '../../app/session';
import { AppEvents } from '../../adapter/appEvents';
import { eventNames } from '../../config/names';
import { serverRoot } from '../../config/settings';
import { stores } from '../../store/registry';
import { signIn } from '../../testing/customer';
import { noteOpened } from '../../testing/opened';
import { show } from '../../testing/render';
import { settled, standIn } from '../../testing/setup';
import { OpenScreenCoupons } from './OpenScreenCoupons';
import { QrCouponsModal } from './QrCouponsModal';

const press = async (text: string) => {
  fireEvent.press(screen.getByText(text));
  await act(settled);
};
const couponsOf = (customer: ReturnType<typeof signIn>) =>
  standIn().world.coupons.of(customer).length;

test('the coupons of a scanned code are received once', async () => {
  const customer = signIn();
  const before = couponsOf(customer);
  const { unmount } = await show(<QrCouponsModal couponId={8001} />);
  expect(screen.getByText('Coupons waiting for you: 2')).toBeOnTheScreen();
  await press('Add to my coupons');
  expect(screen.getAllByLabelText('Received')).toHaveLength(2);
  await press('Use now');
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(couponsOf(customer)).toBe(before + 2);
  unmount();
  await show(<QrCouponsModal couponId={8001} />);
  expect(screen.getByRole('button', { name: /already have/ })).toBeDisabled();
});

test.each([
  [8002, 'All gone'],
  [8003, 'Expired'],
  [9999, undefined],
  [0, undefined],
])('of the code %i the customer is told: %s', async (couponId, stamp) => {
  signIn();
  await show(<QrCouponsModal couponId={couponId} />);
  if (!stamp) return expect(screen.queryByRole('dialog')).toBeNull();
  expect(screen.getByLabelText(stamp)).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Add to my coupons' })).toBeDisabled();
});

test('a shop gives a coupon to whoever comes in, while there are some', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  const opened = noteOpened();
  const give = (left: number) =>
    fetch(`${serverRoot}/control/coupon-offers`, {
      method: 'POST',
      body: JSON.stringify({ shopId: 1, left }),
    });
  await give(1);
  const first = signIn();
  await show(<OpenScreenCoupons />);
  const enter = async (id: number) => {
    await act(async () => {
      runInAction(() => {
        stores.shoppingBagStore.shop = { id };
      });
      AppEvents.getInstance().events.trigger(eventNames.openScreenCouponReFresh);
      // It comes at once, or after those just before.
      jest.advanceTimersByTime(600);
      await settled();
    });
  };
  await enter(1);
  await press('Get coupon');
  await press('View coupons');
  expect(opened).toEqual(['to /pages/coupon/index']);
  expect(couponsOf(first)).toBeGreaterThan(0);

  signIn({ phone: '13800000002' });
  await enter(1);
  expect(screen.getByLabelText('All gone')).toBeOnTheScreen();
  expect(screen.queryByText('Get coupon')).toBeNull();
  await enter(4);
  expect(screen.queryByRole('dialog')).toBeNull();
});
