import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Text, type ViewProps } from 'react-native';
import { Picker } from '#/kit/DatePicker';
import { show } from '#/testing/render';
import { Layer, Layers } from './Layer';

const texts = { name: 'Sizes', cancelText: 'Cancel', confirmText: 'OK' };

test('screen readers are led into a sheet, and back to what opened it', async () => {
  /** Phones find only what they have drawn already, and what has a native view. */
  let isDrawn = true;
  const led: unknown[] = [];
  jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockImplementation((element) => {
    const { isGone, props } = element as unknown as { isGone?: boolean; props: ViewProps };
    led.push(isDrawn && !isGone && props.collapsable === false && props['aria-label']);
  });
  const tap = (name: string, isGone: boolean) => {
    const props = { collapsable: false, 'aria-label': name };
    const currentTarget = { isGone, isConnected: !isGone, props };
    isDrawn = false;
    fireEvent.press(screen.getByRole('button', { name }), { currentTarget });
    isDrawn = true;
    act(() => jest.advanceTimersByTime(400));
  };
  await show(
    <Picker {...texts} data={[{ value: 1, label: 'Large' }]} onChange={() => {}}>
      <Text>Choose</Text>
    </Picker>,
  );
  tap('Choose', false);
  tap('Cancel', true);
  // Its button was in a sheet that this one has replaced.
  tap('Choose', true);
  tap('Cancel', true);
  expect(led).toEqual(['Sizes', 'Choose', 'Sizes', 'Choose']);
});

test('screen readers are led into a sheet again when its page comes back into view', () => {
  const lead = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockClear();
  const { rerender } = render(<Layers />);
  const led = [true, false, true].map((isShown) => {
    rerender(
      <Layers>
        <Layer name="Terms" isShown={isShown} />
      </Layers>,
    );
    act(() => jest.advanceTimersByTime(400));
    return lead.mock.calls.length;
  });
  expect(led).toEqual([1, 1, 2]);
});

test('screen readers are led back into a sheet when a question that opened above it by itself closes', () => {
  const led: unknown[] = [];
  jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockImplementation((element) => {
    led.push((element as unknown as { props: ViewProps }).props['aria-label']);
    Object.assign(element, { isConnected: true });
  });
  const { rerender } = render(<Layers />);
  for (const names of [['Sheet'], ['Sheet', 'Question'], ['Sheet']]) {
    rerender(
      <Layers>
        {names.map((name) => (
          <Layer key={name} name={name} />
        ))}
      </Layers>,
    );
    act(() => jest.advanceTimersByTime(400));
  }
  expect(led).toEqual(['Sheet', 'Question', 'Sheet']);
});

test('the pages stay on the window when a sheet opens', () => {
  render(<Layers />);
  // Otherwise phones leave out the view around the pages until then, and move them into it.
  expect(screen.root.props.collapsable).toBe(false);
});
