import { SystemInfo } from '#/adapter/systemInfo';

export interface SheetRoom {
  /** Groups of choices that the sheet shows. */
  groups: number;
  isSoldOutForever: boolean;
  /** The drinks of the bag are listed below. */
  hasDrinks: boolean;
  isLoading: boolean;
}

const tall = 780;
/** The picture of a sheet that is still empty. */
const placeholder = 960;

/**
 * Space above and below the sheet, in units of a 750-wide design: little to choose makes a small sheet. While it
 * loads, its button waits where most products have it: one that moves away under the finger loses the tap.
 */
export function placementOf(
  { isSoldOutForever, hasDrinks, isLoading, ...room }: SheetRoom,
  /** Points that the phone's own bars take. */
  bars: { top: number; bottom: number },
) {
  const groups = isLoading ? Number.POSITIVE_INFINITY : room.groups;
  const { screenHeight = 500, platform } = SystemInfo.getSysInfo();
  const ratio = SystemInfo.getLayoutRatio();
  const isAndroid = platform !== 'ios';
  const isTall = screenHeight >= tall;
  const edge = (bars.top + 10) / ratio;

  let [top, bottom] = [30, 30];
  if (groups === 1) top = bottom = isTall ? 180 : 70;
  if (groups === 0) {
    const space = isSoldOutForever ? 310 : 280;
    top = bottom = isTall ? (hasDrinks ? 220 : space) : hasDrinks ? 80 : 160;
  }
  if (isAndroid)
    [top, bottom] = [top, bottom].map((space) => Math.max(30, space - 50)) as [number, number];
  if (isLoading) {
    const usable = (screenHeight - bars.top - 44 - (isAndroid ? 60 : 0)) / ratio;
    top = Math.max(30, (usable - placeholder - edge) / 2);
  }
  return { top: top + edge, bottom: Math.max(bottom, 30 + bars.bottom / ratio) };
}
