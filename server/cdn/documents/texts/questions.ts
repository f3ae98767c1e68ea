/*
 * Builds two sets of questions and answers, one about orders and one about the wallet, each in
 * four languages. The markup has three levels: "# " for the title, "## " for a group and "### "
 * for a question, with the answer on the lines below. This is the form that questions() in the
 * folder above reads: it trims the text, splits it into groups, splits those into questions and
 * hands the remaining lines to answer(). Its group split needs a space right after two hash signs,
 * so it passes over "### " lines. Text between the title and the first group would end up in the
 * title.
 */
import { words } from '../../../wording';

export const common = words(
  `
# 常见问题

## 点单与取餐
### 下单后还能取消吗？
开始制作前，可以在订单页取消，款项全额退回。开始制作后就不能取消了。
### 多久能拿到？
付款前，结算页会显示预计时间。付款后，可以在“订单”里看到前面还有几杯，以及饮品是否做好。
### 怎么取餐？
- 饮品做好后，凭订单里的取餐码到门店领取。
- 建议在30分钟内取走，口感最好。
- 来晚了也没关系，门店会保留到当天营业结束。
### 可以预约时间吗？
可以。在结算页点击取餐时间，选择您方便的时段。
### 忘了付款怎么办？
订单会保留15分钟，在“订单”里点击付款即可。超时后订单自动取消，优惠券会退回账户。

## 外卖
### 我的地址能送吗？
选好收货地址后，我们会为您推荐能送达的门店，并显示起送金额和配送费。
### 骑手到哪儿了？
骑手取餐后，打开订单就能在地图上看到位置，也可以直接给骑手打电话。

## 退款与售后
### 饮品做错了或洒了怎么办？
在订单页申请退款，选择原因并附上照片，或联系客服。订单完成后24小时内可以申请。
### 退款多久到账？
| 付款方式 | 到账时间 |
| 钱包、礼品卡 | 立即 |
| 其他方式 | 1至7个工作日 |
款项按原路退回，具体时间以支付渠道为准。
### 退款后优惠券会还给我吗？
整单退款的，有效期内的优惠券会退回账户。部分退款的，不退回。

## 会员与积分
### 积分怎么来，怎么用？
- 在中国内地门店实付每满1元得1积分，付款后到账。
- 可以在积分商城兑换优惠券和周边。

## 饮品
### 有过敏怎么办？
饮品可能含有牛奶、大豆、坚果和麸质。点单前请先看商品详情，或向店员确认。
`,
  `
# 常見問題

## 點單與取餐
### 下單後可以取消嗎？
開始製作前，可以在訂單頁取消，款項會全數退回。開始製作後便不能取消。
### 要等多久？
付款前，結算頁會顯示預計時間。付款後，可以在「訂單」看到前面還有幾杯，以及飲品是否做好。
### 如何取餐？
- 飲品做好後，憑訂單上的取餐碼到店舖領取。
- 建議在30分鐘內取走，味道最好。
- 遲了也不要緊，店舖會保留至當日營業結束。
### 可以預約時間嗎？
可以。在結算頁點選取餐時間，選擇您方便的時段。
### 忘了付款怎麼辦？
訂單會保留15分鐘，在「訂單」點選付款即可。逾時訂單會自動取消，優惠券會退回帳戶。

## 外送
### 我的地址可以外送嗎？
選好送貨地址後，我們會推薦可以送達的店舖，並顯示最低消費和外送費。
### 外送員到哪裏了？
外送員取餐後，打開訂單便可在地圖上看到位置，也可以直接致電外送員。

## 退款與售後
### 飲品做錯了或滲漏怎麼辦？
在訂單頁申請退款，選擇原因並附上相片，或聯絡客服。訂單完成後24小時內可以申請。
### 退款多久到帳？
| 付款方式 | 到帳時間 |
| 錢包、禮品卡 | 即時 |
| 其他方式 | 1至7個工作天 |
款項按原路退回，實際時間以付款渠道為準。
### 退款後優惠券會退回嗎？
全單退款後，仍在有效期內的優惠券會退回帳戶。部分退款則不會退回。

## 會員與積分
### 如何獲得和使用積分？
- 在中國內地店舖實付每滿1元可獲1積分，付款後存入帳戶。
- 可以在積分商城兌換優惠券和精品。

## 飲品
### 有食物敏感怎麼辦？
飲品可能含有牛奶、大豆、堅果和麩質。點單前請先看商品詳情，或向店員確認。
`,
  `
# FAQ

## Ordering and pickup
### Can I cancel my order?
Yes, until we start making it. Cancel on the order's page and you get all your money back.
### How long will it take?
Checkout shows an estimate before you pay. After that, Orders tells you how many cups are ahead of yours and when it's ready.
### How do I pick it up?
- When your drink is ready, show the pickup number from your order at the shop.
- It tastes best within 30 minutes.
- Running late? We keep it until the shop closes that day.
### Can I order for later?
Yes. Tap the pickup time at checkout and choose when it suits you.
### What if I forgot to pay?
We hold your order for 15 minutes. Open Orders and tap Pay. After that it's cancelled, and your coupon goes back to your account.

## Delivery
### Do you deliver to me?
Choose your delivery address. We'll suggest a shop that delivers there, with its minimum order and delivery fee.
### Where is my rider?
Once the rider has your drinks, open the order to follow them on the map. You can call them from there, too.

## Refunds and help
### My drink was wrong or spilled. What now?
Ask for a refund on the order's page, with a reason and photos, or contact us. You can do so up to 24 hours after the order is completed.
### When do I get my money back?
| You paid with | It arrives |
| Wallet, gift card | At once |
| Anything else | In 1 to 7 working days |
The money goes back the way you paid. Your bank or payment app decides how fast.
### Do I get my coupon back?
If we refund the whole order, yes, unless the coupon has expired. After a partial refund, no.

## Membership and points
### How do points work?
- Every yuan you pay earns 1 point in mainland China, as soon as you've paid.
- Swap points for coupons and gifts in the points mall.

## Drinks
### What if I have an allergy?
Our drinks may contain milk, soy, nuts and gluten. Check the product's details or ask our staff before you order.
`,
  `
# よくある質問

## ご注文と受け取り
### 注文後に取り消せますか？
お作りする前なら、注文ページから取り消すことができ、全額を返金します。作り始めたあとは取り消せません。
### どのくらい待ちますか？
お支払いの前に、お会計ページで目安の時間をご覧いただけます。そのあとは「注文」で、前に何杯あるか、できあがったかを確認できます。
### どうやって受け取りますか？
- できあがったら、店舗で注文の受取番号をお見せください。
- 30分以内がいちばんおいしくお召し上がりいただけます。
- 遅れても大丈夫です。当日の閉店までお取り置きします。
### 時間を指定できますか？
はい。お会計ページで受取時間をタップして、ご都合のよい時間をお選びください。
### 支払いを忘れていました。
ご注文は15分間お取り置きします。「注文」からお支払いください。過ぎると自動で取り消され、クーポンはアカウントに戻ります。

## デリバリー
### うちにも届きますか？
お届け先を選ぶと、配達できる店舗と、最低注文金額、配達料をご案内します。
### 配達員はどこですか？
配達員が商品を受け取ると、注文ページの地図で位置を確認できます。電話もかけられます。

## 返金とサポート
### 商品が違う、こぼれていたときは？
注文ページで理由と写真を添えて返金をお申し込みいただくか、お問い合わせください。ご注文の完了から24時間以内に申請できます。
### 返金はいつ届きますか？
| お支払い方法 | かかる時間 |
| ウォレット・ギフトカード | すぐ |
| その他 | 1〜7営業日 |
お支払いと同じ方法で返金します。時間は決済会社によって異なります。
### クーポンは戻りますか？
全額返金の場合、有効期限内のクーポンはアカウントに戻ります。一部返金の場合は戻りません。

## 会員とポイント
### ポイントのため方と使い方は？
- 中国本土の店舗では、お支払い1元につき1ポイントがすぐにたまります。
- ポイント交換所でクーポンやグッズと交換できます。

## ドリンク
### アレルギーがあります。
牛乳、大豆、ナッツ、グルテンを含む場合があります。ご注文の前に商品の詳細をご覧いただくか、スタッフにご確認ください。
`,
);

