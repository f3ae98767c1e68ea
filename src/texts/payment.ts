import { ownTexts } from './ownTexts';

export const paymentTexts = ownTexts({
  lookingUp: {
    'zh-CN': '正在查询付款情况',
    'zh-HK': '正在查詢付款情況',
    'en-US': 'Checking on your payment',
    'ja-JP': 'お支払いの状況を確認しています',
  },
  /** Shown in place of a card gateway's page. */
  pageLost: {
    'zh-CN': '付款页面未能加载，我们会先查询您是否已付款',
    'zh-HK': '付款頁面未能載入，我們會先查詢您是否已付款',
    'en-US': "The payment page didn't load. We'll first check whether you have already paid",
    'ja-JP': 'お支払いページを読み込めませんでした。先に、お支払い済みかどうかを確認します',
  },
  arriving: {
    'zh-CN': '上一笔订单还未收到付款，正在查询',
    'zh-HK': '上一張訂單仍未收到付款，正在查詢',
    'en-US': 'Your last order is waiting for its payment to arrive',
    'ja-JP': '前回のお支払いを確認しています',
  },
  /** Asked when the customer wants to pay while the money of an earlier payment may be on its way. */
  askIfPaid: {
    'zh-CN': '还没有收到您刚才的付款，您付过了吗？',
    'zh-HK': '仍未收到您剛才的付款，您已經付款了嗎？',
    'en-US': "We haven't received your last payment yet. Have you paid?",
    'ja-JP': '先ほどのお支払いがまだ届いていません。お支払いはお済みですか？',
  },
  havePaid: {
    'zh-CN': '已付款',
    'zh-HK': '已付款',
    'en-US': "I've paid",
    'ja-JP': '支払い済み',
  },
  payNow: {
    'zh-CN': '未付，去支付',
    'zh-HK': '未付，去付款',
    'en-US': 'Pay now',
    'ja-JP': '支払う',
  },
  tooLate: {
    'zh-CN': '付款前订单已取消，请重新下单。如款项未退回，请在订单页联系我们',
    'zh-HK': '付款前訂單已取消，請重新下單。如款項未退回，請在訂單頁聯絡我們',
    'en-US':
      "The order was cancelled before your payment arrived. If you don't get your money back, you can contact us from the order's page",
    'ja-JP':
      'お支払いが届く前に注文が取り消されました。返金がない場合は、注文のページからお問い合わせください',
  },
  tooLateLook: {
    'zh-CN': '查看订单',
    'zh-HK': '查看訂單',
    'en-US': 'See the order',
    'ja-JP': '注文を見る',
  },
  phoneState: {
    'zh-CN': '请先允许读取手机状态，再用此方式支付',
    'zh-HK': '請先允許讀取手機狀態，再以此方式付款',
    'en-US': "To pay this way, allow the app to read the phone's state",
    'ja-JP': 'この方法で支払うには、電話の状態へのアクセスを許可してください',
  },
  noWechat: {
    'zh-CN': '未安装微信，请换一种支付方式',
    'zh-HK': '未安裝微信，請選擇其他付款方式',
    'en-US': "WeChat isn't installed. Please choose another way to pay",
    'ja-JP': 'WeChatがインストールされていません。別のお支払い方法をお選びください',
  },
  notBegun: {
    'zh-CN': '这里没有进行中的付款，请从订单或结算页付款',
    'zh-HK': '這裡沒有進行中的付款，請從訂單或結算頁付款',
    'en-US': 'No payment is under way here. Please pay from your order or the checkout',
    'ja-JP': 'ここではお支払いが始まっていません。ご注文またはお会計の画面からお進みください',
  },
  missing: {
    'zh-CN': '此版本暂不支持这种支付方式，请换一种',
    'zh-HK': '此版本暫不支援這種付款方式，請選擇其他方式',
    'en-US': "This version of the app can't pay this way. Please choose another way to pay",
    'ja-JP': 'このバージョンではこのお支払い方法をご利用いただけません。別の方法をお選びください',
  },
  maintained: {
    'zh-CN': '功能维护中',
    'zh-HK': '功能維護中',
    'en-US': 'Unavailable right now',
    'ja-JP': 'メンテナンス中',
  },
  unionpay: {
    'zh-CN': '云闪付',
    'zh-HK': '雲閃付',
    'en-US': 'UnionPay',
    'ja-JP': '銀聯（UnionPay）',
  },
  linePay: {
    'zh-CN': 'LINE Pay',
    'zh-HK': 'LINE Pay',
    'en-US': 'LINE Pay',
    'ja-JP': 'LINE Pay',
  },
  payPay: {
    'zh-CN': 'PayPay',
    'zh-HK': 'PayPay',
    'en-US': 'PayPay',
    'ja-JP': 'PayPay',
  },
  card: {
    'zh-CN': '信用卡',
    'zh-HK': '信用卡',
    'en-US': 'Credit card',
    'ja-JP': 'クレジットカード',
  },
  applePay: {
    'zh-CN': 'Apple Pay',
    'zh-HK': 'Apple Pay',
    'en-US': 'Apple Pay',
    'ja-JP': 'Apple Pay',
  },
});
