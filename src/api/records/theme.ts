/** Covers dress the member card. They come in themes. */
export interface ThemeSummary {
  themeNo: string;
  themeName: string;
  imageUrl: string;
}

export interface ThemeCatalogue {
  /** For paid members, for everybody, and by level. */
  nebixList: ThemeSummary[];
  vyList: ThemeSummary[];
  starList: ThemeSummary[];
}

export interface ThemeSkin {
  skinNo: string;
  themeName: string;
  /** 1: shown first. */
  active: number;
  /** 0: the customer has it. */
  userHave: 0 | 1;
  /** 0 free, 1 for points. */
  skinType: 0 | 1;
  exchangeScore: number;
  /** 1: for paid members only. */
  themeType: number;
  /** What it is called by: 0 its name, 1 the kind of member, 2 the level. */
  themeDescribeType: 0 | 1 | 2;
  /** 1: paid members only. */
  memberTypeLimit: 0 | 1;
  /** Level of the paid membership that it needs. */
  starLevelId: number;
  classic: 0 | 1;
  /** Pictures for the head of the member card, and for the missions. */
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
  /** 0: the customer has put a cover in use. */
  hasDefaultSkin: 0 | 1;
}

export interface ThemePopup {
  popupText: string;
  themeName: string;
  themeNo: string;
}
