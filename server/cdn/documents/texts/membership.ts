/*
 * Builds the terms shown to members: for the paid membership, for its earlier version and for free
 * accounts. Two of them go through words(), which takes the texts by position, and the third is a
 * plain object with language tags as keys. The calls run once, when the module is first loaded,
 * and its importers then share the results. March 1, 2026 ties the two paid versions together: the
 * new terms take effect on that day, and the earlier ones are for members who joined before it and
 * haven't moved. A change to that date has to be made in both.
 */
import { words } from '../../../wording';

/**
 * The arguments have no names, so their order tells the languages apart: simplified Chinese,
 * traditional Chinese, English, Japanese. The keys of earlierMembership stand in the same order.
 * Swapping two strings would still compile and put a text under the wrong language. The six level
 * names in section 2 are the ones that ranks.ts passes to levels(), lowest first, so a renamed
 * level changes in both files, as do the 30 days for which a level is kept. Early renewal loses no
 * days: if a period ends on June 30 and is renewed on June 10, the new one starts after June 30.
 */
export const membership = words(
  `
# Nebbix会员服务协议
> 2026年3月1日起生效

Nebbix是Zolvea的付费会员。开通前，请您仔细阅读本协议。

## 一、开通
完成付款后，会员立即生效，有效期以购买页所示为准。每个账户只能开通一份会员，不可转让。

## 二、会员权益
会员分为白银、黄金、铂金、钻石、黑金和黑钻六个等级。等级越高，权益越多。
- 每月发放等级对应的优惠券，当月有效，不可累积。
- 生日当月和开通纪念日各有赠饮券。
- 消费所得的积分和经验值翻倍。
- 黄金及以上等级的外卖配送费享受折扣。

各等级的具体权益，请在“会员权益”页面查看。

## 三、等级
消费可累积Nebbix经验值，达到要求即升级。会员到期后未续费的，等级保留30天。

## 四、续费
会员不会自动续费。到期前，我们会提醒您。提前续费的，有效期顺延。

## 五、退款
开通后7天内，未使用任何会员优惠券的，可以联系客服全额退款。已使用优惠券的，不再退款。

## 六、正当使用
以牟利为目的转售权益，或用技术手段批量领取优惠券的，我们有权停止其会员权益。

## 七、协议的变更
权益有调整时，我们会提前30天通知您。不接受调整的，可以按剩余天数申请退款。
`,
  `
# Nebbix會員服務協議
> 2026年3月1日起生效

Nebbix是Zolvea的付費會員計劃。開通前，請您細閱本協議。

## 一、開通
完成付款後，會員資格即時生效，有效期以購買頁所示為準。每個帳戶只可開通一份會員資格，不可轉讓。

## 二、會員禮遇
會員分為白銀、黃金、鉑金、鑽石、黑金和黑鑽六個等級。等級越高，禮遇越多。
- 每月發放等級對應的優惠券，當月有效，不可累積。
- 生日當月和開通紀念日各有贈飲券。
- 消費所得的積分及經驗值均為雙倍。
- 黃金或以上等級可享外送費折扣。

各等級的詳細禮遇，請在「會員禮遇」頁面查看。

## 三、等級
消費可累積Nebbix經驗值，達到要求即可升級。會員資格到期後如未續費，等級會保留30天。

## 四、續費
會員資格不會自動續費。到期前，我們會提醒您。如提前續費，有效期會順延。

## 五、退款
開通後7天內，如未使用任何會員優惠券，可聯絡客服申請全數退款。如已使用，則不設退款。

## 六、正當使用
如有人轉售禮遇圖利，或以技術手段大量領取優惠券，我們有權停止其會員禮遇。

## 七、協議的變更
禮遇如有調整，我們會提前30天通知您。如您不接受，可按剩餘日數申請退款。
`,
  `
# Nebbix membership terms
> Effective March 1, 2026

Nebbix is Zolvea's paid membership. Please read these terms before you join.

## 1. Joining
Your membership starts as soon as you've paid and lasts as long as the purchase page says. Each account can hold one membership. It can't be transferred.

## 2. Your benefits
There are six levels: Silver, Gold, Platinum, Diamond, Black Gold and Black Diamond. The higher your level, the more you get.
- Coupons for your level every month. Use them that month, as they don't carry over.
- A free drink in your birthday month, and another on each anniversary of joining.
- Twice the points and experience on every order.
- Money off delivery fees from Gold upwards.

Your benefits page lists what each level gets.

## 3. Levels
Every order earns Nebbix experience, and you move up when you have enough. If your membership runs out, we keep your level for 30 days.

## 4. Renewing
Nebbix doesn't renew by itself. We'll remind you before it ends. If you renew early, the new period starts when the old one ends.

## 5. Refunds
If you haven't used any member coupon, you can get a full refund within 7 days of joining. After that, or once you've used one, we can't refund you.

## 6. Fair use
We may stop the benefits of anyone who resells them or collects coupons by automated means.

## 7. Changes
We'll tell you 30 days before we change your benefits. If you don't agree, you can get a refund for the days that are left.
`,
  `
# Nebbix会員規約
> 2026年3月1日施行

Nebbixは、Zolveaの有料会員サービスです。ご登録の前に、この規約をお読みください。

## 1. ご登録
お支払いが完了すると、すぐに会員になります。有効期間は購入ページの表示のとおりです。会員資格は1アカウントにつき1つで、譲渡はできません。

## 2. 会員特典
シルバー、ゴールド、プラチナ、ダイヤモンド、ブラックゴールド、ブラックダイヤモンドの6ランクがあり、ランクが上がるほど特典が増えます。
- ランクに応じたクーポンを毎月お届けします。有効期限は当月中です。
- お誕生月とご登録の記念日に、ドリンク無料券をお届けします。
- ご注文でたまるポイントと経験値が2倍になります。
- ゴールド以上は、配達料が割引になります。

ランクごとの特典は「会員特典」でご確認ください。

## 3. ランク
ご注文でNebbix経験値がたまり、一定の値に達するとランクが上がります。期限が切れても、ランクは30日間保たれます。

## 4. 更新
自動更新はありません。期限の前にお知らせします。早めに更新された場合、次の期間は現在の期限の後に始まります。

## 5. 返金
ご登録から7日以内で、会員クーポンが未使用の場合は、全額を返金します。クーポンのご使用後は返金できません。

## 6. 不正なご利用
特典の転売や、自動化されたツールによるクーポンの大量取得が確認された場合、特典を停止することがあります。

## 7. 規約の変更
特典を変更する場合は、30日前までにお知らせします。同意いただけない場合は、残りの日数に応じて返金します。
`,
);

