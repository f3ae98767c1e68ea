import { AppState, type AppStateStatus } from 'react-native';

const { asking, onReturn } = jest.requireActual('./appReturn.ts');

type Step = AppStateStatus | 'asked' | 'answered' | 'a second later';

test.each<[string, number, Step[]]>([
  ['another app', 1, ['background', 'active', 'active']],
  ['another app, twice', 2, ['inactive', 'background', 'active', 'background', 'active']],
  ['a glance at the notifications', 0, ['inactive', 'active']],
  ['a question of the system', 0, ['asked', 'background', 'answered', 'active']],
  ['a question that is answered at once', 0, ['asked', 'answered', 'background', 'active']],
  [
    'another app after a question',
    1,
    ['asked', 'background', 'answered', 'active', 'a second later', 'background', 'active'],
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
    else if (step !== 'a second later') become?.(step);
    await jest.advanceTimersByTimeAsync(step === 'a second later' ? 1000 : 10);
  }
  // Questions outlast their answers, also into the next case.
  await jest.advanceTimersByTimeAsync(1000);
  expect(listener).toHaveBeenCalledTimes(times);
});
