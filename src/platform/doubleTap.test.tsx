import { fireEvent, render, screen } from '@testing-library/react-native';
import { Tappable } from './Tappable';

test('the second tap of a double tap presses nothing that has just come up', () => {
  jest.useFakeTimers();
  const pressed: string[] = [];
  render(
    <>
      <Tappable aria-label="add" onPress={() => pressed.push('add')} />
      <Tappable aria-label="pay" onPress={() => pressed.push('pay')} />
    </>,
  );
  const tap = (after: number, name: string, pageX?: number) => {
    jest.advanceTimersByTime(after);
    fireEvent.press(screen.getByRole('button', { name }), { nativeEvent: { pageX, pageY: 700 } });
    return pressed.splice(0).length;
  };
  expect([
    tap(1000, 'add', 300),
    tap(150, 'add', 300),
    tap(150, 'pay', 306),
    // Who has seen it, aims elsewhere, or has a screen reader, may press it.
    tap(300, 'pay', 306),
    tap(150, 'add', 100),
    tap(150, 'pay'),
  ]).toEqual([1, 1, 0, 1, 1, 1]);
  jest.useRealTimers();
});
