import { act, render } from '@testing-library/react-native';
import { View } from 'react-native';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { navigateTo } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { settled } from '#/testing/setup';
import { inView } from '#/testing/wholeApp';
import { AppWindow } from './AppWindow';

type PhoneWindow = ReturnType<typeof render>;

const open = ({ rerender }: PhoneWindow) => rerender(<AppWindow />);
const end = ({ unmount }: PhoneWindow) => unmount();

/** React draws what happens within one change at once. */
async function change(run: () => unknown) {
  await act(async () => void run());
  await act(settled);
}

test.each<[what: string, ...changes: ((last: PhoneWindow, next: PhoneWindow) => void)[]]>([
  ['the last one ends before the next one opens', end, (_, next) => open(next)],
  [
    'the last one ends while the next one opens',
    (last, next) => {
      open(next);
      end(last);
    },
  ],
  ['the last one ends after the next one has opened', (_, next) => open(next), end],
  ['the next one ends first', (_, next) => open(next), (_, next) => end(next)],
])('of two windows, the app works in the one that is left: %s', async (_, ...changes) => {
  await setStorage(localStorageKeys.agreePortocol, true);
  const [last, next] = [render(<View />), render(<View />)];
  await change(() => open(last));
  await change(() => navigateTo(routes.setting));
  for (const run of changes) await change(() => run(last, next));

  expect(inView()).toBe(routes.home);
  await change(() => navigateTo(routes.mall));
  expect(inView()).toBe(routes.mall);
  await change(() => phone.emit('link', `https://code.example${routes.my}`));
  expect(inView()).toBe(routes.my);
});