/**
 * Nine questions in three groups, with eight answers as text and one as a table. A question needs
 * at least one line below it, because answer() turns no lines into an empty list, not empty text.
 * The order of spending decides what can be returned: topped-up money goes first, so after a
 * top-up of 100 yuan with a bonus of 10 and a purchase of 30, 70 yuan can go back and the bonus
 * expires. The limit of 5,000 yuan is also the one for a card in a name in prepaidCard, whose
 * terms cover the wallet, so the two have to agree.
 */
export const wallet = words(
  `
# 钱包常见问题

## 充值
### 怎么充值？
在钱包首页点击“立即充值”，选择金额并付款，金额会即时存入钱包。
### 充值有限额吗？
单个钱包的余额不超过5000元。
### 赠送的金额怎么用？
赠送的金额计入余额。付款时，先使用您充值的部分。

## 付款与安全
### 在哪里可以用？
在中国内地的Zolvea门店和本应用，与Tessivo礼品卡一起使用：卡内余额不足的部分由钱包支付。到店时请打开会员码，选择礼品卡付款。
### 忘记支付密码怎么办？
在钱包里重设密码，用绑定手机收到的验证码确认身份。
### 钱包为什么被锁定？
连续多次输错密码时，钱包会暂时锁定，以保护您的资金。过一段时间就会自动解锁。

## 退款与发票
### 充值的钱可以退吗？
| 情况 | 可以退回 |
| 7天内未使用 | 全额 |
| 已使用 | 剩余的充值金额 |
退回后，赠送的金额随之失效。请联系客服申请。
### 用钱包付款的订单退款，钱退到哪里？
立即退回钱包。
### 可以开发票吗？
充值金额可以开票。用余额付款的订单不再重复开票。
`,
  `
# 錢包常見問題

## 增值
### 如何增值？
在錢包首頁點選「立即增值」，選擇金額並付款，金額會即時存入錢包。
### 增值有上限嗎？
每個錢包的餘額上限為5000元。
### 獲贈的金額如何使用？
獲贈的金額會計入餘額。付款時，先使用您增值的部分。

## 付款與安全
### 在哪裏可以使用？
在中國內地的Zolvea店舖和本應用程式，與Tessivo禮品卡一起使用：卡內餘額不足之數由錢包支付。到店時請打開會員碼，選擇以禮品卡付款。
### 忘記付款密碼怎麼辦？
在錢包重設密碼，並以綁定手機收到的驗證碼確認身份。
### 錢包為甚麼被鎖定？
連續多次輸錯密碼時，錢包會暫時鎖定，以保障您的資金。過一段時間便會自動解鎖。

## 退款與發票
### 增值的金額可以退回嗎？
| 情況 | 可退回 |
| 7天內未使用 | 全數 |
| 已使用 | 餘下的增值金額 |
退回後，獲贈的金額隨即失效。請聯絡客服申請。
### 以錢包付款的訂單如獲退款，款項退到哪裏？
即時退回錢包。
### 可以開立發票嗎？
增值金額可以開立發票。以餘額付款的訂單不會重複開立。
`,
  `
# Wallet FAQ

## Topping up
### How do I top up?
Tap Top up in your wallet, choose an amount and pay. The money is there at once.
### Is there a limit?
Your balance can't go above ¥5,000.
### How do I spend bonus money?
It's part of your balance. When you pay, the money you topped up is used first.

## Paying and security
### Where can I use it?
In our shops in mainland China and in the app, together with your Tessivo gift cards: your wallet adds what they are short of. At the shop, open your member code and choose your gift cards.
### I forgot my payment password.
Set a new one in your wallet. We'll text a code to your phone to make sure it's you.
### Why is my wallet locked?
After several wrong passwords it locks for a while to keep your money safe. Then it unlocks by itself.

## Refunds and invoices
### Can I get a top-up back?
| Your top-up | You get back |
| Unused for up to 7 days | All of it |
| Partly used | What's left of it |
The bonus then expires. Contact us to ask for it.
### I paid from my wallet. Where does a refund go?
Back to your wallet, at once.
### Can I get an invoice?
Yes, for a top-up, but not a second one for what you buy with it.
`,
  `
# ウォレットのよくある質問

## チャージ
### チャージの方法は？
ウォレットで「チャージする」をタップし、金額を選んでお支払いください。すぐに残高に加算されます。
### 上限はありますか？
残高の上限は5,000元です。
### プレゼント分はどう使いますか？
残高に含まれます。お支払いには、チャージされた分から先に使われます。

## お支払いと安全
### どこで使えますか？
中国本土のZolvea店舗とアプリで、Tessivoギフトカードと一緒に使えます。カードの不足分がウォレットから支払われます。店舗では会員コードを開いてギフトカードを選んでください。
### 支払いパスワードを忘れました。
ウォレットで再設定できます。登録の電話番号に届く認証コードでご本人を確認します。
### ウォレットがロックされました。
パスワードを続けて間違えると、安全のため一時的にロックされます。しばらくすると自動で解除されます。

## 返金と領収書
### チャージを返金できますか？
| チャージ | 返金額 |
| 7日以内で未使用 | 全額 |
| 使用後 | チャージ分の残額 |
プレゼント分は無効になります。お問い合わせからお申し込みください。
### ウォレットで払った注文の返金先は？
すぐにウォレットに戻ります。
### 領収書はもらえますか？
チャージの際に発行します。残高でお支払いのご注文には発行しません。
`,
);
