import { act, fireEvent, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { Image } from 'react-native';
import type { FreeCupTip } from '#/components/bag/checkoutGate';
import { MaiZengTipModal } from '#/components/bag/MaiZengTipModal';
import { routes } from '#/config/routes';
import { clearStorage } from '#/platform/storageUtil';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled } from '#/testing/setup';
import { FallingEffectOverlay } from './FallingEffectOverlay';

const images = () => screen.UNSAFE_queryAllByType(Image);
const pictures = () => images().map(({ props }) => props.source.uri as string);

afterEach(() => {
  jest.restoreAllMocks();
});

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

test('pictures fall once a day, for six seconds or until a tap', async () => {
  clearStorage();
  jest.setSystemTime(new Date(2026, 4, 5, 12));
  const update = observable.box(1);
  const ask = () =>
    act(async () => {
      runInAction(() => update.set(update.get() + 1));
      await settled();
    });
  const data = [{ image_url: '' }, { image_url: 'http://cdn/b.png' }];
  await show(
    <Observer>{() => <FallingEffectOverlay data={data} update={update.get()} />}</Observer>,
  );
  expect(pictures()).toEqual(Array(10).fill('http://cdn/b.png'));
  act(() => jest.advanceTimersByTime(5999));
  expect(pictures()).toHaveLength(10);
  act(() => jest.advanceTimersByTime(1));
  expect(pictures()).toEqual([]);

  await ask();
  expect(pictures()).toEqual([]);
  jest.setSystemTime(new Date(2026, 4, 6, 9));
  await ask();
  expect(pictures()).toHaveLength(10);
  for (const image of images().slice(0, 1)) fireEvent.press(image);
  expect(pictures()).toEqual([]);
});
