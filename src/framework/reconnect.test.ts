import { AppState } from 'react-native';
import { phone } from '#/platform/phone';
import { settled } from '#/testing/setup';
import { onReconnect, spread } from './reconnect';

test('changes of the network in a row count once, and only when the app is in view', async () => {
  spread.ms = 2000;
  const listener = jest.fn();
  onReconnect(listener);
  await settled();
  for (const network of ['none', 'wifi', 'none', 'cellular', 'wifi', 'wifi'] as const)
    phone.set({ network });
  const changedAt = Date.now();
  const { currentState } = AppState;
  Object.assign(AppState, { currentState: 'background' });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(listener).not.toHaveBeenCalled();
  Object.assign(AppState, { currentState });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(listener.mock.calls).toEqual([[changedAt]]);

  phone.set({ network: 'none' });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(listener).toHaveBeenCalledTimes(1);
});
