import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { settled } from '#/testing/setup';
import { pass } from '#/testing/steps';
import type { MapProps } from './mapProps';

// Development builds load these pages from this server.
jest.mock('react-native/Libraries/Core/Devtools/getDevServer', () => ({
  default: () => ({ url: 'http://localhost:8081/' }),
}));

const { MapView } = jest.requireActual('./MapView.android.tsx');
const { PdfView } = jest.requireActual('./PdfView.tsx');

/** On Android, the one of `react-native-webview` gives its page the properties too late. */
const earlyView = 'DomWebView' as never;

test('on Android a web view draws the map and reports taps', async () => {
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

  const page = screen.root.findByType(earlyView);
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

  // Android can't load anything in a view whose page it has ended.
  const view = () => screen.root.findByType(earlyView);
  fireEvent(view(), 'renderProcessGone');
  const second = view();
  expect(second === page).toBe(false);
  // The phone may be short of memory for a while.
  fireEvent(second, 'renderProcessGone');
  await pass(20_000);
  expect(view() === second).toBe(true);
  await pass(10_000);
  expect(view() === second).toBe(false);
});

/** Of the phone's file reader only what reads a whole file at once. */
class PhoneFileReader {
  result = '';
  onload = () => {};
  async readAsDataURL(file: Blob) {
    this.result = `data:;base64,${Buffer.from(await file.arrayBuffer()).toString('base64')}`;
    this.onload();
  }
}

test.each([
  ['android', earlyView],
  ['ios', 'WebView' as never],
] as const)('a web view draws documents: %s', async (name, view) => {
  jest.replaceProperty(Platform, 'OS', name);
  Object.assign(globalThis, { FileReader: PhoneFileReader });
  globalThis.fetch = async () => new Response('Tea');
  render(<PdfView uri="https://cdn.example/rules.pdf" />);
  await act(settled);
  const page = screen.root.findByType(view);
  expect(page.props.injectedJavaScriptObject.initialProps.props).toEqual({ data: btoa('Tea') });
});
