import { platformName } from '#/config/platformName';
import type { Texts } from '#/lang/texts';
import type { Position } from '#/platform/mapProps';
import { NativeLauncher } from '#/platform/nativeLauncher';

/** Package name on Android and URL scheme on iOS, in the order of the chooser's rows. */
const apps = [
  ['com.baidu.BaiduMap', 'baidumap://'],
  ['com.autonavi.minimap', 'iosamap://'],
  ['com.google.android.apps.maps', 'comgooglemaps://'],
] as const;

/** Whether Baidu Map, AMap and Google Maps are installed. False if that can't be found out. */
export async function findMapApps(): Promise<
  [isBaidu: boolean, isGaode: boolean, isGoogle: boolean]
> {
  const isAndroid = platformName() === 'android';
  const found: [boolean, boolean, boolean] = [false, false, false];
  try {
    for (const [index, [name, scheme]] of apps.entries()) {
      found[index] = isAndroid
        ? await NativeLauncher.checkAndroidAppInstalled(name)
        : await NativeLauncher.appIsInstalled(scheme);
    }
  } catch {
    // The remaining apps count as missing.
  }
  return found;
}

/**
 * Address that opens an iOS app with directions. The apps don't decode percent escapes in texts.
 */
function iosUrl(index: number, { latitude, longitude }: Position, texts: Texts<'common'>): string {
  const { common_my_position = '', common_target_position = '' } = texts;
  return [
    `baidumap://map/direction?origin={{${common_my_position}}&destination=latlng:${latitude},${longitude}|name=${common_target_position}&mode=driving&coord_type=gcj02`,
    `iosamap://navi?sourceApplication=zolvea&backScheme=com.zolvea.marnivex&lat=${latitude}&lon=${longitude}&dev=0&style=2`,
    `comgooglemaps://?x-source=zolvea&x-success=com.zolvea.marnivex&saddr=&daddr=${latitude},${longitude}&directionsmode=driving`,
  ][index] as string;
}

/** Opens the chosen app with directions to a place. */
export function navigate(index: number, place: Position, texts: Texts<'common'>) {
  if (platformName() === 'ios') return NativeLauncher.openApp(iosUrl(index, place, texts));
  const { navigateAndroidBaiduMap, navigateAndroidGaodeMap, navigateAndroidGoogleMap } =
    NativeLauncher;
  const ways = [navigateAndroidBaiduMap, navigateAndroidGaodeMap, navigateAndroidGoogleMap];
  ways[index]?.(String(place.latitude), String(place.longitude));
}
