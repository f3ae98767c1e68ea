import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createElement } from 'react';
import { Platform } from 'react-native';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { Layers } from '#/platform/Layer';
import * as links from '#/platform/links';
import { mapLocation } from '#/platform/mapLocation';
import { Overlays } from '#/platform/overlay';
import * as permissions from '#/platform/permissions';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { settled, standIn } from '#/testing/setup';
import { commonTexts } from '#/texts/common';
import { getSrc } from './imageUtil';
import {
  getElepayLanguage,
  getRegionFromCurrentLanguage,
  getSystemDefaultLanguage,
  getUserSettingLanguage,
} from './languageUtil';
import { findPositionSoon, LocationAdapter } from './location';
import { requestSavePermission } from './permissions';
import { scanCode } from './qrcode';
import { SystemInfo } from './systemInfo';
import { makePhoneCall, setViewHeight } from './systemUtil';

beforeEach(() => {
  phone.reset();
  jest.restoreAllMocks();
});

const onIphone = () => jest.replaceProperty(Platform, 'OS', 'ios');

test('the phone’s SIM decides the language, then its locale, unless the customer did', async () => {
  const languages = { jp: 'ja-JP', sg: 'en-US', tw: 'zh-HK', mo: 'zh-MO', fr: 'zh-CN' };
  for (const [simCountry, language] of Object.entries(languages)) {
    phone.set({ simCountry });
    expect(await getSystemDefaultLanguage()).toBe(language);
  }
  phone.set({ simCountry: '', localeCountry: 'US' });
  phone.set({ localeCountry: 'FR' });
  await setStorage(localStorageKeys.userLang, 'system');
  expect(await getUserSettingLanguage()).toBe('zh-CN');

  const regions = { 'en-US': 'SG', 'zh-MO': 'MO', 'ja-JP': 'JP', 'zh-HK': 'HK' };
  for (const [language, region] of Object.entries(regions)) {
    await setStorage(localStorageKeys.userLang, language);
    expect(await getRegionFromCurrentLanguage()).toBe(region);
  }
  expect(['zh-MO', 'ja-JP', 'en-US'].map(getElepayLanguage)).toEqual([
    'simplifiedchinise',
    'japanese',
    'english',
  ]);
});

test.each([
  ['existing pictures', { photoLibrary: 'granted', addPhotos: 'denied' }, true],
  ['adding pictures only', { photoLibrary: 'denied' }, true],
  ['nothing', { photoLibrary: 'denied', addPhotos: 'denied' }, false],
] as const)('saving pictures on an iPhone that allows %s', async (_, permissions, mayAdd) => {
  onIphone();
  phone.set({ permissions });
  expect(await requestSavePermission()).toBe(mayAdd);
});

test('the region is the shop’s, else the phone’s', async () => {
  phone.set({ simCountry: 'hk', localeCountry: 'JP' });
  expect(await LocationAdapter.getRegion()).toBe('HK');
  phone.set({ simCountry: '' });
  expect(await LocationAdapter.getRegion()).toBe('JP');
  await stores.shoppingBagStore.setShop({ id: 1, region_code: 'SG', country_code: '702' });
  expect(await LocationAdapter.getRegion()).toBe('SG');
  await stores.shoppingBagStore.setShop({ id: 2 });
});

test('hours after the choice of a shop abroad, the phone’s region counts, unless the shop is still near', async () => {
  phone.set({ simCountry: 'jp' });
  const { shoppingBagStore: bags } = stores;
  const wait = () => jest.setSystemTime(Date.now() + 3 * 3_600_000);
  const open = (shop: object) => bags.setShop({ id: 1, region_code: 'SG', ...shop });
  expect(await LocationAdapter.getRegion()).toBe('JP');
  await open({ is_current_city: true });
  wait();
  expect(await LocationAdapter.getRegion()).toBe('JP');
  await open({ is_current_city: true });
  expect(await LocationAdapter.getRegion()).toBe('SG');
  wait();
  // Without a position, nobody knows that the customer has left.
  await open({ is_current_city: false, distance: 0 });
  expect(await LocationAdapter.getRegion()).toBe('SG');
  // At home, the menu opens with the same shop, also after a group order elsewhere.
  await open({ is_current_city: false, distance: 5_300_000 });
  await bags.setShop({ id: 2 }, { isParty: true });
  bags.leaveParty();
  expect(await LocationAdapter.getRegion()).toBe('JP');

  await open({ id: 2, region_code: 'CN' });
  wait();
  expect(await LocationAdapter.getRegion()).toBe('CN');
  await bags.setShop({ id: 3 });
});

