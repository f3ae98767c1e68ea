import { type Currency, currencyCode } from '#/adapter/money';
import type { TradeType } from '#/api/payment';
import type { AlipayPrepay, PrepayEntry, WechatPrepay } from '#/api/records/payment';
import { orderTexts } from '#/texts/order';
import { getLang } from '../orderConstants';
import { stores } from '../registry';
import { PaymentId, type PaymentMethodItem } from './methods';
import { type JapanSchema, PaymentService } from './paymentService';
import type { PaymentChoice, Purchase } from './purchase';
import type { PaymentResult } from './result';

/** The ways to pay whose names in `PaymentId` match. */
type Way<Name extends string> = (typeof PaymentId)[Extract<keyof typeof PaymentId, Name>];
type JapaneseWay = Way<`JAPAN_${string}`>;
type CardWay = Way<`CARD_${string}`>;

const schemas: Partial<Record<PaymentId, JapanSchema>> = {
  [PaymentId.JAPAN_WECHAT]: 'wechatpay',
  [PaymentId.JAPAN_ALIPAY]: 'alipay',
  [PaymentId.JAPAN_CARD]: 'creditcard',
  [PaymentId.JAPAN_APPLEPAY]: 'applepay',
  [PaymentId.JAPAN_LINEPAY]: 'linepay',
  [PaymentId.JAPAN_UNIONPAY]: 'unionpay',
  [PaymentId.JAPAN_PAYPAY]: 'paypay',
} satisfies Record<JapaneseWay, JapanSchema>;

interface DirectPayment {
  payment: Promise<PaymentResult>;
  /** Whether the customer pays on a page of this app instead of in another app. */
  isPage?: boolean;
}

/** Starts a payment through a channel that requests its own payment data; undefined for others. */
export function payDirectly(
  { orderNo, orderId = '', price, isWanted, shop = stores.shoppingBagStore.shop }: Purchase,
  { id, tokenId = '', maskedAccountNumber = '' }: PaymentMethodItem,
): DirectPayment | undefined {
  const paymentSchema = schemas[id];
  if (paymentSchema)
    return { payment: PaymentService.japanPayment({ orderNo, paymentSchema, isWanted }) };
  const { name: shopName = '', id: shopId = 0 } = shop;
  const requestedAmount = String(price.amount);
  const card = { currency: price.currency, requestedAmount, tokenId, isWanted };
  switch (id) {
    case PaymentId.CARD_AOMEN_ALIPAY:
      return { payment: PaymentService.paymentAoMenWithCardOfAlipay({ no: orderNo, isWanted }) };
    case PaymentId.CARD_AOMEN_ALLPAY_MASTER:
      return {
        payment: PaymentService.paymentAoMenWithCardOfMaster({ no: orderNo, shop, isWanted }),
        isPage: true,
      };
    case PaymentId.CARD_FRIST_DATA:
      return { payment: PaymentService.paymentFristData({ ...card, orderNo }), isPage: true };
    case PaymentId.CARD_WIRE: {
      const saved = { ...card, orderId, maskedAccountNumber, shopName, shopId };
      const payment = stores.user
        .identify()
        .then((owner) => PaymentService.paymentWireCard({ ...saved, userId: String(owner.id) }));
      return { payment };
    }
    default:
      id satisfies Exclude<PaymentId, CardWay>;
      return undefined;
  }
}

const yuan = 1;

/** Takes payments with data that the server sends. */
interface Channel {
  /** Its names in the server's response. */
  payTypes: PrepayEntry['payType'][];
  pay: (data: unknown) => Promise<PaymentResult>;
}

const messenger: Channel = {
  payTypes: ['APP', 'JSAPI', 'WEAPP'],
  pay: (data) => PaymentService.paymentWithWechat(data as WechatPrepay),
};
const alipay: Channel = {
  payTypes: ['ALIPAY'],
  pay: (data) => PaymentService.paymentWithAlipay(data as AlipayPrepay),
};
/** Opens the messenger or Alipay to pay in shops abroad. */
const iPay: Channel = {
  payTypes: ['IPAY'],
  pay: (data) => PaymentService.paymentWithIpay(data),
};

/** Channels in order of preference, for customers who haven't chosen one. */
const channels = [iPay, messenger, alipay];
const known = [...channels.flatMap(({ payTypes }) => payTypes), 'ELEPAY', 'EPAY', 'ZOLVEA', 'GIFT'];

/** A way to pay that `payDirectly` leaves to the server. */
interface ServerWay {
  /** Its name in requests to the server. */
  tradeType: TradeType;
  channel: Channel;
  isAbroad: boolean;
}

const serverWays: Partial<Record<PaymentId, ServerWay>> = {
  [PaymentId.WECHAT]: { tradeType: 'APP', channel: messenger, isAbroad: false },
  [PaymentId.ALIPAY]: { tradeType: 'ALIPAY', channel: alipay, isAbroad: false },
  [PaymentId.WECHAT_IPAY]: { tradeType: 'IPAY_APP_WECHAT', channel: iPay, isAbroad: true },
  [PaymentId.ALIPAY_IPAY]: { tradeType: 'IPAY_APP_ALIPAY', channel: iPay, isAbroad: true },
} satisfies Record<Exclude<PaymentId, JapaneseWay | CardWay | Way<'ADD_CARD_PAYMENT'>>, ServerWay>;

export const isOfMainland = ({ id }: PaymentMethodItem) => serverWays[id]?.isAbroad === false;

/** Name of the customer's choice in requests to the server. */
export function tradeTypeOf(
  { method: { id }, selectWallet }: PaymentChoice,
  currency: Currency = yuan,
): TradeType | undefined {
  const way = serverWays[id];
  if (!way?.isAbroad) {
    if (selectWallet) return 'CENTER';
    if (currencyCode(currency) !== yuan) return 'IPAY';
  }
  return way?.tradeType;
}

/** Pays through a channel that the server offers; returns a message if there is none. */
export function payByChannel(
  entries: PrepayEntry[],
  { isLeft }: Purchase,
  choice?: PaymentChoice,
): Promise<PaymentResult> | string {
  const texts = getLang();
  if (entries.some(({ payType }) => payType === 'EPAY')) return orderTexts.payNoAirport;
  const chosen = choice && serverWays[choice.method.id]?.channel;
  for (const channel of chosen ? [chosen] : channels) {
    // An entry without a known type belongs to the channel that the customer chose.
    const entry =
      entries.find(({ payType }) => channel.payTypes.includes(payType)) ??
      (chosen && entries.find(({ payType }) => !known.includes(payType)));
    // An order placed in the messenger has to be paid there.
    if (isLeft && entry?.payType === 'JSAPI') return texts.take_order_unpay ?? '';
    const { preCreateData } = entry ?? {};
    // Empty data opens no channel.
    if (!Object.keys(preCreateData ?? {}).length) continue;
    // Earlier orders from abroad may be left to the messenger.
    const isForMessenger = channel === iPay && isLeft && !!(preCreateData as WechatPrepay).prepayId;
    return (isForMessenger ? messenger : channel).pay(preCreateData);
  }
  return orderTexts.payNoWay;
}
