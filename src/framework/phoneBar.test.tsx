import { act, render, screen, waitFor, within } from '@testing-library/react-native';
import { type ReactNode, useState } from 'react';
import {
  AccessibilityInfo,
  Keyboard,
  Platform,
  StyleSheet,
  Text,
  View,
  type ViewProps,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Foot } from '#/kit/Foot';
import { Sheet } from '#/kit/Sheet';
import { openOverlay } from '#/platform/overlay';
import { windowWidth } from '#/platform/windowWidth';
import { resizeWindow } from '#/testing/setup';
import { smallApp } from '#/testing/smallApp';
import { AppStack } from './AppStack';
import { showToast } from './feedbackState';
import { PageScroll } from './PageScroll';
import { Page, type PageClass } from './page';
import { setUpApp } from './setup';
import { useHiddenTabBar } from './shown';
import { navigateTo, reLaunch } from './stack';

// Height of Android's bar with three buttons.
const phoneBar = 48;
jest.mocked(useSafeAreaInsets).mockReturnValue({ top: 24, right: 0, bottom: phoneBar, left: 0 });

const page = (draw: () => ReactNode) => async () => ({
  default: class extends Page {
    static override settings = { disableScroll: true };
    render = draw;
  } as PageClass,
});

const foot = (
  <Foot>
    <Text>Pay</Text>
  </Foot>
);

const Widened = () => {
  useHiddenTabBar();
  return foot;
};

const sheet = () => (
  <Sheet title="Sheet" onClose={() => {}}>
    <Text>In the sheet</Text>
  </Sheet>
);

let closeSheet = () => {};

const ClosingSheet = () => {
  const [isOpen, setIsOpen] = useState(true);
  closeSheet = () => setIsOpen(false);
  return isOpen && sheet();
};

const long = (
  <PageScroll testID="long">
    <Text>Text</Text>
  </PageScroll>
);

const pages = {
  tab: page(() => foot),
  longTab: page(() => long),
  long: page(() => long),
  longWithFoot: page(() => (
    <>
      {long}
      {foot}
    </>
  )),
  // The hidden tab bar keeps the height of the phone's bar.
  widened: page(() => <Widened />),
  plain: page(() => <Text>Text</Text>),
  foot: page(() => foot),
  sheet: page(() => <ClosingSheet />),
};
setUpApp(smallApp(pages, ['tab', 'widened', 'longTab']));

/** Number of views as high as the phone's bar. */
const rooms = () =>
  screen
    .UNSAFE_queryAllByType(View)
    .filter(({ props }) => StyleSheet.flatten(props.style)?.height === phoneBar).length;

test.each([
  ['tab', 0],
  ['widened', 0],
  ['plain', 1],
  ['foot', 1],
  // One in the sheet, one below its page.
  ['sheet', 2],
])('the phone’s own bar covers nothing of "%s"', async (path, count) => {
  render(<AppStack />);
  await act(async () => {});
  const before = rooms();
  await act(() => reLaunch(`/${path}`));
  await act(async () => {});
  expect(before).toBe(0);
  expect(rooms()).toBe(count);
});

test.each([
  ['long', 1, 1],
  // The bar at its foot ends above the phone's.
  ['longWithFoot', 1, 0],
  ['longTab', 0, 0],
])(
  'the content of "%s" runs on beneath the phone’s bar, unless another bar is there',
  async (path, all, inside) => {
    render(<AppStack />);
    await act(() => reLaunch(`/${path}`));
    await act(async () => {});
    const isRoom = ({ props }: { props: ViewProps }) =>
      StyleSheet.flatten(props.style)?.height === phoneBar;
    const content = within(screen.getByTestId('long')).UNSAFE_queryAllByType(View).filter(isRoom);
    expect([rooms(), content.length]).toEqual([all, inside]);
  },
);

test('a hidden tab bar keeps the height of the phone’s bar', async () => {
  render(<AppStack />);
  await act(() => reLaunch('/widened'));
  await act(async () => {});
  await waitFor(() => {
    const bar = screen.UNSAFE_getAllByProps({ role: 'tablist' }).at(-1);
    expect(StyleSheet.flatten(bar?.props.style)).toMatchObject({ height: phoneBar });
  });
});

test('a sheet over all pages ends above the phone’s bar, too', async () => {
  render(<AppStack />);
  await act(() => reLaunch('/plain'));
  await act(async () => void openOverlay(sheet, { cancelled: undefined }));
  expect(rooms()).toBe(2);
});

test('opening a sheet closes the keyboard, once, and so does closing it, unless another page is in view', async () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  render(<AppStack />);
  await act(() => reLaunch('/plain'));
  expect(dismiss).not.toHaveBeenCalled();
  await act(() => reLaunch('/sheet'));
  await act(async () => {});
  await act(() => resizeWindow(400));
  expect(dismiss).toHaveBeenCalledTimes(1);
  await act(() => closeSheet());
  expect(dismiss).toHaveBeenCalledTimes(2);

  await act(() => reLaunch('/sheet'));
  await act(() => navigateTo('/plain'));
  dismiss.mockClear();
  await act(() => closeSheet());
  expect(dismiss).not.toHaveBeenCalled();
});

test('a sheet needs no room for the phone’s bar while the keyboard is open', async () => {
  const listen = jest.spyOn(Keyboard, 'addListener');
  const emit = (event: string) =>
    act(async () => {
      for (const [name, listener] of listen.mock.calls)
        if (name === event) listener({ endCoordinates: { height: 300 } } as never);
    });
  render(<AppStack />);
  await act(() => reLaunch('/sheet'));
  await act(async () => {});
  expect(rooms()).toBe(2);
  await emit('keyboardDidShow');
  expect(rooms()).toBe(1);
  await emit('keyboardDidHide');
  expect(rooms()).toBe(2);
});

test('a toast is read aloud, and screen readers still reach the page', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  render(<AppStack />);
  await act(() => reLaunch('/plain'));
  await act(() => showToast({ title: 'Copied' }));
  expect(say).toHaveBeenCalledWith('Copied', expect.anything());
  // Queries don't find what is hidden from screen readers.
  screen.getByText('Text');
  expect(screen.getByText('Copied')).toBeOnTheScreen();
});

test.each([
  ['the edge of a folded iPhone', 'ios', 1, 375],
  ['no bent edge of an Android phone', 'android', 0, 459],
] as const)('pages leave free %s, and are as much narrower', async (_, os, strips, width) => {
  jest.replaceProperty(Platform, 'OS', os);
  jest.mocked(useSafeAreaInsets).mockReturnValue({ top: 24, right: 84, bottom: 0, left: 0 });
  await act(() => resizeWindow(459));
  render(<AppStack />);
  await act(async () => {});
  const isBeside = ({ props }: { props: ViewProps }) =>
    StyleSheet.flatten(props.style)?.marginRight === 84;
  expect(screen.UNSAFE_queryAllByType(View).filter(isBeside)).toHaveLength(strips);
  expect(windowWidth()).toBe(width);
});
