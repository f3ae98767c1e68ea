import { getSystemInfoSync } from '#/adapter/systemUtil';
import type { ShopNotice } from '#/api/records/shop';

// Plain points: what stands above the products keeps its height in windows of every width.

/** Room at the top of the window, where phones draw their status bar: as much as above every other page's title. */
export const menuHeaderInset = getSystemInfoSync().statusBarHeight;
export const menuHeaderHeight = menuHeaderInset + 44;

export const tickerHeight = 20;
export const storeHeaderHeight = (hasNotices: boolean) => (hasNotices ? 70 + tickerHeight : 70);

/** Notices of the running activity come first; those of any other have no meaning now. */
export const shownNotices = (notices: readonly ShopNotice[], activity?: { id: number }) => [
  ...notices.filter(({ activity_id }) => activity_id && activity_id === activity?.id),
  ...notices.filter(({ activity_id }) => !activity_id),
];
