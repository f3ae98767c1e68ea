/*
 * Holds the terms of the stored-value wallet, passed to `words` in the order Simplified Chinese,
 * Traditional Chinese, English, Japanese. The text has the form that `read` in written.ts parses:
 * a title, a ">" line and seven "##" sections. The balance limit, the password length and the
 * seven-day periods are typed into each translation, so a new figure has to be edited four times.
 */
import { words } from '../../../wording';

/**
 * Two passages in each translation stand between double underscores: where the balance can be
 * spent, and the full refund within 7 days. `read` has no mark for these and leaves them in the
 * line's `text`. The order of spending decides what a refund is worth. After a top-up of 100 with
 * a bonus of 20, an order of 30 uses the paid part first, so 70 can be returned and the bonus of
 * 20 expires. Gift cards go before the wallet: with 20 on the cards and an order of 32, the wallet
 * pays 12.
 */
export const wallet = words(
  `
# Zolvea钱包章程
> 2026年3月1日起生效

## 一、关于钱包
Zolvea钱包是您在marnivex应用中开立的储值账户，由Zolvea发行，属于单用途商业预付卡。__钱包余额仅可用于在中国内地的Zolvea门店及本应用消费，不可转让，也不计利息。__

## 二、开通
开通钱包需要绑定本人手机号，并设置6位支付密码。请妥善保管密码，不要告诉他人，包括自称Zolvea员工的人。

## 三、充值
您可以在钱包首页选择金额并付款，款项会即时存入。
- 单个钱包的余额不超过5000元。
- 充值赠送的金额与您充值的金额一并计入余额，消费时先使用您充值的部分。
- 充值金额可以开具发票；用余额付款的订单不再重复开票。

## 四、付款
钱包与Tessivo礼品卡一起付款：在门店出示会员码并选择礼品卡付款，或继续支付已选用礼品卡的订单时，输入密码，卡内余额不足的部分由钱包支付。连续多次输错密码时，钱包会暂时锁定，以保护您的资金。

## 五、退款
用余额付款的订单退款后，款项原路退回钱包。__充值后7天内未使用的，可以申请全额退款；__已使用的，可以申请退回剩余的充值金额，赠送金额随之失效。

## 六、有效期与注销
钱包余额长期有效。注销账户前，请先用完余额或申请退款。

## 七、章程的更新
章程更新时，我们会在应用内提前7天通知您。如有疑问，请在“我的”页面联系客服。
`,
  `
# Zolvea錢包章程
> 2026年3月1日起生效

## 一、關於錢包
Zolvea錢包是您在marnivex應用程式中開立的儲值帳戶，由Zolvea發行。__錢包餘額只可用於中國內地的Zolvea店舖及本應用程式消費，不可轉讓，亦不計利息。__

## 二、開通
開通錢包須綁定本人的手機號碼，並設定6位付款密碼。請妥善保管密碼，切勿告訴他人，包括自稱Zolvea職員的人。

## 三、增值
您可以在錢包首頁選擇金額並付款，款項會即時存入。
- 每個錢包的餘額上限為5000元。
- 增值時獲贈的金額會一併計入餘額，付款時先使用您增值的部分。
- 增值金額可以開立發票；以餘額付款的訂單不會重複開立。

## 四、付款
錢包與Tessivo禮品卡一起付款：在店舖出示會員碼並選擇以禮品卡付款，或繼續支付已選用禮品卡的訂單時，輸入密碼，卡內餘額不足之數由錢包支付。如連續多次輸錯密碼，錢包會暫時鎖定，以保障您的資金。

## 五、退款
以餘額付款的訂單如獲退款，款項會退回錢包。__增值後7天內未曾使用，可申請全數退款；__如已使用，可申請退回剩餘的增值金額，獲贈金額隨即失效。

## 六、有效期及註銷
錢包餘額長期有效。註銷帳戶前，請先用完餘額或申請退款。

## 七、章程的更新
章程如有更新，我們會提前7天在應用程式內通知您。如有疑問，請在「我的」頁面聯絡客服。
`,
  `
# Zolvea wallet terms
> Effective March 1, 2026

## 1. What it is
Your Zolvea wallet is a stored-value account in the marnivex app, issued by Zolvea. __You can spend the balance in our shops in mainland China and in the app. It can't be transferred and earns no interest.__

## 2. Opening a wallet
You need a phone number of your own and a 6-digit payment password. Keep the password to yourself. Nobody from Zolvea will ever ask you for it.

## 3. Topping up
Choose an amount in your wallet and pay. The money is there at once.
- The balance can't go above ¥5,000.
- Bonus money is added to your balance. When you pay, the money you topped up is used first.
- You can get an invoice for a top-up, but not a second one for what you buy with it.

## 4. Paying
Your wallet pays together with your Tessivo gift cards. Show your member code at the shop and choose your gift cards, or go on paying an order for which you chose them: enter the password, and your wallet adds what the cards are short of. After several wrong passwords the wallet locks for a while to keep your money safe.

## 5. Refunds
Refunds for orders paid from your wallet go back to it. __You can return an unused top-up in full within 7 days.__ After you've used some of it, you can ask for the rest of what you paid in. The bonus then expires.

## 6. Validity and closing
Your balance doesn't expire. Before you close your account, please spend it or ask for a refund.

## 7. Changes
We'll tell you in the app 7 days before these terms change. If you have a question, contact us from the “Me” page.
`,
  `
# Zolveaウォレット規約
> 2026年3月1日施行

## 1. ウォレットについて
Zolveaウォレットは、Zolveaが発行する、marnivexアプリのプリペイド口座です。__残高は中国本土のZolvea店舗とアプリでのお支払いにのみご利用いただけます。譲渡はできず、利息も付きません。__

## 2. ご利用の開始
ご本人の電話番号の登録と、6桁の支払いパスワードの設定が必要です。パスワードは誰にも教えないでください。Zolveaのスタッフがお尋ねすることはありません。

## 3. チャージ
ウォレットで金額を選んでお支払いいただくと、すぐに残高に加算されます。
- 残高の上限は5,000元です。
- プレゼント分も残高に加算されます。お支払いには、チャージされた分から先に使われます。
- 領収書はチャージの際に発行します。残高でお支払いのご注文には発行しません。

## 4. お支払い
ウォレットはTessivoギフトカードと一緒にご利用いただけます。店舗で会員コードを開いてギフトカードを選ぶか、ギフトカードを選んだお支払い待ちのご注文でパスワードを入力すると、カードの不足分がウォレットから支払われます。パスワードを続けて間違えると、安全のため一時的にロックされます。

## 5. 返金
残高でお支払いになったご注文の返金は、ウォレットに戻ります。__チャージから7日以内で未使用の場合は、全額を返金します。__ご使用後は、チャージされた分の残額を返金します。プレゼント分は無効になります。

## 6. 有効期限と解約
残高に有効期限はありません。退会の前に、残高を使い切るか、返金をお申し込みください。

## 7. 規約の変更
変更の7日前までにアプリでお知らせします。ご不明な点は「マイページ」からお問い合わせください。
`,
);
