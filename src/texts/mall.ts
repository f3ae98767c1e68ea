import { ownTexts } from './ownTexts';

export const mallTexts = ownTexts({
  pointsMissing: {
    'zh-CN': '还差<@count@>积分',
    'zh-HK': '尚欠<@count@>積分',
    'en-US': '<@count@> point(s) short',
    'ja-JP': 'あと<@count@>ポイント',
  },
  seeExchanges: {
    'zh-CN': '查看兑换记录',
    'zh-HK': '查看兌換記錄',
    'en-US': "See what you've redeemed",
    'ja-JP': '交換履歴を見る',
  },
  exchangePrice: {
    'zh-CN': '“<@name@>”需要<@count@>积分',
    'zh-HK': '「<@name@>」需要<@count@>積分',
    'en-US': '“<@name@>”\n<@count@> point(s)',
    'ja-JP': '「<@name@>」\n<@count@>ポイント',
  },
  allGoods: {
    'zh-CN': '适用商品详情',
    'zh-HK': '適用商品詳情',
    'en-US': 'Eligible products',
    'ja-JP': '対象商品の詳細',
  },
  vyArea: {
    'zh-CN': 'VY会员专区',
    'zh-HK': 'VY會員專區',
    'en-US': 'For all members',
    'ja-JP': '会員の皆さまへ',
  },
  starArea: {
    'zh-CN': 'Nebbix会员专区',
    'zh-HK': 'Nebbix會員專區',
    'en-US': 'For Nebbix members',
    'ja-JP': 'Nebbix会員限定',
  },
  soldOut: {
    'zh-CN': '已兑完',
    'zh-HK': '已兌完',
    'en-US': 'All gone',
    'ja-JP': '品切れ',
  },
  exchangeUnknown: {
    'zh-CN': '网络不稳定，请到兑换记录查看结果',
    'zh-HK': '網絡不穩定，請到兌換記錄查看結果',
    'en-US': 'The connection was lost. Please check “Redeemed” to see if it went through',
    'ja-JP': '通信が途切れました。結果は交換履歴でご確認ください',
  },
  exchanged: {
    'zh-CN': '已兑换“<@name@>”',
    'zh-HK': '已兌換「<@name@>」',
    'en-US': 'Redeemed: <@name@>',
    'ja-JP': '「<@name@>」と交換しました',
  },
  couponDiscount: {
    'zh-CN': '',
    'zh-HK': '',
    'en-US': '<@discount@>% off at checkout',
    'ja-JP': 'お会計で<@discount@>%オフ',
  },
  minutesAndSeconds: {
    'zh-CN': '<@minutes@>分钟<@seconds@>秒',
    'zh-HK': '<@minutes@>分鐘<@seconds@>秒',
    'en-US': '<@minutes@> min <@seconds@> s',
    'ja-JP': '<@minutes@>分<@seconds@>秒',
  },
  seconds: {
    'zh-CN': '<@seconds@>秒',
    'zh-HK': '<@seconds@>秒',
    'en-US': '<@seconds@> s',
    'ja-JP': '<@seconds@>秒',
  },
  nothingChosen: {
    'zh-CN': '没有待确认的礼品',
    'zh-HK': '沒有待確認的禮品',
    'en-US': 'There is no gift to confirm',
    'ja-JP': '確認する商品がありません',
  },
  logisticsTitle: {
    'zh-CN': '物流信息',
    'zh-HK': '物流資料',
    'en-US': 'Your parcel',
    'ja-JP': '配送状況',
  },
  logisticsNo: {
    'zh-CN': '订单编号：<@no@>',
    'zh-HK': '訂單編號：<@no@>',
    'en-US': 'Order <@no@>',
    'ja-JP': '注文番号：<@no@>',
  },
  logisticsFailed: {
    'zh-CN': '数据加载出错',
    'zh-HK': '未能載入資料',
    'en-US': "Your parcel couldn't be loaded",
    'ja-JP': '配送状況を読み込めませんでした',
  },
  logisticsCreated: {
    'zh-CN': '订单创建',
    'zh-HK': '訂單已建立',
    'en-US': 'Order placed',
    'ja-JP': 'ご注文を受け付けました',
  },
});
