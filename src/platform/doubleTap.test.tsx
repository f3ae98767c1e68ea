import { fireEvent, render, screen } from '@testing-library/react-native';
import { Tappable } from './Tappable';

test('the second tap of a double tap presses nothing that has just appeared', () => {
  const press = jest.fn();
  render(
    <>
      <Tappable aria-label="back" onPress={press} />
      <Tappable aria-label="pay" onPress={press} />
      <Tappable aria-label="back" onPress={press} />
    </>,
  );
  const [back, pay, nextBack] = screen.getAllByRole('button');
  const isPressed = (after: number, button = back, pageX?: number) => {
    jest.advanceTimersByTime(after);
    press.mockClear();
    fireEvent.press(button as NonNullable<typeof back>, { nativeEvent: { pageX, pageY: 700 } });
    return press.mock.calls.length > 0;
  };
  expect([
    isPressed(1000, back, 300),
    isPressed(150, back, 300),
    isPressed(150, pay, 306),
    // The same name again; late enough; elsewhere; without a position, as from a screen reader.
    isPressed(100, nextBack, 300),
    isPressed(450, pay, 306),
    isPressed(150, back, 100),
    isPressed(150, pay),
  ]).toEqual([true, true, false, true, true, true, true]);
});

test('the time between two taps counts from when they were made, not from when a slow phone handles them', () => {
  const press = jest.fn();
  render(
    <>
      <Tappable aria-label="add" onPress={press} />
      <Tappable aria-label="pay" onPress={press} />
    </>,
  );
  const now = jest.spyOn(Date, 'now');
  const tap = (name: string, made: number, handled: number) => {
    now.mockReturnValue(handled);
    const nativeEvent = { pageX: 300, pageY: 700, timestamp: made };
    fireEvent.press(screen.getByRole('button', { name }), { nativeEvent });
    return press.mock.calls.length;
  };
  expect([tap('add', 1000, 5000), tap('pay', 1150, 6000), tap('pay', 1500, 6010)]).toEqual([
    1, 1, 2,
  ]);
  now.mockRestore();
});
