import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Platform } from 'react-native';
import { hideToast } from '#/framework/feedbackState';
import { NativeLauncher } from '#/platform/nativeLauncher';
import { type PhoneEvents, phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { showPage } from '#/testing/render';
import { settled } from '#/testing/setup';
import MapViewPage from './index';

const baidu = 'com.baidu.BaiduMap';
const gaode = 'com.autonavi.minimap';
const google = 'com.google.android.apps.maps';

const place = { latitude: '22.5178', longitude: '113.9392', name: 'A & B #1', address: '88 Road' };
const center = { latitude: 22.5178, longitude: 113.9392 };
const defaultPoint = { latitude: 22.519635, longitude: 113.942118 };

let outside: PhoneEvents['outside'][];
let listening: { remove: () => void };
beforeEach(() => {
  outside = [];
  listening = phone.on('outside', (event) => outside.push(event));
});
afterEach(() => {
  listening.remove();
  phone.reset();
  hideToast();
  jest.restoreAllMocks();
});

const open = (params: ConstructorParameters<typeof MapViewPage>[0]) =>
  showPage(new MapViewPage(params), 'en-US');
const button = (name: string) => screen.getByRole('button', { name });
const press = async (name: string) => {
  fireEvent.press(name === 'Close' ? screen.getByLabelText(name) : button(name));
  await act(settled);
};
const map = () => screen.root.findByType('MapView' as never).props;

test('the place is shown on the map and below it', async () => {
  await open(place);
  expect(map().camera.center).toEqual(center);
  expect(screen.getAllByText('A & B #1')).toHaveLength(1);
  fireEvent.press(screen.getByLabelText('A & B #1'));
  expect(screen.getAllByText('A & B #1')).toHaveLength(2);
  expect(screen.getByText('88 Road')).toBeOnTheScreen();
});

test.each([
  ['nothing', {}],
  ['an empty text', { latitude: '', longitude: '113.9' }],
  ['zero', { latitude: '0', longitude: '113.9' }],
  ['no number', { latitude: 'x', longitude: '113.9' }],
])('a link with %s shows the default place', async (_, params) => {
  phone.set({ apps: [google] });
  await open({ ...params, name: 'Nowhere' });
  expect(map().camera.center).toEqual(defaultPoint);
  expect(screen.queryByLabelText('Nowhere')).toBeNull();
  await press('Go');
  await press('Google Map');
  expect(outside).toEqual([
    { what: 'Navigation in Google Maps', details: '22.519635, 113.942118' },
  ]);
});

test('a link replaces the place; a shop in Singapore uses the general map', async () => {
  const { shoppingBagStore } = stores;
  runInAction(() => {
    shoppingBagStore.shop = { id: 81, country_code: '702' };
  });
  const page = new MapViewPage(place);
  await showPage(page, 'en-US');
  page.params = { latitude: '1.3', longitude: '103.8', name: 'Orchard' };
  act(() => page.componentDidShow());
  expect(map().region).toMatchObject({ latitude: 1.3, longitude: 103.8 });
  expect(screen.getByLabelText('Orchard')).toBeTruthy();
  screen.unmount();
  runInAction(() => {
    shoppingBagStore.shop = {};
  });
});

test('no navigation app is found, or the search fails', async () => {
  await open(place);
  await press('Go');
  expect(screen.getByText('No map app found')).toBeOnTheScreen();

  phone.set({ apps: [baidu, gaode, google] });
  jest
    .spyOn(NativeLauncher, 'checkAndroidAppInstalled')
    .mockResolvedValueOnce(true)
    .mockRejectedValueOnce(new Error());
  await press('Go');
  expect(screen.getByRole('button', { name: 'Baidu Maps' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Google Map' })).toBeNull();
});

test('the chooser opens again after it was dismissed, and after a choice', async () => {
  phone.set({ apps: [gaode] });
  await open(place);
  for (const leave of ['Close', 'Close', 'Amap', 'Amap']) {
    await press('Go');
    await press(leave);
    expect(screen.queryByRole('button', { name: 'Amap' })).toBeNull();
  }
  expect(outside).toHaveLength(2);
});

test.each([
  [
    'Baidu Maps',
    'baidumap://map/direction?origin={{My location}&destination=latlng:22.5178,113.9392|name=Destination&mode=driving&coord_type=gcj02',
  ],
  [
    'Apple Maps',
    'iosamap://navi?sourceApplication=zolvea&backScheme=com.zolvea.marnivex&lat=22.5178&lon=113.9392&dev=0&style=2',
  ],
  [
    'Google Map',
    'comgooglemaps://?x-source=zolvea&x-success=com.zolvea.marnivex&saddr=&daddr=22.5178,113.9392&directionsmode=driving',
  ],
])('an iPhone opens %s by its link', async (name, link) => {
  phone.set({ apps: [baidu, gaode, google] });
  await open(place);
  jest.replaceProperty(Platform, 'OS', 'ios');
  await press('Go');
  await press(name);
  expect(outside).toEqual([{ what: 'Opened app', details: link }]);
});
