import { AppConfig } from '#/config/appConfig';
import { phoneMemory } from '#/config/phoneMemory';
import { platformName } from '#/config/platformName';
import type { DeviceFacts } from './device';
import { phone } from './phone';

export const appVersion = () => AppConfig.version;
export const appId = () => 'com.zolvea.marnivex';
export const brand = () => 'Simulated';
export const modelName = () => 'Browser';
export const modelId = () => 'browser';

export const isLocationOn = async () => true;

let id: string | undefined;

/** Stays the same for as long as the browser keeps the site's data. */
export async function uniqueId(): Promise<string> {
  id ??= phoneMemory.read('id') ?? Math.random().toString(16).slice(2).padEnd(13, '0');
  phoneMemory.write('id', id);
  return id;
}

export const deviceFacts = async (): Promise<DeviceFacts> => ({
  appName: 'marnivex',
  buildNumber: AppConfig.versionCode,
  bundleId: appId(),
  systemName: platformName() === 'ios' ? 'iOS' : 'Android',
  systemVersion: '14',
  apiLevel: '34',
  deviceName: 'Browser',
  product: 'Simulated',
  isEmulator: true,
  isTablet: false,
  isLandscape: false,
  isLocationEnabled: phone.state.position !== null,
});
