import type { Launcher } from './nativeLauncher';
import { phone } from './phone';
import { tellOutside } from './simulatedDesk';

/** Android package names by iOS scheme: the simulated phone lists its apps by package name. */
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
