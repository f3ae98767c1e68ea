import { fireEvent, render, screen } from '@testing-library/react-native';
import { ActivityIndicator, Image } from 'react-native';
import { pass } from '#/testing/steps';
import { MenuLoadingView } from './StateViews';

test('the menu isn’t blank while the server’s loading picture replaces the app’s own', async () => {
  render(<MenuLoadingView loading />);
  const arrive = () => {
    const source = { width: 1, height: 1 };
    fireEvent(screen.UNSAFE_getByType(Image), 'load', { nativeEvent: { source } });
  };
  const isTurning = () => screen.UNSAFE_queryByType(ActivityIndicator) !== null;
  arrive();
  await pass(0);
  await pass(500);
  const meanwhile = isTurning();
  arrive();
  expect([meanwhile, isTurning()]).toEqual([true, false]);
});
