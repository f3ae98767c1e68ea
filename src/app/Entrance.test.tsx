import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { showToast } from '#/framework/feedbackState';
import { currentPages, navigateBack, reLaunch } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { appUpdate } from '#/platform/appUpdate';
import { nativeTools } from '#/platform/nativeTools';
import { phone } from '#/platform/phone';
import { clearStorage, getStorage, setStorage } from '#/platform/storageUtil';
import { signIn } from '#/testing/customer';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { inView, topLayer } from '#/testing/wholeApp';
import { AppRoot } from './AppRoot';

const versionCall = '/api/service-common/openapi/app/version';
const welcome = 'Welcome to Zolvea';

let mockIsLost = false;
jest.mock('./Entrance', () => {
  if (mockIsLost) throw new Error('The connection was lost');
  return jest.requireActual('./Entrance');
});

/** Title of the alert that covers the app. Guests may see the login below it. */
const covering = () => {
  const layer = topLayer();
  return layer?.isQuestion ? layer.name : undefined;
};

async function start(hasAgreed: boolean) {
  clearStorage();
  await setStorage(keys.userLang, 'en-US');
  if (hasAgreed) await setStorage(keys.agreePortocol, true);
  render(<AppRoot />);
  await act(settled);
  await act(async () => {
    await LangStore.setLang('en-US');
    await reLaunch(routes.home);
  });
  await act(settled);
}
afterEach(() => jest.restoreAllMocks());

const hear = async (event: 'link' | 'push', value: never) => {
  await act(async () => phone.emit(event, value));
  await act(settled);
};
const openMenuByLink = () =>
  hear('link', 'https://code.example/pages/index/index?shopId=1' as never);
const openOrdersByPush = () =>
  hear('push', {
    notificationEventType: 'notificationOpened',
    extras: { msgType: '0', isRefund: '0' },
  } as never);

test('the agreements come although the browser couldn’t download them at first', async () => {
  // Only works in the first test, as a module that has been loaded stays.
  mockIsLost = true;
  await start(false);
  expect(covering()).toBeUndefined();
  mockIsLost = false;
  await pass(2000);
  expect(covering()).toBe(welcome);
});

test('nobody gets past the agreements, and what a link has asked for opens after the consent', async () => {
  await start(false);
  expect(covering()).toBe(welcome);
  expect(screen.queryByRole('tab')).toBeNull();
  await openOrdersByPush();
  await openMenuByLink();
  expect([inView(), covering()]).toEqual([routes.home, welcome]);
  expect(callsTo(versionCall)).toEqual([]);

  await act(() => reLaunch(routes.my));
  await act(settled);
  expect(covering()).toBe(welcome);

  await press('Agree');
  expect([inView(), covering()]).toEqual([routes.index, undefined]);
  expect(await getStorage(keys.agreePortocol)).toBe(true);
  expect(callsTo(versionCall)).toHaveLength(1);
});

test('the agreements can be read before the consent, even if the server has none', async () => {
  const path = 'https://a.example/1.pdf?a=1&b=2';
  const agreements = [
    { type: 1, path },
    { type: 1, path: 'later' },
  ];
  for (const region of ['CN', 'SG']) {
    const call = `/api/service-member/openapi/user/app/agreement/${region}`;
    standIn().switches.answer({ path: call, code: 0, data: agreements });
  }
  await start(false);
  for (const [name, page] of [
    ['Privacy policy', routes.serviceProtocol],
    ['Terms of service', '/pages/protocol/rule'],
  ]) {
    fireEvent.press(screen.getByRole('link', { name }));
    await act(settled);
    expect([inView(), covering()]).toEqual([page, undefined]);
    // The app's own page needs no login.
    const isOwn = page !== routes.serviceProtocol;
    expect(screen.queryAllByText(/Fair use/)).toHaveLength(isOwn ? 1 : 0);
    // The page says why it closes by itself.
    act(() => void showToast({ title: 'No connection' }));
    await act(() => navigateBack());
    await act(settled);
    expect(covering()).toBe(welcome);
    // Screen readers only reach the dialog. They are told of the toast.
    const toast = screen.getByText('No connection', { includeHiddenElements: true });
    expect(toast).toBeOnTheScreen();
  }
});

