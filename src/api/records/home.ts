import { listOf, number, recordOf } from '#/utils/shape';

export interface HomeQuery {
  /** "longitude,latitude" */
  location?: string;
  shopId?: number;
}

export interface HomeConfig {
  bannerVos?: BannerVo[];
  moduleVos?: HomeModule[];
}

/** How one of the home page's tiles is dressed. */
export interface HomeModule {
  /** 1 pickup, 2 delivery, 3 enterprise, 4 department store, 5 group order, 6 gift card, 7 decoration. */
  moduleType: number;
  title?: string;
  /** The line under the title. */
  copywriting?: string;
  imageUrl?: string;
  bgColor?: string;
}

export interface BannerVo {
  id: number;
  /** What it advertises, for whoever can't see the picture. */
  title?: string;
  imageUrl: string;
  /** 2 web, 3 page or mini-program, 4 product, 6 landing page, 8 page or other app, 9 shops of a product. */
  linkType: number;
  linkUrl?: string;
  /** The link is a page of this app. */
  selfApp?: boolean;
  sort?: number;
  productId?: number;
  productInMenu?: boolean;
  /** Of the landing page. */
  activityId?: number;
  /** Of the mini-program. */
  appId?: string;
  /** The other app: its address on iOS, its package on Android. */
  osMap?: { ios?: string; android?: string };
}

/** Without either list it dresses nothing. */
export const homeIn = recordOf<HomeConfig>({
  bannerVos: listOf(
    recordOf<BannerVo>(
      {
        id: 0,
        imageUrl: '',
        linkType: 0,
        selfApp: false,
        productId: number,
        productInMenu: false,
        activityId: number,
      },
      'imageUrl',
    ),
  ),
  moduleVos: listOf(recordOf<HomeModule>({ moduleType: 0 }, 'moduleType')),
});
