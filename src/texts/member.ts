import { ownTexts } from './ownTexts';

export const memberTexts = ownTexts({
  extraPoints: {
    'zh-CN': '额外积分',
    'zh-HK': '額外積分',
    'en-US': 'Extra points',
    'ja-JP': 'ポイント増量',
  },
  buyingBenefits: {
    'zh-CN': '买赠福利',
    'zh-HK': '買送禮遇',
    'en-US': 'Buy and get free',
    'ja-JP': '購入特典',
  },
  madeFirst: {
    'zh-CN': '免排队，优先制作',
    'zh-HK': '免排隊，優先製作',
    'en-US': 'Your drink is made first',
    'ja-JP': '並ばずに優先してお作りします',
  },
  deliveryDiscount: {
    'zh-CN': '配送费折扣',
    'zh-HK': '外送費折扣',
    'en-US': 'Delivery discount',
    'ja-JP': '配達料割引',
  },
  noQueue: {
    'zh-CN': '免排队',
    'zh-HK': '免排隊',
    'en-US': 'No queue',
    'ja-JP': '待ちなし',
  },
  refunded: {
    'zh-CN': '退单',
    'zh-HK': '退單',
    'en-US': 'Refunded',
    'ja-JP': '返金',
  },
  migrationTitle: {
    'zh-CN': '还未完成Nebbix移民？',
    'zh-HK': '尚未完成Nebbix移民？',
    'en-US': "Haven't moved to Nebbix yet?",
    'ja-JP': 'Nebbixへの移行はお済みですか？',
  },
  migrationText: {
    'zh-CN':
      '亲爱的Zolvea会员，Nebbix移民计划已正式结束登陆。如果您没能完成移民操作，成功前往ZolveaNebbix，可以联系客服帮您处理。茶茶在Nebbix等你。',
    'zh-HK':
      '親愛的Zolvea會員，Nebbix移民計劃已正式結束。如您未能完成移民，可聯絡客服協助處理。茶茶在Nebbix等你。',
    'en-US':
      "Dear member, the move to Nebbix has ended. If you didn't manage to move in time, please contact us and we'll take care of it. See you at Nebbix.",
    'ja-JP':
      '会員の皆さま、Nebbixへの移行期間は終了しました。移行がお済みでない場合は、カスタマーサービスにご連絡ください。Nebbixでお待ちしています。',
  },
  migrationLink: {
    'zh-CN': '查看绑卡记录',
    'zh-HK': '查看綁卡記錄',
    'en-US': 'See linked cards',
    'ja-JP': '連携したカードを見る',
  },
  store: {
    'zh-CN': 'Zolvea百货',
    'zh-HK': 'Zolvea百貨',
    'en-US': 'Zolvea Store',
    'ja-JP': 'Zolveaグッズ',
  },
  countAMonth: {
    'zh-CN': 'x<@count@>/月',
    'zh-HK': 'x<@count@>/月',
    'en-US': 'x<@count@> a month',
    'ja-JP': '月<@count@>枚',
  },
  upgradeEntry: {
    'zh-CN': '即刻升级会员权益，享更多超值福利 去了解 >>',
    'zh-HK': '即時升級會員禮遇，享更多超值福利 >>',
    'en-US': 'Get more with the new benefits >>',
    'ja-JP': '新しい特典に切り替えて、もっとお得に >>',
  },
  nebbixTitle: {
    'zh-CN': '开通Nebbix会员',
    'zh-HK': '開通Nebbix會員',
    'en-US': 'Nebbix membership',
    'ja-JP': 'Nebbix会員',
  },
  nebbixPromise: {
    'zh-CN': '付费购买Nebbix会员卡享12个月Nebbix会员权益',
    'zh-HK': '購買Nebbix會員卡，享12個月會員禮遇',
    'en-US': '12 months of benefits with one card',
    'ja-JP': '会員カードで12か月の特典',
  },
  nebbixGiftTip: {
    'zh-CN': '开通/续费Nebbix会员后，立即发放',
    'zh-HK': '開通或續費後立即發放',
    'en-US': 'Yours as soon as you join or renew',
    'ja-JP': 'ご入会・更新後すぐにお届けします',
  },
  nebbixMonthlyTip: {
    'zh-CN': '根据购买日期，每月同一时间发放',
    'zh-HK': '根據購買日期，每月同一時間派發',
    'en-US': 'They come each month, on the day you joined',
    'ja-JP': '毎月、ご購入日と同じ日にお届けします',
  },
  nebbixYearlyTip: {
    'zh-CN': 'Nebbix会员有效期内可使用',
    'zh-HK': 'Nebbix會員有效期內可使用',
    'en-US': "Yours for as long as you're a member",
    'ja-JP': '会員の有効期間中に使えます',
  },
  nebbixRiseTip: {
    'zh-CN': '从当前等级升至下一等级时发放',
    'zh-HK': '由目前等級升至下一等級時派發',
    'en-US': 'You get these when you reach the next level',
    'ja-JP': '次のランクに上がるとお届けします',
  },
  nebbixOtherLevels: {
    'zh-CN': '查看其它等级权益',
    'zh-HK': '查看其他等級禮遇',
    'en-US': 'See the other levels',
    'ja-JP': 'ほかのランクの特典を見る',
  },
  nebbixAgree: {
    'zh-CN': '同意<#>{"mark":"link"}=>《ZolveaNebbix(付费)会员服务协议》<#>',
    'zh-HK': '同意<#>{"mark":"link"}=>《ZolveaNebbix(付費)會員服務協議》<#>',
    'en-US': 'I accept the <#>{"mark":"link"}=>Nebbix membership agreement<#>',
    'ja-JP': '<#>{"mark":"link"}=>Nebbix会員規約<#>に同意します',
  },
  nebbixAgreeFirst: {
    'zh-CN': '请勾选服务协议',
    'zh-HK': '請先勾選服務協議',
    'en-US': 'Please accept the agreement first',
    'ja-JP': '先に会員規約に同意してください',
  },
  nebbixAgreement: {
    'zh-CN': '开通Nebbix会员协议',
    'zh-HK': 'Nebbix會員服務協議',
    'en-US': 'Nebbix membership agreement',
    'ja-JP': 'Nebbix会員規約',
  },
  nebbixPrice: {
    'zh-CN': '总价: <@price@>/12月',
    'zh-HK': '<@price@> / 12個月',
    'en-US': '<@price@> for 12 months',
    'ja-JP': '<@price@>（12か月）',
  },
  nebbixPay: {
    'zh-CN': '去支付',
    'zh-HK': '前往付款',
    'en-US': 'Pay',
    'ja-JP': '支払いへ',
  },
  nebbixLimit: {
    'zh-CN': '已达上限\n<@date@>到期',
    'zh-HK': '已達上限\n<@date@>到期',
    'en-US': 'Yours until\n<@date@>',
    'ja-JP': '<@date@>\nまで有効',
  },
  nebbixRefused: {
    'zh-CN': '无法购买',
    'zh-HK': '暫時未能購買，請稍後再試',
    'en-US': "You can't buy it right now. Please try again later",
    'ja-JP': '現在購入できません。時間をおいてお試しください',
  },
  nebbixWrongWay: {
    'zh-CN': '支付方式错误',
    'zh-HK': '付款方式錯誤',
    'en-US': "You can't pay this way. Please choose another",
    'ja-JP': 'このお支払い方法は使えません。別の方法をお選びください',
  },
  nebbixCancelled: {
    'zh-CN': '支付取消',
    'zh-HK': '已取消付款',
    'en-US': 'Payment cancelled',
    'ja-JP': 'お支払いをキャンセルしました',
  },
  nebbixUnknown: {
    'zh-CN': '支付结果查询失败',
    'zh-HK': '仍未收到付款結果。如已付款，會員會自動開通',
    'en-US':
      "We haven't heard of your payment yet. If you have paid, your membership starts by itself",
    'ja-JP': 'お支払いを確認中です。お支払い済みの場合、会員特典は自動的に開始されます',
  },
  nebbixBirthday: {
    'zh-CN': '加载中设置生日',
    'zh-HK': '正在載入生日設定',
    'en-US': 'Looking up your birthday…',
    'ja-JP': 'お誕生日を確認しています…',
  },
  nebbixDoneTitle: {
    'zh-CN': '购买成功',
    'zh-HK': '購買成功',
    'en-US': 'Welcome to Nebbix',
    'ja-JP': 'ご購入ありがとうございます',
  },
  nebbixDone: {
    'zh-CN': '恭喜您\n成功购买Nebbix会员<@name@>',
    'zh-HK': '恭喜您\n成功購買Nebbix會員<@name@>',
    'en-US': "Congratulations!\nYou've joined Nebbix <@name@>",
    'ja-JP': 'おめでとうございます\nNebbix会員<@name@>をご購入いただきました',
  },
  nebbixDoneAgain: {
    'zh-CN': '恭喜您\n再次购买Nebbix会员<@name@> Nebbix会员有效期至<@date@>',
    'zh-HK': '恭喜您\n再次購買Nebbix會員<@name@>，有效期至<@date@>',
    'en-US':
      "Congratulations!\nYou've renewed Nebbix <@name@>. Your membership lasts until <@date@>",
    'ja-JP': 'おめでとうございます\nNebbix会員<@name@>を更新しました（<@date@>まで有効）',
  },
  seeMembership: {
    'zh-CN': '查看我的会员身份',
    'zh-HK': '查看我的會員身份',
    'en-US': 'See my membership',
    'ja-JP': '会員情報を見る',
  },
  nebbixGiftsThere: {
    'zh-CN': '已到账, 可在「我的」-「Zolvea券」中查看',
    'zh-HK': '已到帳，可在「我的」-「Zolvea券」中查看',
    'en-US': "They're among your coupons already",
    'ja-JP': 'クーポンに追加しました',
  },
  nebbixMonthlyTitle: {
    'zh-CN': '每月权益',
    'zh-HK': '每月禮遇',
    'en-US': 'Monthly benefits',
    'ja-JP': '毎月の特典',
  },
  nebbixOwnTitle: {
    'zh-CN': 'Nebbix会员专属权益',
    'zh-HK': 'Nebbix會員專屬禮遇',
    'en-US': 'Only for Nebbix members',
    'ja-JP': 'Nebbix会員限定の特典',
  },
  nebbixMonthlyDay: {
    'zh-CN': '等级权益每月<@day@>号发放，Nebbix会员有效期内将持续发放',
    'zh-HK': '等級禮遇每月<@day@>號派發，Nebbix會員有效期內持續派發',
    'en-US': "They come on day <@day@> of each month, for as long as you're a member",
    'ja-JP': '毎月<@day@>日にお届けします（会員期間中）',
  },
  nebbixMonthlyLast: {
    'zh-CN': '等级权益每月最后一天发放，Nebbix会员有效期内将持续发放',
    'zh-HK': '等級禮遇每月最後一天派發，Nebbix會員有效期內持續派發',
    'en-US': "They come on the last day of each month, for as long as you're a member",
    'ja-JP': '毎月末日にお届けします（会員期間中）',
  },
  nebbixMonthlyFirst: {
    'zh-CN': '已到账，每月<@day@>号发放',
    'zh-HK': '已到帳，每月<@day@>號派發',
    'en-US':
      "This month's are among your coupons already. The next come on day <@day@> of each month",
    'ja-JP': '今月分はクーポンに追加しました。次回から毎月<@day@>日にお届けします',
  },
  nebbixMonthlySame: {
    'zh-CN': '已到账，根据购买日期，每月同一时间发放',
    'zh-HK': '已到帳，根據購買日期，每月同一時間派發',
    'en-US':
      "This month's are among your coupons already. The next come each month, on the day you joined",
    'ja-JP': '今月分はクーポンに追加しました。次回から毎月、ご購入日と同じ日にお届けします',
  },
  upgradeNow: {
    'zh-CN': '立即升级',
    'zh-HK': '立即升級',
    'en-US': 'Move to the new benefits',
    'ja-JP': '新しい特典に切り替える',
  },
  upgradeAgree: {
    'zh-CN': '点击立即升级，即视为同意<#>{"mark":"link"}=>《ZolveaNebbix(付费)会员服务协议》<#>',
    'zh-HK': '按「立即升級」即視為同意<#>{"mark":"link"}=>《ZolveaNebbix(付費)會員服務協議》<#>',
    'en-US':
      'By moving to the new benefits you accept the <#>{"mark":"link"}=>Nebbix membership agreement<#>',
    'ja-JP': '切り替えると、<#>{"mark":"link"}=>Nebbix会員規約<#>に同意したものとみなされます',
  },
  upgradeDoneAlready: {
    'zh-CN': '您已是新版Nebbix会员',
    'zh-HK': '您已是新版Nebbix會員',
    'en-US': 'You have the new benefits already',
    'ja-JP': '新しい特典をご利用中です',
  },
  upgradeJoin: {
    'zh-CN': '成为Nebbix会员',
    'zh-HK': '成為Nebbix會員',
    'en-US': 'Join Nebbix',
    'ja-JP': 'Nebbix会員になる',
  },
  upgradeSure: {
    'zh-CN': '是否立即升级至新权益',
    'zh-HK': '是否立即升級至新禮遇？',
    'en-US': 'Move to the new benefits now?',
    'ja-JP': '新しい特典に切り替えますか？',
  },
  upgradeSuccess: {
    'zh-CN': '权益升级成功！',
    'zh-HK': '禮遇升級成功',
    'en-US': 'You have the new benefits now',
    'ja-JP': '新しい特典に切り替わりました',
  },
  upgradeFail: {
    'zh-CN': '升级失败，请稍后再试',
    'zh-HK': '未能升級，請稍後再試',
    'en-US': "That didn't work. Please try again later",
    'ja-JP': '切り替えられませんでした。時間をおいてお試しください',
  },
  upgradeShare: {
    'zh-CN': 'Nebbix会员权益升级信函，等你签收',
    'zh-HK': 'Nebbix會員禮遇升級信函，等你簽收',
    'en-US': 'News about your Nebbix benefits',
    'ja-JP': 'Nebbix会員特典のお知らせ',
  },
  unread: {
    'zh-CN': '未读',
    'zh-HK': '未讀',
    'en-US': 'Unread',
    'ja-JP': '未読',
  },
  /** Where it stands behind its number. */
  experienceBehind: {
    'zh-CN': '',
    'zh-HK': '',
    'en-US': 'experience',
    'ja-JP': '',
  },
  rewardFailed: {
    'zh-CN': '领取奖励失败',
    'zh-HK': '未能領取獎賞',
    'en-US': "Couldn't claim your reward. Please try again later",
    'ja-JP': '特典を受け取れませんでした。時間をおいてお試しください',
  },
  maintenance: {
    'zh-CN': '系统维护中，如有疑问请联系客服',
    'zh-HK': '系統維護中，如有疑問請聯絡客服',
    'en-US': 'Being worked on. Please contact us if you have questions',
    'ja-JP': 'メンテナンス中です。ご不明な点はお問い合わせください',
  },
  birthdayEmpty: {
    'zh-CN': '生日',
    'zh-HK': '生日',
    'en-US': 'Add your birthday',
    'ja-JP': '未設定',
  },
  bindSuccess: {
    'zh-CN': '绑定成功',
    'zh-HK': '綁定成功',
    'en-US': 'Linked',
    'ja-JP': '連携しました',
  },
  fillIn: {
    'zh-CN': '请填写<@field@>',
    'zh-HK': '請填寫<@field@>',
    'en-US': 'Enter <@field@>',
    'ja-JP': '<@field@>を入力',
  },
  avatar: {
    'zh-CN': '头像',
    'zh-HK': '頭像',
    'en-US': 'Profile photo',
    'ja-JP': 'プロフィール写真',
  },
  changing: {
    'zh-CN': '修改中',
    'zh-HK': '修改中',
    'en-US': 'Saving',
    'ja-JP': '変更しています',
  },
  changed: {
    'zh-CN': '修改成功',
    'zh-HK': '修改成功',
    'en-US': 'Saved',
    'ja-JP': '変更しました',
  },
});
