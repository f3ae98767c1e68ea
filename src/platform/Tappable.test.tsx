import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { Button } from '#/kit/Button';
import { Choice } from '#/kit/Choices';
import { Tappable } from './Tappable';

/** What React Native itself notes of each touch. */
const { default: touches } = jest.requireActual(
  'react-native/src/private/renderer/events/ResponderTouchHistoryStore',
);

const middle = [200, 300];
test.each([
  ['a trembling tap', 1, [[195, 312]]],
  ['dragging a switch', 1, [[240, 303]]],
  ['a swipe up', 0, [[202, 262]]],
  ['a swipe to go back', 0, [[290, 306]]],
  ['leaving a button and coming back', 1, [[200, 500], [200, 345], middle]],
])('%s presses it %d times', (_, times, way) => {
  const press = jest.fn();
  render(<Tappable onPress={press} />);
  const measure = (done: (...frame: number[]) => void) => done(0, 0, 300, 44, 50, 278);
  const send = (kind: string, event: string, [pageX, pageY] = middle) => {
    const touch = { identifier: 0, pageX, pageY, timestamp: 1 };
    const nativeEvent = { ...touch, touches: [], changedTouches: [touch] };
    touches.recordTouchTrack(`topTouch${kind}`, nativeEvent);
    const { touchHistory } = touches;
    const more = { currentTarget: { measure }, touchHistory, persist() {} };
    fireEvent(screen.getByRole('button'), event, { nativeEvent, ...more });
  };
  send('Start', 'responderGrant');
  for (const place of way) send('Move', 'responderMove', place);
  send('End', 'responderRelease', way.at(-1));
  expect(press).toHaveBeenCalledTimes(times);
});

test.each([
  ['android', 'radio', 'checked', 'checkbox'],
  // All else they would say in English.
  ['ios', 'button', 'selected', 'switch'],
] as const)('%s says in each language what is chosen', (os, size, state, topping) => {
  jest.replaceProperty(Platform, 'OS', os);
  render(
    <>
      <Choice name="Large" isOn />
      <Choice name="Small" isOn={false} />
      <Choice role="checkbox" name="Pearls" isOn={false} />
    </>,
  );
  expect(screen.getAllByRole(size, { [state]: true })).toHaveLength(1);
  expect(screen.getAllByRole(size, { [state]: false })).toHaveLength(1);
  screen.getByRole(topping, { name: 'Pearls', checked: false });
});

test('on Android, a label keeps "busy" from replacing the text of a button for good', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { rerender } = render(<Button text="Log in" isAtWork />);
  expect(screen.getByLabelText('Log in')).toBeBusy();
  rerender(<Button text="Log in" isAtWork={false} />);
  expect(screen.getByLabelText('Log in')).not.toBeBusy();
});
