/**
 * Gives the flash sale rules in four languages, as markup strings under their language tags. The
 * sections follow a member through the sale: joining the queue, paying, the limits and refunds.
 * Payment has a window of 10 minutes from the member's turn, so someone whose turn comes at 10:05
 * has until 10:15 before the place passes on. The limits of 2 gift cards and 1 store item are
 * repeated in each string and must change together.
 */
export const flashSale = {
  'zh-CN': `
# 抢购活动规则
> 2026年12月1日起生效

## 一、参与方式
- 登录后，在活动开始时点击“马上抢”，即进入排队。
- 每位会员同时只有一个排队名额。换设备、刷新页面都不会重新排队。

## 二、支付
- 排到后请在10分钟内完成支付。超时未付，名额让给下一位。
- 没有排到的订单不会扣款。

## 三、限购
- 礼品卡每人限购2张，百货商品每人限购1件。

## 四、退款
- 未激活、未赠送的礼品卡可以联系客服退款。
- 百货商品与平时购买的商品享有同样的售后服务。
`,
  'zh-HK': `
# 搶購活動規則
> 2026年12月1日起生效

## 一、參加方法
- 登入後，於活動開始時按「馬上搶」，即進入排隊。
- 每位會員同時只有一個排隊名額。更換裝置、重新整理頁面都不會重新排隊。

## 二、付款
- 輪到後請於10分鐘內完成付款。逾時未付，名額讓給下一位。
- 沒有輪到的訂單不會扣款。

## 三、限購
- 禮品卡每人限購2張，百貨商品每人限購1件。

## 四、退款
- 未啟用、未贈送的禮品卡可以聯絡客服退款。
- 百貨商品與平時購買的商品享有同樣的售後服務。
`,
  'en-US': `
# Flash sale rules
> From December 1, 2026

## 1. How to take part
- Log in, and tap "Get it" once the sale has begun: you are in the queue.
- Every member has one place. Another phone or a reload doesn't give you a new one.

## 2. Paying
- Once it's your turn, pay within 10 minutes. After that your place goes to the next in line.
- Nobody pays for anything that they didn't get.

## 3. Limits
- 2 gift cards, or 1 item of the Store, for each member.

## 4. Refunds
- We take back gift cards that are neither activated nor given away. Please contact us.
- Items of the Store can be returned as usual.
`,
  'ja-JP': `
# 先着セールのルール
> 2026年12月1日より

## 1. 参加方法
- ログインして、セール開始後に「今すぐ買う」をタップすると、順番待ちに入ります。
- 順番待ちはお一人さま1枠です。別の端末で開いたり再読み込みしたりしても、枠は増えません。

## 2. お支払い
- 順番が来たら、10分以内にお支払いください。過ぎると次の方に権利が移ります。
- 獲得できなかった場合、代金はかかりません。

## 3. 購入制限
- ギフトカードはお一人さま2枚、グッズは1点までです。

## 4. 返金
- 有効化も贈呈もしていないギフトカードは返金できます。お問い合わせください。
- グッズは通常どおり返品できます。
`,
};
