import { ownTexts } from './ownTexts';

export const walletTexts = ownTexts({
  title: {
    'zh-CN': 'Zolvea钱包',
    'zh-HK': 'Zolvea錢包',
    'en-US': 'Zolvea wallet',
    'ja-JP': 'Zolveaウォレット',
  },
  securityTitle: {
    'zh-CN': '安全升级',
    'zh-HK': '安全升級',
    'en-US': 'Keep your wallet safe',
    'ja-JP': 'セキュリティの強化',
  },
  securityText: {
    'zh-CN': '钱包安全升级，为保障您的资金安全，需重置密码后方可使用',
    'zh-HK': '錢包安全升級，為保障您的資金安全，須重設密碼後方可使用',
    'en-US': 'To protect your money, please reset your payment password before you use your wallet',
    'ja-JP': 'お客様の資金を守るため、支払いパスワードを再設定してからご利用ください',
  },
  securityReset: {
    'zh-CN': '立即重置',
    'zh-HK': '立即重設',
    'en-US': 'Reset now',
    'ja-JP': '再設定する',
  },
  openPhone: {
    'zh-CN': '绑定手机号',
    'zh-HK': '綁定手機號碼',
    'en-US': 'Add your phone number',
    'ja-JP': '電話番号を登録',
  },
  openPassword: {
    'zh-CN': '设置支付密码',
    'zh-HK': '設定付款密碼',
    'en-US': 'Choose a password',
    'ja-JP': 'パスワード設定',
  },
  openAmount: {
    'zh-CN': '选择充值金额',
    'zh-HK': '選擇增值金額',
    'en-US': 'Top up',
    'ja-JP': 'チャージする',
  },
  overLimit: {
    'zh-CN': '超出额度',
    'zh-HK': '超出限額',
    'en-US': 'Over the limit',
    'ja-JP': '上限を超えています',
  },
  payUnknown: {
    'zh-CN': '还没有收到付款结果，到账后会显示在钱包余额中',
    'zh-HK': '仍未收到付款結果，到帳後會顯示在錢包餘額中',
    'en-US':
      "We haven't heard back about your payment. If it went through, it will show in your balance",
    'ja-JP': 'お支払いの結果がまだ届いていません。完了していれば残高に反映されます',
  },
  rechargeArrived: {
    'zh-CN': '您上次充值的<@amount@>已到账',
    'zh-HK': '您上次增值的<@amount@>已存入錢包',
    'en-US': 'Your last top-up of <@amount@> has arrived',
    'ja-JP': '前回チャージした<@amount@>が残高に反映されました',
  },
  goBackSettlement: {
    'zh-CN': '返回结算页',
    'zh-HK': '返回結算頁',
    'en-US': 'Back to checkout',
    'ja-JP': 'お会計に戻る',
  },
  noMore: {
    'zh-CN': '没有更多了～！',
    'zh-HK': '沒有更多了～！',
    'en-US': "That's all",
    'ja-JP': 'これ以上ありません',
  },
});
