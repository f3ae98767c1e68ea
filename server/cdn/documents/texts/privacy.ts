/*
 * Builds two privacy policies, a general one and one for the shops and app services in Hong Kong,
 * each in four languages. Both go through words() once, when the module loads, with the texts in
 * the order simplified Chinese, traditional Chinese, English, Japanese. Language and region are
 * separate here: the traditional Chinese text of the general policy isn't the Hong Kong policy,
 * and the Hong Kong policy exists in simplified Chinese too. Code that picks a policy therefore
 * has to choose the region as well as the language.
 */
import { words } from '../../../wording';

/**
 * The seven sections have the same numbers in all four languages, so a section added to one string
 * has to be added to the others to keep them in step. The data listed in section 1 comes back in
 * section 2 with its uses and in section 3 with its recipients: the rider gets the name, phone
 * number and address, the payment provider the order number and amount. A new kind of data or a
 * new recipient can therefore touch several sections. Requests are answered within 15 working
 * days, which is three weeks when no holiday falls in between.
 */
export const privacy = words(
  `
# Zolvea隐私政策
> 2026年3月1日起生效

我们只收集完成您的订单和照顾好您的账户所需的信息。本政策说明我们收集什么、用来做什么，以及您可以怎样管理。

## 一、我们收集的信息
- 账户：手机号或邮箱，以及您愿意填写的昵称、头像、性别和生日。
- 订单：所点商品、取餐门店、付款方式和金额；外卖订单还包括收货人、电话和地址。
- 位置：经您允许后，用来查找附近的门店。您也可以拒绝，自行选择门店。
- 设备：型号、系统版本和错误记录，用来排查故障。

## 二、信息的用途
我们用这些信息制作和配送饮品、处理付款和退款、发放会员权益，并回复您的问题。未经您同意，我们不会用它们向您发送广告。

## 三、与他人共享
我们不出售您的信息。只有为了完成服务，我们才会把必要的部分交给：
- 配送骑手：收货人、电话和地址；
- 支付机构：订单号和金额；
- 法律规定的机关：依法要求提供的信息。

## 四、保存期限
账户信息保存至您注销账户为止。订单和付款记录按法律要求的期限保存，到期后删除或匿名处理。

## 五、您的权利
您可以在“个人资料”中查看和更改信息，在手机设置中收回位置、相机等权限，也可以联系客服索取副本、删除信息或注销账户。我们会在15个工作日内答复。

## 六、未成年人
未满14周岁的用户，请在监护人同意后使用本应用。

## 七、政策的更新
政策有重要变化时，我们会在应用内提醒您，并再次征求您的同意。
`,
  `
# Zolvea私隱政策
> 2026年3月1日起生效

我們只收集完成您的訂單和管理您的帳戶所需的資料。本政策說明我們收集甚麼、作何用途，以及您可以如何管理。

## 一、我們收集的資料
- 帳戶：手機號碼或電郵，以及您願意填寫的暱稱、頭像、性別和生日。
- 訂單：所點商品、取餐店舖、付款方式和金額；外送訂單還包括收件人、電話和地址。
- 位置：經您允許後，用來尋找附近的店舖。您亦可以拒絕，自行選擇店舖。
- 裝置：型號、系統版本和錯誤記錄，用來排查故障。

## 二、資料的用途
我們用這些資料製作和配送飲品、處理付款和退款、發放會員禮遇，並回覆您的查詢。未經您同意，我們不會用它們向您發送廣告。

## 三、與他人共用
我們不會出售您的資料。只有為完成服務，我們才會把必要的部分交給：
- 外送員：收件人、電話和地址；
- 付款機構：訂單編號和金額；
- 法律指定的機關：依法要求提供的資料。

## 四、保存期限
帳戶資料保存至您註銷帳戶為止。訂單和付款記錄按法律要求的期限保存，期滿後刪除或以不能識別身分的方式處理。

## 五、您的權利
您可以在「個人資料」查看和更改資料，在手機設定中收回位置、相機等權限，亦可以聯絡客服索取副本、刪除資料或註銷帳戶。我們會在15個工作天內回覆。

## 六、未成年人
未滿14歲的用戶，請在監護人同意後使用本應用程式。

## 七、政策的更新
政策如有重要變更，我們會在應用程式內提醒您，並再次徵求您的同意。
`,
  `
# Zolvea privacy policy
> Effective March 1, 2026

We collect only what we need to make your order and look after your account. This page says what that is, what we use it for and what you can do about it.

## 1. What we collect
- Your account: your phone number or email address, and your name, photo, sex and birthday if you choose to add them.
- Your orders: what you order, where you pick it up, how you pay and how much. For delivery, also the name, phone number and address.
- Your location, if you allow it, to find shops near you. You can say no and choose a shop yourself.
- Your phone: its model, its system version and error reports, so that we can fix faults.

## 2. What we use it for
We use it to make and deliver your drinks, handle payments and refunds, give you your member benefits and answer your questions. We won't send you ads unless you agree.

## 3. Who else sees it
We never sell your data. To complete your order we pass on only what is needed:
- to the rider: name, phone number and address;
- to the payment provider: order number and amount;
- to authorities: what the law requires.

## 4. How long we keep it
We keep your account data until you close your account. Order and payment records stay as long as the law requires. Then we delete them or make them anonymous.

## 5. Your rights
You can see and change your data in your profile and take back permissions in your phone's settings. Contact us for a copy, to delete data or to close your account. We'll answer within 15 working days.

## 6. Children
If you're under 14, please ask a parent or guardian before you use the app.

## 7. Changes
If anything important changes, we'll tell you in the app and ask for your consent again.
`,
  `
# Zolveaプライバシーポリシー
> 2026年3月1日施行

ご注文の提供とアカウントの管理に必要な情報だけをお預かりします。その内容と使い道、お客様ご自身による管理の方法をご説明します。

## 1. お預かりする情報
- アカウント：電話番号またはメールアドレス。任意で、お名前、写真、性別、誕生日。
- ご注文：商品、受取店舗、お支払い方法と金額。デリバリーの場合は、お名前、電話番号、住所。
- 位置情報：許可いただいた場合に、近くの店舗を探すために使います。許可せずに店舗を選ぶこともできます。
- 端末：機種、OSのバージョン、エラーの記録。不具合の修正に使います。

## 2. 使い道
商品の提供と配達、お支払いと返金、会員特典のお届け、お問い合わせへの回答に使います。同意なく広告をお送りすることはありません。

## 3. 第三者への提供
情報を販売することはありません。サービスに必要な範囲でのみ提供します。
- 配達員：お名前、電話番号、住所
- 決済会社：注文番号、金額
- 公的機関：法令で求められた情報

## 4. 保存期間
アカウントの情報は退会まで保存します。ご注文とお支払いの記録は、法令で定められた期間が過ぎると、削除または匿名化します。

## 5. お客様の権利
情報はプロフィールで確認、変更できます。位置情報やカメラの許可は、端末の設定で取り消せます。情報の写しの請求、削除、退会はお問い合わせください。15営業日以内にお答えします。

## 6. お子様のご利用
14歳未満の方は、保護者の同意を得てご利用ください。

## 7. ポリシーの変更
重要な変更は、アプリでお知らせし、改めて同意をお願いします。
`,
);

