/** A campaign page: one tall picture with areas that lead elsewhere. */
export interface LandingPageConfig {
  pageName?: string;
  backgroundImgUrl?: string;
  /** What stands on the picture, for whoever can't see it. */
  pictureText?: string;
  /** Any other than 1: switched off. */
  active?: number;
  links?: LandingHotSpot[];
}

/** Measured on the picture when it is 375 points wide. */
export interface LandingHotSpot {
  id: number;
  leftSize: number;
  topSize: number;
  width: number;
  height: number;
  /** 2 mini-program, 3 web; any other is a page of this app. */
  linkModel: number;
  linkUrl?: string;
  /** Where it leads, for whoever can't see the picture. */
  name?: string;
  /** Of the mini-program. */
  appId?: string;
}
