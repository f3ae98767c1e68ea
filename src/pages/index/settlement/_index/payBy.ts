import { type PrepayRequest, postOrderpayment } from '#/api/order';
import type { PrepayEntry } from '#/api/records/payment';
import { PaymentId } from '#/components/payment/paymentMethods';
import { AppConfig } from '#/config/appConfig';
import { LangStore } from '#/lang/langStore';
import type { MadeOrder } from '#/store/openOrder';
import { paymentOutcome, unheard } from '#/store/payment/outcome';
import { type JapanSchema, PaymentService } from '#/store/payment/paymentService';
import { type PaymentResult, PaymentResultCode, paymentText } from '#/store/payment/result';
import type { Checkout } from './context';
import type { Answer } from './PayChain';
import type { PayMeans } from './PayMeans';

/** How a payment ended. `unpaid`: the customer goes on to their order, which waits; `told`: they know why they can't pay. */
export interface ChannelAnswer {
  end: 'paid' | 'unpaid' | 'cancelled' | 'failed' | 'told';
  msg?: string;
  /** As the reports name it. */
  payType?: string;
  /** The unpaid order's own page opens. */
  opensOrder?: boolean;
}

interface Hands {
  checkout: Checkout;
  means: PayMeans;
  /** The wallet's password is asked for. */
  confirmTrade: (tradeNo: number | string) => Promise<Answer>;
}

const schemas: Partial<Record<PaymentId, JapanSchema>> = {
  [PaymentId.JAPAN_WECHAT]: 'wechatpay',
  [PaymentId.JAPAN_ALIPAY]: 'alipay',
  [PaymentId.JAPAN_CARD]: 'creditcard',
  [PaymentId.JAPAN_APPLEPAY]: 'applepay',
  [PaymentId.JAPAN_LINEPAY]: 'linepay',
  [PaymentId.JAPAN_UNIONPAY]: 'unionpay',
  [PaymentId.JAPAN_PAYPAY]: 'paypay',
};

function read(result: PaymentResult): ChannelAnswer {
  if (result === unheard) {
    return { end: 'unpaid', msg: LangStore.getLang('', 'settlement').sett_pay_unknown };
  }
  if (result.code === PaymentResultCode.SUCCESS) return { end: 'paid' };
  const isCancelled = result.code === PaymentResultCode.CANCEL;
  return { end: isCancelled ? 'cancelled' : 'failed', msg: paymentText(result) };
}

/** Waits for the channel, or for the server where the channel says nothing. */
const heard = async (payment: Promise<PaymentResult>, { orderId }: MadeOrder) =>
  read(await paymentOutcome(payment, orderId));

/** What each channel needs to take its share; with an answer in place of it there is nothing more to do. */
async function askPrepay(request: PrepayRequest): Promise<PrepayEntry[] | ChannelAnswer> {
  const { code, data, msg } = await postOrderpayment({ ...request, is_app: 1 });
  if (code !== 0 || !Array.isArray(data)) return { end: 'failed', msg };
  return data.some(({ zeroPay }) => zeroPay) ? { end: 'paid' } : data;
}

/** The messengers' and banks' wallets outside the mainland. */
async function payWithIpay(request: PrepayRequest, order: MadeOrder): Promise<ChannelAnswer> {
  const entries = await askPrepay(request);
  if (!Array.isArray(entries)) return entries;
  const entry = entries.find(({ payType }) => payType === 'IPAY');
  if (!entry?.preCreateData) return { end: 'failed' };
  return heard(PaymentService.paymentWithIpay(entry.preCreateData), order);
}

