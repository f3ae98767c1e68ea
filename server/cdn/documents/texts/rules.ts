/*
 * Holds five customer documents, from coupon rules to terms of service, each a constant built by
 * one call of `words`. The four strings of a call come in a fixed order, Simplified Chinese,
 * Traditional Chinese, English and Japanese, so swapping two would put a text under the wrong
 * language. They use the line marks that `read` in written.ts knows, and `sections` there can cut
 * the result at the "##" headings. Nothing is computed or filled in: amounts, limits and names are
 * typed into each translation, so a changed rule has to be edited in four places. The constants
 * don't depend on each other.
 */
import { words } from '../../../wording';

/**
 * Line breaks carry meaning here. `read` trims the string, which drops the break after the opening
 * backtick, then splits at runs of breaks, so blank lines vanish and a sentence wrapped over two
 * lines would come out as two paragraphs. A mark counts only with a space after it: "- Use it"
 * gives an item with the text "Use it", while "-Use it" would stay a paragraph, dash included.
 * `sections` makes five sections of each translation: the title alone, then one for each heading.
 */
export const coupons = words(
  `
# Zolvea优惠券规则

## 如何使用
- 在结算页选择优惠券，或在门店点单时出示会员码。
- 每笔订单一般可用一张，可以同时使用的以结算页为准。
- 外卖券仅限外卖订单使用，自取券仅限自取订单使用。

## 使用条件
- 券面标有金额的，订单需达到该金额。配送费和包装费不计入。
- 限定门店、饮品或时段的，以优惠券详情为准。

## 有效期
- 请在有效期内使用，过期自动失效，不再补发。

## 退款后
- 整单退款的，优惠券在有效期内退回账户；部分退款的，不退回。
- 优惠券不可转让，不可兑换现金，也不设找零。
`,
  `
# Zolvea優惠券規則

## 如何使用
- 在結算頁選擇優惠券，或在店舖點單時出示會員碼。
- 每張訂單一般可用一張，可否同時使用以結算頁為準。
- 外送券只限外送訂單使用，自取券只限自取訂單使用。

## 使用條件
- 如券面標有金額，訂單須達到該金額。外送費和包裝費不計算在內。
- 如限定店舖、飲品或時段，以優惠券詳情為準。

## 有效期
- 請於有效期內使用，逾期作廢，不予補發。

## 退款後
- 全單退款後，仍在有效期內的優惠券會退回帳戶；部分退款則不會退回。
- 優惠券不可轉讓，不可兌換現金，亦不設找贖。
`,
  `
# Coupon rules

## How to use one
- Choose it at checkout, or show your member code when you order in a shop.
- You can usually use one per order. The checkout page shows which ones go together.
- Delivery coupons are for delivery only, pickup coupons for pickup only.

## Conditions
- If a coupon names an amount, your order must reach it. Delivery and packaging don't count.
- Some coupons are for certain shops, drinks or hours. The coupon's details tell you.

## Validity
- Use it before it expires. We can't replace expired coupons.

## Refunds
- If we refund the whole order, you get the coupon back unless it has expired. After a partial refund you don't.
- Coupons can't be passed on or exchanged for cash, and no change is given.
`,
  `
# クーポンのルール

## ご利用方法
- お会計で選ぶか、店舗でのご注文時に会員コードをご提示ください。
- 通常は1回のご注文につき1枚です。併用できるものはお会計の画面でご確認ください。
- デリバリー用はデリバリーのみ、店頭受取用は店頭受取のみでご利用いただけます。

## ご利用条件
- 金額が書かれている場合は、その金額以上のご注文が対象です。配達料と包装料は含みません。
- 店舗、ドリンク、時間帯の指定は、クーポンの詳細でご確認ください。

## 有効期限
- 有効期限を過ぎると使えません。再発行はいたしません。

## 返金のとき
- ご注文の全額を返金した場合、期限内のクーポンはお戻しします。一部の返金では戻りません。
- 譲渡や現金との交換はできません。おつりも出ません。
`,
);

/**
 * The heading numbers are part of the text, since `read` takes away only the "##": "## 1. What you
 * get" gives the heading "1. What you get". A section added in the middle means renumbering the
 * later ones by hand in all four translations. In the second section, the Chinese and English
 * items end in semicolons except for the last, which ends in a full stop, so an item added at the
 * end changes the punctuation of the one before it.
 */
