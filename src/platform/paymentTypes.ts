/** Ways to pay that can be simulated: the apps of wallets, and card forms. */
export type PaymentMethod =
  'wechatpay' | 'alipay' | 'unionpay' | 'linepay' | 'paypay' | 'applepay' | 'creditcard';
export type PaymentOutcome = 'paid' | 'cancelled' | 'failed';
