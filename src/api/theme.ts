import { apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import {
  coverInUseIn,
  coversIn,
  exchangeIn,
  ownThemesIn,
  popupIn,
  themesIn,
  useIn,
} from './records/theme';

const skin = '/memberApi/service-member/vip/skin';

export const getThmemList = () => httpGet(`${skin}/list`).then(readAs(themesIn));

export const getThemeDetail = (themeNo: string) =>
  httpGet(apiPath(`${skin}/list/:themeNo`, { themeNo })).then(readAs(coversIn));

export const postExchangeSkin = (cover: { skinNo: string }) =>
  httpPost(`${skin}/exchange`, cover).then(readAs(exchangeIn));
export const postUseSkinRequest = (cover: { skinNo: string }) =>
  httpPost(`${skin}/use`, cover).then(readAs(useIn));

export const getUserThemesInfo = (page: { page: number; size: number }) =>
  httpQuery(`${skin}/themes`, page).then(readAs(ownThemesIn));

export const getDefaultThemeInfo = () => httpGet(`${skin}/default`).then(readAs(coverInUseIn));

/** A cover that the customer may like; null if there is none to suggest. */
export const getThemePopup = () => httpGet(`${skin}/theme/popup`).then(readAs(popupIn));
