import type { ShopAd } from '../../../src/api/records/ad';
import type { PopupRule } from '../../../src/api/records/popup';
import type { ShopNotice, ShopRecord } from '../../../src/api/records/shop';
import { type Wording, words } from '../../wording';

type Say = (wording: Wording) => string;

interface Notice {
  text: Wording;
  /** Everywhere, when there are none. */
  shops?: number[];
  /** Shown while this activity runs. */
  activityId?: number;
}

export const freeCupActivity = 301;

const notices: Notice[] = [
  {
    text: words(
      '冬季限定「草莓雪顶」回来了，每日限量供应',
      '冬季限定「草莓雪頂」回來了，每日限量供應',
      'The winter strawberry cloud is back, while it lasts each day',
      '冬限定「いちごの雪」が帰ってきました。毎日数量限定',
    ),
  },
  {
    text: words(
      '自带杯立减 5 角，少用一只杯子',
      '自備杯即減 5 角，少用一隻杯',
      'Bring your own cup and save a little',
      'マイカップで少しお得に',
    ),
    shops: [1, 3, 13, 31],
  },
  {
    text: words(
      '气泡茶系列买 2 送 1',
      '氣泡茶系列買 2 送 1',
      'Sparkling teas: buy 2, get 1 free',
      'スパークリングティー 2杯で1杯無料',
    ),
    activityId: freeCupActivity,
  },
];

export const noticesOf = (shopId: number, say: Say): ShopNotice[] =>
  notices.flatMap(({ text, shops, activityId }, index) =>
    shops && !shops.includes(shopId)
      ? []
      : [{ id: index + 1, content: say(text), ...(activityId && { activity_id: activityId }) }],
  );

export const activityTexts = (say: Say) => [
  {
    activity_id: freeCupActivity,
    contents: [
      words(
        '购买 3 杯气泡茶，价格最低的一杯免费',
        '購買 3 杯氣泡茶，價格最低的一杯免費',
        'Of three sparkling teas the cheapest is free',
        'スパークリングティー3杯で、いちばん安い1杯が無料',
      ),
      words(
        '不与其他优惠同时使用',
        '不與其他優惠同時使用',
        'Not with other offers',
        '他の特典とは併用できません',
      ),
    ].map(say),
  },
];

const wide = { image_width: 558, image_height: 310 };
const share: ShopAd = {
  id: 9,
  position: 'share',
  image_url: '/img/scene/menu-banner-1.png',
  content: '',
};

const inMenu: ShopAd[] = [
  {
    id: 1,
    position: 'product',
    ad_position_index: 1,
    image_url: '/img/scene/menu-banner-1.png',
    type: '4',
    product_id: 1001,
    ...wide,
  },
  {
    id: 2,
    position: 'product',
    ad_position_index: 1,
    image_url: '/img/scene/menu-banner-2.png',
    type: '5',
    category_id: 105,
    ...wide,
  },
];

const above: ShopAd[] = [3, 4].map((scene) => ({
  id: 10 + scene,
  position: 'index',
  image_id: scene,
  image_url: `/img/scene/menu-banner-${scene}.png`,
}));

const another: ShopAd = {
  id: 3,
  position: 'product',
  ad_position_index: 2,
  image_url: '/img/scene/menu-banner-3.png',
  type: '6',
  self_app: true,
  activity_id: 16,
  ...wide,
};

const snow: ShopAd = {
  id: 20,
  position: 'special-effect',
  image_url: '/img/product/strawberry-cheese.png',
};

const adsByShop: Record<number, ShopAd[]> = { 3: [...above, ...inMenu, another], 21: [snow] };
const shareText = words(
  '一起喝杯好茶？',
  '一起喝杯好茶？',
  'Fancy a good tea together?',
  '一緒にお茶しませんか？',
);

/** `cdn` is where its pictures are. */
export const adsOf = ({ id }: Pick<ShopRecord, 'id'>, cdn: string, say: Say): ShopAd[] =>
  [{ ...share, content: say(shareText) }, ...(adsByShop[id] ?? inMenu)].map((ad) => ({
    ...ad,
    image_url: cdn + ad.image_url,
  }));

export const popups = (say: Say): PopupRule[] => [
  {
    zolveaPopup: {
      popCase: 2,
      position: 1,
      title: say(words('机场门店', '機場店舖', 'At the airport', '空港店舗')),
      content: say(
        words(
          '请预留安检时间，取餐后方便过检',
          '請預留安檢時間',
          'Leave time for security after picking up your drink',
          '保安検査の時間に余裕をもってご注文ください',
        ),
      ),
      publishedAt: '2026-01-01 00:00:00',
      expiredAt: '2036-01-01 00:00:00',
      shopType: 1,
      scene: 0,
    },
    shopIds: [93, 113, 231],
  },
];
