import type { Launcher } from './nativeLauncher';
import { phone } from './phone';
import { tellOutside } from './simulatedDesk';

/** The simulated phone knows its apps by their names on Android. */
const names: Record<string, string> = {
  'baidumap://': 'com.baidu.BaiduMap',
  'iosamap://': 'com.autonavi.minimap',
  'comgooglemaps://': 'com.google.android.apps.maps',
};

const isInstalled = (name = '') => phone.state.apps.includes(name);
const navigate = (app: string) => (latitude: string, longitude: string) =>
  tellOutside(`Navigation in ${app}`, `${latitude}, ${longitude}`);

export const NativeLauncher: Launcher = {
  checkAndroidAppInstalled: async (name) => isInstalled(name),
  appIsInstalled: async (scheme) => isInstalled(names[scheme]),
  navigateAndroidBaiduMap: navigate('Baidu Map'),
  navigateAndroidGaodeMap: navigate('AMap'),
  navigateAndroidGoogleMap: navigate('Google Maps'),
  openApp: (url) => tellOutside('Opened app', url),
};
