import { render, screen } from '@testing-library/react-native';
import { createElement } from 'react';
import { Linking, Platform } from 'react-native';
import { settings } from '#/config/settings';
import { appUpdate } from './appUpdate';
import { startBrowserPhone } from './browserPhone';
import { payByAllPay, wirecardPay } from './cardPayments';
import { crossBorderWallet } from './crossBorderWallet';
import { elepay } from './elepay';
import { Overlays } from './overlay';
import { phone } from './phone';
import { isChatBuiltIn } from './serviceChat';
import { zolveaShare } from './share';
import { invoicePlugin, miniProgramLauncher, weChat } from './wechat';

const refused = 'not installed';
const anything = {} as never;
const program = { userName: 'gh_1', path: '/', miniProgramType: 0 };

/** What each vendor's module answers in a build for customers that lacks it. */
const missing: [name: string, ask: () => unknown, answer: unknown][] = [
  ['messenger', () => weChat.isWXAppInstalled(), false],
  ['login', () => weChat.sendAuthRequest('', 'a'), { errCode: -4, state: 'a' }],
  ['WeChat Pay', () => weChat.pay(anything), { code: -1, message: refused }],
  ['mini-program', () => weChat.launchMiniProgram(program), new Error(refused)],
  [
    'mini-program on Android',
    () => miniProgramLauncher.launchWXMiniProgram('', 'gh_1', '/', 0),
    new Error(refused),
  ],
  ['invoice', () => weChat.openAuthPage('https://a'), new Error(refused)],
  ['invoice plugin', () => invoicePlugin.authorize('key'), new Error(refused)],
  ['share', () => zolveaShare.shareWxMiniProgram(anything), { code: 3, message: 'uninstall' }],
  [
    'moments',
    () => zolveaShare.shareWebPagerToComment(anything),
    { code: 3, message: 'uninstall' },
  ],
  ['Alipay', () => crossBorderWallet.aliPay(''), { status: '4000', mome: refused }],
  ['card', () => wirecardPay.cardPay(anything), { transactionState: 2, message: refused }],
  ['card in Macau', () => payByAllPay(anything), { state: 'fail', errorDetail: refused }],
  [
    'card in Japan',
    () =>
      new Promise((resolve) =>
        elepay.handlePaymentWithPayload('{}', (...answer) => resolve(answer)),
      ),
    [null, { reason: refused }],
  ],
  ['chat', isChatBuiltIn, false],
  ['new scripts', () => appUpdate.checkForHotUpdate('99.0.0'), false],
];

beforeEach(() => {
  jest.replaceProperty(settings, 'isStandIn', false);
  jest.replaceProperty(Platform, 'OS', 'ios');
});
afterEach(() => jest.restoreAllMocks());

test.each(missing)('%s: customers never see the simulation', async (_, ask, answer) => {
  const told = jest.spyOn(phone, 'emit');
  render(createElement(Overlays));
  // Some modules reject instead.
  expect(await Promise.resolve(ask()).catch((refusal) => refusal)).toEqual(answer);
  expect(screen.queryAllByRole('button')).toEqual([]);
  expect(told.mock.calls.filter(([event]) => event === 'outside')).toEqual([]);
});

test('Android’s map apps are found and opened without the app’s native module', async () => {
  const { NativeLauncher } = jest.requireActual('./nativeLauncher.ts');
  jest.spyOn(Linking, 'canOpenURL').mockImplementation(async (url) => url.startsWith('google'));
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const found = ['com.google.android.apps.maps', 'com.autonavi.minimap', 'org.other'];
  expect(await Promise.all(found.map(NativeLauncher.checkAndroidAppInstalled))).toEqual([
    true,
    false,
    false,
  ]);
  NativeLauncher.navigateAndroidGoogleMap('1.3', '103.8');
  expect(open.mock.calls).toEqual([['google.navigation:q=1.3,103.8']]);
});

test('a browser doesn’t invent a position', async () => {
  Object.assign(globalThis, { navigator: { languages: ['en-GB'] } });
  startBrowserPhone();
  const { getCurrentLocation } = jest.requireActual('./mapLocation.web.ts').mapLocation;
  expect(await getCurrentLocation()).toBeNull();
});

test('a required update never locks a browser, which has nothing to install', async () => {
  expect(await appUpdate.checkForAppUpdate('99.0.0')).toBe(true);
  jest.replaceProperty(Platform, 'OS', 'web');
  expect(await appUpdate.checkForAppUpdate('99.0.0')).toBe(false);
});
