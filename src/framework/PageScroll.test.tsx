import { act, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { PageScroll } from './PageScroll';

test.each(['succeeds', 'fails'])('the sign of a pull stays until loading %s', async (end) => {
  let finish = () => {};
  const onRefresh = jest.fn(
    () =>
      new Promise<void>((resolve, reject) => {
        finish = end === 'fails' ? reject : resolve;
      }),
  );
  render(<PageScroll onRefresh={onRefresh} />);
  const sign = () => screen.UNSAFE_getByType(ScrollView).props.refreshControl.props;
  expect(sign().refreshing).toBe(false);
  act(() => void sign().onRefresh());
  expect(onRefresh).toHaveBeenCalledTimes(1);
  expect(sign().refreshing).toBe(true);
  await act(async () => finish());
  expect(sign().refreshing).toBe(false);
});