export const voucher = words(
  `
# 赠饮券规则

## 一、可以兑换什么
赠饮券可抵扣一杯现制饮品。加料是否另收费，以结算页为准。

## 二、从哪里获得
- 会员生日、开通纪念日和会员日；
- 会员升级；
- 门店活动和积分兑换。

## 三、怎样使用
在结算页选择赠饮券，系统会抵扣订单中符合条件的一杯。每张券仅限使用一次，不设找零。

## 四、请您留意
赠饮券不可转让，不可兑换现金。外卖订单的配送费仍需支付。
`,
  `
# 贈飲券規則

## 一、可以兌換甚麼
贈飲券可換領一杯即製飲品。加料是否另收費，以結算頁為準。

## 二、從哪裏獲得
- 會員生日、開通紀念日和會員日；
- 會員升級；
- 店舖活動和積分兌換。

## 三、如何使用
在結算頁選擇贈飲券，系統會扣減訂單中符合條件的一杯。每張券只限使用一次，不設找贖。

## 四、請您留意
贈飲券不可轉讓，不可兌換現金。外送訂單仍須支付外送費。
`,
  `
# Free drink rules

## 1. What you get
A free drink coupon covers one freshly made drink. The checkout page shows whether toppings cost extra.

## 2. Where you get one
- on your birthday, your membership anniversary and member day;
- when you reach a new level;
- from offers in our shops and in the points mall.

## 3. How to use it
Choose it at checkout and we'll take one matching drink off your order. You can use it once, and no change is given.

## 4. Please note
It can't be passed on or exchanged for cash. Delivery still costs extra.
`,
  `
# ドリンク券のルール

## 1. 対象
できたてのドリンク1杯が無料になります。トッピングの料金は、お会計の画面でご確認ください。

## 2. お届けの機会
- お誕生日、ご登録の記念日、会員デー
- ランクが上がったとき
- 店舗のキャンペーン、ポイント交換所

## 3. ご利用方法
お会計で選ぶと、対象のドリンク1杯分が差し引かれます。ご利用は1回限りで、おつりは出ません。

## 4. ご注意
譲渡や現金との交換はできません。デリバリーの配達料は別途かかります。
`,
);

/**
 * The text makes promises that the code handling redemptions has to keep: letter case is ignored,
 * each code works once, and several wrong tries bring a pause. A coupon's validity counts from the
 * day of redemption and not from the date given with the code: if that date is the 25th and the
 * code is redeemed on the 10th, the coupon runs from the 10th. The number of tries and the length
 * of the pause are left open, so they can change without an edit here.
 */
export const exchange = words(
  `
# 兑换规则

## 一、可以兑换什么
- 优惠券兑换码：兑换后放入“优惠券”。
- Nebbix会员兑换码：兑换后立即开通或续期。
- Tessivo礼品卡：输入卡号和密码，即可添加到账户。

## 二、怎样兑换
在兑换页输入兑换码，或拍照识别。兑换码不区分大小写，每个仅限兑换一次。

## 三、有效期
请在兑换码标明的日期前兑换。兑换所得优惠券的有效期自兑换之日起计算。

## 四、兑换不成功时
请先核对兑换码和有效期。连续多次输错后，系统会暂停兑换一段时间。问题仍未解决的，请联系客服，并保留兑换码和购买凭证。

## 五、请您留意
兑换后不可撤销，也不可转到其他账户。请只从Zolvea或我们的合作伙伴处获取兑换码。
`,
  `
# 兌換規則

## 一、可以兌換甚麼
- 優惠券兌換碼：兌換後存入「優惠券」。
- Nebbix會員兌換碼：兌換後即時開通或續期。
- Tessivo禮品卡：輸入卡號和密碼，即可加入帳戶。

## 二、如何兌換
在兌換頁輸入兌換碼，或拍照識別。兌換碼不分大小寫，每個只限兌換一次。

## 三、有效期
請於兌換碼所示日期前兌換。兌換所得優惠券的有效期由兌換當日起計。

## 四、未能兌換時
請先核對兌換碼和有效期。如連續多次輸錯，系統會暫停兌換一段時間。如問題仍未解決，請聯絡客服，並保留兌換碼和購買憑證。

## 五、請您留意
兌換後不可撤銷，亦不可轉到其他帳戶。請只從Zolvea或我們的合作夥伴取得兌換碼。
`,
  `
# Redemption rules

## 1. What you can redeem
- Coupon codes: you'll find the coupon in your coupons.
- Nebbix codes: your membership starts or is extended at once.
- Tessivo gift cards: enter the card number and password to add the card to your account.

## 2. How it works
Enter the code on the redemption page or take a photo of it. Capital and small letters are the same. Each code works once.

## 3. Validity
Redeem the code before the date printed with it. Coupons are valid from the day you redeem them.

## 4. If it doesn't work
Check the code and its date first. After several wrong tries you'll have to wait a while. If it still doesn't work, contact us and keep the code and your receipt.

## 5. Please note
You can't undo a redemption or move it to another account. Get codes only from Zolvea or our partners.
`,
  `
# 引き換えのルール

## 1. 引き換えられるもの
- クーポンコード：「クーポン」に追加されます。
- Nebbix会員コード：すぐに会員になるか、期間が延長されます。
- Tessivoギフトカード：カード番号とパスワードを入力すると、アカウントに追加されます。

## 2. 引き換えの方法
引き換えのページでコードを入力するか、写真で読み取ります。大文字と小文字は区別しません。1つのコードは1回限りです。

## 3. 有効期限
記載の日付までに引き換えてください。クーポンの有効期間は、引き換えた日から始まります。

## 4. 引き換えられないとき
コードと有効期限をご確認ください。続けて間違えると、しばらく引き換えられなくなります。解決しない場合は、コードと購入の控えをご用意のうえ、お問い合わせください。

## 5. ご注意
引き換えの取り消しや、ほかのアカウントへの移動はできません。コードはZolveaまたは提携先から入手してください。
`,
);

