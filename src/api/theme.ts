import { apiPath, httpGet, httpPost } from './client';
import type {
  DefaultThemeInfo,
  ThemeCatalogue,
  ThemePopup,
  ThemeSkin,
  UserThemesPage,
} from './records/theme';

const skin = '/memberApi/service-member/vip/skin';

export const getThmemList = () => httpGet<ThemeCatalogue>(`${skin}/list`);
export const getThemeDetail = (themeNo: string) =>
  httpGet<ThemeSkin[]>(apiPath(`${skin}/list/:themeNo`, { themeNo }));

/** "0" exchanged, "1" failed, "2" too few points, "3" the conditions aren't met. */
export const postExchangeSkin = (cover: { skinNo: string }) =>
  httpPost<{ exchangeStatus: string }>(`${skin}/exchange`, cover);
/** "0": it is in use. */
export const postUseSkinRequest = (cover: { skinNo: string }) =>
  httpPost<{ useSkinStatus: string }>(`${skin}/use`, cover);

export const getUserThemesInfo = (page: { page: number; size: number }) =>
  httpPost<UserThemesPage>(`${skin}/themes`, page);
export const getDefaultThemeInfo = () => httpGet<DefaultThemeInfo>(`${skin}/default`);
/** A cover that the customer may like; nothing if there is none to tell of. */
export const getThemePopup = () => httpGet<ThemePopup | null>(`${skin}/theme/popup`);
