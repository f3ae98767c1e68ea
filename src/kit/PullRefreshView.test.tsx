import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, Text } from 'react-native';
import { Wheel } from '#/platform/Wheel';
import { drag } from '#/testing/drag';
import { PullRefreshView } from './PullRefreshView';

const phases = { pullText: 'pull', readyText: 'ready', refreshText: 'busy', finishText: 'done' };
const head = () => screen.getByText(/pull|ready|busy|done/, { includeHiddenElements: true });

test.each([
  { way: 'a long pull refreshes', dy: 320, refreshes: 1, taken: true },
  { way: 'a shorter one does not', dy: 300, refreshes: 0, taken: true },
  { way: 'how far is long depends on the height', dy: 185, height: 200, refreshes: 1, taken: true },
  { way: 'a swipe to the side is left to the content', dx: 330, dy: 320, taken: false },
  { way: 'so is a push upwards', dy: -320, taken: false },
  { way: 'and a tap of a restless finger', dy: 7, taken: false },
])('$way', ({ dx = 0, dy, height, refreshes = 0, taken }) => {
  const refresh = jest.fn();
  render(
    <PullRefreshView {...phases} maxPullHeight={height} onRefreshing={refresh}>
      <Text>content</Text>
    </PullRefreshView>,
  );
  expect(drag(screen.getByText('content'), dx, dy)).toBe(taken);
  expect(refresh).toHaveBeenCalledTimes(refreshes);
  expect(head()).toHaveTextContent(refreshes ? 'busy' : taken ? 'done' : 'pull');
  act(() => jest.advanceTimersByTime(3000));
  expect(head()).toHaveTextContent(taken ? 'done' : 'pull');
});

test('a drag that the content has taken leaves the page in its place', () => {
  const numbers = [1, 2, 3].map((value) => ({ value, label: `${value}` }));
  render(
    <PullRefreshView>
      <Wheel name="numbers" items={numbers} value={2} onChange={() => {}} />
    </PullRefreshView>,
  );
  drag(screen.getByText('2'), 0, 320);
  expect(screen.root).toHaveStyle({ transform: [{ translateY: 0 }] });
});

test('content that is too long for its place scrolls, and leaves pulling to the phone', async () => {
  let answer = () => {};
  const refresh = () =>
    new Promise<void>((resolve) => {
      answer = resolve;
    });
  render(
    <PullRefreshView onRefreshing={refresh}>
      <Text>content</Text>
    </PullRefreshView>,
  );
  const list = screen.UNSAFE_getByType(ScrollView);
  fireEvent(list, 'layout', { nativeEvent: { layout: { height: 600 } } });
  fireEvent(list, 'contentSizeChange', 375, 600);
  expect(list.props.scrollEnabled).toBe(false);
  fireEvent(list, 'contentSizeChange', 375, 900);
  expect(list.props.scrollEnabled).toBe(true);
  expect(drag(screen.getByText('content'), 0, 330)).toBe(false);
  const control = () => list.props.refreshControl.props;
  act(() => void control().onRefresh());
  expect(control().refreshing).toBe(true);
  await act(async () => answer());
  expect(control().refreshing).toBe(false);
});
