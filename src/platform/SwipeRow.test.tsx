import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { drag } from '#/testing/drag';
import { SwipeRow } from './SwipeRow';

const deleted: string[] = [];

function List() {
  const [open, setOpen] = useState<string>();
  return ['tea', 'milk', 'locked'].map((name) => (
    <SwipeRow
      key={name}
      open={open === name}
      onChange={(opens) => setOpen(opens ? name : undefined)}
      disabled={name === 'locked'}
      buttons={[{ text: `Delete ${name}`, onPress: () => deleted.push(name) }]}
    >
      <Text>{name}</Text>
    </SwipeRow>
  ));
}

const swipe = (name: string, dx: number, dy = 0) => {
  drag(screen.getByText(name), dx, dy);
  act(() => jest.advanceTimersByTime(1000));
};
/** Texts of the visible delete buttons. */
const buttons = () => screen.queryAllByText(/Delete/).map(({ props }) => props.children);

test('a swipe to the left opens one row at a time; back, a tap or another row closes it', () => {
  render(<List />);
  swipe('tea', -9);
  swipe('tea', -40, 60);
  swipe('tea', 40);
  swipe('locked', -60);
  expect(buttons()).toEqual([]);
  swipe('tea', -10);
  expect(buttons()).toEqual(['Delete tea']);
  swipe('milk', -60);
  expect(buttons()).toEqual(['Delete milk']);
  fireEvent.press(screen.getByText('Delete milk'));
  expect([deleted, buttons()]).toEqual([['milk'], ['Delete milk']]);
  swipe('milk', 30);
  expect(buttons()).toEqual([]);
  swipe('tea', -60);
  fireEvent(screen.getByText('tea'), 'touchEnd');
  expect(buttons()).toEqual([]);
});
