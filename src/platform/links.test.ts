import { AppState, Linking, Platform } from 'react-native';

test('an iPhone’s later windows open with their own link, and not with that of the first one', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue('first');
  const links = jest.spyOn(Linking, 'addEventListener');
  const states = jest.spyOn(AppState, 'addEventListener');
  // The implementation for real phones.
  const { initialLink } = jest.requireActual('./links.ts');
  const follow = (url: string) => {
    for (const [, listener] of links.mock.calls) listener({ url });
  };
  const leave = () => {
    for (const [, listener] of states.mock.calls) listener('background');
  };

  // The customer is away again before the first window is drawn.
  leave();
  expect(await initialLink()).toBe('first');
  leave();
  expect(await initialLink()).toBeNull();
  leave();
  follow('second');
  expect(await initialLink()).toBe('second');
  leave();
  expect(await initialLink()).toBeNull();
});
