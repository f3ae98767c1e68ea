import { ownTexts } from './ownTexts';

export const myTexts = ownTexts({
  renewNow: {
    'zh-CN': '即将到期，立即续费',
    'zh-HK': '即將到期，立即續費',
    'en-US': 'Ends soon. Renew',
    'ja-JP': 'まもなく終了・更新する',
  },
  until: {
    'zh-CN': '<@date@>到期',
    'zh-HK': '<@date@>到期',
    'en-US': 'Until <@date@>',
    'ja-JP': '<@date@>まで',
  },
  exchangeTitle: {
    'zh-CN': '您想要兑换？',
    'zh-HK': '您想兌換甚麼？',
    'en-US': 'What would you like to redeem?',
    'ja-JP': '何を受け取りますか？',
  },
  exchangeCoupon: {
    'zh-CN': 'Zolvea券',
    'zh-HK': '優惠券',
    'en-US': 'Coupon',
    'ja-JP': 'クーポン',
  },
  exchangeMember: {
    'zh-CN': 'Nebbix会员',
    'zh-HK': 'Nebbix會員',
    'en-US': 'Nebbix membership',
    'ja-JP': 'Nebbix会員',
  },
  exchangeCard: {
    'zh-CN': 'Tessivo',
    'zh-HK': 'Tessivo禮品卡',
    'en-US': 'Tessivo gift card',
    'ja-JP': 'Tessivoギフトカード',
  },
  somethingNew: {
    'zh-CN': '有新内容',
    'zh-HK': '有新內容',
    'en-US': 'New',
    'ja-JP': '新着',
  },
});
