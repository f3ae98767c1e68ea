/*
 * Builds the home page: a row of banners that depends on the region, and tiles that are the same
 * everywhere. regionAt turns a position into a region, and homeOf takes a region and returns the
 * finished records. Texts are kept in all languages until homeOf is called, because only then is
 * the reader's `say` known.
 */
import type { BannerVo, HomeModule } from '#/api/records/home';
import { type Wording, words } from '../wording';
import { campaignName } from './landingPages';
import { productOf } from './menu/catalogue';
import { say as wording } from './menu/words';

/** Regions with a home page of their own. Macau has the same as Hong Kong. */
export type HomeRegion = 'CN' | 'HK' | 'SG' | 'JP';

/**
 * Longitude comes before latitude. A region can have several cities; the second one for HK is
 * Macau.
 */
const cities: [region: HomeRegion, longitude: number, latitude: number][] = [
  ['CN', 114.06, 22.54],
  ['CN', 113.26, 23.13],
  ['CN', 121.47, 31.23],
  ['CN', 116.4, 39.9],
  ['CN', 104.07, 30.67],
  ['HK', 114.17, 22.3],
  ['HK', 113.54, 22.19],
  ['SG', 103.85, 1.29],
  ['JP', 139.69, 35.69],
  ['JP', 135.5, 34.69],
];

/** Region of the nearest city with shops. */
export function regionAt(longitude: number, latitude: number): HomeRegion {
  // Distances are in degrees on a flat map, which is only good for comparing them. The position
  // 114.0, 22.5 is about 0.07 from the first city and 0.26 from Hong Kong, so it counts as CN.
  // There is no upper limit: a position far from every city still gets a region.
  const distances = cities.map(([region, east, north]) => ({
    region,
    distance: Math.hypot(east - longitude, north - latitude),
  }));
  // At equal distances, the city that is listed first wins.
  return distances.reduce((nearest, city) => (city.distance < nearest.distance ? city : nearest))
    .region;
}

/**
 * The omitted fields come from bannersOf, which knows the banner's position and the language.
 */
interface Banner extends Omit<BannerVo, 'id' | 'imageUrl' | 'sort' | 'title'> {
  title?: Wording;
}

/**
 * An unknown product gives undefined, and the banner then has no title.
 */
const nameOf = (productId: number) => {
  const product = productOf(productId);
  return product && wording(product.row[4]);
};

const landingPage = (activityId: number): Banner => ({
  title: campaignName(activityId),
  linkType: 6,
  activityId,
});
const giftCards: Banner = {
  title: words('送一张礼品卡', '送一張禮品卡', 'Give a gift card', 'ギフトカードを贈る'),
  linkType: 3,
  selfApp: true,
  linkUrl: '/pages/gift_card/index',
};
/** Opens the product in the menu. */
const product = (productId: number): Banner => ({
  title: nameOf(productId),
  linkType: 4,
  productId,
});
/**
 * Unlike product() above, this marks the product as not being in the menu.
 */
const shopsOf = (productId: number): Banner => ({
  title: nameOf(productId),
  linkType: 9,
  productId,
  productInMenu: false,
});
const webPage = (linkUrl: string): Banner => ({
  title: words('关于Zolvea', '關於Zolvea', 'About Zolvea', 'Zolveaについて'),
  linkType: 2,
  linkUrl,
});

const miniProgram: Banner = {
  title: words('在小程序点单', '在小程式點單', 'Order in the mini program', 'ミニプログラムで注文'),
  linkType: 3,
  selfApp: false,
  appId: 'gh_000000000000',
  linkUrl: 'pages/index/index',
};

/** `site` is the address of the chain's website. */
const banners: Record<HomeRegion, (site: string) => [scene: number, leadsTo: Banner][]> = {
  // The scene number only picks the picture; the order of the list is the order of the banners.
  CN: (site) => [
    [6, product(1001)],
    [2, landingPage(21)],
    [1, shopsOf(1003)],
    [4, giftCards],
    [3, miniProgram],
    [5, webPage(site)],
  ],
  HK: (site) => [
    [2, landingPage(22)],
    [6, product(1001)],
    [4, webPage(site)],
  ],
  SG: (site) => [
    [3, landingPage(23)],
    [6, product(1001)],
    [4, webPage(site)],
  ],
  JP: (site) => [
    [5, landingPage(23)],
    [6, product(1001)],
    [3, webPage(site)],
  ],
};

type Say = (wording: Wording) => string;

/**
 * Ids combine the region's place in `banners` with the banner's own: the second one for HK is 1 *
 * 100 + 1 + 1 = 102. Reordering the regions or banners therefore changes ids.
 */
const bannersOf = (region: HomeRegion, site: string, say: Say): BannerVo[] =>
  banners[region](site).map(([scene, { title, ...leadsTo }], index) => ({
    ...leadsTo,
    title: title && say(title),
    id: Object.keys(banners).indexOf(region) * 100 + index + 1,
    imageUrl: `/img/scene/home-hero-${scene}.png`,
    sort: index,
  }));

interface Tile extends Pick<HomeModule, 'moduleType' | 'imageUrl' | 'bgColor'> {
  title: Wording;
  copywriting: Wording;
}

/**
 * The tiles have no sort field, so they are returned in the order of this list.
 */
const tiles: Tile[] = [
  {
    moduleType: 1,
    title: words('自取', '自取', 'Pickup', '店頭受取'),
    copywriting: words('下单免排队', '下單免排隊', 'Skip the queue', '並ばずに受け取り'),
    imageUrl: '/img/home/home_icon_ziqu1.png',
  },
  {
    moduleType: 2,
    title: words('外卖', '外送', 'Delivery', 'デリバリー'),
    copywriting: words('好茶送到家', '好茶送到家', 'Tea at your door', 'ご自宅へお届け'),
    imageUrl: '/img/home/home_icon_waimai1.png',
  },
  {
    moduleType: 5,
    title: words('拼单', '拼單', 'Group order', 'グループ注文'),
    copywriting: words(
      '各选各的，一起下单',
      '各選各的，一起下單',
      'Everyone picks, one of you pays',
      'それぞれ選んで、まとめて注文',
    ),
    imageUrl: '/img/common/home_group.png',
  },
  {
    moduleType: 4,
    title: words('百货', '百貨', 'Store', 'グッズ'),
    copywriting: words('把茶带回家', '把茶帶回家', 'Tea for home', 'おうちでお茶を'),
    imageUrl: '/img/home/mall.png',
    bgColor: '#EEF4E6',
  },
  {
    moduleType: 3,
    title: words('企业订购', '企業訂購', 'Business', '法人注文'),
    copywriting: words('团建下午茶', '公司下午茶', 'Tea for teams', '会議や懇親会に'),
    imageUrl: '/img/home/enterprise.png',
    bgColor: '#F7EEE1',
  },
  {
    moduleType: 6,
    title: words('礼品卡', '禮品卡', 'Gift cards', 'ギフトカード'),
    copywriting: words('送一杯心意', '送一杯心意', 'Give a cup', '一杯の贈りもの'),
    imageUrl: '/img/home/gift.png',
    bgColor: '#FBECE6',
  },
];

/**
 * The spread comes first, so that the texts in one language replace the wordings.
 */
export const homeOf = (region: HomeRegion, site: string, say: Say) => ({
  bannerVos: bannersOf(region, site, say),
  moduleVos: tiles.map((tile) => ({
    ...tile,
    title: say(tile.title),
    copywriting: say(tile.copywriting),
  })),
});
