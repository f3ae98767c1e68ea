import { AppState, type AppStateStatus } from 'react-native';

const { asking, onReturn } = jest.requireActual('./appReturn.ts');

type Step = AppStateStatus | 'asked' | 'answered';

test.each<[string, number, Step[]]>([
  ['another app', 1, ['background', 'active', 'active']],
  ['another app, twice', 2, ['inactive', 'background', 'active', 'background', 'active']],
  ['a glance at the notifications', 0, ['inactive', 'active']],
  ['a question of the system', 0, ['asked', 'background', 'active', 'answered']],
  [
    'another app that opens after a question',
    1,
    ['asked', 'background', 'active', 'answered', 'background', 'active'],
  ],
  [
    'another app that opens after a permission given earlier',
    1,
    ['asked', 'answered', 'background', 'active'],
  ],
])('after %s, the customer has returned %i times', async (_, times, steps) => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const listener = jest.fn();
  onReturn(listener);
  const become = listen.mock.lastCall?.[1];
  let answer = () => {};
  for (const step of steps) {
    if (step === 'asked') void asking(new Promise<void>((resolve) => (answer = resolve)));
    else if (step === 'answered') answer();
    else become?.(step);
    await jest.advanceTimersByTimeAsync(10);
  }
  expect(listener).toHaveBeenCalledTimes(times);
});
