import { number, orEmpty, recordOf, text } from '#/utils/shape';

/** A campaign page: one tall picture with links on it. */
export interface LandingPageConfig {
  pageName?: string;
  backgroundImgUrl?: string;
  /** Text in the picture, for screen readers. */
  pictureText?: string;
  /** 1: active. Pages with any other value are switched off. */
  active?: number;
  links?: LandingHotSpot[];
}

/** Position and size refer to a picture 375 points wide. */
export interface LandingHotSpot {
  id?: number;
  leftSize: number;
  topSize: number;
  width: number;
  height: number;
  /** 2 mini-program, 3 web; others: a page of this app. */
  linkModel: number;
  linkUrl?: string;
  /** Description of the link for screen readers. */
  name?: string;
  /** Id of the mini-program. */
  appId?: string;
}

/** An unknown page has no picture. */
export const landingPageIn = orEmpty(
  recordOf<LandingPageConfig>({
    pageName: '',
    backgroundImgUrl: '',
    pictureText: '',
    active: 1,
    links: [
      recordOf<LandingHotSpot>(
        {
          id: number,
          leftSize: 0,
          topSize: 0,
          width: 0,
          height: 0,
          linkModel: 1,
          linkUrl: '',
          name: '',
          appId: text,
        },
        'width',
        'height',
      ),
    ],
  }),
);
