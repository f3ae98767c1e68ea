/**
 * Holds the terms for prepaid cards and for gift cards as markup text, one string per language
 * tag. A lookup by tag gives a whole document, with a "# " title line, "## " sections and "- "
 * list lines. The strings are template literals, so lines start at the left margin: leading spaces
 * would become part of the text and move the markers away from the line start. Each string also
 * opens with a newline, so its title isn't at index 0 until the text is trimmed. Amounts are
 * written by hand in each language, so a new limit in place of 5,000 yuan needs four edits.
 */
export const prepaidCard = {
  'zh-CN': `
# 单用途商业预付卡章程
> 2026年3月1日起生效

本章程适用于Zolvea发行的单用途商业预付卡，包括Tessivo礼品卡和Zolvea钱包。

## 一、使用范围
预付卡仅可用于在发卡地区的Zolvea门店和marnivex应用购买商品，不可透支、提现或用于购买其他预付卡。

## 二、种类与限额
- 记名卡：单张限额5000元，不设有效期，可以挂失。
- 不记名卡：单张限额1000元，有效期3年，不可挂失。

## 三、购买与开票
一次购买1万元及以上不记名卡，或购买记名卡的，需要登记购卡人的身份信息。购卡时可以开具发票，消费时不再重复开票。

## 四、余额查询与延期
您可以在应用内随时查询余额和交易记录。不记名卡到期后仍有余额的，可以联系客服免费延期。

## 五、退卡
记名卡可以退卡。请由购卡人凭身份证件联系客服办理，剩余的金额会退回购卡时使用的付款账户。

## 六、资金管理
我们按照国家有关规定管理预收资金，并向主管部门备案。

## 七、争议解决
如有争议，请先联系客服协商。协商不成的，可以向消费者协会投诉，或依法提起诉讼。
`,
  'zh-HK': `
# 單用途商業預付卡章程
> 2026年3月1日起生效

本章程適用於Zolvea在中國內地發行的單用途商業預付卡，包括Tessivo禮品卡和Zolvea錢包。

## 一、使用範圍
預付卡只可用於中國內地的Zolvea店舖，以及在marnivex應用程式向這些店舖購買商品，不可透支、兌換現金或用於購買其他預付卡。

## 二、種類及限額
- 記名卡：每張上限為人民幣5000元，不設有效期，可以掛失。
- 不記名卡：每張上限為人民幣1000元，有效期為3年，不可掛失。

## 三、購買及發票
一次購買人民幣1萬元或以上的不記名卡，或購買記名卡，須登記購卡人的身份資料。購卡時可開立發票，消費時不再重複開立。

## 四、餘額查詢及延期
您可以在應用程式內隨時查閱餘額和交易記錄。不記名卡到期後如仍有餘額，可聯絡客服免費延期。

## 五、退卡
記名卡可以退卡。請由購卡人憑身份證明文件聯絡客服辦理，餘額會退回購卡時使用的付款帳戶。

## 六、資金管理
我們按照國家有關規定管理預收資金，並向主管部門備案。

## 七、爭議解決
如有爭議，請先聯絡客服商議。未能達成共識的，可向消費者協會投訴，或依法提出訴訟。
`,
  'en-US': `
# Prepaid card terms
> Effective March 1, 2026

These terms cover the prepaid cards that Zolvea issues in mainland China: Tessivo gift cards and the Zolvea wallet.

## 1. Where you can use them
Use them in Zolvea shops in mainland China, and for what you order from those shops in the marnivex app. You can't overdraw them, exchange them for cash or buy other prepaid cards with them.

## 2. Kinds and limits
- A card in your name holds up to 5,000 yuan, has no end date, and can be replaced if you lose it.
- A card without a name holds up to 1,000 yuan, is valid for 3 years, and can't be replaced.

## 3. Buying and invoices
We need the buyer's identity for cards in a name, and for 10,000 yuan or more of cards without one. You can have an invoice when you buy a card, and so not again when you spend it.

## 4. Balance and extension
Check your balance and transactions in the app at any time. If a card without a name ends with money left on it, customer service extends it free of charge.

## 5. Returning a card
Cards in a name can be returned. The buyer contacts customer service with their ID, and what is left goes back to the account that paid for the card.

## 6. Your money
We manage prepaid money as the law requires, and report it to the authority in charge.

## 7. Disputes
Please talk to customer service first. If we can't agree, you can turn to the consumers' association or take legal action.
`,
  'ja-JP': `
# プリペイドカード規約
> 2026年3月1日施行

この規約は、Zolveaが中国本土で発行するプリペイドカード（TessivoギフトカードとZolveaウォレット）に適用されます。

## 1. ご利用いただける場所
中国本土のZolvea店舗と、marnivexアプリでのその店舗へのご注文にご利用いただけます。残高を超えるご利用、現金との交換、ほかのプリペイドカードの購入にはご利用いただけません。

## 2. 種類と限度額
- 記名式カード：1枚5,000元まで。有効期限はなく、紛失時は再発行できます。
- 無記名式カード：1枚1,000元まで。有効期間は3年で、紛失時の再発行はできません。

## 3. ご購入と領収書
記名式カードのご購入、または無記名式カードを一度に1万元以上ご購入の際は、購入者の本人確認が必要です。領収書はご購入時に発行でき、ご利用時には重ねて発行しません。

## 4. 残高と延長
残高とご利用履歴は、アプリでいつでもご確認いただけます。無記名式カードの期限後に残高があるときは、サポートにご連絡いただければ無料で延長します。

## 5. カードの返却
記名式カードは返却できます。購入者ご本人が身分証をご用意のうえ、サポートにご連絡ください。残高はご購入時のお支払い元に返金します。

## 6. 資金の管理
お預かりした資金は法令に従って管理し、所管官庁に届け出ています。

## 7. 紛争の解決
まずはサポートにご相談ください。解決しないときは、消費者協会への申し立て、または訴訟を起こすことができます。
`,
};

