/*
 * Builds the configuration of a campaign's landing page from its activity id: name, background,
 * texts on the picture and the areas that link elsewhere. landingPage looks up the campaign, and
 * its `poster` decides the rest. With one, the picture depends on the language and a single area
 * covers it; without one, all languages share a picture with four areas.
 */
import type { LandingHotSpot, LandingPageConfig } from '#/api/records/landing';
import type { Call } from '../routes';
import { type Wording, words } from '../wording';
import type { Words } from './menu/words';

interface Campaign {
  name: Wording;
  /**
   * Start of the picture's file name. In the language en-US, `teams` becomes `teams.en-US.png`
   * because it has a poster, while `landing-1` becomes `landing-1.png`.
   */
  scene: string;
  /** Texts on the campaign's picture, which exists in each language and links to the menu. */
  poster?: Wording[];
}

/** Texts on the picture of the page for business orders. */
const teamOrders = {
  title: ['请大家喝杯好茶', '請大家喝杯好茶', 'Tea for your team', 'チームにお茶を'],
  below: [
    '开会、团建、庆功都合适',
    '開會、聚會、慶功都合適',
    'For meetings, parties and good news',
    '会議にも、打ち上げにも',
  ],
  steps: [
    [
      '发起拼单，把链接发给同事',
      '發起拼單，把連結傳給同事',
      'Start a group order and share its link',
      'グループ注文を始めて、リンクを共有',
    ],
    [
      '每个人选自己喜欢的口味',
      '每個人選自己喜歡的口味',
      'Everyone picks just what they like',
      '飲みたいものを、それぞれが選択',
    ],
    [
      '一起下单，一次付款',
      '一起下單，一次付款',
      'Order together and pay once',
      'まとめて注文、お支払いは1回',
    ],
  ],
  more: ['去点单', '去點單', 'Go to the menu', 'メニューを見る'],
} satisfies Record<string, Words | Words[]>;

/**
 * One object serves three ids, so a change here reaches all of them. `more` is not among the
 * poster's texts, it names the link.
 */
const forTeams: Campaign = {
  name: words('企业订购', '企業訂購', 'Business orders', '法人注文'),
  scene: 'teams',
  poster: [teamOrders.title, teamOrders.below, ...teamOrders.steps].map((text) => words(...text)),
};

/** Campaigns by activity id. Regions have different ids for business orders. */
const campaigns: Record<number, Campaign> = {
  16: forTeams,
  53: forTeams,
  9: forTeams,
  21: {
    name: words('蜜桃季', '蜜桃季', 'Peach season', '桃の季節'),
    scene: 'landing-1',
  },
  22: {
    name: words('青提季', '青提季', 'Muscat season', 'マスカットの季節'),
    scene: 'landing-2',
  },
  23: {
    name: words('冬日热饮', '冬日熱飲', 'Warm winter', '冬のあたたかい一杯'),
    scene: 'landing-3',
  },
};

/**
 * Undefined for an id without a campaign.
 */
export const campaignName = (id: number) => campaigns[id]?.name;

const menu = words(...teamOrders.more);

const posterSpots = (say: Call['say']): LandingHotSpot[] => [
  {
    id: 1,
    name: say(menu),
    leftSize: 0,
    topSize: 0,
    width: 375,
    height: 600,
    linkModel: 1,
    linkUrl: '/pages/index/index',
  },
];

/**
 * The areas share a space 375 wide and 600 high and must not overlap. In the bottom row, one spans
 * 0 to 187 and the next 188 to 375, and both end at 510 + 90 = 600.
 */
const spotsOf = ({ site, say }: Places): LandingHotSpot[] => [
  {
    name: say(menu),
    ...{ id: 1, leftSize: 100, topSize: 200, width: 175, height: 300 },
    ...{ linkModel: 1, linkUrl: '/pages/index/index' },
  },
  {
    name: say(words('官网', '官方網站', 'Our website', '公式サイト')),
    ...{ id: 2, leftSize: 0, topSize: 0, width: 375, height: 90 },
    ...{ linkModel: 3, linkUrl: site },
  },
  {
    name: say(words('我的优惠券', '我的優惠券', 'My coupons', 'マイクーポン')),
    ...{ id: 3, leftSize: 0, topSize: 510, width: 187, height: 90 },
    ...{ linkModel: 1, linkUrl: '/pages/coupon/index' },
  },
  {
    ...{ id: 4, leftSize: 188, topSize: 510, width: 187, height: 90 },
    ...{ linkModel: 2, linkUrl: 'pages/index/index', appId: 'gh_000000000000' },
  },
];

interface Places extends Pick<Call, 'say' | 'language'> {
  cdn: string;
  site: string;
}

export function landingPage(id: number, places: Places): LandingPageConfig | undefined {
  const { say, language, cdn } = places;
  const campaign = campaigns[id];
  if (!campaign) return undefined;
  const { name, scene, poster } = campaign;
  // `map` also passes the index to `say`, so a second parameter added there would receive it.
  // Without a poster, `pictureText` is undefined.
  return {
    pageName: say(name),
    backgroundImgUrl: `${cdn}/img/scene/${poster ? `${scene}.${language}` : scene}.png`,
    pictureText: poster?.map(say).join('\n'),
    active: 1,
    links: poster ? posterSpots(say) : spotsOf(places),
  };
}
