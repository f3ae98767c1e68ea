import { ownTexts } from './ownTexts';

export const shareTexts = ownTexts({
  friend: {
    'zh-CN': '微信',
    'zh-HK': '微信',
    'en-US': 'WeChat',
    'ja-JP': 'WeChat',
  },
  moments: {
    'zh-CN': '朋友圈',
    'zh-HK': '朋友圈',
    'en-US': 'Moments',
    'ja-JP': 'モーメンツ',
  },
  weibo: {
    'zh-CN': '新浪',
    'zh-HK': '新浪',
    'en-US': 'Weibo',
    'ja-JP': 'Weibo',
  },
});
