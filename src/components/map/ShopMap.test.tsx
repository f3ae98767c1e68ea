import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform, StyleSheet } from 'react-native';
import { bubbleGap } from '#/platform/mapProps';
import { windowWidth } from '#/platform/windowWidth';
import { show } from '#/testing/render';
import { ShopMap, type ShopMarker } from './ShopMap';
import { viewOf } from './ShopMapBackend';

const point = (latitude: number, longitude: number) => ({ latitude, longitude });

test.each([
  ['no points', [], 16, [22.5, 113.9], 16],
  ['one point', [point(1, 2)], 14, [22.5, 113.9], 14],
  ['two points far apart', [point(22.5, 113.9), point(22.6, 113.92)], 14, [22.55, 113.91], 12],
  ['two near ones', [point(22.5, 113.9), point(22.52, 113.9)], 14, [22.51, 113.9], 14],
  ['half a step', [point(0, 0), point(0.025, 0)], 14, [0.0125, 0], 13],
  ['a third point', [point(1, 1), point(1, 1), point(9, 9)], 14, [1, 1], 14],
] as const)('%s', (_, includePoints, scale, [latitude, longitude], zoom) => {
  expect(viewOf({ ...point(22.5, 113.9), includePoints: [...includePoints], scale })).toEqual({
    centre: { latitude, longitude },
    zoom,
  });
});

const marker = (id: number, content: string, display: 'ALWAYS' | 'BYCLICK'): ShopMarker => ({
  ...point(22.5, 113.9),
  id,
  iconPath: 'https://cdn.example/pin.png',
  callout: { content, display },
});

const map = () => screen.root.findByType('MapView' as never).props;
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

describe('callouts and taps', () => {
  const markers = [marker(7, 'Open', 'ALWAYS'), marker(0, 'Closed', 'BYCLICK')];

  test('a tap opens a callout, and a tap on the map closes it; markers without an id report no taps', async () => {
    const taps: unknown[] = [];
    await show(
      <ShopMap
        markers={markers}
        onMarkerTap={(id) => taps.push(['marker', id])}
        onCalloutTap={(id) => taps.push(['callout', id])}
      />,
    );
    expect(map().camera).toMatchObject({ center: point(22.519635, 113.942118), zoom: 16 });
    expect(screen.getByText('Open')).toBeTruthy();
    expect(screen.queryByText('Closed')).toBeNull();

    fireEvent.press(screen.getByLabelText('Closed'));
    fireEvent.press(screen.getByText('Closed'));
    fireEvent.press(screen.getByText('Open'));
    fireEvent.press(screen.getAllByLabelText('Open')[0] as never);
    expect(taps).toEqual([
      ['callout', 0],
      ['callout', 7],
      ['marker', 7],
    ]);
    act(() => map().onPress({ nativeEvent: { action: 'marker-press' } }));
    expect(screen.getByText('Open')).toBeTruthy();
    act(() => map().onPress({ nativeEvent: {} }));
    expect(screen.queryByText('Closed')).toBeNull();
  });

  test('the general map opens callouts after a second without changes', async () => {
    const drawn = await show(<ShopMap useGoogle markers={markers} />);
    expect(map()).toMatchObject({ region: { latitudeDelta: 0.01 }, maxZoomLevel: 16 });
    await pass(900);
    drawn.rerender(<ShopMap useGoogle markers={[...markers]} />);
    await pass(900);
    expect(screen.queryByText('Open')).toBeNull();
    await pass(100);
    expect(screen.getByText('Open')).toBeTruthy();
  });
});

test('a shop without coordinates has no marker, and isn’t the centre', async () => {
  const nowhere = point(Number.NaN, Number.NaN);
  const markers = [{ ...marker(7, 'Nowhere', 'ALWAYS'), ...nowhere }, marker(8, 'Bund', 'ALWAYS')];
  await show(<ShopMap {...nowhere} markers={markers} />);
  expect(map().camera.center).toEqual(point(22.519635, 113.942118));
  expect([screen.queryByText('Nowhere'), screen.queryByText('Bund')]).toEqual([
    null,
    expect.anything(),
  ]);
});

test('iPhones always use the general map', async () => {
  const phone = jest.replaceProperty(Platform, 'OS', 'ios');
  await show(<ShopMap />);
  phone.restore();
  expect(map().region).toMatchObject(point(22.519635, 113.942118));
});

test.each([14, 18])('an iPhone opens a close map at zoom %i', async (scale) => {
  await show(<ShopMap useGoogle isClose scale={scale} />);
  const { region, maxZoomLevel } = map();
  // Apple's map counts its levels by tiles of 512 points, all others by tiles of 256.
  const level = Math.log2((360 * windowWidth()) / (512 * region.longitudeDelta));
  expect(Math.min(level, maxZoomLevel) + 1).toBeCloseTo(scale);
});

test.each([
  ['above', true],
  ['below', false],
])('an iPhone’s bubble leaves the pin %s it free', async (_, isBelow) => {
  const callout = { content: 'Open', display: 'ALWAYS', isBelow } as const;
  await show(<ShopMap markers={[{ ...marker(7, '', 'ALWAYS'), callout }]} />);
  const [pin = {}, bubble = {}] = screen.getAllByLabelText('Open').map(({ props }) => props);
  // The bubble is as large as the first view in it that the phone doesn't leave out.
  const { collapsable, style } = bubble.children.props;
  expect(collapsable).toBe(false);
  const half = StyleSheet.flatten(style).height / 2;
  const { y } = bubble.centerOffset;
  const pinTop = 2 * pin.centerOffset.y;
  expect(isBelow ? y - half : pinTop - (y + half)).toBe(bubbleGap);
});
