import type { ShopNotice } from '#/api/records/shop';
import { textScale } from '#/framework/units';

// Heights in points: unlike the products, this part doesn't grow with the window's width.

/** Height of a text line with its padding. Only the text grows with the phone's font size. */
export const heightOf = (line: number, room: number) => room + line * textScale();

export const shopNameHeight = () => heightOf(22, 14);
export const tickerHeight = () => heightOf(17, 3);
/** Height of the line below the shop's name, which scrolls with the products. */
export const shopLineHeight = () => heightOf(17, 13);

/** Notices of the current activity come first. Those of other activities are hidden. */
export const shownNotices = (notices: readonly ShopNotice[], activity?: { id: number }) => [
  ...notices.filter(({ activity_id }) => activity_id && activity_id === activity?.id),
  ...notices.filter(({ activity_id }) => !activity_id),
];
