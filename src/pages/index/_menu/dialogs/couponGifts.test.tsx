import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { eventNames } from '#/config/names';
import { serverRoot } from '#/config/settings';
import { LangStore } from '#/lang/langStore';
import { setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { endSession, signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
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
  // The second tap of a double tap hits "Use now", if the server is fast.
  for (const [name, timestamp] of [
    ['Add to my coupons', 1000],
    ['Use now', 1150],
  ] as const) {
    const nativeEvent = { pageX: 180, pageY: 600, timestamp };
    fireEvent.press(screen.getByRole('button', { name }), { nativeEvent });
    await act(settled);
  }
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
])('the coupons of code %i are shown as: %s', async (couponId, stamp) => {
  signIn();
  await show(<QrCouponsModal couponId={couponId} />);
  if (!stamp) return expect(screen.queryByRole('dialog')).toBeNull();
  expect(screen.getByLabelText(stamp)).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Add to my coupons' })).toBeDisabled();
});

test.each<[string, { none?: boolean; code?: number }, stamp: string, button: string]>([
  ['is lost although the coupons arrived', { none: true }, 'Received', 'Use now'],
  ['says that no coupon is left', { code: 4005 }, 'All gone', 'Add to my coupons'],
])('a response that %s', async (_, answer, stamp, button) => {
  const customer = signIn();
  const { world, switches } = standIn();
  await show(<QrCouponsModal couponId={8001} />);
  if ('none' in answer) world.couponOffers.receive(8001, customer);
  switches.answer({ path: '/api/service-member/vip/qrcode_change', ...answer });
  await press('Add to my coupons');
  expect(screen.getAllByLabelText(stamp)).toHaveLength(2);
  expect(screen.getByRole('button', { name: button })).toBeOnTheScreen();
});

test('a member whose session has ended is asked to log in for the coupons', async () => {
  signIn();
  endSession();
  await show(<QrCouponsModal couponId={8001} />);
  expect(stores.user.showLogin).toBe(true);
  stores.user.loginCloseAction();
});

test('the dialog follows a change of language', async () => {
  signIn();
  await show(<QrCouponsModal couponId={8001} />);
  expect(screen.getAllByText('Buy 1, get 1 free')).toHaveLength(2);
  await press('Add to my coupons');
  await act(async () => {
    await setStorage('userLang', 'ja-JP');
    await LangStore.setLang('ja-JP');
    await settled();
  });
  expect(screen.getAllByText('1杯購入で1杯無料')).toHaveLength(2);
  expect(screen.getByRole('button', { name: '使う' })).toBeOnTheScreen();
  await setStorage('userLang', 'en-US');
});

test('a shop offers coupons to customers who open its menu, while there are some', async () => {
  const opened = noteOpened();
  await fetch(`${serverRoot}/control/coupon-offers`, {
    method: 'POST',
    body: JSON.stringify({ shopId: 1, left: 1, count: 2 }),
  });
  const first = signIn();
  await show(<OpenScreenCoupons />);
  const enter = async (id: number) => {
    await act(async () => {
      runInAction(() => {
        stores.shoppingBagStore.shop = { id };
      });
      AppEvents.getInstance().events.trigger(eventNames.openScreenCouponReFresh);
      // Waits for the pause between two requests.
      jest.advanceTimersByTime(600);
      await settled();
    });
  };
  await enter(1);
  expect(screen.getByText('x2')).toBeOnTheScreen();
  expect(screen.getByText(/^Valid: \d{4}\.\d\d\.\d\d-/)).toBeOnTheScreen();
  const before = couponsOf(first);
  await press('Get coupon');
  expect(couponsOf(first)).toBe(before + 2);

  // The next customer doesn't see the last one's coupon, but gets an offer of their own.
  await act(async () => {
    signIn({ phone: '13800000002' });
    jest.advanceTimersByTime(600);
    await settled();
  });
  expect(screen.queryByText('View coupons')).toBeNull();
  expect(screen.getByLabelText('All gone')).toBeOnTheScreen();
  expect(screen.queryByText('Get coupon')).toBeNull();
  await enter(4);
  expect(screen.queryByRole('dialog')).toBeNull();
  await enter(14);
  // The response is lost although the coupon was issued. The app doesn't repeat the request by
  // itself.
  const { world, switches } = standIn();
  const second = world.customers.named({ phone: '13800000002' });
  const path = '/api/service-member/vip/activity/open/screen/partake';
  world.couponOffers.enter('14', second, () => '');
  switches.answer({ path, none: true });
  const asked = () => switches.calls.filter((call) => call.path === path).length;
  const askedBefore = asked();
  await press('Get coupon');
  expect(asked() - askedBefore).toBe(1);
  await press('Get coupon');
  expect(screen.getByLabelText('Received')).toBeOnTheScreen();
  await press('View coupons');
  expect(opened).toEqual(['to /pages/coupon/index']);
});

test('a shop’s coupon is shown after the coupons of a scanned code are closed', async () => {
  signIn();
  runInAction(() => {
    stores.shoppingBagStore.shop = { id: 1 };
  });
  await fetch(`${serverRoot}/control/coupon-offers`, {
    method: 'POST',
    body: JSON.stringify({ shopId: 1, left: 1, count: 1 }),
  });
  await show(
    <>
      <OpenScreenCoupons />
      <QrCouponsModal couponId={8001} />
    </>,
  );
  await act(async () => {
    AppEvents.getInstance().events.trigger(eventNames.openScreenCouponReFresh);
    await settled();
  });
  expect(screen.queryByText('Get coupon')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  await act(settled);
  expect(screen.getByText('Get coupon')).toBeOnTheScreen();
});
