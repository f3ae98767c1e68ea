import { Linking } from 'react-native';
import { nativeModule } from './nativeModule';

type Navigate = (latitude: string, longitude: string) => void;

/** Finds installed navigation apps, and opens them with a destination. */
export interface Launcher {
  checkAndroidAppInstalled: (name: string) => Promise<boolean>;
  appIsInstalled: (scheme: string) => Promise<boolean>;
  navigateAndroidBaiduMap: Navigate;
  navigateAndroidGaodeMap: Navigate;
  navigateAndroidGoogleMap: Navigate;
  openApp: (url: string) => void;
}

const openApp = (url: string) => void Linking.openURL(url).catch(() => {});

type Way = (latitude: string, longitude: string) => string;

/** Addresses that open Android's map apps without the app's native module. */
const baidu: Way = (latitude, longitude) =>
  `baidumap://map/direction?destination=${latitude},${longitude}&mode=driving&coord_type=gcj02`;
const gaode: Way = (latitude, longitude) =>
  `androidamap://navi?sourceApplication=zolvea&lat=${latitude}&lon=${longitude}&dev=0&style=2`;
const google: Way = (latitude, longitude) => `google.navigation:q=${latitude},${longitude}`;

const ways: Record<string, Way> = {
  'com.baidu.BaiduMap': baidu,
  'com.autonavi.minimap': gaode,
  'com.google.android.apps.maps': google,
};

export const NativeLauncher = nativeModule<Launcher>('NativeLauncher', {
  checkAndroidAppInstalled: async (name) => {
    const way = ways[name];
    return !!way && Linking.canOpenURL(way('0', '0'));
  },
  appIsInstalled: (scheme) => Linking.canOpenURL(scheme),
  navigateAndroidBaiduMap: (...place) => openApp(baidu(...place)),
  navigateAndroidGaodeMap: (...place) => openApp(gaode(...place)),
  navigateAndroidGoogleMap: (...place) => openApp(google(...place)),
  openApp,
});
