/*
 * Holds texts about invoices in four languages: refusals with their codes, the line for shipping
 * and the mails. The refusals are functions and have to be called to get a Refusal, while the
 * other texts are used as they are.
 */
import { Refusal } from '../../routes';
import { words } from '../../wording';

/**
 * Takes the code and texts now and builds the Refusal later, so each call gives a new object. The
 * parameter type follows `words`, so the compiler rejects a missing language.
 */
const refusal =
  (code: number, ...texts: Parameters<typeof words>) =>
  () =>
    new Refusal(code, words(...texts));

/** The app has its own texts for the first three. */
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

/**
 * Used by goodsLines in records.ts when the purchases hold no goods.
 */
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
