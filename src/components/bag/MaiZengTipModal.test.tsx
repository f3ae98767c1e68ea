import { fireEvent, screen } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import type { FreeCupTip } from './checkoutGate';
import { MaiZengTipModal } from './MaiZengTipModal';

test('free cups are offered before the checkout of this page', async () => {
  const opened = noteOpened();
  const tip: FreeCupTip = {
    shortCups: 2,
    cup: 2,
    free: 1,
    isCanGoSettlementPage: true,
    isAppointStatus: true,
  };
  const giveUp = () => fireEvent.press(screen.getByRole('button', { name: 'No, thanks' }));
  const close = jest.fn();
  const offer = (change: Partial<FreeCupTip> = {}) =>
    show(<MaiZengTipModal tip={{ ...tip, ...change }} onClose={close} />);

  await offer();
  expect(screen.getByText('Add 2 more for a free drink')).toBeOnTheScreen();
  expect(screen.getByText('Buy 2, get 1 free when you check out 3 together')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Add more' }));
  expect([close.mock.calls.length, opened]).toEqual([1, []]);
  giveUp();
  expect([close.mock.calls.length, opened]).toEqual([2, [`to ${routes.settlement}?isAppoint=1`]]);

  screen.unmount();
  await offer({ isCanGoSettlementPage: false });
  giveUp();
  expect([close.mock.calls.length, opened.length]).toEqual([3, 1]);
});
