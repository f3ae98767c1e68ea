import { platformName } from '#/config/platformName';
import type { Texts } from '#/lang/texts';
import type { Position } from '#/platform/mapProps';
import { NativeLauncher } from '#/platform/nativeLauncher';

/** In the order of the chooser's rows. */
const apps = [
  ['com.baidu.BaiduMap', 'baidumap://'],
  ['com.autonavi.minimap', 'iosamap://'],
  ['com.google.android.apps.maps', 'comgooglemaps://'],
] as const;

/** Which of Baidu Map, AMap and Google Maps the phone has. What can't be found out counts as no. */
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
    // The phone doesn't say more.
  }
  return found;
}

/** How an iPhone's apps are asked the way. They read the texts as they are. */
function iosUrl(index: number, { latitude, longitude }: Position, texts: Texts<'common'>): string {
  const { common_my_position = '', common_target_position = '' } = texts;
  return [
    `baidumap://map/direction?origin={{${common_my_position}}&destination=latlng:${latitude},${longitude}|name=${common_target_position}&mode=driving&coord_type=gcj02`,
    `iosamap://navi?sourceApplication=zolvea&backScheme=com.zolvea.marnivex&lat=${latitude}&lon=${longitude}&dev=0&style=2`,
    `comgooglemaps://?x-source=zolvea&x-success=com.zolvea.marnivex&saddr=&daddr=${latitude},${longitude}&directionsmode=driving`,
  ][index] as string;
}

/** Lets the chosen app lead the customer to a place. */
export function navigate(index: number, place: Position, texts: Texts<'common'>) {
  if (platformName() === 'ios') return NativeLauncher.openApp(iosUrl(index, place, texts));
  const { navigateAndroidBaiduMap, navigateAndroidGaodeMap, navigateAndroidGoogleMap } =
    NativeLauncher;
  const ways = [navigateAndroidBaiduMap, navigateAndroidGaodeMap, navigateAndroidGoogleMap];
  ways[index]?.(String(place.latitude), String(place.longitude));
}
