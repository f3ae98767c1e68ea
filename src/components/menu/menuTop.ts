import { PixelRatio } from 'react-native';
import type { ShopNotice } from '#/api/records/shop';

// Plain points: what stands above the products keeps its height in windows of every width.

/** A line of text, and the room around it: the text is as large as the phone writes it. */
const heightOf = (line: number, room: number) =>
  room + line * Math.max(1, PixelRatio.getFontScale());

export const shopNameHeight = heightOf(22, 14);
export const storeHeaderHeight = shopNameHeight + 2;
export const distanceHeight = heightOf(17, 7);
export const tickerHeight = heightOf(17, 3);
/** What is told of the shop below its name; it goes away with the products. */
export const shopLinesHeight = (hasNotices: boolean) =>
  distanceHeight + 8 + (hasNotices ? tickerHeight : 0);

/** Notices of the running activity come first; those of any other have no meaning now. */
export const shownNotices = (notices: readonly ShopNotice[], activity?: { id: number }) => [
  ...notices.filter(({ activity_id }) => activity_id && activity_id === activity?.id),
  ...notices.filter(({ activity_id }) => !activity_id),
];