test('the position is requested and awaited, and null when it can’t be found', async () => {
  expect(await LocationAdapter.checkLocationPermission()).toBe(false);
  expect(await LocationAdapter.getLocation()).toMatchObject({
    ...phone.state.position,
    verticalAccuracy: 0,
  });
  expect(phone.state.permissions).toEqual({ fineLocation: 'granted', coarseLocation: 'granted' });

  phone.set({ permissions: { fineLocation: 'denied' } });
  expect(await LocationAdapter.getLocation()).toMatchObject({ ...phone.state.position });
  phone.set({ permissions: { fineLocation: 'denied', coarseLocation: 'denied' } });
  expect(await LocationAdapter.getLocation()).toBeNull();

  phone.set({ permissions: { fineLocation: 'granted', coarseLocation: 'granted' } });
  phone.set({ position: null });
  const nowhere = LocationAdapter.getLocation();
  await jest.advanceTimersByTimeAsync(9900);
  const late = LocationAdapter.getLocation();
  await jest.advanceTimersByTimeAsync(100);
  expect(await nowhere).toBeNull();
  phone.set({ position: { latitude: 1, longitude: 2 } });
  await jest.advanceTimersByTimeAsync(1000);
  expect(await late).toMatchObject({ latitude: 1, longitude: 2 });

  const search = jest
    .spyOn(mapLocation, 'getCurrentLocation')
    .mockReturnValue(new Promise(() => {}));
  const silent = LocationAdapter.getLocation();
  await jest.advanceTimersByTimeAsync(12_000);
  expect(await silent).toBeNull();
  search.mockRestore();

  onIphone();
  phone.set({ permissions: { locationWhenInUse: 'denied' } });
  expect(await LocationAdapter.getLocation()).toBeNull();
  phone.set({ permissions: {} });
  await LocationAdapter.forgetRefusal();
  expect(await LocationAdapter.checkLocationPermission()).toBe(true);
  expect(await LocationAdapter.getLocation()).toMatchObject({ latitude: 1, longitude: 2 });
  expect(phone.state.permissions).toEqual({ locationWhenInUse: 'granted' });
});

test('what works without the position waits for it only briefly, but for the customer’s consent as long as they like', async () => {
  phone.set({ position: null });
  let answer = () => {};
  const { requestPermissions } = permissions;
  jest.spyOn(permissions, 'requestPermissions').mockImplementation(async (asked) => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return requestPermissions(asked);
  });
  const heard: string[] = [];
  const ask = (who: string) =>
    findPositionSoon(({ latitude }) => heard.push(`${who} late ${latitude}`)).then((fix) =>
      heard.push(`${who} ${fix}`),
    );

  void ask('first');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(heard).toEqual([]);
  answer();
  await jest.advanceTimersByTimeAsync(1400);
  expect(heard).toEqual([]);
  await jest.advanceTimersByTimeAsync(100);
  expect(heard).toEqual(['first null']);
  // The same search has been awaited long enough.
  void ask('second');
  await jest.advanceTimersByTimeAsync(0);
  expect(heard).toEqual(['first null', 'second null']);
  phone.set({ position: { latitude: 1, longitude: 2 } });
  await jest.advanceTimersByTimeAsync(1000);
  expect(heard.slice(2)).toEqual(['first late 1', 'second late 1']);
  expect(await findPositionSoon()).toMatchObject({ latitude: 1 });
});

