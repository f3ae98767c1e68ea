import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { smallApp } from '#/testing/smallApp';
import { AppStack } from './AppStack';
import { Page, type PageClass } from './page';
import { setUpApp } from './setup';
import { pagesOfAddress, showPages } from './stack';

const page = (text: string) => async () => ({
  default: class extends Page {
    render = () => <Text>{text}</Text>;
  } as PageClass,
});
setUpApp(smallApp({ home: page('Home'), list: page('List') }, ['home']));

test('going back before the app has started works once it has', async () => {
  void showPages(pagesOfAddress('/list'));
  render(<AppStack />);
  await act(async () => {});
  await act(async () => {});
  expect(screen.getByText('List')).toBeOnTheScreen();
});
