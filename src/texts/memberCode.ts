import { ownTexts } from './ownTexts';

export const memberCodeTexts = ownTexts({
  giftCardTotal: {
    'zh-CN': 'Tessivo可用总金额',
    'zh-HK': 'Tessivo禮品卡可用總金額',
    'en-US': 'Your Tessivo gift cards',
    'ja-JP': 'Tessivoギフトカード',
  },
  balance: {
    'zh-CN': '(可用余额<@amount@>)',
    'zh-HK': '（可用餘額<@amount@>）',
    'en-US': '(<@amount@> to spend)',
    'ja-JP': '（残高<@amount@>）',
  },
  giftCardTip: {
    'zh-CN': '注：优先选择最早激活的Tessivo卡支付，若需更换优先扣款的卡账户可联系客服',
    'zh-HK': '註：優先使用最早啟用的禮品卡付款；如需更改，請聯絡客服',
    'en-US': 'The card you activated first is used first. Contact us to change that',
    'ja-JP':
      '最初に有効化したギフトカードから支払われます。変更をご希望の場合はお問い合わせください',
  },
  wallet: {
    'zh-CN': '使用Zolvea钱包支付',
    'zh-HK': '以Zolvea錢包付款',
    'en-US': 'Pay with your Zolvea wallet',
    'ja-JP': 'Zolveaウォレットで支払う',
  },
});
