import { SystemInfo } from '#/adapter/systemInfo';

export interface SheetRoom {
  /** Number of option groups. */
  groups: number;
  isSoldOutForever: boolean;
  /** The sheet lists the drinks of the bag. */
  hasDrinks: boolean;
  isLoading: boolean;
}

const tall = 780;
/** Lower windows are parts of a split screen, and have no room to spare. */
const low = 500;
/** Height of the loading sheet. */
const placeholder = 960;

/**
 * Space above and below the sheet, in design units (a screen is 750 wide). Fewer options make a
 * smaller sheet. While it loads, its button is already where most products have it, because a tap
 * on a moving button gets lost.
 */
export function placementOf(
  { isSoldOutForever, hasDrinks, isLoading, ...room }: SheetRoom,
  /** Height of the system bars, in points. */
  bars: { top: number; bottom: number },
  windowHeight: number,
) {
  const groups = isLoading ? Number.POSITIVE_INFINITY : room.groups;
  const { platform } = SystemInfo.getSysInfo();
  const ratio = SystemInfo.getLayoutRatio();
  const isAndroid = platform !== 'ios';
  const isTall = windowHeight >= tall;
  const edge = (bars.top + 10) / ratio;

  let [top, bottom] = [30, 30];
  if (groups === 1) top = bottom = isTall ? 180 : 70;
  if (groups === 0) {
    const space = isSoldOutForever ? 310 : 280;
    top = bottom = isTall ? (hasDrinks ? 220 : space) : hasDrinks ? 80 : 160;
  }
  if (windowHeight < low) top = bottom = 30;
  if (isAndroid)
    [top, bottom] = [top, bottom].map((space) => Math.max(30, space - 50)) as [number, number];
  if (isLoading) {
    const usable = (windowHeight - bars.top - 44 - (isAndroid ? 60 : 0)) / ratio;
    top = Math.max(30, (usable - placeholder - edge) / 2);
  }
  return { top: top + edge, bottom: Math.max(bottom, 30 + bars.bottom / ratio) };
}
