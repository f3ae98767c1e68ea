import { act, fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Linking, Platform } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { settings } from '#/config/settings';
import { on } from '#/framework/pageResults';
import * as links from '#/platform/links';
import { ticketFor } from '#/store/payment/gateway';
import { showPage } from '#/testing/render';
import { settled } from '#/testing/setup';
import { press } from '#/testing/steps';
import AllPayPage from '../card/all_pay';
import WebViewPage from '.';

/** Android's web view, of which only the native part is simulated. */
const mockDecide = jest.fn();
jest.mock('react-native-webview', () => {
  const { TurboModuleRegistry } = require('react-native');
  const shouldStartLoadWithLockIdentifier = (...told: unknown[]) => mockDecide(...told);
  const module = { shouldStartLoadWithLockIdentifier, getConstants: () => ({}) };
  jest.spyOn(TurboModuleRegistry, 'getEnforcing').mockReturnValue(module);
  return { WebView: require('react-native-webview/lib/WebView.android').default };
});

const view = () => screen.UNSAFE_getByType('RNCWebView' as never);
const tell = (event: string, nativeEvent: object) =>
  act(async () => {
    fireEvent(view(), event, { nativeEvent, persist: () => {}, isDefaultPrevented: () => false });
    await settled();
  });
/** Android reports a failed page as loaded first. */
async function fail(url: string) {
  await tell('loadingFinish', { url, loading: false });
  await tell('loadingError', { url, code: -2, description: 'net::ERR_INTERNET_DISCONNECTED' });
}

const site = 'https://site.example/';

test('a page that can’t be loaded can be tried again, also one to which another has led', async () => {
  await showPage(new WebViewPage({ url: site }));
  for (const [failed, next] of [
    [site, site],
    [`${site}news`, `${site}news`],
    // Phones refuse pages without encryption.
    ['http://site.example/old', `${site}old`],
  ] as const) {
    await fail(failed);
    expect(screen.queryByText(/Error/)).toBeNull();
    await press('Reload');
    expect(view().props.newSource).toEqual({ uri: next });
  }
});

test('on iPhones, a link that fails is tried again, not the page that contains it', async () => {
  await showPage(new WebViewPage({ url: site }));
  jest.replaceProperty(Platform, 'OS', 'ios');
  const request = { url: 'http://site.example/old', isTopFrame: true, lockIdentifier: 1 };
  await tell('shouldStartLoadWithRequest', request);
  // iPhones report the page that is still there.
  await tell('loadingError', { url: site, code: -1022 });
  await press('Reload');
  expect(view().props.newSource).toEqual({ uri: `${site}old` });
});

test.each([
  ['http://site.example/?a=http:', 'https://site.example/?a=http:'],
  [' //site.example/a//b\n', 'https://site.example/a//b'],
  // Only an address that was encoded as a whole is decoded.
  ['https%3A%2F%2Fsite.example%2F%3Fa%3D1%26b%3D%2526', 'https://site.example/?a=1&b=%26'],
  ['https://site.example/?a=https%3A%2F%2Fb', 'https://site.example/?a=https%3A%2F%2Fb'],
  [`${settings.webSite}/a`, `${settings.webSite}/a`],
])('%s opens as %s', async (url, expected) => {
  await showPage(new WebViewPage({ url }));
  expect(view().props.newSource).toEqual({ uri: expected });
});

