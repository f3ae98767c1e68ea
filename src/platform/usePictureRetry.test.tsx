import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PlainImage } from './PlainImage';

test('a failed picture is loaded again after growing waits, which don’t delay another picture', () => {
  const { rerender } = render(<PlainImage uri="a.png" />);
  const picture = () => screen.root;
  const waits = [2, 4, 8, 16, 30, 30].map((seconds) => {
    const before = picture();
    fireEvent(before, 'error');
    act(() => jest.advanceTimersByTime(seconds * 1000 - 1));
    const isEarly = picture() !== before;
    act(() => jest.advanceTimersByTime(1));
    return [isEarly, picture() !== before];
  });
  expect(waits).toEqual(waits.map(() => [false, true]));

  fireEvent(picture(), 'error');
  rerender(<PlainImage uri="b.png" />);
  const next = picture();
  act(() => jest.advanceTimersByTime(60_000));
  expect(picture()).toBe(next);
});
