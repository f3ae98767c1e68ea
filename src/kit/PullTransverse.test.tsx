import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import { Text } from 'react-native';
import { drag } from '#/testing/drag';
import { show } from '#/testing/render';
import { PullTransverse } from './PullTransverse';

const deleted = jest.fn();
beforeEach(() => {
  deleted.mockClear();
});

const row = (text: string, unUse = false) => (
  <PullTransverse uniqueValue={7} onDelete={deleted} unUse={unUse}>
    <Text>{text}</Text>
  </PullTransverse>
);
const button = () => screen.queryByRole('button', { name: 'Delete' });

test.each([
  ['9 points to the left', -9, 0, false, false],
  ['10 points to the left', -10, 0, false, true],
  ['mostly downwards', -40, 60, false, false],
  ['to the right', 40, 0, false, false],
  ['where nothing can be deleted', -60, 0, true, false],
])('a swipe %s', async (_, dx, dy, unUse, opens) => {
  await show(row('one', unUse));
  drag(screen.getByText('one'), dx, dy);
  expect(!!button()).toBe(opens);
});

test('the button reports its row, which stays open until its list rerenders', async () => {
  const { rerender } = await show(row('one'));
  drag(screen.getByText('one'), -60);
  fireEvent.press(button() as NonNullable<ReturnType<typeof button>>);
  expect(deleted).toHaveBeenCalledWith(7);
  expect(button()).toBeOnTheScreen();
  await act(async () => rerender(row('two')));
  expect(button()).toBeNull();
});
