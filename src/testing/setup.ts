import { Dimensions } from 'react-native';
import { bindSession, type Session, session } from '#/adapter/session';
import { actions, pauses, questions } from '#/api/turns';
import { feedbackState } from '#/framework/feedbackState';
import { spread } from '#/framework/reconnect';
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
jest.mock('@expo/dom-webview', () => ({ WebView: 'DomWebView' }));

jest.mock('react-native-maps', () => ({
  __esModule: true,
  default: 'MapView',
  Marker: 'Marker',
  UrlTile: 'UrlTile',
}));

// The preset replaces pictures. React Native's own decide at which ones screen readers stop.
jest.unmock('react-native/Libraries/Image/Image');

// Tests don't lay pages out.
jest.mock('#/platform/sight', () => ({ isInSight: jest.fn(() => true) }));

// Tests don't load pictures.
jest.mock('#/adapter/pictureSize', () => ({ proportionOf: async () => 0.625 }));
jest.mock('#/platform/browserPicture', () => ({
  drawAnew: async (address: string) => (await fetch(address)).arrayBuffer(),
}));

/** Only ends tests that hang. Loading the whole app takes long on a busy machine. */
jest.setTimeout(5 * 60_000);

/** What `showPage` has shown in the current test. */
export const shownPages: { dispose: () => void }[] = [];

let server: StandIn;

/** The stand-in server of the current test. Each test gets a new one. */
export const standIn = () => server;

/** Waits until pending requests, storage and page downloads are done. The clock stands still. */
export async function settled() {
  for (let turn = 0; turn < 50; turn += 1) {
    // Timers without a delay.
    jest.advanceTimersByTime(0);
    await new Promise(jest.requireActual('node:timers').setImmediate);
  }
}

// Tests try again at once.
Object.assign(pauses, { question: 0, action: 0 });
spread.ms = 0;

// The preset's phone doubles the text size.
Dimensions.set({ window: { ...Dimensions.get('window'), fontScale: 1 } });

// The stores load with the first use of the session, so that they get the mocks of the test.
bindSession(
  new Proxy({} as Session, {
    get(_, field: keyof Session) {
      jest.requireActual('#/app/session');
      return session()[field];
    },
  }),
);

/** Connects the phone to the stand-in server, without any of the disturbances below. */
export function connect() {
  globalThis.fetch = async (url, init) => {
    const response = await server.fetch(new Request(url as string, init));
    if (response.type === 'error') throw new TypeError('Network request failed');
    return response;
  };
}

beforeEach(() => {
  // Pages that listen to a store would respond in this test, too.
  for (const page of shownPages.splice(0)) page.dispose();
  // Resets the clock and removes the timers of the last test.
  jest.useFakeTimers();
  // The last test may have ended while the customer was in another app, or with a toast.
  forgetOverlays();
  feedbackState.clear();
  questions.clear();
  actions.clear();
  // biome-ignore lint/suspicious/noConsole: a test whose order is refused fails later, and doesn't say why.
  server = createServer((line) => console.info(line));
  connect();
});

/** Lets the server handle requests to `path`, but drops the response as a broken connection would. */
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

/**
 * Lets the server handle the next request to `path` twice, as if its connection had broken and the browser had sent it
 * again. The app gets the second response.
 */
export function handleTwice(path: string) {
  const ask = globalThis.fetch;
  globalThis.fetch = async (url, init) => {
    if (!String(url).includes(path)) return ask(url, init);
    globalThis.fetch = ask;
    await ask(url, init);
    return ask(url, init);
  };
}

/** Delays only the next response, or the one with this number. The server handles the request at once. */
export function delayAnswerOf(path: string, ms: number, number = 1) {
  const ask = globalThis.fetch;
  let time = 0;
  globalThis.fetch = async (url, init) => {
    time += Number(String(url).includes(path));
    const isDelayed = String(url).includes(path) && time === number;
    if (isDelayed) globalThis.fetch = ask;
    const answer = await ask(url, init);
    if (isDelayed) await new Promise((resolve) => setTimeout(resolve, ms));
    return answer;
  };
}

/** Changes the window's width, as when a phone is unfolded or a tablet is turned, or its text size. */
export function resizeWindow(width: number, fontScale = 1) {
  const [window, screen] = [Dimensions.get('window'), Dimensions.get('screen')];
  Dimensions.set({ window: { ...window, width, fontScale }, screen });
}
