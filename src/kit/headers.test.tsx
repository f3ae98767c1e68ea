import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Navigator } from '#/adapter/navigate';
import { StatusBarHeader } from '#/components/StatusBarHeader';
import { type PhoneEvents, phone } from '#/platform/phone';
import { show } from '#/testing/render';
import { settled } from '#/testing/setup';
import { CountDownBox } from './CountDownBox';

afterEach(() => {
  jest.restoreAllMocks();
});

test('a page with a header of its own goes back and is shared with a friend', async () => {
  const told: PhoneEvents['outside'][] = [];
  phone.on('outside', (event) => told.push(event));
  const back = jest.spyOn(Navigator, 'back').mockImplementation();
  const { unmount } = await show(<StatusBarHeader title="Remarks" />, 'zh-CN');
  expect(screen.queryAllByRole('button')).toEqual([]);
  unmount();

  const shared = { title: 'Tea', path: '/pages/my/index' };
  await show(<StatusBarHeader title="Remarks" hasBack hasShare rnShareData={shared} />, 'zh-CN');
  fireEvent.press(screen.getByRole('button', { name: '返回' }));
  expect(back).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByRole('button', { name: '分享' }));
  await act(settled);
  expect(screen.queryByRole('button', { name: '支付宝' })).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: '微信' }));
  await act(settled);
  expect(told).toHaveLength(1);
  // Cancels the simulated share app.
  fireEvent.press(screen.getByRole('button', { name: '取消' }));
  await act(settled);
  expect(screen.queryByRole('button', { name: '微信' })).toBeNull();
});

test('a countdown ends once, however often its page rerenders', async () => {
  const over = jest.fn();
  const box = (start: boolean, seconds: number) => (
    <CountDownBox
      start={start}
      requestTime={began}
      cancelCountdown={seconds}
      againReCurrentOrder={over}
    />
  );
  const began = Date.now();
  const drawn = await show(box(true, 0));
  const rerender = (next: ReactElement) => act(async () => drawn.rerender(next));
  const pass = (milliseconds: number) => act(async () => jest.advanceTimersByTime(milliseconds));
  await pass(5000);
  screen.getByText(/--:--/);
  await rerender(box(true, 90));
  await pass(1000);
  screen.getByText('01:24');
  await rerender(box(false, 90));
  await pass(1000);
  expect(screen.queryByText(/:/)).toBeNull();
  await rerender(box(true, 90));
  await pass(200_000);
  screen.getByText('00:00');
  expect(over).toHaveBeenCalledTimes(1);
});
