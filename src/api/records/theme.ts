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

export interface DefaultThemeInfo
  extends Pick<ThemeSkin, 'areaOneUrl' | 'areaTwoUrl' | 'classic' | 'starLevelId'> {
  /** 0: the customer uses a cover of their own choice. */
  hasDefaultSkin: 0 | 1;
}

export interface ThemePopup {
  popupText: string;
  themeName: string;
  themeNo: string;
}
