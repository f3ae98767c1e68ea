import { listFrom, number, orEmpty, recordOf, type Shape } from '#/utils/shape';

/** A theme is a set of covers for the member card. */
export interface ThemeSummary {
  themeNo: string;
  themeName: string;
  imageUrl: string;
}

export interface ThemeCatalogue {
  /** Themes for paid members, for everyone, and by level. */
  nebixList: ThemeSummary[];
  vyList: ThemeSummary[];
  starList: ThemeSummary[];
}

const themeIn = recordOf<ThemeSummary>({ themeNo: '', themeName: '', imageUrl: '' }, 'themeNo');
export const themesIn = recordOf<ThemeCatalogue>({
  nebixList: [themeIn],
  vyList: [themeIn],
  starList: [themeIn],
});

export interface ThemeSkin {
  skinNo: string;
  themeName: string;
  /** 1: shown first. */
  active: number;
  /** 0: the customer has the cover. */
  userHave: 0 | 1;
  /** 0 free, 1 for points. */
  skinType: 0 | 1;
  exchangeScore: number;
  /** 1: only for paid members. */
  themeType: number;
  /** What the cover is labelled with: 0 its name, 1 the kind of member, 2 the level. */
  themeDescribeType: 0 | 1 | 2;
  /** 1: only for paid members. */
  memberTypeLimit: 0 | 1;
  /** Required level of the paid membership. */
  starLevelId: number;
  classic: 0 | 1;
  /** Pictures for the top of the member card and for the missions. */
  areaOneUrl: string;
  areaTwoUrl: string;
}

export const coversIn = listFrom(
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

/** "0" exchanged, "1" failed, "2" too few points, "3" conditions not met. */
export const exchangeIn = recordOf<{ exchangeStatus: string }>({ exchangeStatus: '' });

/** "0": the cover is now in use. */
export const useIn = recordOf<{ useSkinStatus: string }>({ useSkinStatus: '' });

export interface UserTheme {
  themeNo: string;
  themeName: string;
  themeUrl: string;
}

export interface UserThemesPage {
  skinPage: { records: UserTheme[]; pages?: number };
  /** The cover in use. */
  skinThemeDetailDtoDefault?: UserTheme;
}

const ownThemeIn = recordOf<UserTheme>({ themeNo: '', themeName: '', themeUrl: '' }, 'themeNo');
export const ownThemesIn = orEmpty(
  recordOf<UserThemesPage>({
    skinPage: { records: [ownThemeIn], pages: number },
    skinThemeDetailDtoDefault: ownThemeIn,
  }),
);

export interface DefaultThemeInfo
  extends Pick<ThemeSkin, 'areaOneUrl' | 'areaTwoUrl' | 'classic' | 'starLevelId'> {
  /** 0: the customer uses a cover of their own choice. */
  hasDefaultSkin: 0 | 1;
}

export const coverInUseIn = orEmpty(
  recordOf<DefaultThemeInfo>({
    hasDefaultSkin: 1,
    areaOneUrl: '',
    areaTwoUrl: '',
    classic: 0,
    starLevelId: 0,
  }),
);

export interface ThemePopup {
  popupText: string;
  themeName: string;
  themeNo: string;
}

const popup = recordOf<ThemePopup>({ popupText: '', themeName: '', themeNo: '' }, 'themeNo');
export const popupIn: Shape<ThemePopup | null> = (sent) => (sent ? popup(sent) : null);
