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
# 預付卡章程
> 2026年3月1日起生效

本章程適用於Zolvea在香港發行的預付卡，包括Tessivo禮品卡。

## 一、使用範圍
預付卡只可用於在香港的Zolvea店舖和marnivex應用程式購買商品，不可透支、兌換現金或用於購買其他預付卡。

## 二、面額及有效期
每張卡的面額上限為1000港元，由購買當日起3年內有效。到期日會顯示在卡的詳情內。

## 三、餘額
您可以在應用程式內隨時查閱餘額和交易記錄。付款時如餘額不足，可用其他方式支付差額。

## 四、退款
未使用的卡可於購買後7天內申請全數退款。以預付卡付款的訂單如獲退款，款項會退回原卡。

## 五、遺失
已加入帳戶的卡會隨帳戶保存，更換手機後登入即可使用。未加入帳戶的卡如有遺失，恕不補發。

## 六、聯絡我們
如有疑問，可向任何店舖查詢。
`,
  'en-US': `
# Prepaid card terms
> Effective March 1, 2026

These terms cover the prepaid cards that Zolvea issues in Singapore, including Tessivo gift cards.

## 1. Where you can use them
Use your card in our Singapore shops and in the marnivex app. You can't overdraw it, exchange it for cash or buy other prepaid cards with it.

## 2. Amounts and validity
A card can hold up to S$200 and is valid for 3 years from the day you buy it. The end date is shown in the card's details.

## 3. Your balance
Check your balance and transactions in the app at any time. If the balance doesn't cover your order, pay the rest another way.

## 4. Refunds
You can return an unused card for a full refund within 7 days. Refunds for orders paid with a card go back to that card.

## 5. Lost cards
Cards that you've added to your account stay there. Log in on your new phone to use them. We can't replace lost cards that were never added.

## 6. Contact
If you have a question, ask in any of our shops.
`,
  'ja-JP': `
# プリペイドカード規約
> 2026年3月1日施行

この規約は、Zolveaが日本で発行するプリペイドカード（Tessivoギフトカードを含みます）に適用されます。

## 1. ご利用いただける場所
日本国内のZolvea店舗とmarnivexアプリでご利用いただけます。残高を超えるご利用、現金との交換、ほかのプリペイドカードの購入にはご利用いただけません。

## 2. 金額と有効期限
1枚につき2万円までチャージでき、購入日から3年間有効です。有効期限はカードの詳細に表示されます。

## 3. 残高
残高とご利用履歴は、アプリでいつでもご確認いただけます。残高が足りないときは、差額をほかの方法でお支払いください。

## 4. 返金
未使用のカードは、購入から7日以内であれば全額を返金いたします。カードでお支払いいただいたご注文の返金は、そのカードに戻ります。

## 5. 紛失
アカウントに追加したカードは、機種変更後もログインすればお使いいただけます。追加していないカードを紛失された場合、再発行はできません。

## 6. お問い合わせ
ご不明な点は、お近くの店舗にお問い合わせください。
`,
};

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
有效期自购买之日起3年，可在卡的详情中查看。

## 五、退款
未使用、未赠送的礼品卡，购买后7天内可以申请全额退款。用礼品卡付款的订单退款后，款项退回原卡。

## 六、安全提示
卡号和密码等同于现金，请勿告诉他人。
`,
  'zh-HK': `
# Zolvea禮品卡使用須知

## 一、購買
您可以在「禮品卡」選擇卡面和面額，自用或送給朋友。禮品卡不適用於滿減等優惠活動。

## 二、贈送
把禮品卡送給朋友後，對方須於24小時內領取。如逾時未領取，卡會退回您的帳戶。領取後不可撤回。

## 三、使用
- 在結算頁選擇禮品卡，或在店舖出示會員碼。
- 一張訂單可使用多張卡，如餘額不足，可用其他方式支付差額。
- 每個帳戶最多可加入15張有餘額的卡。

## 四、有效期
由購買當日起3年內有效，可在卡的詳情查閱。

## 五、退款
未使用亦未送出的禮品卡，可於購買後7天內申請全數退款。以禮品卡付款的訂單如獲退款，款項會退回原卡。

## 六、安全提示
卡號和密碼等同現金，切勿告訴他人。
`,
  'en-US': `
# Zolvea gift card terms

## 1. Buying
Choose a design and an amount under “Gift cards”, for yourself or for a friend. Offers and discounts don't apply to gift cards.

## 2. Giving
Your friend has 24 hours to accept the card. If they don't, it comes back to you. Once they've accepted it, you can't take it back.

## 3. Using
- Choose your card at checkout, or show your member code at the shop.
- You can pay with several cards. If they don't cover the order, pay the rest another way.
- Your account can hold up to 15 cards with a balance.

## 4. Validity
A card is valid for 3 years from the day it was bought. You'll find the date in its details.

## 5. Refunds
You can return a card that hasn't been used or given away within 7 days for a full refund. Refunds for orders paid with a card go back to that card.

## 6. Keep it safe
The card number and password are as good as cash. Don't share them.
`,
  'ja-JP': `
# Zolveaギフトカードご利用規約

## 1. ご購入
「ギフトカード」でデザインと金額を選び、ご自分用にも贈りものにもご購入いただけます。割引やキャンペーンは対象外です。

## 2. 贈る
贈られた方は24時間以内にお受け取りください。期限を過ぎると、カードは贈り主に戻ります。受け取り後の取り消しはできません。

## 3. 使う
- お会計でカードを選ぶか、店舗で会員コードをご提示ください。
- 1回のご注文で複数のカードを使えます。足りない分はほかの方法でお支払いください。
- 残高のあるカードは、1つのアカウントに15枚まで追加できます。

## 4. 有効期限
購入日から3年間有効です。カードの詳細でご確認いただけます。

## 5. 返金
使用も贈呈もしていないカードは、購入から7日以内であれば全額を返金いたします。カードでお支払いいただいたご注文の返金は、そのカードに戻ります。

## 6. 安全のために
カード番号とパスワードは現金と同じです。ほかの人に教えないでください。
`,
};