/**
 * The periods here follow on from each other. A card may wait up to 3 years for activation and is
 * then valid for 3 more, so one bought in March 2026 and activated in March 2029 runs until March
 * 2032. A gift that isn't accepted goes back to the giver after 24 hours, and the 7 days for a
 * full refund hold only for a card neither used nor given away. Unlike the prepaid card terms,
 * these strings have no "> " line with a date below the title, so code that shows both can't count
 * on one.
 */
export const giftCard = {
  'zh-CN': `
# Zolvea礼品卡使用须知

## 一、购买
您可以在“礼品卡”中选择卡面和面额，为自己购买或送给朋友。礼品卡不参加满减等优惠活动。

## 二、赠送
把礼品卡发给朋友后，对方需在24小时内领取。超过时间未领取的，卡会退回您的账户。领取后不可撤回。

## 三、使用
- 在结算页选择礼品卡，或在门店出示会员码。
- 一笔订单可以使用多张卡，余额不足时可用其他方式支付差额。
- 每个账户最多添加15张有余额的卡。

## 四、有效期
请在购买后3年内激活，激活后3年内有效。日期可在卡的详情中查看。

## 五、退款
未使用、未赠送的礼品卡，购买后7天内可以申请全额退款。用礼品卡付款的订单退款后，款项退回原卡。

## 六、安全提示
卡号和密码等同于现金，请勿告诉他人。
`,
  'zh-HK': `
# Tessivo禮品卡使用須知

## 一、購買
您可以在「禮品卡」選擇卡面和面額，自用或送給朋友。禮品卡不適用於滿減等優惠活動。

## 二、贈送
把禮品卡送給朋友後，對方須於24小時內領取。如逾時未領取，卡會退回您的帳戶。領取後不可撤回。

## 三、使用
- 在結算頁選擇禮品卡，或在店舖出示會員碼。
- 一張訂單可使用多張卡，如餘額不足，可用其他方式支付差額。
- 每個帳戶最多可加入15張有餘額的卡。

## 四、有效期
請於購買後3年內啟用，啟用後3年內有效。日期可在卡的詳情查閱。

## 五、退款
未使用亦未送出的禮品卡，可於購買後7天內申請全數退款。以禮品卡付款的訂單如獲退款，款項會退回原卡。

## 六、安全提示
卡號和密碼等同現金，切勿告訴他人。
`,
  'en-US': `
# Tessivo gift card terms

## 1. Buying
Choose a design and an amount under “Gift cards”, for yourself or for a friend. Offers and discounts don't apply to gift cards.

## 2. Giving
Your friend has 24 hours to accept the card. If they don't, it comes back to you. Once they've accepted it, you can't take it back.

## 3. Using
- Choose your card at checkout, or show your member code at the shop.
- You can pay with several cards. If they don't cover the order, pay the rest another way.
- Your account can hold up to 15 cards with a balance.

## 4. Validity
Activate a card within 3 years of its purchase; it is then valid for 3 years. You'll find the date in its details.

## 5. Refunds
You can return a card that hasn't been used or given away within 7 days for a full refund. Refunds for orders paid with a card go back to that card.

## 6. Keep it safe
The card number and password are as good as cash. Don't share them.
`,
  'ja-JP': `
# Tessivoギフトカードご利用規約

## 1. ご購入
「ギフトカード」でデザインと金額を選び、ご自分用にも贈りものにもご購入いただけます。割引やキャンペーンは対象外です。

## 2. 贈る
贈られた方は24時間以内にお受け取りください。期限を過ぎると、カードは贈り主に戻ります。受け取り後の取り消しはできません。

## 3. 使う
- お会計でカードを選ぶか、店舗で会員コードをご提示ください。
- 1回のご注文で複数のカードを使えます。足りない分はほかの方法でお支払いください。
- 残高のあるカードは、1つのアカウントに15枚まで追加できます。

## 4. 有効期限
購入から3年以内に有効化してください。有効化から3年間ご利用いただけます。期限はカードの詳細でご確認いただけます。

## 5. 返金
使用も贈呈もしていないカードは、購入から7日以内であれば全額を返金いたします。カードでお支払いいただいたご注文の返金は、そのカードに戻ります。

## 6. 安全のために
カード番号とパスワードは現金と同じです。ほかの人に教えないでください。
`,
};
