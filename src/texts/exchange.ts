import { ownTexts } from './ownTexts';

export const exchangeTexts = ownTexts({
  unheard: {
    'zh-CN': '没有收到兑换结果，请先查看再重试',
    'zh-HK': '未收到兌換結果，請先查看再重試',
    'en-US': "We didn't hear back. Please check before you try again",
    'ja-JP': '結果を受け取れませんでした。再度お試しになる前にご確認ください',
  },
  maybeCoupon: {
    'zh-CN': '可能已在您的账户中，<#>{"mark":"look"}=>查看优惠券<#>',
    'zh-HK': '可能已在您的帳戶中，<#>{"mark":"look"}=>查看優惠券<#>',
    'en-US': 'It may be in your account already. <#>{"mark":"look"}=>View coupons<#>',
    'ja-JP': 'お届け済みの可能性があります。<#>{"mark":"look"}=>クーポンを見る<#>',
  },
  maybeMember: {
    'zh-CN': '可能已在您的账户中，<#>{"mark":"look"}=>查看会员身份<#>',
    'zh-HK': '可能已在您的帳戶中，<#>{"mark":"look"}=>查看會員身份<#>',
    'en-US': 'It may be in your account already. <#>{"mark":"look"}=>View membership<#>',
    'ja-JP': 'お届け済みの可能性があります。<#>{"mark":"look"}=>会員情報を見る<#>',
  },
  maybeGiftCard: {
    'zh-CN': '可能已在您的账户中，<#>{"mark":"look"}=>查看礼品卡<#>',
    'zh-HK': '可能已在您的帳戶中，<#>{"mark":"look"}=>查看禮品卡<#>',
    'en-US': 'It may be in your account already. <#>{"mark":"look"}=>View gift cards<#>',
    'ja-JP': 'お届け済みの可能性があります。<#>{"mark":"look"}=>ギフトカードを見る<#>',
  },
  recognising: {
    'zh-CN': '识别中……',
    'zh-HK': '識別中……',
    'en-US': 'Reading the photo…',
    'ja-JP': '読み取り中…',
  },
});
