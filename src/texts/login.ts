import { ownTexts } from './ownTexts';

export const loginTexts = ownTexts({
  tipAbroad: {
    'zh-CN': '登录后即可下单、查看订单',
    'zh-HK': '登入後即可下單、查看訂單',
    'en-US': 'Log in to order and see your orders',
    'ja-JP': 'ログインすると注文や履歴の確認ができます',
  },
  noWechat: {
    'zh-CN': '微信未安装',
    'zh-HK': '未安裝微信',
    'en-US': "WeChat isn't installed",
    'ja-JP': 'WeChatがインストールされていません',
  },
  refused: {
    'zh-CN': '授权失败',
    'zh-HK': '授權失敗',
    'en-US': "WeChat didn't log you in",
    'ja-JP': 'WeChatでログインできませんでした',
  },
  next: {
    'zh-CN': '下一步',
    'zh-HK': '下一步',
    'en-US': 'Next',
    'ja-JP': '次へ',
  },
  zone: {
    'zh-CN': '国家或地区代码',
    'zh-HK': '國家或地區代碼',
    'en-US': 'Country code',
    'ja-JP': '国番号',
  },
  again: {
    'zh-CN': '重试',
    'zh-HK': '重試',
    'en-US': 'Try again',
    'ja-JP': '再試行',
  },
  maybeUnsent: {
    'zh-CN': '网络不稳定，验证码可能没有发出。如未收到，请重新获取',
    'zh-HK': '網絡不穩定，驗證碼可能未發出。如未收到，請重新獲取',
    'en-US':
      "The connection failed, so your code may not be on its way. If it doesn't arrive, get a new one",
    'ja-JP':
      '通信が途切れたため、認証コードが送信されていない可能性があります。届かない場合は、再送信してください',
  },
  wechat: {
    'zh-CN': '微信登录',
    'zh-HK': '以微信登入',
    'en-US': 'Log in with WeChat',
    'ja-JP': 'WeChatでログイン',
  },
});
