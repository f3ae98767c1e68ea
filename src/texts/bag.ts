import { ownTexts } from './ownTexts';

/** Every text here is part of the app's first download, as the stores need them. */
export const bagTexts = ownTexts({
  freeCupsGone: {
    'zh-CN': '赠饮不可与会员价或换购同享，结算时不再减<@amount@>',
    'zh-HK': '贈飲不可與會員價或換購同享，結算時不再減<@amount@>',
    'en-US': 'Free cups can’t be combined with this offer, so <@amount@> off no longer applies',
    'ja-JP': '無料ドリンクはこの特典と併用できないため、<@amount@>引きはなくなりました',
  },
  newPrices: {
    'zh-CN': '价格有变，已移出购物袋',
    'zh-HK': '價格有變，已移出購物袋',
    'en-US': 'Prices have changed, so these left your bag',
    'ja-JP': '価格が変わったため、カートから外しました',
  },
  takeAgain: {
    'zh-CN': '按新价加入',
    'zh-HK': '按新價加入',
    'en-US': 'Add at new price',
    'ja-JP': '新価格で追加',
  },
  mallBagKept: {
    'zh-CN': '“<@name@>”不出售百货。您选的百货商品已留在购物袋里，换到内地其他门店即可结算。',
    'zh-HK': '「<@name@>」不出售百貨。您選的百貨商品已留在購物袋，換到內地其他店舖即可結算。',
    'en-US':
      "<@name@> doesn't sell Store items. Yours stay in the bag: order them with another shop on the mainland.",
    'ja-JP':
      '「<@name@>」ではグッズを販売していません。お選びのグッズはカートに残り、中国本土の他の店舗でご注文いただけます。',
  },
  setDiscount: {
    'zh-CN': '',
    'zh-HK': '',
    'en-US': '<@discount@>% off',
    'ja-JP': '<@discount@>%オフ',
  },
});
