import { act, render, screen, within } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BagLayer } from '#/components/bag/BagLayer';
import { AppStack } from '#/framework/AppStack';
import { Page, type PageClass } from '#/framework/page';
import { setUpApp } from '#/framework/setup';
import { reLaunch } from '#/framework/stack';
import { tabBarHeight } from '#/framework/tabBarState';
import { settled } from '#/testing/setup';
import { smallApp } from '#/testing/smallApp';
import { MenuSearch } from './index/_menu/search/MenuSearch';
import { MapAddressSearch } from './index/settlement/select_address/_index/MapAddressSearch';
import { PlaceChoice } from './index/settlement/select_address/_index/PlaceChoice';
import { SearchShopModal } from './index/store/choose_shop/_index/SearchShopModal';

// Height of Android's bar with three buttons.
const phoneBar = 48;
jest.mocked(useSafeAreaInsets).mockReturnValue({ top: 24, right: 0, bottom: phoneBar, left: 0 });

const page = (draw: () => ReactNode) => async () => ({
  default: class extends Page {
    static override settings = { disableScroll: true };
    render = draw;
  } as PageClass,
});

const nothing = () => {};
const places = new PlaceChoice(() => true, nothing);
places.showKeywordSearch(true);
const bag = page(() => (
  <BagLayer name="Bag" onClose={nothing}>
    <Text>Drinks</Text>
  </BagLayer>
));
const pages = {
  tab: bag,
  goods: bag,
  menuSearch: page(() => (
    <MenuSearch products={[]} onProductPositioning={nothing} handleToggleSearch={nothing} />
  )),
  placeSearch: page(() => <MapAddressSearch choice={places} />),
  shopSearch: page(() => <SearchShopModal visible />),
};
setUpApp(smallApp(pages, ['tab']));

test.each([
  // The tab bar is above the phone's bar.
  ['tab', tabBarHeight + phoneBar],
  ['goods', phoneBar],
  ['menuSearch', phoneBar],
  ['placeSearch', phoneBar],
  ['shopSearch', phoneBar],
])('overlays of "%s" end above the phone’s own bar', async (path, room) => {
  render(<AppStack />);
  await act(() => reLaunch(`/${path}`));
  await act(settled);
  const [layer] = screen.UNSAFE_getAllByProps({ role: 'dialog' });
  const styles = within(layer as never)
    .UNSAFE_getAllByType(View)
    .map(({ props }) => StyleSheet.flatten(props.style) ?? {});
  const margins = styles.map(({ marginBottom }) => Number(marginBottom ?? 0));
  const rooms = styles.filter(({ height }) => height === phoneBar).length * phoneBar;
  expect(Math.max(...margins) + rooms).toBe(room);
});
