import { fireEvent, render, screen } from '@testing-library/react-native';
import type { MapProps } from './mapProps';

// Development builds load the map's page from this server.
jest.mock('react-native/Libraries/Core/Devtools/getDevServer', () => ({
  default: () => ({ url: 'http://localhost:8081/' }),
}));

const { MapView } = jest.requireActual('./MapView.android.tsx');

test('on Android a web view draws the map and reports taps', () => {
  const place = { latitude: 22.5, longitude: 113.9 };
  const shown = {
    centre: place,
    zoom: 16,
    tiles: 'https://map.example/{z}/{x}/{y}.png',
    pins: [{ ...place, key: 'shop', icon: 'https://cdn.example/pin.png', width: 30, height: 35 }],
  };
  const taps: unknown[] = [];
  const props: MapProps = {
    ...shown,
    onPinTap: (key) => taps.push(['pin', key]),
    onBubbleTap: (key) => taps.push(['bubble', key]),
    onMapTap: () => taps.push(['map']),
  };
  render(<MapView {...props} />);

  const page = screen.root.findByType('WebView' as never);
  expect(page.props.injectedJavaScriptObject.initialProps.props).toEqual(shown);

  const tell = (actionId: string, ...args: string[]) =>
    fireEvent(page, 'message', {
      nativeEvent: {
        data: JSON.stringify({ type: '$$native_action', data: { uid: '1', actionId, args } }),
      },
    });
  tell('onPinTap', 'shop');
  tell('onBubbleTap', 'shop');
  tell('onMapTap');
  expect(taps).toEqual([['pin', 'shop'], ['bubble', 'shop'], ['map']]);
});