/** For members who joined before the new benefits. */
export const earlierMembership = {
  'zh-CN': `
# Nebbix会员服务协议（旧版）
> 适用于2026年3月1日前开通的会员

## 一、适用范围
本协议适用于尚未升级至新权益的Nebbix会员。升级后，适用新版协议。

## 二、会员权益
- 每月发放优先券、满减券和指定饮品折扣券，数量按等级而定。
- 生日当月赠饮券1张。
- 铂金及以上等级每月发放买赠券。

优惠券当月有效，不可累积。

## 三、升级至新权益
您可以随时在“会员权益”页面免费升级。升级后，原有的有效期和等级不变，已发放的优惠券仍可使用。升级后不能恢复旧版权益。

## 四、到期与退款
会员到期后，只能按新版权益续费。尚未使用当期优惠券的，可以联系客服，按剩余天数退款。
`,
  'zh-HK': `
# Nebbix會員服務協議（舊版）
> 適用於2026年3月1日前開通的會員

## 一、適用範圍
本協議適用於尚未升級至新禮遇的Nebbix會員。升級後，適用新版協議。

## 二、會員禮遇
- 每月發放優先券、滿減券和指定飲品折扣券，數量按等級而定。
- 生日當月贈飲券1張。
- 鉑金或以上等級每月發放買贈券。

優惠券當月有效，不可累積。

## 三、升級至新禮遇
您可以隨時在「會員禮遇」頁面免費升級。升級後，原有的有效期和等級不變，已發放的優惠券仍可使用。升級後不能恢復舊版禮遇。

## 四、到期及退款
會員資格到期後，只可按新版禮遇續費。如尚未使用當期優惠券，可聯絡客服，按剩餘日數退款。
`,
  'en-US': `
# Nebbix membership terms (earlier version)
> For members who joined before March 1, 2026

## 1. Who they are for
These terms are for Nebbix members who haven't moved to the new benefits. Once you do, the new terms apply.

## 2. Your benefits
- Priority coupons, money-off coupons and drink discounts every month. How many depends on your level.
- A free drink in your birthday month.
- “Free with purchase” coupons every month from Platinum upwards.

Use your coupons in the month you get them, as they don't carry over.

## 3. Moving to the new benefits
You can move at any time from your benefits page, free of charge. You keep your level, your end date and the coupons you have. You can't move back.

## 4. Ending and refunds
When your membership ends, you can renew it with the new benefits only. If you haven't used this month's coupons, contact us for a refund for the days that are left.
`,
  'ja-JP': `
# Nebbix会員規約（旧版）
> 2026年3月1日より前にご入会の方が対象です

## 1. 適用範囲
この規約は、新しい特典に切り替えていないNebbix会員の方に適用されます。切り替え後は、新しい規約が適用されます。

## 2. 会員特典
- 優先クーポン、割引クーポン、ドリンクの割引券を毎月お届けします。枚数はランクによって異なります。
- お誕生月にドリンク券を1枚お届けします。
- プラチナ以上の方には、購入特典クーポンを毎月お届けします。

クーポンは当月のみ有効で、繰り越しはできません。

## 3. 新しい特典への切り替え
「会員特典」からいつでも無料で切り替えられます。ランク、有効期限、お持ちのクーポンはそのまま引き継がれます。切り替え後、旧特典には戻せません。

## 4. 有効期限と返金
期限が切れた後は、新しい特典での更新のみとなります。当月のクーポンをお使いでない場合は、お問い合わせいただければ、残りの日数分を返金いたします。
`,
};