test('customers are asked for their position once, and again only when they tap for it', async () => {
  await LocationAdapter.forgetRefusal();
  const { getLocation, getAllowedLocation, forgetRefusal, openLocationSetting } = LocationAdapter;
  const ask = jest.spyOn(permissions, 'requestPermissions').mockResolvedValue(['denied', 'denied']);
  await getAllowedLocation();
  expect(ask).toHaveBeenCalledTimes(0);
  await Promise.all([getLocation(), getLocation()]);
  expect(await getLocation()).toBeNull();
  expect(ask).toHaveBeenCalledTimes(1);

  await forgetRefusal();
  await getLocation();
  expect(ask).toHaveBeenCalledTimes(2);

  const opened: unknown[] = [];
  const outside = phone.on('outside', ({ details }) => opened.push(details));
  await openLocationSetting();
  phone.set({ permissions: { coarseLocation: 'granted' } });
  expect(await getLocation()).toMatchObject({ ...phone.state.position });
  expect(await getAllowedLocation()).toMatchObject({ ...phone.state.position });
  await openLocationSetting();
  outside.remove();
  // The app's own permissions, and then the phone's switch.
  expect(opened).toEqual([undefined, 'android.settings.LOCATION_SOURCE_SETTINGS']);
  expect(ask).toHaveBeenCalledTimes(2);

  // In the settings, the customer chose to be asked each time.
  phone.set({ permissions: {} });
  await getLocation();
  expect(ask).toHaveBeenCalledTimes(3);
});

test('a scan returns its text, or nothing without the camera', async () => {
  render(createElement(Layers, null, createElement(Overlays)));
  const scan = scanCode();
  await act(settled);
  await act(async () => phone.see('https://a'));
  expect(await scan).toBe('https://a');
  const closed = scanCode();
  await act(settled);
  fireEvent.press(screen.getByText('关闭'));
  expect(await closed).toBeUndefined();
  phone.set({ permissions: { camera: 'denied' } });
  await act(async () => expect(await scanCode()).toBeUndefined());
  expect(screen.getByText(commonTexts.noCamera)).toBeTruthy();
  expect(standIn().world.logs).toHaveLength(0);
});

test('a device that can’t dial shows the number', async () => {
  render(createElement(Layers, null, createElement(Overlays)));
  jest.spyOn(links, 'openOutside').mockRejectedValue(new Error('No app for it'));
  await act(() => makePhoneCall({ phoneNumber: '+86 13800000000' }));
  expect(screen.getByText('+86 13800000000')).toBeTruthy();
});

test('pictures are requested in the size in which they are shown', () => {
  const { cdn } = AppConfig.hosts;
  const { pixelRatio, windowWidth } = SystemInfo.getSysInfo();
  const width = Math.ceil(100 * Math.min((pixelRatio * windowWidth) / 750, 3));
  expect(getSrc('img/a.png', 100)).toBe(`${cdn}/img/a.png?imageView2/2/w/${width}`);
  expect(getSrc('/img/a.png', -1)).toBe(`${cdn}/img/a.png`);
  expect(getSrc('https://a/b.png', 100, false)).toBe('https://a/b.png');
  expect(getSrc(' //a/b.png', -1)).toBe('https://a/b.png');
  expect(getSrc(undefined, -1)).toBe(`${cdn}/`);
});

test('sizes of the window and of the text in it', () => {
  const { windowWidth, windowHeight } = SystemInfo.getSysInfo();
  expect(SystemInfo.unitRpxToPx(750)).toBe(windowWidth);
  expect(SystemInfo.unitPxToRpx(windowWidth)).toBe(750);
  expect(setViewHeight(116, 'px')).toBe(windowHeight - 116);
  expect(SystemInfo.setViewHeight(750)).toBe(windowHeight - windowWidth);
  expect(['abcdef', 'abc', ''].map((text) => SystemInfo.cutText(text, 4))).toEqual([
    'abcd...',
    'abc',
    '',
  ]);
});

test('regions and currencies by the server’s codes', () => {
  expect([1852, '1852', '852'].map(AppConfig.isHKshop)).toEqual([true, true, false]);
  expect(['113', 113, undefined].map(AppConfig.isUseWalletWithGiftShop)).toEqual([
    false,
    true,
    true,
  ]);
  expect(['2', 4, 0, 99, undefined].map(AppConfig.shopCurrency)).toEqual([
    'HKD',
    '$',
    '￥',
    '￥',
    '￥',
  ]);
  expect(AppConfig.shopUnit('1853')).toBe('￥');
  expect(AppConfig.menuPageLoadingURL).toMatch(/^https?:\/\/[^/]+\/ad\/loading\?$/);
});
