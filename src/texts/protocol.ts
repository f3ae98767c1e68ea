import { ownTexts } from './ownTexts';

export const protocolTexts = ownTexts({
  closeApp: {
    'zh-CN': '不同意则无法使用本应用，请您手动退出',
    'zh-HK': '不同意便無法使用本應用程式，請您自行關閉',
    'en-US': "You can't use the app without agreeing. Please close it yourself",
    'ja-JP': '同意いただけない場合はご利用になれません。お手数ですが、アプリを閉じてください',
  },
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
    'zh-HK': '私隱政策',
    'en-US': 'Privacy policy',
    'ja-JP': 'プライバシーポリシー',
  },
  privacyHk: {
    'zh-CN': '私隱保护',
    'zh-HK': '私隱保護',
    'en-US': 'Privacy policy',
    'ja-JP': 'プライバシーポリシー',
  },
  memberRank: {
    'zh-CN': '等级说明',
    'zh-HK': '等級說明',
    'en-US': 'How levels work',
    'ja-JP': '会員ランクについて',
  },
  point: {
    'zh-CN': '积分规则',
    'zh-HK': '積分規則',
    'en-US': 'How points work',
    'ja-JP': 'ポイントについて',
  },
  coupons: {
    'zh-CN': 'Zolvea券规则',
    'zh-HK': '優惠券使用規則',
    'en-US': 'Coupon rules',
    'ja-JP': 'クーポンのルール',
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
