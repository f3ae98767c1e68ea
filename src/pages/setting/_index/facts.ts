import { DeviceLocale } from '#/adapter/deviceLocale';
import {
  getAppVersion,
  getBrand,
  getDeviceId,
  getModel,
  getSimCountryIso,
  getTimeZone,
  getUniqueId,
} from '#/adapter/nativeUtil';
import { AppConfig } from '#/config/appConfig';
import { deviceFacts } from '#/platform/device';
import { networkState } from '#/platform/network';

export async function readFacts() {
  const [device, uniqueId, simCountry, network] = await Promise.all([
    deviceFacts(),
    getUniqueId(),
    getSimCountryIso(),
    networkState(),
  ]);
  return {
    ...device,
    uniqueId,
    simCountry: simCountry ?? '',
    network: `${network.type} ${network.isConnected}`,
    brand: getBrand(),
    model: getModel(),
    deviceId: getDeviceId(),
    timeZone: getTimeZone(),
    systemLanguage: DeviceLocale.getLanguage(),
    shellVersion: getAppVersion(),
    textsVersion: AppConfig.version,
    appVersion: AppConfig.appVersion,
    miniProgramVersion: AppConfig.wxVersion,
  };
}

export type Facts = Awaited<ReturnType<typeof readFacts>>;
