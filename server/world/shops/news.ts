import type { PopupRule } from '#/api/records/popup';
import type { ClosingPopup, ShopNotice } from '#/api/records/shop';
import { type Wording, words } from '../../wording';

type Say = (wording: Wording) => string;

interface Notice {
  text: Wording;
  /** Ids of the shops that show the notice; all shops if undefined. */
  shops?: number[];
  /** The notice is shown only while this activity runs. */
  activityId?: number;
}

export const freeCupActivity = 301;

const notices: Notice[] = [
  {
    text: words(
      '冬季限定「草莓雪顶」回来了，每日限量供应',
      '冬季限定「草莓雪頂」回來了，每日限量供應',
      'The winter strawberry cloud is back, in limited numbers each day',
      '冬限定「いちごの雪」が帰ってきました。毎日数量限定',
    ),
  },
  {
    text: words(
      '自带杯立减5角，少用一只杯子',
      '自備杯即減5角，少用一隻杯',
      'Bring your own cup and save a little',
      'マイカップで少しお得に',
    ),
    shops: [1, 3, 13, 31],
  },
  {
    text: words(
      '气泡茶系列买2赠1',
      '氣泡茶系列買2送1',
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
        '购买3杯气泡茶，价格最低的一杯免费',
        '購買3杯氣泡茶，價格最低的一杯免費',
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

/** Popups shown at certain shops. */
const boxes: { shops: number[]; position: 0 | 1; title: Wording; content: Wording }[] = [
  {
    shops: [93, 113, 231],
    position: 1,
    title: words('机场门店', '機場店舖', 'At the airport', '空港店舗'),
    content: words(
      '请预留安检时间，取餐后方便过检',
      '請預留安檢時間，取餐後方便過檢',
      'Leave time for security after picking up your drink',
      '保安検査の時間に余裕をもってご注文ください',
    ),
  },
  {
    shops: [191],
    position: 0,
    title: words('高铁站门店', '高鐵站店舖', 'At the railway station', '駅構内の店舗'),
    content: words(
      '本店在检票口内，请凭当日车票取餐',
      '本店在檢票口內，請憑當日車票取餐',
      'This shop is behind the ticket gates: you need a ticket of the day',
      '改札内の店舗です。当日の乗車券が必要です',
    ),
  },
];

export const popups = (say: Say): PopupRule[] =>
  boxes.map(({ shops, position, title, content }) => ({
    zolveaPopup: {
      popCase: 2,
      position,
      title: say(title),
      content: say(content),
      publishedAt: '2026-01-01 00:00:00',
      expiredAt: '2036-01-01 00:00:00',
      shopType: 1,
      scene: 0,
    },
    shopIds: shops,
  }));

export const closesSoon = (say: Say): ClosingPopup => ({
  zolveaPopup: {
    title: say(words('即将打烊', '即將打烊', 'Closing soon', 'まもなく閉店')),
    content: say(
      words(
        '门店将在30分钟内打烊，请尽快下单并取餐',
        '店舖將於30分鐘內打烊，請盡快下單並取餐',
        'This shop closes within 30 minutes. Please order and pick up soon',
        '30分以内に閉店します。お早めにご注文とお受け取りをお願いします',
      ),
    ),
  },
});
