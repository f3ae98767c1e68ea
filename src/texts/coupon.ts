import { ownTexts } from './ownTexts';

export const couponTexts = ownTexts({
  until: {
    'zh-CN': '有效期至<@period_end@>',
    'zh-HK': '有效期至<@period_end@>',
    'en-US': 'Until <@period_end@>',
    'ja-JP': '<@period_end@>まで有効',
  },
  dearer: {
    'zh-CN': '用券后不享其他优惠，会多付<@amount@>',
    'zh-HK': '用券後不享其他優惠，會多付<@amount@>',
    'en-US': 'It replaces your other offers, so you pay <@amount@> more',
    'ja-JP': '他の割引が外れるため、お支払いが<@amount@>増えます',
  },
  notCheaper: {
    'zh-CN': '用券后不享其他优惠，不会更便宜',
    'zh-HK': '用券後不享其他優惠，不會更便宜',
    'en-US': 'It replaces your other offers, so you save nothing',
    'ja-JP': '他の割引が外れるため、お支払いは安くなりません',
  },
  saving: {
    'zh-CN': '本单抵扣<@amount@>',
    'zh-HK': '此訂單扣減<@amount@>',
    'en-US': 'Takes <@amount@> off this order',
    'ja-JP': 'このご注文から<@amount@>割引',
  },
  products: {
    'zh-CN': '适用商品详情',
    'zh-HK': '適用商品詳情',
    'en-US': 'What it covers',
    'ja-JP': '対象商品の詳細',
  },
  more: {
    'zh-CN': '更多',
    'zh-HK': '更多',
    'en-US': 'Read more',
    'ja-JP': '続きを読む',
  },
});
