import { ownTexts } from './ownTexts';

export const menuTexts = ownTexts({
  reportNone: {
    'zh-CN': '这家门店还没有检测报告',
    'zh-HK': '這間店舖暫時沒有檢測報告',
    'en-US': 'This shop has no inspection reports yet',
    'ja-JP': 'この店舗の検査報告書はまだありません',
  },
  includeTaxPrice: {
    'zh-CN': '含税',
    'zh-HK': '已連稅',
    'en-US': 'incl. tax',
    'ja-JP': '税込',
  },
  clearShoppingCartAsk: {
    'zh-CN': '清空购物袋？',
    'zh-HK': '清空購物袋？',
    'en-US': 'Empty your bag?',
    'ja-JP': 'カートを空にしますか？',
  },
  mallAgainFewer: {
    'zh-CN': '数量比原订单少：<@names@>',
    'zh-HK': '數量比原訂單少：<@names@>',
    'en-US': 'Fewer than you ordered before: <@names@>',
    'ja-JP': '前回より少ない数量です：<@names@>',
  },
  mallBagOnlyLeft: {
    'zh-CN': '仅剩<@count@>件',
    'zh-HK': '僅餘<@count@>件',
    'en-US': 'Only <@count@> left',
    'ja-JP': '残り<@count@>点',
  },
  mallBagGone: {
    'zh-CN': '已下架',
    'zh-HK': '已下架',
    'en-US': 'No longer sold',
    'ja-JP': '販売終了',
  },
  mallBagKept: {
    'zh-CN': '“<@name@>”不出售百货。您选的百货商品已留在购物袋里，换到内地其他门店即可结算。',
    'zh-HK': '「<@name@>」不出售百貨。您選的百貨商品已留在購物袋，換到內地其他店舖即可結算。',
    'en-US':
      '<@name@> doesn’t sell Store goods. Yours stay in the bag: order them with another shop on the mainland.',
    'ja-JP':
      '「<@name@>」ではグッズを販売していません。お選びのグッズはカートに残り、中国本土の他の店舗でご注文いただけます。',
  },
  areaPageTitle: {
    'zh-CN': '选择地区',
    'zh-HK': '選擇地區',
    'en-US': 'Choose an area',
    'ja-JP': 'エリアを選ぶ',
  },
  userProtocolAgree: {
    'zh-CN':
      '我已阅读并同意<#>{"mark":"service"}=>《用户服务须知》<#>、<#>{"mark":"privacy"}=>《隐私政策》<#>',
    'zh-HK':
      '我已細閱並同意<#>{"mark":"service"}=>《用戶服務須知》<#>及<#>{"mark":"privacy"}=>《私隱政策》<#>',
    'en-US':
      'I agree to the <#>{"mark":"service"}=>Terms of service<#> and the <#>{"mark":"privacy"}=>Privacy policy<#>',
    'ja-JP':
      '<#>{"mark":"service"}=>利用規約<#>と<#>{"mark":"privacy"}=>プライバシーポリシー<#>に同意します',
  },
  userProtocolAgreeAbroad: {
    'zh-CN':
      '<#>{"mark":"service"}=>《用户服务协议》<#>、<#>{"mark":"privacy"}=>《隐私保护政策》<#>',
    'zh-HK':
      '<#>{"mark":"service"}=>《用戶服務協議》<#>、<#>{"mark":"privacy"}=>《私隱保護政策》<#>',
    'en-US':
      '<#>{"mark":"service"}=>Terms of service<#> and <#>{"mark":"privacy"}=>Privacy protection policy<#>',
    'ja-JP': '<#>{"mark":"service"}=>利用規約<#>、<#>{"mark":"privacy"}=>プライバシー保護方針<#>',
  },
  productComments: {
    'zh-CN': '产品热评',
    'zh-HK': '產品熱評',
    'en-US': 'What customers say',
    'ja-JP': 'お客様の声',
  },
  productCommentLike: {
    'zh-CN': '点赞',
    'zh-HK': '讚好',
    'en-US': 'Like',
    'ja-JP': 'いいね',
  },
  productCommentUnfold: {
    'zh-CN': '展开全部',
    'zh-HK': '展開全部',
    'en-US': 'Show all',
    'ja-JP': 'すべて表示',
  },
  sheetShare: {
    'zh-CN': '分享',
    'zh-HK': '分享',
    'en-US': 'Share',
    'ja-JP': 'シェア',
  },
  collect: {
    'zh-CN': '收藏门店',
    'zh-HK': '收藏店舖',
    'en-US': 'Favourite shop',
    'ja-JP': 'お気に入り店舗',
  },
  searchClearText: {
    'zh-CN': '清除文字',
    'zh-HK': '清除文字',
    'en-US': 'Clear text',
    'ja-JP': '入力を消去',
  },
  findingShop: {
    'zh-CN': '正在查找离您最近的门店…',
    'zh-HK': '正在尋找離您最近的店舖…',
    'en-US': 'Finding your nearest shop…',
    'ja-JP': '最寄りの店舗を探しています…',
  },
  slowAnswer: {
    'zh-CN': '加载时间有点长，您可以再等等，或重新加载',
    'zh-HK': '載入時間有點長，您可以再等一會，或重新載入',
    'en-US': 'This is taking longer than usual. You can wait, or reload',
    'ja-JP': '読み込みに時間がかかっています。このままお待ちいただくか、再読み込みしてください',
  },
  noMenu: {
    'zh-CN': '这家门店暂时没有可点的商品',
    'zh-HK': '這間店舖暫時沒有可點的商品',
    'en-US': 'This shop has nothing to order right now',
    'ja-JP': 'この店舗には現在ご注文いただける商品がありません',
  },
  locationAccessTitle: {
    'zh-CN': '请允许我们访问您的位置',
    'zh-HK': '請允許我們存取您的位置',
    'en-US': 'Let us find your nearest shop',
    'ja-JP': '位置情報の利用を許可してください',
  },
  locationAccessText: {
    'zh-CN': '您的位置信息将仅用于门店推荐。请在设置>marnivex>设置中开启授权',
    'zh-HK': '您的位置資料只用於推薦店舖。請在設定 > marnivex > 設定中開啟授權',
    'en-US': 'We use your location only to suggest shops. Turn it on in Settings > marnivex',
    'ja-JP': '位置情報は店舗のおすすめにのみ使います。設定 > marnivexで許可してください',
  },
  locationAccessOpen: {
    'zh-CN': '立即开启',
    'zh-HK': '立即開啟',
    'en-US': 'Open settings',
    'ja-JP': '設定を開く',
  },
  locationAccessChoose: {
    'zh-CN': '手动选择门店',
    'zh-HK': '手動選擇店舖',
    'en-US': 'Choose a shop myself',
    'ja-JP': '店舗を自分で選ぶ',
  },
  shop: {
    'zh-CN': '门店',
    'zh-HK': '店舖',
    'en-US': 'the shop',
    'ja-JP': '店舗',
  },
  closedTitle: {
    'zh-CN': '门店休息',
    'zh-HK': '店舖休息',
    'en-US': 'The shop is closed',
    'ja-JP': 'ただいま営業時間外です',
  },
  closedText: {
    'zh-CN': '「<@name@>」休息中，仅支持购买百货商品',
    'zh-HK': '「<@name@>」休息中，只可購買百貨商品',
    'en-US': '<@name@> is closed. Only Store items can be bought now',
    'ja-JP': '「<@name@>」は営業時間外です。グッズのみ購入できます',
  },
  busyTitle: {
    'zh-CN': '门店繁忙，您可选购百货商品',
    'zh-HK': '店舖繁忙，您可選購百貨商品',
    'en-US': 'The shop is very busy, but you can buy Store items',
    'ja-JP': '店舗が混み合っています。グッズは購入できます',
  },
  busyText: {
    'zh-CN':
      '由于目前门店单量过多，等待时间过长我们不得不暂停该门店小程序下单功能，您可继续选购百货商品，谢谢您的谅解。',
    'zh-HK':
      '由於目前店舖訂單過多，等候時間過長，我們暫停了該店舖的下單功能，您可繼續選購百貨商品，謝謝您的諒解。',
    'en-US':
      'The queue is so long that we have paused orders here. You can still buy Store items. Thank you for understanding.',
    'ja-JP':
      'ご注文が集中しているため、この店舗の注文受付を一時停止しています。グッズは引き続きご購入いただけます。',
  },
  keepChoosing: {
    'zh-CN': '继续选购',
    'zh-HK': '繼續選購',
    'en-US': 'Keep choosing',
    'ja-JP': '買い物を続ける',
  },
  pricesUnknown: {
    'zh-CN': '暂时无法核对价格，请重试',
    'zh-HK': '暫時未能核對價格，請再試一次',
    'en-US': "We couldn't check today's prices. Please try again",
    'ja-JP': '価格を確認できませんでした。もう一度お試しください',
  },
  pricesChanged: {
    'zh-CN': '价格有变动，请确认后再结算',
    'zh-HK': '價格有變動，請確認後再結算',
    'en-US': 'The total has changed. Please take a look before you check out',
    'ja-JP': '合計金額が変わりました。ご確認のうえ、お会計へお進みください',
  },
  shoppingBag: {
    'zh-CN': '购物袋',
    'zh-HK': '購物袋',
    'en-US': 'Bag',
    'ja-JP': 'カート',
  },
  mallBagLimitToast: {
    'zh-CN': '最多购买<@count@>件哦',
    'zh-HK': '最多購買<@count@>件',
    'en-US': 'You can buy up to <@count@>',
    'ja-JP': 'ご購入は<@count@>点までです',
  },
  mallBagLimitReached: {
    'zh-CN': '限购<@count@>件，您已达上限',
    'zh-HK': '限購<@count@>件，您已達上限',
    'en-US': 'Limited to <@count@> each, and you have them all',
    'ja-JP': 'お一人様<@count@>点まで。上限に達しました',
  },
  mallBagAddMore: {
    'zh-CN': '去凑单',
    'zh-HK': '去湊單',
    'en-US': 'Add more',
    'ja-JP': 'もっと見る',
  },
  mallBagInvalid: {
    'zh-CN': '失效商品',
    'zh-HK': '失效商品',
    'en-US': 'No longer available',
    'ja-JP': '購入できない商品',
  },
  mallBagClear: {
    'zh-CN': '一键清空',
    'zh-HK': '一鍵清空',
    'en-US': 'Remove all',
    'ja-JP': 'すべて削除',
  },
  mallBagClearInvalid: {
    'zh-CN': '确认清空失效商品吗？',
    'zh-HK': '確認清空失效商品嗎？',
    'en-US': 'Remove everything that is no longer available?',
    'ja-JP': '購入できない商品をすべて削除しますか？',
  },
  storeDefaultCity: {
    'zh-CN': '广州市',
    'zh-HK': '廣州市',
    'en-US': 'Guangzhou',
    'ja-JP': '広州市',
  },
  userProtocolKnown: {
    'zh-CN': '我已了解',
    'zh-HK': '我已了解',
    'en-US': 'I understand',
    'ja-JP': '了解しました',
  },
  couponOfferTitle: {
    'zh-CN': '您有<@count@>张Zolvea券待领取',
    'zh-HK': '您有<@count@>張Zolvea券待領取',
    'en-US': 'Coupons waiting for you: <@count@>',
    'ja-JP': '受け取れるクーポン：<@count@>枚',
  },
  couponOfferReceive: {
    'zh-CN': '领取到账户',
    'zh-HK': '領取至帳戶',
    'en-US': 'Add to my coupons',
    'ja-JP': 'クーポンを受け取る',
  },
  couponOfferReceiving: {
    'zh-CN': '领取中...',
    'zh-HK': '領取中...',
    'en-US': 'Adding…',
    'ja-JP': '受け取り中…',
  },
  couponOfferSuccess: {
    'zh-CN': '领取成功',
    'zh-HK': '領取成功',
    'en-US': 'Added to your coupons',
    'ja-JP': 'クーポンに追加しました',
  },
  couponOfferFail: {
    'zh-CN': '领取失败',
    'zh-HK': '領取失敗',
    'en-US': "Couldn't add the coupons",
    'ja-JP': '受け取れませんでした',
  },
  couponOfferUse: {
    'zh-CN': '去使用',
    'zh-HK': '立即使用',
    'en-US': 'Use now',
    'ja-JP': '使う',
  },
  couponOfferReceived: {
    'zh-CN': '已领取',
    'zh-HK': '已領取',
    'en-US': 'Received',
    'ja-JP': '受け取り済み',
  },
  couponOfferHad: {
    'zh-CN': '你已领取过该券',
    'zh-HK': '你已領取過此券',
    'en-US': 'You already have these coupons',
    'ja-JP': 'このクーポンは受け取り済みです',
  },
  couponOfferGone: {
    'zh-CN': '已领完',
    'zh-HK': '已領完',
    'en-US': 'All gone',
    'ja-JP': '配布終了',
  },
  couponOfferExpired: {
    'zh-CN': '已过期',
    'zh-HK': '已過期',
    'en-US': 'Expired',
    'ja-JP': '期限切れ',
  },
});
