import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { hasServicesEnabledAsync } from 'expo-location';
import { Dimensions } from 'react-native';
import { platformName } from '#/config/platformName';

export const appVersion = () => Application.nativeApplicationVersion ?? '';
/** The id by which app stores and other apps know this app. */
export const appId = () => Application.applicationId ?? '';
export const brand = () => Device.brand ?? '';
export const modelName = () => Device.modelName ?? '';
export const modelId = () => Device.modelId ?? Device.productName ?? '';

export const isLocationOn = () => hasServicesEnabledAsync().catch(() => false);

/** Stays the same for as long as the app is installed. */
export const uniqueId = async (): Promise<string> =>
  (platformName() === 'android'
    ? Application.getAndroidId()
    : await Application.getIosIdForVendorAsync()) ?? '';

export interface DeviceFacts {
  appName: string;
  buildNumber: string;
  bundleId: string;
  systemName: string;
  systemVersion: string;
  apiLevel: string;
  deviceName: string;
  product: string;
  isEmulator: boolean;
  isTablet: boolean;
  isLandscape: boolean;
  isLocationEnabled: boolean;
}

/** Details that customers may be asked to read out when they need help. */
export async function deviceFacts(): Promise<DeviceFacts> {
  const { width, height } = Dimensions.get('window');
  return {
    appName: Application.applicationName ?? '',
    buildNumber: Application.nativeBuildVersion ?? '',
    bundleId: appId(),
    systemName: Device.osName ?? '',
    systemVersion: Device.osVersion ?? '',
    apiLevel: String(Device.platformApiLevel ?? ''),
    deviceName: Device.deviceName ?? '',
    product: Device.productName ?? Device.manufacturer ?? '',
    isEmulator: !Device.isDevice,
    isTablet: Device.deviceType === Device.DeviceType.TABLET,
    isLandscape: width > height,
    isLocationEnabled: await isLocationOn(),
  };
}