/**
 * The ">" line becomes a `date` line whose text is the whole phrase, not a date value, so new
 * terms need it rewritten in each language. With the title and the welcome paragraph it forms the
 * first section, ahead of the seven numbered ones. Quotes and apostrophes can stand as they are in
 * these template literals, but a backtick would end the string, and a dollar sign followed by an
 * opening brace would start an expression.
 */
export const service = words(
  `
# 用户服务须知
> 2026年3月1日起生效

欢迎使用marnivex。使用本应用点单，即表示您同意以下内容。

## 一、点单与付款
饮品在付款后开始制作，请您确认门店、规格和取餐方式后再付款。价格以结算页为准，各门店可能不同。

## 二、自取
请凭取餐码到所选门店领取。为保证口感，请在制作完成后30分钟内取走，门店保留至当日营业结束。

## 三、外卖
送达时间为预计时间，天气和交通可能造成延误。请保持电话畅通。因地址或电话有误而无法送达的，不予退款。

## 四、取消与退款
制作开始前，您可以在订单页取消并全额退款。饮品有误或有质量问题的，请在当天联系客服，我们会为您重做或退款。

## 五、过敏提示
饮品可能含有牛奶、大豆、坚果、麸质等过敏原，部分含有咖啡因。如您对某种食材过敏，请在点单前向店员确认。

## 六、正当使用
请勿恶意下单、转卖优惠券或干扰本应用的运行。出现这类情况时，我们可能暂停您的账户。

## 七、联系我们
有任何问题或建议，请在“我的”页面联系客服。
`,
  `
# 用戶服務須知
> 2026年3月1日起生效

歡迎使用marnivex。使用本應用程式點單，即表示您同意以下內容。

## 一、點單及付款
飲品會在付款後開始製作，請確認店舖、規格和取餐方式後再付款。價格以結算頁為準，各店舖或有不同。

## 二、自取
請憑取餐碼到所選店舖領取。為保持最佳口感，請於製作完成後30分鐘內取走。店舖會保留至當日營業時間結束。

## 三、外送
送達時間為預計時間，或會受天氣和交通影響。請保持電話暢通。如因地址或電話有誤而未能送達，恕不退款。

## 四、取消及退款
製作開始前，您可以在訂單頁取消，並獲全數退款。如飲品有誤或有質素問題，請於當日聯絡客服，我們會為您重做或退款。

## 五、過敏提示
飲品可能含有牛奶、大豆、堅果、麩質等致敏原，部分含有咖啡因。如您對某種食材敏感，請於點單前向店員查詢。

## 六、正當使用
請勿惡意下單、轉售優惠券或干擾本應用程式的運作。如有此情況，我們可能暫停您的帳戶。

## 七、聯絡我們
如有任何問題或建議，歡迎向任何店舖提出。
`,
  `
# Terms of service
> Effective March 1, 2026

Welcome to marnivex. By ordering in the app you agree to these terms.

## 1. Ordering and paying
We start making your drinks once you've paid, so please check the shop, your choices and how you'll get them. The price at checkout applies. It may differ from shop to shop.

## 2. Pickup
Show your pickup number at the shop you chose. Drinks taste best within 30 minutes. We keep them until the shop closes that day.

## 3. Delivery
The time we show is an estimate, as weather and traffic can cause delays. Please keep your phone at hand. If we can't deliver because the address or phone number is wrong, we can't refund you.

## 4. Cancelling and refunds
You can cancel for a full refund until we start making your order. If something is wrong with a drink, contact us the same day and we'll make it again or refund you.

## 5. Allergies
Our drinks may contain milk, soy, nuts, gluten and other allergens, and some contain caffeine. If you have an allergy, please ask our staff before you order.

## 6. Fair use
Please don't place false orders, resell coupons or disturb the app. If that happens, we may suspend your account.

## 7. Contact
If you have a question or an idea, tell any of our shops.
`,
  `
# 利用規約
> 2026年3月1日施行

marnivexへようこそ。アプリでのご注文をもって、以下の内容に同意いただいたものとします。

## 1. ご注文とお支払い
お支払い後にお作りします。店舗、ご注文の内容、受け取り方法をご確認ください。価格はお会計の画面の表示のとおりで、店舗により異なる場合があります。

## 2. 店頭受取
受取番号をお持ちのうえ、お選びの店舗へお越しください。おいしくお飲みいただくため、30分以内のお受け取りをおすすめします。当日の閉店までお預かりします。

## 3. デリバリー
お届け時間は目安です。天候や交通事情により遅れる場合があります。お電話に出られるようにしてください。住所や電話番号の誤りでお届けできない場合、返金はできません。

## 4. 取り消しと返金
お作りする前であれば、注文のページで取り消すことができ、全額を返金します。商品に問題があった場合は、当日中にお問い合わせください。作り直し、または返金いたします。

## 5. アレルギー
ドリンクには牛乳、大豆、ナッツ、グルテンなどが含まれる場合があり、一部はカフェインを含みます。アレルギーのある方は、ご注文の前にスタッフにお尋ねください。

## 6. 不正なご利用
虚偽の注文、クーポンの転売、アプリの妨害はおやめください。アカウントを停止する場合があります。

## 7. お問い合わせ
ご質問やご意見は、お近くの店舗にお寄せください。
`,
);

