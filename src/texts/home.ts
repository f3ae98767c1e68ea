import { ownTexts } from './ownTexts';

export const homeTexts = ownTexts({
  deliveryAtCheckout: {
    'zh-CN': '请先选饮品，可外送的门店会在结算时提供外卖',
    'zh-HK': '請先選飲品，設外送的店舖可在結算時選擇外送',
    'en-US': 'Choose your drinks first. Shops that deliver offer it at checkout',
    'ja-JP': '先にドリンクをお選びください。配達できる店舗では、お会計時にデリバリーを選べます',
  },
  scan: {
    'zh-CN': '扫一扫',
    'zh-HK': '掃一掃',
    'en-US': 'Scan',
    'ja-JP': 'スキャン',
  },
  banner: {
    'zh-CN': '精选活动',
    'zh-HK': '精選活動',
    'en-US': 'Highlight',
    'ja-JP': 'おすすめ',
  },
  openApp: {
    'zh-CN': '是否允许打开<@app@>',
    'zh-HK': '是否允許開啟<@app@>',
    'en-US': 'Open <@app@>?',
    'ja-JP': '<@app@>を開きますか？',
  },
  openAppAllow: {
    'zh-CN': '允许',
    'zh-HK': '允許',
    'en-US': 'Allow',
    'ja-JP': '許可',
  },
  openAppRefuse: {
    'zh-CN': '不允许',
    'zh-HK': '不允許',
    'en-US': "Don't allow",
    'ja-JP': '許可しない',
  },
});
