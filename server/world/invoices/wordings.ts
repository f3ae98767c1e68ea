import { Refusal } from '../../routes';
import { type Wording, words } from '../../wording';
import type { InvoiceState, Trouble } from './invoices';

// What customers read of their invoices.

const refusal =
  (code: number, ...texts: Parameters<typeof words>) =>
  () =>
    new Refusal(code, words(...texts));

/** For the first three the app has words of its own. */
export const refusals = {
  invoiced: refusal(
    1616,
    '所选订单中有已开过发票的订单',
    '所選訂單中有已開立發票的訂單',
    'One of these orders already has an invoice',
    '選択した注文に発行済みのものがあります',
  ),
  impossible: refusal(
    1617,
    '所选订单中有暂不支持开票的订单',
    '所選訂單中有暫不支援開立發票的訂單',
    "There's no invoice for one of these orders",
    '選択した注文に対象外のものがあります',
  ),
  late: refusal(
    1618,
    '所选订单中有已超过开票期限的订单',
    '所選訂單中有已超過開立期限的訂單',
    'The time for an invoice has passed for one of these orders',
    '選択した注文に申請期限を過ぎたものがあります',
  ),
  unknown: refusal(
    1620,
    '没有找到这张发票',
    '找不到這張發票',
    'There is no such invoice',
    '領収書が見つかりません',
  ),
  wrongEmail: refusal(
    1621,
    '请填写正确的邮箱地址',
    '請填寫正確的電郵地址',
    'Please check the email address',
    'メールアドレスをご確認ください',
  ),
  wrongTitle: refusal(
    1622,
    '请填写完整的发票抬头和税号',
    '請填寫完整的發票抬頭和稅號',
    'Please enter the name and the tax number',
    '宛名と税番号をご入力ください',
  ),
  underWay: refusal(
    1623,
    '发票正在开具，请稍候',
    '發票正在開立，請稍候',
    'This invoice is on its way. Please wait a moment',
    '領収書を発行中です。少しお待ちください',
  ),
};

export const postage = words('运费', '運費', 'Shipping', '送料');

export const mail = {
  issued: words(
    '您的Zolvea电子发票已开具，请查收附件。',
    '您的Zolvea電子發票已開立，請查收附件。',
    "Your Zolvea invoice is here. You'll find it attached.",
    'Zolveaの領収書を発行しました。添付ファイルをご確認ください。',
  ),
  takenBack: words(
    '订单已退款，对应的Zolvea电子发票已作废。',
    '訂單已退款，相關的Zolvea電子發票已作廢。',
    'Your order was refunded, so its Zolvea invoice is no longer valid.',
    'ご注文の返金にともない、Zolveaの領収書は無効になりました。',
  ),
};

export const explanations: Record<InvoiceState, Wording> = {
  unconfirmed: words('待授权', '待授權', 'Waiting for your OK', '許可待ち'),
  asked: words('开票中', '開立中', 'On its way', '発行中'),
  issued: words('已开票', '已開立', 'Issued', '発行済み'),
  failed: words('开票失败', '開立失敗', 'Failed', '発行できませんでした'),
  takenBack: words('已作废', '已作廢', 'No longer valid', '無効'),
};

export const remarks: Record<Trouble, Wording> = {
  email: words(
    '发票无法送达您填写的邮箱，请修改邮箱地址',
    '發票無法送達您填寫的電郵，請更改電郵地址',
    "We couldn't reach this email address. Please change it",
    'このアドレスに送信できませんでした。アドレスを変更してください',
  ),
  details: words(
    '公司名称与税号不一致，请修改后重新提交',
    '公司名稱與稅號不符，請修改後重新提交',
    "The company name doesn't match the tax number. Please change your details",
    '会社名と税番号が一致しません。内容を変更してもう一度申請してください',
  ),
  service: words(
    '开票系统暂时无法处理，请联系客服',
    '開立系統暫時無法處理，請聯絡客服',
    "We can't issue this invoice right now. Please contact us",
    '現在発行できません。お問い合わせください',
  ),
};
