import { listFrom, number, recordOf } from '#/utils/shape';
import { apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import type {
  DefaultThemeInfo,
  ThemeCatalogue,
  ThemePopup,
  ThemeSkin,
  UserTheme,
  UserThemesPage,
} from './records/theme';

const skin = '/memberApi/service-member/vip/skin';

export const getThmemList = () => httpGet<ThemeCatalogue>(`${skin}/list`);

const coversIn = listFrom(
  recordOf<ThemeSkin>(
    {
      skinNo: '',
      themeName: '',
      active: 0,
      userHave: 1,
      skinType: 0,
      exchangeScore: 0,
      themeType: 0,
      themeDescribeType: 0,
      memberTypeLimit: 0,
      starLevelId: 0,
      classic: 0,
      areaOneUrl: '',
      areaTwoUrl: '',
    },
    'skinNo',
  ),
);

export const getThemeDetail = (themeNo: string) =>
  httpGet(apiPath(`${skin}/list/:themeNo`, { themeNo })).then(readAs(coversIn));

/** `exchangeStatus`: "0" exchanged, "1" failed, "2" too few points, "3" conditions not met. */
export const postExchangeSkin = (cover: { skinNo: string }) =>
  httpPost(`${skin}/exchange`, cover).then(
    readAs(recordOf<{ exchangeStatus: string }>({ exchangeStatus: '' })),
  );
/** `useSkinStatus` "0": the cover is now in use. */
export const postUseSkinRequest = (cover: { skinNo: string }) =>
  httpPost(`${skin}/use`, cover).then(
    readAs(recordOf<{ useSkinStatus: string }>({ useSkinStatus: '' })),
  );

const ownTheme = recordOf<UserTheme>({ themeNo: '', themeName: '', themeUrl: '' }, 'themeNo');
const ownThemes = recordOf<UserThemesPage>({
  skinPage: { records: [ownTheme], pages: number },
  skinThemeDetailDtoDefault: ownTheme,
});

export const getUserThemesInfo = (page: { page: number; size: number }) =>
  httpQuery(`${skin}/themes`, page).then(readAs((sent) => ownThemes(sent ?? {})));

const coverInUse = recordOf<DefaultThemeInfo>({
  hasDefaultSkin: 1,
  areaOneUrl: '',
  areaTwoUrl: '',
  classic: 0,
  starLevelId: 0,
});

export const getDefaultThemeInfo = () =>
  httpGet(`${skin}/default`).then(readAs((sent) => coverInUse(sent ?? {})));

const popupIn = recordOf<ThemePopup>({ popupText: '', themeName: '', themeNo: '' }, 'themeNo');

/** A cover that the customer may like; null if there is none to suggest. */
export const getThemePopup = () =>
  httpGet(`${skin}/theme/popup`).then(readAs((sent) => (sent ? popupIn(sent) : null)));
