import { ownTexts } from './ownTexts';

export const checkoutTexts = ownTexts({
  tipContactless: {
    'zh-CN': '疫情防控期减少接触，推荐订单备注「无接触配送」',
    'zh-HK': '疫情防控期減少接觸，建議於訂單備註「無接觸外送」',
    'en-US': 'Want contact-free delivery? Add it to your note',
    'ja-JP': '備考で非接触でのお届けをご指定いただけます',
  },
  tipCourier: {
    'zh-CN': 'Zolvea百货商品均为快递寄送',
    'zh-HK': 'Zolvea百貨商品均以速遞寄送',
    'en-US': 'Store items are sent by courier',
    'ja-JP': 'グッズは宅配便でお届けします',
  },
  tipCourierPart: {
    'zh-CN': '该订单包含多种商品，部分商品需快递，请耐心等待',
    'zh-HK': '此訂單包含多種商品，部分需以速遞寄送，請耐心等候',
    'en-US': 'Some items are sent by courier and arrive later',
    'ja-JP': '一部の商品は宅配便で後日お届けします',
  },
  dayTime: {
    'zh-CN': '<@day@> <@time@>',
    'zh-HK': '<@day@> <@time@>',
    'en-US': '<@day@>, <@time@>',
    'ja-JP': '<@day@> <@time@>',
  },
  appointToday: {
    'zh-CN': '今天(<@day@>)',
    'zh-HK': '今天(<@day@>)',
    'en-US': 'Today, <@day@>',
    'ja-JP': '今日(<@day@>)',
  },
  appointHintDelivery: {
    'zh-CN': '请选择送达时间',
    'zh-HK': '請選擇送達時間',
    'en-US': 'Choose a delivery time',
    'ja-JP': 'お届け時間を選択してください',
  },
  sbusyBeforeDelivery: {
    'zh-CN':
      '前面有<#>{"mark":"queue"}=><@orders@>单/<@cups@>杯<#>正在制作，预计<#>{"mark":"time"}=><@time@><#>送达',
    'zh-HK':
      '前面有<#>{"mark":"queue"}=><@orders@>張單/<@cups@>杯<#>正在製作，預計<#>{"mark":"time"}=><@time@><#>送達',
    'en-US':
      '<#>{"mark":"queue"}=><@orders@> order(s)/<@cups@> cup(s)<#> ahead of you. Arrives about <#>{"mark":"time"}=><@time@><#>',
    'ja-JP':
      '<#>{"mark":"queue"}=><@orders@>件/<@cups@>杯<#>待ちです。<#>{"mark":"time"}=><@time@><#>頃にお届けします',
  },
  couponTag: {
    'zh-CN': '券',
    'zh-HK': '券',
    'en-US': '%',
    'ja-JP': '券',
  },
  payBtnSeckill: {
    'zh-CN': '立即抢购',
    'zh-HK': '立即搶購',
    'en-US': 'Buy now',
    'ja-JP': '今すぐ購入',
  },
  balanceUsable: {
    'zh-CN': '可用余额<@price@>',
    'zh-HK': '可用餘額<@price@>',
    'en-US': 'Balance: <@price@>',
    'ja-JP': '残高<@price@>',
  },
  balanceWallet: {
    'zh-CN': 'Zolvea钱包',
    'zh-HK': 'Zolvea錢包',
    'en-US': 'Zolvea wallet',
    'ja-JP': 'Zolveaウォレット',
  },
  balanceCard: {
    'zh-CN': 'Tessivo卡',
    'zh-HK': 'Tessivo卡',
    'en-US': 'Tessivo card',
    'ja-JP': 'Tessivoカード',
  },
  balanceBoth: {
    'zh-CN': 'Zolvea钱包+Tessivo卡',
    'zh-HK': 'Zolvea錢包+Tessivo卡',
    'en-US': 'Zolvea wallet and Tessivo card',
    'ja-JP': 'ZolveaウォレットとTessivoカード',
  },
  balanceOrder: {
    'zh-CN': '优先选择最早激活的Tessivo卡支付，若需更换优先扣款的卡账户可联系公众号客服',
    'zh-HK': '優先以最早啟用的Tessivo卡付款，如需更改扣款次序，請聯絡客戶服務',
    'en-US':
      'The Tessivo card that you activated first pays first. To change this, contact customer service',
    'ja-JP':
      '最初に有効化したTessivoカードから使用します。変更をご希望の場合は、カスタマーサービスへご連絡ください',
  },
  partPaid: {
    'zh-CN': 'Tessivo卡已为此订单支付<@paid@>，还需支付<@rest@>',
    'zh-HK': 'Tessivo卡已為此訂單付款<@paid@>，尚需付款<@rest@>',
    'en-US': 'Your Tessivo cards have paid <@paid@> of this order. <@rest@> is left to pay',
    'ja-JP': 'このご注文にはTessivoカードで<@paid@>をお支払い済みです。残りは<@rest@>です',
  },
  partGoOn: {
    'zh-CN': '继续支付',
    'zh-HK': '繼續付款',
    'en-US': 'Pay the rest',
    'ja-JP': '残りを支払う',
  },
  partGiveBack: {
    'zh-CN': '取消并退回',
    'zh-HK': '取消並退回',
    'en-US': 'Cancel and refund',
    'ja-JP': '取り消して返金',
  },
  partGivenBack: {
    'zh-CN': '订单已取消，金额已退回Tessivo卡',
    'zh-HK': '訂單已取消，金額已退回Tessivo卡',
    'en-US': 'The order is cancelled, and the money is back on your Tessivo cards',
    'ja-JP': 'ご注文を取り消し、Tessivoカードに返金しました',
  },
  balanceRecharge: {
    'zh-CN': '去充值',
    'zh-HK': '去增值',
    'en-US': 'Top up',
    'ja-JP': 'チャージする',
  },
  balanceUnusable: {
    'zh-CN': '当前门店不可用',
    'zh-HK': '此店舖不適用',
    'en-US': 'Not accepted here',
    'ja-JP': 'この店舗では使えません',
  },
  payWalletShort: {
    'zh-CN': '订单支付失败，Zolvea钱包余额不足，请重新下单，并选择其他支付方式',
    'zh-HK': '訂單付款失敗，Zolvea錢包餘額不足，請重新下單，並選擇其他付款方式',
    'en-US': 'Your Zolvea wallet balance is too low. Please order again and pay another way',
    'ja-JP': 'Zolveaウォレットの残高が不足しています。別のお支払い方法でもう一度ご注文ください',
  },
  payWalletLocked: {
    'zh-CN': '因密码输错多次，您的Zolvea钱包暂被锁定，无法支付，请重新下单',
    'zh-HK': '因多次輸入錯誤密碼，您的Zolvea錢包暫被鎖定，無法付款，請重新下單',
    'en-US':
      'Your Zolvea wallet is locked for now, after too many wrong passwords. Please order again',
    'ja-JP':
      'パスワードの入力ミスが続いたため、Zolveaウォレットは一時的にロックされています。もう一度ご注文ください',
  },
  addressChanged: {
    'zh-CN': '收货地址有修改，请确认后再付款',
    'zh-HK': '送貨地址已修改，請確認後再付款',
    'en-US': 'The delivery address was changed. Please check it before you pay',
    'ja-JP': 'お届け先が変更されました。ご確認のうえ、お支払いください',
  },
  addressGone: {
    'zh-CN': '所选收货地址已删除，请重新选择',
    'zh-HK': '所選送貨地址已刪除，請重新選擇',
    'en-US': 'The delivery address was deleted. Please choose another',
    'ja-JP': 'お届け先が削除されました。選び直してください',
  },
  cardGone: {
    'zh-CN': '所选银行卡已解绑，请确认支付方式',
    'zh-HK': '所選銀行卡已解除綁定，請確認付款方式',
    'en-US': 'That bank card was removed. Please check how you pay',
    'ja-JP': '選択したカードは削除されました。お支払い方法をご確認ください',
  },
  listAreaTitle: {
    'zh-CN': '您有<@num@>件商品超出配送范围',
    'zh-HK': '您有<@num@>件商品超出配送範圍',
    'en-US': "<@num@> item(s) can't be delivered there",
    'ja-JP': '配送できない商品が<@num@>点あります',
  },
  listAdjust: {
    'zh-CN': '请调整后重新下单',
    'zh-HK': '請調整後重新下單',
    'en-US': 'Please change your order',
    'ja-JP': '内容を変更してご注文ください',
  },
  listOverLimit: {
    'zh-CN': '以下商品超出限购件数',
    'zh-HK': '以下商品超出限購件數',
    'en-US': 'Over the limit for each customer',
    'ja-JP': '購入上限を超えた商品',
  },
  listCanOrder: {
    'zh-CN': '您可下单<@num@>件<#>{"mark":"over"}=>（当前已选<@quantity@>件）<#>',
    'zh-HK': '您可下單<@num@>件<#>{"mark":"over"}=>（目前已選<@quantity@>件）<#>',
    'en-US': 'You can order <@num@><#>{"mark":"over"}=> (you have <@quantity@>)<#>',
    'ja-JP': '<@num@>点まで購入できます<#>{"mark":"over"}=>（現在<@quantity@>点）<#>',
  },
  listLimitReached: {
    'zh-CN': '限购<@limit@>件，您已达上限',
    'zh-HK': '限購<@limit@>件，您已達上限',
    'en-US': "You've reached the limit of <@limit@>",
    'ja-JP': '購入上限（<@limit@>点）に達しています',
  },
  listUndeliverable: {
    'zh-CN': '暂不支持配送至所选地区',
    'zh-HK': '暫不支援配送至所選地區',
    'en-US': "Can't be delivered to this area",
    'ja-JP': 'この地域には配送できません',
  },
  listToBag: {
    'zh-CN': '返回购物袋调整',
    'zh-HK': '返回購物袋調整',
    'en-US': 'Back to the bag',
    'ja-JP': 'カートに戻る',
  },
  listStay: {
    'zh-CN': '留在当前',
    'zh-HK': '留在此頁',
    'en-US': 'Stay here',
    'ja-JP': 'このまま続ける',
  },
  tipTimeGone: {
    'zh-CN': '所选时间已不可预约，请重新选择',
    'zh-HK': '所選時間已不可預約，請重新選擇',
    'en-US': 'That time is no longer available. Please choose another',
    'ja-JP': 'ご指定の時間は予約できなくなりました。選び直してください',
  },
  orderCode1109: {
    'zh-CN': '暂不支持配送至您选择的地址，敬请谅解',
    'zh-HK': '暫不外送至您選擇的地址，敬請見諒',
    'en-US': "Sorry, we can't deliver to that address yet",
    'ja-JP': '申し訳ございません。ご指定の住所には配達できません',
  },
  deliveryFeeWrong: {
    'zh-CN': '配送费信息有误',
    'zh-HK': '外送費資料有誤',
    'en-US': 'The delivery fee has changed',
    'ja-JP': '配達料が変わりました',
  },
  deliveryFeeWrongTip: {
    'zh-CN': '抱歉给您带来不便，请移步点单页，重新点击结算即可',
    'zh-HK': '抱歉為您帶來不便，請返回點單頁，重新結算即可',
    'en-US': 'Sorry about that. Go back to the menu and check out again',
    'ja-JP': 'お手数をおかけしますが、メニューに戻ってお会計をやり直してください',
  },
  productsChanged: {
    'zh-CN': '因商品信息变更，请清空购物袋重新选择',
    'zh-HK': '因商品資料有變，請清空購物袋重新選擇',
    'en-US': 'Some items have changed. Please empty your bag and choose again',
    'ja-JP': '商品情報が変わりました。カートを空にして、もう一度お選びください',
  },
  cupPrevious: {
    'zh-CN': '上一款',
    'zh-HK': '上一款',
    'en-US': 'Previous design',
    'ja-JP': '前のデザイン',
  },
  cupNext: {
    'zh-CN': '下一款',
    'zh-HK': '下一款',
    'en-US': 'Next design',
    'ja-JP': '次のデザイン',
  },
  cupLinesTip: {
    'zh-CN': '最多4行，超出部分无法在杯贴上展示哦',
    'zh-HK': '最多4行，超出部分無法在杯貼上顯示',
    'en-US': 'Only four lines fit on the sticker',
    'ja-JP': 'ステッカーに入るのは4行までです',
  },
  couponDropped: {
    'zh-CN': '订单有变化，优惠券已取消使用',
    'zh-HK': '訂單有變，優惠券已取消使用',
    'en-US': 'Your order has changed, so the coupon no longer applies',
    'ja-JP': 'ご注文内容が変わったため、クーポンの適用を外しました',
  },
  payUnknown: {
    'zh-CN': '还没有收到付款结果，请在订单中查看',
    'zh-HK': '仍未收到付款結果，請在訂單中查看',
    'en-US': "We haven't heard back about your payment. Your orders show whether it went through",
    'ja-JP': 'お支払いの結果がまだ届いていません。ご注文一覧でご確認ください',
  },
  payNoOther: {
    'zh-CN': '余额不足，暂不支持其他支付方式',
    'zh-HK': '餘額不足，暫不支援其他付款方式',
    'en-US':
      "Your balance doesn't cover this order, and it can't be combined with another payment method yet",
    'ja-JP': '残高が足りません。他のお支払い方法との併用はまだできません',
  },
  mallNoAddress: {
    'zh-CN': '您还没有添加百货商品收货地址，请点击添加',
    'zh-HK': '您還未新增百貨商品的送貨地址，請點擊新增',
    'en-US': 'You haven’t added a delivery address for your Store items yet. Tap to add one',
    'ja-JP': 'グッズのお届け先がまだ登録されていません。タップして登録してください',
  },
  mallAddAddress: {
    'zh-CN': '添加',
    'zh-HK': '新增',
    'en-US': 'Add',
    'ja-JP': '登録する',
  },
  mallNoAdd: {
    'zh-CN': '暂不添加',
    'zh-HK': '暫不新增',
    'en-US': 'Not now',
    'ja-JP': 'あとで',
  },
  mallActivityOver: {
    'zh-CN': '活动失效',
    'zh-HK': '活動失效',
    'en-US': 'This offer has ended',
    'ja-JP': 'キャンペーンは終了しました',
  },
  freightFailed: {
    'zh-CN': '获取运费失败，请重试',
    'zh-HK': '未能取得運費，請重試',
    'en-US': "We couldn't work out the shipping. Please try again",
    'ja-JP': '送料を取得できませんでした。もう一度お試しください',
  },
  areaUnserved: {
    'zh-CN': '该地区暂不支持配送',
    'zh-HK': '該地區暫不支援送貨',
    'en-US': "We don't deliver to this area yet",
    'ja-JP': 'この地域にはまだお届けできません',
  },
  addressReselect: {
    'zh-CN': '更换地址',
    'zh-HK': '更換地址',
    'en-US': 'Change address',
    'ja-JP': 'お届け先を変更',
  },
  taxRow: {
    'zh-CN': '税费（<@percent@>%）',
    'zh-HK': '稅費（<@percent@>%）',
    'en-US': 'Tax (<@percent@>%)',
    'ja-JP': '税（<@percent@>%）',
  },
  tagFree: {
    'zh-CN': '送',
    'zh-HK': '送',
    'en-US': 'Free',
    'ja-JP': '特典',
  },
  mallSaved: {
    'zh-CN': '活动优惠',
    'zh-HK': '活動優惠',
    'en-US': 'Offers',
    'ja-JP': 'キャンペーン割引',
  },
});
