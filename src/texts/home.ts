import { ownTexts } from './ownTexts';

export const homeTexts = ownTexts({
  notOffered: {
    'zh-CN': '本地区暂未开放',
    'zh-HK': '本地區暫未提供',
    'en-US': 'Not in your region yet',
    'ja-JP': 'この地域では未対応です',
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
