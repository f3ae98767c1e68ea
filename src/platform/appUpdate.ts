import { Platform } from 'react-native';
import { AppConfig } from '#/config/appConfig';
import { platformName } from '#/config/platformName';
import { settings } from '#/config/settings';
import { appId } from './device';
import { openOutside } from './links';
import { hasModule, nativeEvents, nativeModule } from './nativeModule';
import { tellOutside } from './simulatedDesk';

type Completion = (success: boolean, failure: boolean) => void;

/** The app's native module that installs new builds and new script packages. */
interface AppUpdate {
  checkForAppUpdate: (versionCode: string) => Promise<boolean>;
  checkForHotUpdate: (versionCode: string) => Promise<boolean>;
  syncAndroidApp: (md5: string, versionCode: string, url: string, done: Completion) => void;
  synciOSApp: (url: string) => void;
  syncHot: (
    restartAfterUpdate: boolean,
    md5: string,
    versionCode: string,
    url: string,
    done: Completion,
  ) => void;
  loadSuccess: () => void;
}

const progressListeners = new Set<(percent: number) => void>();

const newer = (versionCode: string) =>
  versionCode.localeCompare(AppConfig.versionCode, undefined, { numeric: true }) > 0;

/** Simulates a download of two seconds. Without an address it fails halfway. */
function download(url: string, done: Completion) {
  let percent = 0;
  const timer = setInterval(() => {
    percent += 10;
    for (const listener of progressListeners) listener(percent);
    const failed = !url && percent >= 50;
    if (percent < 100 && !failed) return;
    clearInterval(timer);
    done(!failed, failed);
  }, 200);
}

/**
 * Whether the build can install updates itself. Without the native module they come from the app
 * store.
 */
export const canInstall = () => hasModule('ZolveaUpdate');

/**
 * Opens the app's page in the app store. On Android it is found by the app's id; phones without a
 * store app open the server's address.
 */
async function openStore(address: string) {
  if (settings.isStandIn) return tellOutside('Opened app store', address);
  const own = `market://details?id=${appId()}`;
  const opened =
    platformName() === 'android'
      ? openOutside(own).catch(() => openOutside(address))
      : openOutside(address);
  await opened.catch(() => {});
}

export const appUpdate = nativeModule<AppUpdate>('ZolveaUpdate', {
  // A browser loads the newest app by itself, and couldn't install a required one.
  checkForAppUpdate: async (versionCode) =>
    (settings.isStandIn || Platform.OS !== 'web') && newer(versionCode),
  checkForHotUpdate: async (versionCode) => canInstall() && newer(versionCode),
  syncAndroidApp: (_md5, _versionCode, url, done) => download(url, done),
  synciOSApp: (url) => void openStore(url),
  syncHot: (_restart, _md5, _versionCode, url, done) => download(url, done),
  loadSuccess: () => {},
});

export const onUpdateProgress = nativeEvents<number>('ZolveaUpdate', 'syncProgress', (listener) => {
  progressListeners.add(listener);
  return { remove: () => void progressListeners.delete(listener) };
});
