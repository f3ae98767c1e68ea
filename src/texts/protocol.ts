import { ownTexts } from './ownTexts';

export const protocolTexts = ownTexts({
  title: {
    'zh-CN': '协议',
    'zh-HK': '條款',
    'en-US': 'Terms',
    'ja-JP': '規約',
  },
  wallet: {
    'zh-CN': 'Zolvea钱包章程',
    'zh-HK': 'Zolvea錢包章程',
    'en-US': 'Zolvea wallet terms',
    'ja-JP': 'Zolveaウォレット規約',
  },
  privacy: {
    'zh-CN': '隐私保护',
    'zh-HK': '私隱保護',
    'en-US': 'Your privacy',
    'ja-JP': 'プライバシー',
  },
  privacyHk: {
    'zh-CN': '私隱保护',
    'zh-HK': '私隱保護',
    'en-US': 'Your privacy',
    'ja-JP': 'プライバシー',
  },
  memberRank: {
    'zh-CN': '等级说明',
    'zh-HK': '等級說明',
    'en-US': 'Member levels',
    'ja-JP': '会員ランクについて',
  },
  point: {
    'zh-CN': '积分规则',
    'zh-HK': '積分規則',
    'en-US': 'Points rules',
    'ja-JP': 'ポイントのルール',
  },
  coupons: {
    'zh-CN': 'Zolvea券规则',
    'zh-HK': 'Zolvea優惠券規則',
    'en-US': 'Zolvea coupon rules',
    'ja-JP': 'Zolveaクーポンのルール',
  },
  questions: {
    'zh-CN': '常见问题',
    'zh-HK': '常見問題',
    'en-US': 'FAQ',
    'ja-JP': 'よくある質問',
  },
  missing: {
    'zh-CN': '协议不存在',
    'zh-HK': '找不到此條款',
    'en-US': "We couldn't find these terms",
    'ja-JP': '規約が見つかりません',
  },
  loadFailed: {
    'zh-CN': '加载失败',
    'zh-HK': '載入失敗',
    'en-US': "Couldn't load",
    'ja-JP': '読み込めませんでした',
  },
  noMoreQuestions: {
    'zh-CN': '没有更多啦',
    'zh-HK': '沒有更多啦',
    'en-US': "That's all",
    'ja-JP': 'これ以上ありません',
  },
});
