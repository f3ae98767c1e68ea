import { listOf, number, recordOf, text } from '#/utils/shape';

export interface HomeQuery {
  /** "longitude,latitude" */
  location?: string;
  shopId?: number;
}

export interface HomeConfig {
  bannerVos?: BannerVo[];
  moduleVos?: HomeModule[];
}

/** Appearance of a tile on the home page. */
export interface HomeModule {
  /** 1 pickup, 2 delivery, 3 enterprise, 4 store, 5 group order, 6 gift card, 7 decoration. */
  moduleType: number;
  title?: string;
  /** Line below the title. */
  copywriting?: string;
  imageUrl?: string;
  bgColor?: string;
}

export interface BannerVo {
  id: number;
  /** Description for screen readers. */
  title?: string;
  imageUrl: string;
  /** 2 web, 3 page or mini-program, 4 product, 6 landing page, 8 page or app, 9 shop list. */
  linkType: number;
  linkUrl?: string;
  selfApp?: boolean;
  sort?: number;
  productId?: number;
  productInMenu?: boolean;
  /** Id of the landing page. */
  activityId?: number;
  /** Id of the mini-program. */
  appId?: string;
  /** The other app's address on iOS and its package name on Android. */
  osMap?: { ios?: string; android?: string };
}

/** Missing lists stay undefined, so that the home page can ignore a response without any. */
export const homeIn = recordOf<HomeConfig>({
  bannerVos: listOf(
    recordOf<BannerVo>(
      {
        id: 0,
        title: text,
        imageUrl: '',
        linkType: 0,
        linkUrl: text,
        selfApp: false,
        sort: number,
        productId: number,
        productInMenu: false,
        activityId: number,
        appId: text,
        osMap: recordOf<NonNullable<BannerVo['osMap']>>({ ios: text, android: text }),
      },
      'imageUrl',
    ),
  ),
  moduleVos: listOf(
    recordOf<HomeModule>(
      { moduleType: 0, title: text, copywriting: text, imageUrl: text, bgColor: text },
      'moduleType',
    ),
  ),
});
