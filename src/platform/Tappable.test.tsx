import { fireEvent, render, screen } from '@testing-library/react-native';
import { Tappable } from './Tappable';

const middle = [200, 300];
test.each([
  ['a trembling tap', 1, [[195, 312]]],
  ['dragging a switch', 1, [[240, 303]]],
  ['a swipe up', 0, [[202, 262]]],
  ['leaving a button and coming back', 1, [[200, 500], [200, 345], middle]],
])('%s presses it %d times', (_, times, way) => {
  const press = jest.fn();
  render(<Tappable onPress={press} />);
  const measure = (done: (...frame: number[]) => void) => done(0, 0, 100, 44, 150, 278);
  const send = (event: string, [pageX, pageY] = middle) => {
    const nativeEvent = { pageX, pageY, touches: [], changedTouches: [] };
    const more = { currentTarget: { measure }, persist() {} };
    fireEvent(screen.getByRole('button'), event, { nativeEvent, ...more });
  };
  send('touchStart');
  send('responderGrant');
  for (const place of way) send('responderMove', place);
  send('responderRelease', way.at(-1));
  expect(press).toHaveBeenCalledTimes(times);
});