/** The wallet or the gift cards pay what they can, the messenger or the bank's app the rest. */
async function payAtHome(
  channel: 'ALIPAY' | 'APP',
  request: PrepayRequest,
  order: MadeOrder,
  { checkout, confirmTrade }: Hands,
): Promise<ChannelAnswer> {
  const { city_code, country_code } = checkout.stores.shoppingBagStore.shop;
  const isAbroad = AppConfig.isHKshop(city_code) || AppConfig.isSingapore(country_code);
  const { selectWallet } = request;
  const trade_type = selectWallet ? 'CENTER' : isAbroad ? 'IPAY' : channel;
  const entries = await askPrepay({ ...request, trade_type });
  if (!Array.isArray(entries)) return entries;

  // The server knows what the balance has covered, also where it has changed since it was shown.
  const isCovered = !entries.some(({ preCreateData }) => preCreateData);
  const trade = entries.find(({ payType }) => payType === 'ZOLVEA');
  if (selectWallet && trade) {
    const answer = await confirmTrade(trade.centerPaymentTradeNo ?? 0);
    if (answer === 'no') return { end: 'told' };
    if (answer === 'close') return { end: 'unpaid', opensOrder: true };
    if (isCovered) return { end: 'paid', payType: 'Zolvea钱包' };
    return { end: 'failed', msg: LangStore.getLang('', 'settlement').sett_pay_no_other };
  }
  const isGiven = entries.some(({ payType }) => payType === 'GIFT');
  if (selectWallet && isGiven && isCovered) return { end: 'paid' };

  const answer = await payByApp(channel, entries, order);
  return answer.end === 'cancelled' ? { ...answer, end: 'unpaid' } : answer;
}

async function payByApp(
  channel: 'ALIPAY' | 'APP',
  entries: PrepayEntry[],
  order: MadeOrder,
): Promise<ChannelAnswer> {
  for (const entry of entries) {
    if (channel === 'ALIPAY' && entry.payType === 'ALIPAY' && entry.preCreateData)
      return heard(PaymentService.paymentWithAlipay(entry.preCreateData), order);
    const isMessenger = entry.payType === 'APP' || entry.payType === 'JSAPI';
    if (channel === 'APP' && isMessenger && entry.preCreateData)
      return heard(PaymentService.paymentWithWechat(entry.preCreateData), order);
  }
  return { end: 'failed' };
}

/** Takes the money for an order by the way that the customer chose. */
export async function payBy(order: MadeOrder, hands: Hands): Promise<ChannelAnswer> {
  const { checkout, means } = hands;
  const { orderNo, orderId } = order;
  const { shop } = checkout.stores.shoppingBagStore;
  const { currentPayment: method, selectWallet, hasWallet } = means;
  if (!method) return { end: 'failed' };
  const paymentSchema = schemas[method.id];
  if (paymentSchema) {
    return heard(PaymentService.japanPayment({ orderNo, paymentSchema }), order);
  }
  const prepay = { orderNo, selectWallet, hasWallet };
  const card = {
    currency: Number(shop.currency),
    requestedAmount: String(means.orderPayment),
    tokenId: method.tokenId ?? '',
  };
  switch (method.id) {
    case PaymentId.ALIPAY_IPAY:
      return payWithIpay({ ...prepay, trade_type: 'IPAY_APP_ALIPAY' }, order);
    case PaymentId.WECHAT_IPAY:
      return payWithIpay({ ...prepay, trade_type: 'IPAY_APP_WECHAT' }, order);
    case PaymentId.CARD_AOMEN_ALIPAY:
      return heard(PaymentService.paymentAoMenWithCardOfAlipay({ no: orderNo }), order);
    case PaymentId.CARD_AOMEN_ALLPAY_MASTER:
      // A page of this app: the customer may leave it for a code that their bank sends, and go on.
      return read(await PaymentService.paymentAoMenWithCardOfMaster({ no: orderNo }));
    case PaymentId.CARD_FRIST_DATA:
      return read(await PaymentService.paymentFristData({ ...card, orderNo }));
    case PaymentId.CARD_WIRE:
      return heard(
        PaymentService.paymentWireCard({
          ...card,
          orderId,
          userId: String(checkout.stores.user.userInfo.id),
          maskedAccountNumber: method.maskedAccountNumber ?? '',
          shopName: shop.name ?? '',
          shopId: shop.id ?? 0,
        }),
        order,
      );
    default:
      return payAtHome(method.id === PaymentId.ALIPAY ? 'ALIPAY' : 'APP', prepay, order, hands);
  }
}
