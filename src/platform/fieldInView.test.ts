import { Keyboard, Platform, TextInput } from 'react-native';
import { keepFieldInView } from './fieldInView';

const boxTo = (bottom: number) => ({ getBoundingClientRect: () => ({ bottom }) });

test.each([
  ['behind the keyboard is scrolled into view', 420, [{ y: 100 + 432 - 400 }]],
  ['that is visible stays in place', 380, []],
])('a field %s', (_name, bottom, scrolled) => {
  const scrollTo = jest.fn();
  const scroll = { ...boxTo(400), scrollTop: 100, scrollTo };
  const field = { ...boxTo(bottom), parentElement: { parentElement: scroll } };
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(field as never);
  jest.replaceProperty(Platform, 'OS', 'ios');
  const listen = jest.spyOn(Keyboard, 'addListener');
  keepFieldInView();
  const [event, listener] = listen.mock.lastCall ?? [];
  expect(event).toBe('keyboardDidShow');
  listener?.({} as never);
  expect(scrollTo.mock.calls.flat()).toEqual(scrolled);
});
