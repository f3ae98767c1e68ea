import { getDeviceId, isIphoneX } from '#/adapter/nativeUtil';
import { getSystemInfoSync } from '#/adapter/systemUtil';
import type { ShopNotice } from '#/api/records/shop';

// Plain points: what stands above the products keeps its height in windows of every width.

const hasNotch = isIphoneX() || getDeviceId().includes('iPhone13');

/** Room at the top of the window, where phones draw their status bar. */
export const menuHeaderInset = hasNotch ? 44 : Math.max(20, getSystemInfoSync().statusBarHeight);
export const menuHeaderHeight = menuHeaderInset + 44;

/** The search covers the header's own search box, but never the status bar. */
export const searchTop = Math.max(30, menuHeaderInset - 6);

export const tickerHeight = 20;
export const storeHeaderHeight = (hasNotices: boolean) => (hasNotices ? 70 + tickerHeight : 70);

/** Notices of the running activity come first; those of any other have no meaning now. */
export const shownNotices = (notices: readonly ShopNotice[], activity?: { id: number }) => [
  ...notices.filter(({ activity_id }) => activity_id && activity_id === activity?.id),
  ...notices.filter(({ activity_id }) => !activity_id),
];