/**
 * Without any "##" heading, `sections` finds no starts and returns a single section with all eight
 * lines, the title and seven items. Both Chinese texts count full yuan: 30.8 yuan paid earns 30
 * points, or 60 for a Nebbix member. Money that goes through the wallet counts once, on spending:
 * a top-up of 100 yuan earns nothing, and paying with those 100 yuan earns the points. These rates
 * are only prose, so changing how points are counted doesn't change them.
 */
export const points = words(
  `
# 积分规则
- 注册成为会员，可获得200积分。
- 在中国内地门店实付每满1元，可获得1积分，付款后到账。Nebbix会员获得双倍积分。
- 每月28号是会员日，Nebbix会员当天消费可额外获得积分。
- 使用钱包充值、购买礼品卡时不累积积分；用其付款时照常累积。
- 积分可在积分商城兑换优惠券和周边。兑换后不可取消，积分不退回。
- 订单退款后，该订单所得的积分会扣回。
- 积分不可转让，不可兑换现金。
`,
  `
# 積分規則
- 登記成為會員，可獲200積分。
- 在中國內地店舖實付每滿1元，可獲1積分，付款後存入帳戶。Nebbix會員可獲雙倍積分。
- 每月28號是會員日，Nebbix會員當日消費可額外獲得積分。
- 錢包增值及購買禮品卡不會累積積分；以其付款則照常累積。
- 積分可在積分商城兌換優惠券和精品。兌換後不可取消，積分不予退回。
- 訂單退款後，該訂單所得的積分會扣除。
- 積分不可轉讓，不可兌換現金。
`,
  `
# How points work
- You get 200 points for becoming a member.
- Every yuan you pay earns 1 point in mainland China, as soon as you've paid. Nebbix members earn twice as many.
- The 28th of each month is member day: Nebbix members earn extra points on every order.
- Topping up your wallet and buying gift cards earn no points. Paying with them does.
- Swap them for coupons and gifts in the points mall. You can't cancel an exchange or get the points back.
- If an order is refunded, we take back the points it earned.
- Points can't be passed on or exchanged for cash.
`,
  `
# ポイントについて
- 会員になると、200ポイントをプレゼントします。
- 中国本土の店舗では、お支払い1元につき1ポイントがすぐにたまります。Nebbix会員は2倍です。
- 毎月28日は会員デー。Nebbix会員は、ご注文でポイントがさらに増えます。
- ウォレットのチャージとギフトカードのご購入は対象外です。それらでのお支払いは対象になります。
- ポイント交換所で、クーポンやグッズと交換できます。交換後の取り消しはできません。
- ご注文を返金した場合、その分のポイントを差し引きます。
- 譲渡や現金との交換はできません。
`,
);
