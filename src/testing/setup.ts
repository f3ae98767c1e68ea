import { Dimensions } from 'react-native';
import { forgetOverlays } from '#/platform/overlay';
import { createServer, type StandIn } from '../../server/server';

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));

jest.mock('react-native-maps', () => ({
  __esModule: true,
  default: 'MapView',
  Marker: 'Marker',
  UrlTile: 'UrlTile',
}));

// Nobody loads pictures here.
jest.mock('#/adapter/pictureSize', () => ({ proportionOf: async () => 0.625 }));
jest.mock('#/platform/browserPicture', () => ({
  drawAnew: async (address: string) => (await fetch(address)).arrayBuffer(),
}));

/** Ends what hangs. The first test of a file loads the whole app, which takes its time on a busy machine. */
jest.setTimeout(5 * 60_000);

let server: StandIn;

/** The stand-in server of this test, fresh for each. */
export const standIn = () => server;

/** Lets everything that is under way come to its end: calls to the server, storage, downloads of pages. */
export async function settled() {
  for (let turn = 0; turn < 50; turn += 1)
    await new Promise(jest.requireActual('node:timers').setImmediate);
}

// Texts have their usual size; the phone of the preset doubles them.
Dimensions.set({ window: { ...Dimensions.get('window'), fontScale: 1 } });

beforeEach(() => {
  // Whom the last test left in another app.
  forgetOverlays();
  server = createServer();
  globalThis.fetch = async (url, init) => {
    const response = await server.fetch(new Request(url as string, init));
    if (response.type === 'error') throw new TypeError('Network request failed');
    return response;
  };
});

/** The server does what it is asked, but its answer never arrives. */
export function loseAnswerOf(path: string, times = 1) {
  const ask = globalThis.fetch;
  let left = times;
  globalThis.fetch = async (url, init) => {
    const answer = await ask(url, init);
    if (!String(url).includes(path)) return answer;
    left -= 1;
    if (!left) globalThis.fetch = ask;
    throw new TypeError('Network request failed');
  };
}

/** The phone is folded or unfolded, a tablet turned. */
export function resizeWindow(width: number) {
  const [window, screen] = [Dimensions.get('window'), Dimensions.get('screen')];
  Dimensions.set({ window: { ...window, width }, screen });
}
