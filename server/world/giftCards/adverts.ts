/*
 * Plain data that pairs each picture's title, in four languages, with the ShopAd fields that say
 * where the advertisement leads.
 */
import type { ShopAd } from '#/api/records/ad';
import type { Words } from '../menu/words';

interface Advert {
  title: Words;
  /**
   * Type '3' comes with a page path in value, type '6' with an activity_id instead. The satisfies
   * check below holds entries to this shape and still keeps their exact keys.
   */
  leadsTo: Pick<ShopAd, 'type' | 'self_app' | 'value' | 'activity_id'>;
}

/** Advertisements on the gift card page, by picture. */
export const cardAdverts = {
  'gift-cards-1': {
    title: ['每日半价抢购', '每日半價搶購', 'Half price, daily', '毎日、半額セール'],
    leadsTo: { type: '3', self_app: true, value: '/pages/seckill/index?activityNo=NOON' },
  },
  'gift-cards-2': {
    title: ['有实体卡？', '有實體卡？', 'Got a printed card?', 'カードをお持ちなら'],
    leadsTo: {
      type: '3',
      self_app: true,
      value: '/pages/gift_card/exchange_gift_card/index?from=myIndex',
    },
  },
  'gift-cards-3': {
    title: ['天冷了，喝杯热的', '天冷了，喝杯熱的', 'Something warm', '冬のあたたかい一杯'],
    leadsTo: { type: '6', self_app: true, activity_id: 23 },
  },
} satisfies Record<string, Advert>;
