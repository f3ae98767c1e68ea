import type { ShopAd } from '#/api/records/ad';
import type { Words } from '../menu/words';

interface Advert {
  title: Words;
  below: Words;
  /** Text of the button. */
  more: Words;
  leadsTo: Pick<ShopAd, 'type' | 'self_app' | 'value' | 'activity_id'>;
}

/** Advertisements on the gift card page, by picture. */
export const cardAdverts = {
  'gift-cards-1': {
    title: ['每日半价抢购', '每日半價搶購', 'Half price, daily', '毎日、半額セール'],
    below: [
      '礼品卡限量，先到先得',
      '禮品卡限量，先到先得',
      'Gift cards, while they last',
      'ギフトカードを先着順で',
    ],
    more: ['去抢购', '去搶購', 'Flash sale', '先着セールへ'],
    leadsTo: { type: '3', self_app: true, value: '/pages/seckill/index?activityNo=NOON' },
  },
  'gift-cards-2': {
    title: ['有实体卡？', '有實體卡？', 'Got a printed card?', 'カードをお持ちなら'],
    below: [
      '放进手机，点单直接用',
      '放進手機，點單直接用',
      'Add it here and pay with it',
      'アプリに登録して、お支払いに',
    ],
    more: ['添加实体卡', '加入實體卡', 'Add a card', 'カードを登録'],
    leadsTo: {
      type: '3',
      self_app: true,
      value: '/pages/gift_card/exchange_gift_card/index?from=myIndex',
    },
  },
  'gift-cards-3': {
    title: ['天冷了，喝杯热的', '天冷了，喝杯熱的', 'Something warm', '冬のあたたかい一杯'],
    below: ['看看冬日热饮', '看看冬日熱飲', 'See our winter drinks', '冬のドリンクはこちら'],
    more: ['去看看', '去看看', 'Have a look', '見てみる'],
    leadsTo: { type: '6', self_app: true, activity_id: 23 },
  },
} satisfies Record<string, Advert>;
