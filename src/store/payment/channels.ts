import { type Currency, currencyCode } from '#/adapter/money';
import type { TradeType } from '#/api/payment';
import type { AlipayPrepay, PrepayEntry, WechatPrepay } from '#/api/records/payment';
import { orderTexts } from '#/texts/order';
import { getLang } from '../orderConstants';
import { stores } from '../registry';
import { PaymentId, type PaymentMethodItem } from './methods';
import { type JapanSchema, PaymentService } from './paymentService';
import type { Choice, Purchase } from './purchase';
import type { PaymentResult } from './result';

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

type PayType = PrepayEntry['payType'];
const messenger: PayType[] = ['APP', 'JSAPI', 'WEAPP'];

/** A way that `payDirectly` leaves to the server. */
interface ServerWay {
  /** Its name in requests to the server. */
  tradeType: TradeType;
  /** The channels that the response may name for it. */
  channels: PayType[];
  isAbroad: boolean;
}

const serverWays: Partial<Record<PaymentId, ServerWay>> = {
  [PaymentId.WECHAT]: { tradeType: 'APP', channels: messenger, isAbroad: false },
  [PaymentId.ALIPAY]: { tradeType: 'ALIPAY', channels: ['ALIPAY'], isAbroad: false },
  [PaymentId.WECHAT_IPAY]: { tradeType: 'IPAY_APP_WECHAT', channels: ['IPAY'], isAbroad: true },
  [PaymentId.ALIPAY_IPAY]: { tradeType: 'IPAY_APP_ALIPAY', channels: ['IPAY'], isAbroad: true },
} satisfies Record<Exclude<PaymentId, JapaneseWay | CardWay | Way<'ADD_CARD_PAYMENT'>>, ServerWay>;

/** Name of the customer's choice in requests to the server. */
export function tradeTypeOf(
  { method: { id }, selectWallet }: Choice,
  currency: Currency = yuan,
): TradeType | undefined {
  const way = serverWays[id];
  if (!way?.isAbroad) {
    if (selectWallet) return 'CENTER';
    if (currencyCode(currency) !== yuan) return 'IPAY';
  }
  return way?.tradeType;
}

/** Channels in order of preference, for customers who haven't chosen one. */
const inOrder: PayType[][] = [['IPAY'], messenger, ['ALIPAY']];
const known: PayType[] = [...inOrder.flat(), 'ELEPAY', 'EPAY', 'ZOLVEA', 'GIFT'];

const wantedBy = ({ method }: Choice) => serverWays[method.id]?.channels ?? ['IPAY'];

/** Pays through a channel that the server offers; returns a message if there is none. */
export function payByChannel(
  entries: PrepayEntry[],
  { isLeft }: Purchase,
  choice?: Choice,
): Promise<PaymentResult> | string {
  const texts = getLang();
  if (entries.some(({ payType }) => payType === 'EPAY')) return orderTexts.payNoAirport;
  for (const wanted of choice ? [wantedBy(choice)] : inOrder) {
    // An entry without a known type belongs to the channel that the customer chose.
    const entry =
      entries.find(({ payType }) => wanted.includes(payType)) ??
      (choice && entries.find(({ payType }) => !known.includes(payType)));
    // An order placed in the messenger has to be paid there.
    if (isLeft && entry?.payType === 'JSAPI') return texts.take_order_unpay ?? '';
    const { preCreateData } = entry ?? {};
    // Empty data opens no channel.
    if (!Object.keys(preCreateData ?? {}).length) continue;
    const messengerData = preCreateData as WechatPrepay;
    // Earlier orders from abroad may be left to the messenger.
    const isForMessenger = wanted[0] === 'IPAY' && isLeft && messengerData.prepayId;
    if (wanted === messenger || isForMessenger)
      return PaymentService.paymentWithWechat(messengerData);
    if (wanted[0] === 'IPAY') return PaymentService.paymentWithIpay(preCreateData);
    if (wanted[0] === 'ALIPAY')
      return PaymentService.paymentWithAlipay(preCreateData as AlipayPrepay);
  }
  return orderTexts.payNoWay;
}
