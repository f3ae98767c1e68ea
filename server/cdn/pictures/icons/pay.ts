/*
 * Maps payment methods to square badges that differ only in sign and ground colour. A badge needed
 * by two pages is built once and listed under both names through same.
 */
import { badge, type Pictures, same } from './kit';

/** Icons of payment methods. They are generic, not the vendors' logos. */
const way = (sign: string, ground: string) => badge(sign, 64, { ground, corner: 0.24, part: 0.66 });

/**
 * These four are constants because each is used under two names; the others are built in place.
 */
const chat = way('message-circle', '#84C393');
const wallet = way('wallet-cards', '#84ACD8');
const bankCard = way('credit-card', '#C9A37A');
const bank = way('landmark', '#7DB1AC');

export const pay: Pictures = {
  ...same(['order/card_weixin', 'order/weixin-pay'], chat),
  ...same(['order/card_zhifubao', 'order/alipay-pay'], wallet),
  ...same(['my/credit_card_icon', 'payment-methods/img/creditcard'], bankCard),
  ...same(['my/unionpay', 'payment-methods/img/unionpay'], bank),
  'payment-methods/img/paypay': way('scan-qr-code', '#E08D80'),
  'payment-methods/img/linepay': way('messages-square', '#93C48A'),
  'payment-methods/img/applepay': way('smartphone-nfc', '#5B5652'),
};
