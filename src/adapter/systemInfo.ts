import { initialWindowMetrics } from 'react-native-safe-area-context';
import { type NetworkState, networkState, onNetworkChange } from '#/platform/network';
import { getSystemInfoSync, type SystemInformation } from '#/platform/systemInfo';
import { cutText } from '#/utils/cutText';

class SystemInfoService {
  private static only?: SystemInfoService;

  static instance() {
    SystemInfoService.only ??= new SystemInfoService();
    return SystemInfoService.only;
  }

  sysInfo?: SystemInformation;
  isbarSystemInfo?: SystemInformation;
  unBarSystemInfo?: SystemInformation;
  getSystem?: Promise<SystemInformation>;
  layoutRatio = 0;
  SDKVersionData: Record<string, { data: boolean }> = {};

  getSysInfo() {
    this.sysInfo = getSystemInfoSync();
    return this.sysInfo;
  }

  getSystemInfo() {
    const info = getSystemInfoSync();
    this.isbarSystemInfo = info;
    this.unBarSystemInfo = info;
    return info;
  }

  getSystemInfoSync(): Promise<SystemInformation> {
    this.getSystem ??= Promise.resolve().then(() => {
      this.getSystem = undefined;
      return getSystemInfoSync();
    });
    return this.getSystem;
  }

  unitRpxToPx(rpx: number) {
    return (getSystemInfoSync().windowWidth * rpx) / 750;
  }

  unitPxToRpx(px: number) {
    return (750 * px) / getSystemInfoSync().windowWidth;
  }

  setViewHeight(
    amount = 0,
    unit = 'rpx',
    _flag?: unknown,
    height = getSystemInfoSync().windowHeight,
  ) {
    return height - (unit === 'rpx' ? this.unitRpxToPx(amount) : amount);
  }

  getLayoutRatio() {
    this.layoutRatio = 0.5;
    return this.layoutRatio;
  }

  /** Whether the phone has a system bar at the bottom of the window, as high as a `FootRoom`. */
  get checkIsIPhoneXSeries(): boolean {
    return !!initialWindowMetrics?.insets.bottom;
  }

  get isIOS() {
    return getSystemInfoSync().platform.toUpperCase().includes('IOS');
  }

  cutText(text: string, length: number) {
    return cutText(text, length, '...');
  }

  getCurrentPagePath() {
    return '';
  }

  isCurrentPagePath(_path?: string) {
    return false;
  }

  checkSDKVersion(version: string, flag = false) {
    this.SDKVersionData[`${version}${flag}`] = { data: false };
    return false;
  }

  getNetworkType(callback: (result: { networkType: string }) => void) {
    networkState().then(({ type }) => callback({ networkType: type }));
  }

  onNetworkStatusChange(callback: (state: NetworkState) => void) {
    return onNetworkChange(callback);
  }
}

export const SystemInfo = SystemInfoService.instance();