test.each(['android', 'ios'] as const)(
  'whoever refuses on %s is logged out, and the agreements stay',
  async (os) => {
    const exit = jest.spyOn(nativeTools, 'exitApp').mockImplementation(() => {});
    jest.replaceProperty(Platform, 'OS', os);
    await start(false);
    signIn();
    await setStorage(keys.makeOrderInfo, { shopId: 1 });
    await press('Disagree and exit');
    expect(exit).toHaveBeenCalledTimes(1);
    expect(covering()).toBe(welcome);
    // Only Android lets an app close itself.
    expect(screen.queryAllByText(/Please close it yourself/)).toHaveLength(os === 'ios' ? 1 : 0);
    expect(await getStorage(keys.agreePortocol)).toBe(false);
    expect(await getStorage(keys.token)).toEqual({ token: '', expired_at: '' });
    expect(await getStorage(keys.user)).toMatchObject({ id: 0, is_guest: true, phone: '' });
    expect(await getStorage(keys.makeOrderInfo)).toBeNull();
  },
);

test.each([true, false])(
  'an update that is required (%s) covers every page, others are offered at home',
  async (forceUpdate) => {
    const title = 'Spring menu';
    const version = {
      versionCode: '99.0.0',
      forceUpdate,
      title,
      description: '',
      md5: '',
      url: '',
    };
    jest.replaceProperty(AppConfig, 'versionCode', '22.1.3');
    standIn().world.appVersion = { version };
    standIn().switches.answer({ path: versionCall, delay: 3000 });
    await start(true);
    // The customer is faster than the answer.
    fireEvent.press(screen.getByRole('tab', { name: 'Menu' }));
    await pass(3000);
    expect([inView(), covering() === title]).toEqual([routes.index, forceUpdate]);
    await openOrdersByPush();
    expect([inView(), covering() === title]).toEqual([routes.code, forceUpdate]);
    await act(() => reLaunch(routes.home));
    await act(settled);
    expect(covering()).toBe(title);

    const install = jest.spyOn(appUpdate, 'syncAndroidApp');
    install.mockImplementation((...[, , , done]) => done(false, true));
    // Mainland shops speak Chinese.
    await press('立即更新');
    // A broken download must not keep anybody from their tea.
    expect(covering()).toBeUndefined();
    expect(screen.getByText('更新失败，请稍后再试')).toBeOnTheScreen();
  },
);

describe('on a first start whose calls are refused until the phone’s owner allows them', () => {
  const list = '/api/service-member/openapi/user/app/agreement';
  const tap = async (name: string) => {
    fireEvent.press(screen.getByRole('link', { name }));
    await act(settled);
  };
  const setNetwork = async (network: 'none' | 'wifi') => {
    phone.state.network = network;
    await act(async () => phone.emit('network', undefined as never));
    await act(settled);
  };
  beforeEach(async () => {
    await setNetwork('none');
    standIn().switches.answer({ path: list, none: true, times: 2 });
    await start(false);
    await tap('Privacy policy');
  });
  afterEach(() => setNetwork('wifi'));

  test('the links say that there is no connection, and lead to the agreements once there is', async () => {
    expect([inView(), covering()]).toEqual([routes.home, welcome]);
    expect(screen.getByText(/^No connection/, { includeHiddenElements: true })).toBeOnTheScreen();
    await setNetwork('wifi');
    const asked = callsTo(`${list}/SG`).length;
    await tap('Privacy policy');
    expect([inView(), callsTo(`${list}/SG`).length]).toEqual([routes.serviceProtocol, asked]);
  });

  test.each([
    ['the one that was tapped last', 'Terms of service', routes.serviceProtocol],
    ['none after the consent', 'Agree', routes.home],
  ])('of late agreements, %s opens', async (_, last, page) => {
    standIn().switches.answer({ path: list, delay: 3000 });
    await tap('Privacy policy');
    expect(screen.getByText('Loading…', { includeHiddenElements: true })).toBeOnTheScreen();
    if (last === 'Agree') await press(last);
    else await tap(last);
    await pass(3000);
    expect([inView(), currentPages().length]).toEqual([page, last === 'Agree' ? 1 : 2]);
  });
});
