import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { NativeTools } from '#/adapter/nativeTools';
import { AppRoot } from '#/app/AppRoot';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { currentPages, navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import AppInfoPage from './app_info';
import SettingPage from './index';
import LanguagePage from './language';

const measure = jest.spyOn(NativeTools, 'getImageCacheWithCallback');
const clear = jest.spyOn(NativeTools, 'clearImageCacheWithCallback');

beforeEach(async () => {
  await AsyncStorage.clear();
  phone.reset();
  phone.set({ simCountry: 'hk' });
  signIn();
  feedbackState.clear();
  measure.mockResolvedValue({ size: 5_242_880 });
  clear.mockResolvedValue(true);
});

describe('in the running app', () => {
  const open = async (route: string) => {
    await act(() => navigateTo(route));
    await act(settled);
  };
  const stack = () => currentPages().map(({ path }) => `/${path}`);

  beforeEach(async () => {
    await setStorage(keys.agreePortocol, true);
    render(<AppRoot />);
    await act(settled);
    await act(() => reLaunch(routes.my));
    await act(settled);
  });

  test('choosing a language changes the whole app at once', async () => {
    for (const [option, sim, home, language] of [
      ['English', 'hk', 'Home', 'en-US'],
      ['简体中文', 'hk', '首页', 'zh-CN'],
      ['跟随系统', 'jp', 'ホーム', 'ja-JP'],
      ['繁體中文', 'jp', '首頁', 'zh-HK'],
    ] as const) {
      phone.set({ simCountry: sim });
      await open(routes.setting);
      await open(routes.languageSelect);
      standIn().switches.calls = [];
      await press(option, 'radio');
      const asked = standIn().switches.calls.map(({ headers }) => headers['accept-language']);
      expect([...new Set(asked)]).toEqual([language]);
      expect(stack()).toEqual([routes.my]);
      expect(screen.getByRole('tab', { name: home })).toBeTruthy();
      expect(await getStorage(keys.lang)).toBe(language);
    }
  });

  test('logging out removes all data of the customer', async () => {
    await setStorage(keys.makeOrderInfo, { shopId: 1 });
    await open(routes.setting);
    await press('登出');
    expect(stack()).toEqual([routes.my]);
    expect(screen.getByRole('button', { name: '登入' })).toBeTruthy();
    expect(await getStorage(keys.user)).toMatchObject({ id: 0, name: '', is_guest: true });
    expect(await getStorage(keys.token)).toEqual({ token: '', expired_at: '' });
    expect(await getStorage(keys.makeOrderInfo)).toBeNull();
    expect(await getStorage(keys.agreePortocol)).toBeNull();
  });
});

test('the language in use is marked', async () => {
  for (const [spoken, chosen, marked] of [
    ['zh-MO', 'zh-MO', '繁體中文'],
    ['zh-CN', 'system', '简体中文'],
    ['ja-JP', 'system', undefined],
    ['', 'en-US', 'English'],
    ['', '', 'Same as phone'],
  ]) {
    const page = new LanguagePage({});
    const drawn = await showPage(page, 'en-US');
    await setStorage(keys.lang, spoken);
    await setStorage(keys.userLang, chosen);
    await act(async () => {
      page.componentDidMount();
      await settled();
    });
    const names = screen.queryAllByRole('radio', { checked: true });
    expect(names).toHaveLength(marked ? 1 : 0);
    if (marked) expect(names[0]).toHaveTextContent(marked);
    drawn.unmount();
  }
});

test('in mainland China no language can be chosen', async () => {
  for (const [simCountry, rows] of [
    ['cn', 0],
    ['hk', 1],
  ] as const) {
    phone.set({ simCountry });
    const drawn = await showPage(new SettingPage({}));
    expect(screen.queryAllByRole('button', { name: 'Language' })).toHaveLength(rows);
    drawn.unmount();
  }
});

test('the cache is cleared after the customer confirms', async () => {
  const packs = async () =>
    (await AsyncStorage.getAllKeys()).filter((key) => key.startsWith('langPack_prod_'));
  await showPage(new SettingPage({}));
  expect(screen.getByText('5.0M')).toBeTruthy();

  await press(/^Clear cache/);
  await press('Cancel');
  expect(clear).not.toHaveBeenCalled();
  expect(await packs()).toEqual(['langPack_prod_en-US']);

  clear.mockRejectedValueOnce(new Error('no'));
  await press(/^Clear cache/);
  await press('OK');
  expect(await packs()).toEqual([]);
  expect(feedbackState.shown).toBeUndefined();

  await press(/^Clear cache/);
  await press('OK');
  expect(feedbackState.shown?.title).toBe('Done');
});

test('ten taps in quick succession open the diagnostics', async () => {
  const clock = jest.spyOn(Date, 'now');
  let now = 1_000_000;
  await showPage(new SettingPage({}));
  const tap = async (times: number, gap: number) => {
    for (let tapped = 0; tapped < times; tapped += 1) {
      now += gap;
      clock.mockReturnValue(now);
      fireEvent.press(screen.getByTestId('diagnostics'));
    }
    await act(settled);
  };
  const panel = () => screen.queryByText('Sim Area：hk');

  await tap(9, 900);
  expect(panel()).toBeNull();
  await tap(1, 1000);
  await tap(8, 999);
  expect(panel()).toBeNull();
  await tap(1, 999);
  expect(panel()).toBeTruthy();
  expect(screen.getByText('User Id：100001')).toBeTruthy();
  expect(screen.getByText('Is Emulator: true')).toBeTruthy();

  await press('Close');
  expect(panel()).toBeNull();
  clock.mockRestore();
});

test('details about the app are shown in the customer’s language', async () => {
  await showPage(new AppInfoPage({}), 'zh-CN');
  expect(screen.getByText('应用名称：marnivex')).toBeTruthy();
  expect(screen.getByText('运营商所在地区：hk')).toBeTruthy();
});
