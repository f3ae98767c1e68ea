import { Keyboard } from 'react-native';
import { platformName } from '#/config/platformName';
import * as device from '#/platform/device';
import { nativeTools } from '#/platform/nativeTools';
import { requestTransparentStatusBar } from '#/platform/nativeUtility';
import { networkState } from '#/platform/network';
import { SystemInfo } from './systemInfo';

export {
  checkAndroidAppInstalled,
  getSimCountryIso,
  getTimeZone,
  navigateAndroidApp,
  navigateAndroidAppStore,
} from '#/platform/nativeUtility';

export const isIphoneX = () => platformName() === 'ios' && SystemInfo.checkIsIPhoneXSeries;

export function transparentStatusBar() {
  if (platformName() === 'android') requestTransparentStatusBar();
}

export const getAppVersion = device.appVersion;
export const getVersion = device.appVersion;
export const getUniqueId = device.uniqueId;
export const getBrand = device.brand;
export const getModel = device.modelName;
export const getDeviceId = device.modelId;

export async function isWifiConnected() {
  try {
    const { type, isConnected } = await networkState();
    return type === 'wifi' && isConnected;
  } catch {
    return false;
  }
}

export const getNetworkType = async () => (await networkState()).type;
export const exitApp = () => nativeTools.exitApp();
export const disMissKeyboard = () => Keyboard.dismiss();
