import { Linking } from 'react-native';
import { nativeModule } from './nativeModule';
import { checkAndroidAppInstalled } from './nativeUtility';

type Navigate = (latitude: string, longitude: string) => void;

/** Finds the navigation apps on the phone, and sends them to a place. */
export interface Launcher {
  checkAndroidAppInstalled: (name: string) => Promise<boolean>;
  appIsInstalled: (scheme: string) => Promise<boolean>;
  navigateAndroidBaiduMap: Navigate;
  navigateAndroidGaodeMap: Navigate;
  navigateAndroidGoogleMap: Navigate;
  openApp: (url: string) => void;
}

const openApp = (url: string) => void Linking.openURL(url).catch(() => {});

/** Android itself knows who shows places. */
const showPlace: Navigate = (latitude, longitude) => openApp(`geo:${latitude},${longitude}`);

export const NativeLauncher = nativeModule<Launcher>('NativeLauncher', {
  checkAndroidAppInstalled,
  appIsInstalled: (scheme) => Linking.canOpenURL(scheme),
  navigateAndroidBaiduMap: showPlace,
  navigateAndroidGaodeMap: showPlace,
  navigateAndroidGoogleMap: showPlace,
  openApp,
});
