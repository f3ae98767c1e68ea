import { Dimensions, PixelRatio, Platform, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { type PlatformName, platformName } from '#/config/platformName';
import { windowWidth } from './windowWidth';

export interface SystemInformation {
  platform: PlatformName;
  pixelRatio: number;
  screenWidth: number;
  screenHeight: number;
  windowWidth: number;
  windowHeight: number;
  /** Measured at start-up, when Android may not know it yet. Components use `useSafeAreaInsets`. */
  statusBarHeight: number;
  /** Version of the phone's system. */
  system: string;
  fontSizeSetting: number;
  // Always null in the app. Error reports have these fields because other hosts of the pages know
  // them.
  model: string | null;
  language: string | null;
  brand: string | null;
  version: string | null;
  SDKVersion: string | null;
}

export function getSystemInfoSync(): SystemInformation {
  const window = Dimensions.get('window');
  const screen = Dimensions.get('screen');
  return {
    platform: platformName(),
    pixelRatio: PixelRatio.get(),
    screenWidth: screen.width,
    screenHeight: screen.height,
    windowWidth: windowWidth(),
    windowHeight: window.height,
    statusBarHeight: initialWindowMetrics?.insets.top ?? StatusBar.currentHeight ?? 0,
    system: String(Platform.Version ?? ''),
    fontSizeSetting: Math.round(16 * PixelRatio.getFontScale()),
    model: null,
    language: null,
    brand: null,
    version: null,
    SDKVersion: null,
  };
}