/**
 * Covers accounts in general, which cost nothing, while the two texts above cover the paid
 * membership. The Chinese wording counts full yuan, so an order of 25.80 yuan earns 25 experience,
 * and a refund takes the matching amount back. That rate and the range from Lv1 to Lv30 are also
 * written out in ranks.ts, so a change has to reach both files. The section on closing an account
 * depends on the order of steps: points, coupons and level are lost with the account, so wallet
 * and gift card balances have to be spent or refunded before it is closed.
 */
export const memberRules = words(
  `
# Zolvea会员规则
> 2026年3月1日起生效

## 一、成为会员
用手机号或邮箱登录，即成为Zolvea会员，无需付费。每个手机号对应一个会员账户。

## 二、经验值与等级
会员等级从Lv1到Lv30。在中国内地门店实付每满1元，累积1点经验值，付款后到账。退款后，相应的经验值会扣回。

## 三、积分
消费可累积积分，在积分商城兑换赠饮券和周边。详见《积分规则》。

## 四、生日礼
Nebbix会员在生日当月会收到赠饮券。请在“个人资料”中填写生日，填写后不能更改，请您确认无误。

## 五、账户安全
请勿将账户借给他人使用，也不要把验证码告诉他人。发现账户异常时，请立即联系客服。

## 六、注销
注销账户后，积分、优惠券和等级会一并清除，无法恢复。钱包和礼品卡的余额请在注销前用完或申请退款。
`,
  `
# Zolvea會員規則
> 2026年3月1日起生效

## 一、成為會員
使用手機號碼或電郵登入，即成為Zolvea會員，費用全免。每個手機號碼對應一個會員帳戶。

## 二、經驗值及等級
會員等級由Lv1至Lv30。在中國內地店舖實付每滿1元可累積1點經驗值，付款後存入帳戶。退款後，相應的經驗值會扣除。

## 三、積分
消費可累積積分，在積分商城兌換贈飲券和精品。詳見《積分規則》。

## 四、生日禮
Nebbix會員在生日當月會收到贈飲券。請在「個人資料」填寫生日，填寫後不可更改，請確認無誤。

## 五、帳戶安全
請勿將帳戶借予他人使用，亦不要把驗證碼告訴他人。如發現帳戶異常，請立即聯絡客服。

## 六、註銷
註銷帳戶後，積分、優惠券和等級會一併清除，無法恢復。請於註銷前用完錢包和禮品卡的餘額，或申請退款。
`,
  `
# Zolvea member rules
> Effective March 1, 2026

## 1. Joining
Log in with your phone number or email address and you're a member, free of charge. Each phone number has one account.

## 2. Experience and levels
Levels run from Lv1 to Lv30. Every yuan you pay in mainland China earns 1 experience, as soon as you've paid. If you get a refund, we take it back.

## 3. Points
Orders also earn points. Swap them for free drinks and gifts in the points mall. See “How points work”.

## 4. Birthdays
Nebbix members get a free drink in their birthday month. Add your birthday to your profile. You can't change it later, so please check it.

## 5. Keeping your account safe
Don't lend your account to anyone or tell anyone your codes. If something looks wrong, contact us at once.

## 6. Closing your account
Your points, coupons and level are deleted with your account and can't be restored. Please spend your wallet and gift card balances first, or ask for a refund.
`,
  `
# Zolvea会員のルール
> 2026年3月1日施行

## 1. ご登録
電話番号またはメールアドレスでログインすると、無料でZolvea会員になれます。アカウントは1つの電話番号につき1つです。

## 2. 経験値とランク
ランクはLv1からLv30まであります。中国本土の店舗では、お支払い1元につき経験値が1すぐにたまります。返金の際は、その分を差し引きます。

## 3. ポイント
ご注文でポイントもたまります。ポイント交換所で、ドリンク券やグッズと交換できます。詳しくは「ポイントについて」をご覧ください。

## 4. お誕生日
Nebbix会員の方には、お誕生月にドリンク無料券をお届けします。プロフィールに誕生日をご登録ください。後から変更できませんので、ご確認ください。

## 5. アカウントの安全
アカウントの貸し借りはお控えください。認証コードは誰にも教えないでください。お心当たりのない利用があれば、すぐにお問い合わせください。

## 6. 退会
退会すると、ポイント、クーポン、ランクは消去され、元に戻せません。ウォレットとギフトカードの残高は、先に使い切るか、返金をお申し込みください。
`,
);