test('links of a page open in it, and those to other apps outside', async () => {
  // Android denies every app that the build doesn't name.
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(false);
  const opened = jest.spyOn(links, 'openOutside').mockRejectedValue(new Error('No such app'));
  await showPage(new WebViewPage({ url: site }));
  expect(view().props.setSupportMultipleWindows).toBe(false);
  // Android can’t read a name such as "normal".
  expect(view().props.decelerationRate).toBeCloseTo(1);
  for (const [url, isLoaded, outside] of [
    ['https://elsewhere.example/', true],
    ['about:blank', true],
    ['tel:4008888888', false, 'tel:4008888888'],
    ['bank://pay?id=1', false, 'bank://pay?id=1'],
    ['intent://pay?id=1#Intent;package=a.b;scheme=bank;end', false, 'bank://pay?id=1'],
    ['intent:///data/a#Intent;scheme=file;end', false],
    ['file:///data/a', false],
    ['content://a/b', false],
  ] as const) {
    opened.mockClear();
    await tell('shouldStartLoadWithRequest', { url, lockIdentifier: 1 });
    expect([url, mockDecide.mock.lastCall]).toEqual([url, [isLoaded, 1]]);
    expect(opened.mock.calls).toEqual(outside ? [[outside]] : []);
    // Android does one after the other, and doesn't wait long for the answer.
    const [answered] = mockDecide.mock.invocationCallOrder.slice(-1);
    for (const left of opened.mock.invocationCallOrder) expect(answered).toBeLessThan(left);
  }
});

test('a card page is tried again only before a card was entered, then the server is asked', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const ends: number[] = [];
  const listener = on('ALL_PAY', (end) => ends.push(end));
  const payUrl = `${settings.allPayUrl}?tn=1`;
  const page = new AllPayPage({ ticket: ticketFor({ payUrl }) });
  const goBack = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  await showPage(page);
  // Impatient customers tap where there is nothing yet.
  fireEvent(view(), 'touchStart');
  await fail(payUrl);
  await press('Reload');
  expect([view().props.newSource, ends]).toEqual([{ uri: payUrl }, []]);

  await tell('loadingStart', { url: payUrl, loading: true });
  fireEvent(view(), 'touchStart');
  await fail(`${settings.allPayUrl}/result`);
  expect(screen.getByText(/check whether you have already paid/)).toBeOnTheScreen();
  expect(ends).toEqual([3]);
  await press('Reload');
  expect(goBack).toHaveBeenCalledTimes(1);
  expect(screen.UNSAFE_queryByType('RNCWebView' as never)).toBeNull();
  listener.remove();
});

test('a page that the phone has ended meanwhile is loaded again, but not one for cards', async () => {
  const end = () => tell('renderProcessGone', { didCrash: false });
  const shown = await showPage(new WebViewPage({ url: site }));
  const ended = view();
  await end();
  expect(view() === ended).toBe(false);
  expect(view().props.newSource).toEqual({ uri: site });
  // The phone has too little memory for this page.
  await end();
  await press('Reload');
  expect(view().props.newSource).toEqual({ uri: site });
  shown.unmount();

  const ends: number[] = [];
  const listener = on('ALL_PAY', (end) => ends.push(end));
  const payUrl = `${settings.allPayUrl}?tn=1`;
  await showPage(new AllPayPage({ ticket: ticketFor({ payUrl }) }));
  await tell('loadingStart', { url: payUrl, loading: true });
  fireEvent(view(), 'touchStart');
  await end();
  expect(screen.getByText(/check whether you have already paid/)).toBeOnTheScreen();
  expect(ends).toEqual([3]);
  listener.remove();
});

test.each([
  ['android', 'no page', false, '', []],
  ['android', 'a page', true, '', [3]],
  ['ios', 'no page', true, '', []],
  ['ios', 'a page', true, settings.allPayUrl, [3]],
] as const)('with a screen reader on %s, a card needs %s to be entered', async (...row) => {
  const [os, , hasStarted, left, expected] = row;
  jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true);
  const ends: number[] = [];
  const listener = on('ALL_PAY', (end) => ends.push(end));
  const payUrl = `${settings.allPayUrl}?tn=1`;
  await showPage(new AllPayPage({ ticket: ticketFor({ payUrl }) }));
  jest.replaceProperty(Platform, 'OS', os);
  // Android reports the start of a page that is there, iPhones that of a request.
  if (hasStarted) await tell('loadingStart', { url: payUrl, loading: true });
  // iPhones report the address of the page that is still there.
  if (os === 'ios') await tell('loadingError', { url: left, code: -1009 });
  else await fail(payUrl);
  expect(ends).toEqual(expected);
  listener.remove();
});
