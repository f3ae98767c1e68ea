import { ownTexts } from './ownTexts';

export const partyTexts = ownTexts({
  loginToJoin: {
    'zh-CN': '登录后，和朋友一起点单',
    'zh-HK': '登入後，與朋友一起點單',
    'en-US': 'Log in to order with your friends',
    'ja-JP': 'ログインして、友だちと一緒に注文しましょう',
  },
  madeAtOnce: {
    'zh-CN': '拼单付款后就开始制作，不能预约时间',
    'zh-HK': '拼單付款後便開始製作，不設預約',
    'en-US': "Made as soon as it's paid. It can't be booked for later",
    'ja-JP': 'お支払い後すぐにお作りします。予約はできません',
  },
  refunded: {
    'zh-CN': '拼单已退款',
    'zh-HK': '拼單已退款',
    'en-US': 'This group order was refunded',
    'ja-JP': 'グループ注文は返金されました',
  },
  refundedToYou: {
    'zh-CN': '款项已退给您',
    'zh-HK': '款項已退還給您',
    'en-US': 'The money has gone back to you',
    'ja-JP': 'お客様に返金しました',
  },
  activity: {
    'zh-CN': '拼单活动',
    'zh-HK': '拼單活動',
    'en-US': 'Group order event',
    'ja-JP': 'グループ注文のキャンペーン',
  },
  pickupOnly: {
    'zh-CN': '仅限自取',
    'zh-HK': '只限自取',
    'en-US': 'Pickup only',
    'ja-JP': '店頭受取のみ',
  },
  newPrice: {
    'zh-CN': '现价<@price@>，请重新选择',
    'zh-HK': '現價<@price@>，請重新選擇',
    'en-US': 'Now <@price@>. Please choose it again',
    'ja-JP': '現在は<@price@>です。選び直してください',
  },
  unusable: {
    'zh-CN': '有商品无法下单，需要重新选择',
    'zh-HK': '有商品無法下單，需要重新選擇',
    'en-US': "Something here can't be ordered and has to be chosen again",
    'ja-JP': '注文できない商品があります。選び直しが必要です',
  },
  ownShare: {
    'zh-CN': '（<@mine@>）',
    'zh-HK': '（<@mine@>）',
    'en-US': '(<@mine@>)',
    'ja-JP': '（<@mine@>）',
  },
  unlocked: {
    'zh-CN': '拼单已解锁，可以继续选购',
    'zh-HK': '拼單已解鎖，可以繼續選購',
    'en-US': 'The group order is unlocked. You can go on choosing',
    'ja-JP': 'ロックが解除されました。引き続き商品を選べます',
  },
  activityTitle: {
    'zh-CN': '免单一起拼',
    'zh-HK': '免單一起拼',
    'en-US': 'One of you may drink free',
    'ja-JP': 'グループで無料チャンス',
  },
  activityGo: {
    'zh-CN': '抽免单',
    'zh-HK': '抽免單',
    'en-US': 'Draw',
    'ja-JP': '抽選する',
  },
  activityRules: {
    'zh-CN': '活动规则',
    'zh-HK': '活動規則',
    'en-US': 'How it works',
    'ja-JP': 'キャンペーンについて',
  },
  noNotice: {
    'zh-CN': '这里暂时不能开启提醒',
    'zh-HK': '這裡暫時不能開啟提醒',
    'en-US': "Notifications can't be switched on here",
    'ja-JP': 'こちらでは通知をオンにできません',
  },
  activityShared: {
    'zh-CN': '我抽中免单啦！快来沾喜气，下个免单就是你～',
    'zh-HK': '我抽中免單啦！快來沾喜氣，下個免單就是你～',
    'en-US': 'I won a free order! Yours could be next',
    'ja-JP': '無料チャンスに当選しました！次はあなたかも',
  },
  activityEvent: {
    'zh-CN': 'Zolvea拼单免单活动',
    'zh-HK': 'Zolvea拼單免單活動',
    'en-US': 'Zolvea group orders: one of you may drink free',
    'ja-JP': 'Zolveaグループ注文 無料チャンス',
  },
  activityDrawing: {
    'zh-CN': '正在抽奖',
    'zh-HK': '正在抽獎',
    'en-US': 'Drawing',
    'ja-JP': '抽選中',
  },
});