/**
 * This is a full text of five sections, not a set of changes to the general policy, so an edit to
 * that policy doesn't reach this one. The periods differ: requests are answered within 40 days
 * here, against 15 working days there. The 40 days include weekends, so a request made on March 1
 * is due by April 10. The sentence about optional fields ties the text to the forms: a field
 * without that mark counts as one the service may need, so the marks in the app have to fit this
 * promise in each language.
 */
export const privacyHongKong = words(
  `
# Zolvea香港隐私政策
> 2026年3月1日起生效

本政策适用于香港的Zolvea门店和本应用的香港服务。我们按照香港《个人资料（私隐）条例》处理您的个人资料。

## 一、收集的资料
- 联络资料：姓名、手机号、邮箱，以及外卖地址。
- 订单资料：商品、门店、付款方式和金额。
- 位置资料：经您允许后，用来查找附近的门店。

除标明“选填”的项目外，缺少所需资料时，我们可能无法为您提供相应的服务。

## 二、收集的目的
我们用您的资料处理订单、付款和退款，管理您的会员账户，并回复您的查询。

## 三、直接促销
只有在您同意后，我们才会用您的联络资料发送优惠信息。您可以随时免费要求停止。

## 四、资料的转移
为完成服务，我们可能把必要的资料交给配送、支付和系统服务商，其中部分位于香港以外。他们只能按我们的指示使用这些资料。

## 五、查阅和更正
您有权查阅和更正我们持有的个人资料。请向任一门店提出，我们会在40日内答复。
`,
  `
# Zolvea香港私隱政策
> 2026年3月1日起生效

本政策適用於香港的Zolvea店舖及本應用程式的香港服務。我們按照《個人資料（私隱）條例》處理您的個人資料。

## 一、收集的資料
- 聯絡資料：姓名、手機號碼、電郵，以及外送地址。
- 訂單資料：商品、店舖、付款方式和金額。
- 位置資料：經您允許後，用來尋找附近的店舖。

除標明「選填」的項目外，如您未能提供所需資料，我們可能無法為您提供相應的服務。

## 二、收集的目的
我們使用您的資料處理訂單、付款和退款，管理您的會員帳戶，並回覆您的查詢。

## 三、直接促銷
只有在您同意後，我們才會使用您的聯絡資料發送優惠資訊。您可以隨時要求停止，費用全免。

## 四、資料的轉移
為完成服務，我們可能把必要的資料交給配送、付款和系統服務供應商，其中部分位於香港以外。他們只可按我們的指示使用這些資料。

## 五、查閱及更正
您有權查閱及更正我們持有的個人資料。請向任何店舖提出，我們會在40日內回覆。
`,
  `
# Zolvea Hong Kong privacy policy
> Effective March 1, 2026

This policy covers our shops in Hong Kong and the app's services there. We handle your data as the Personal Data (Privacy) Ordinance requires.

## 1. What we collect
- Contact details: your name, phone number and email address, and your address for delivery.
- Order details: what you order, the shop, how you pay and how much.
- Your location, if you allow it, to find shops near you.

Unless a field is marked as optional, we may not be able to serve you without it.

## 2. Why we collect it
We use your data to handle orders, payments and refunds, to manage your membership and to answer your questions.

## 3. Direct marketing
We'll use your contact details to send you offers only if you agree. You can ask us to stop at any time, free of charge.

## 4. Where it goes
We may pass what is needed to the companies that deliver orders, handle payments and run our systems. Some are outside Hong Kong. They may use it only as we instruct them.

## 5. Access and correction
You have the right to see and correct the data that we hold about you. Ask in any of our shops. We'll answer within 40 days.
`,
  `
# Zolvea香港プライバシーポリシー
> 2026年3月1日施行

香港のZolvea店舗と、アプリの香港向けサービスに適用されます。香港の個人情報（プライバシー）条例に従って、お客様の情報を取り扱います。

## 1. お預かりする情報
- 連絡先：お名前、電話番号、メールアドレス、配達先の住所。
- ご注文：商品、店舗、お支払い方法と金額。
- 位置情報：許可いただいた場合に、近くの店舗を探すために使います。

「任意」と書かれていない項目は、ご記入がないとサービスを提供できない場合があります。

## 2. 目的
ご注文、お支払い、返金の処理、会員アカウントの管理、お問い合わせへの回答に使います。

## 3. ダイレクトマーケティング
お得な情報は、同意いただいた方にのみお送りします。いつでも無料で停止できます。

## 4. 情報の移転
配達、決済、システムを担う会社に、必要な情報を提供する場合があります。香港以外の会社も含まれますが、当社の指示の範囲でのみ情報を使います。

## 5. 開示と訂正
当社が持つお客様の情報の開示と訂正を求めることができます。お近くの店舗にお申し出ください。40日以内にお答えします。
`,
);
