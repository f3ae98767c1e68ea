import { type PrepayRequest, postOrderpayment } from '../../../../api/order';
import type { PrepayEntry } from '../../../../api/records/payment';
import { PaymentId, type PaymentMethodItem } from '../../../../components/paymentMethods';
import { AppConfig } from '../../../../config/appConfig';
import { LangStore } from '../../../../store/lang';
import type { Checkout } from './context';
import type { MadeOrder } from './Outcome';
import type { PayMeans } from './PayMeans';

/**
 * How a payment ended. `unpaid`: the customer goes on to their unpaid order; `refused`: the server takes no money for it.
 */
export interface ChannelAnswer {
  end: 'paid' | 'unpaid' | 'cancelled' | 'failed' | 'refused';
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
  confirmTrade: (tradeNo: number | string) => Promise<boolean>;
}

const schemas: Partial<Record<PaymentId, string>> = {
  [PaymentId.JAPAN_WECHAT]: 'wechatpay',
  [PaymentId.JAPAN_ALIPAY]: 'alipay',
  [PaymentId.JAPAN_CARD]: 'creditcard',
  [PaymentId.JAPAN_APPLEPAY]: 'applepay',
  [PaymentId.JAPAN_LINEPAY]: 'linepay',
  [PaymentId.JAPAN_UNIONPAY]: 'unionpay',
  [PaymentId.JAPAN_PAYPAY]: 'paypay',
};

const { SUCCESS, CANCEL, UNINSTALL } = PaymentResultCode;

function ended({ code, msg }: PaymentResult): ChannelAnswer {
  if (code === SUCCESS) return { end: 'paid' };
  if (code === CANCEL) return { end: 'cancelled' };
  const texts = LangStore.getLang('', 'settlement');
  return { end: 'failed', msg: code === UNINSTALL ? texts.sett_pay_no_app : msg };
}

type Asked = { entries: PrepayEntry[] } | { answer: ChannelAnswer };

/** What the channel needs of the server, unless there is nothing left to pay. */
async function askPrepay(request: PrepayRequest): Promise<Asked> {
  const { code, data, msg } = await postOrderpayment({ ...request, is_app: 1 });
  // Silence says nothing about the order.
  if (code !== 0) return { answer: { end: code === 600 ? 'failed' : 'refused', msg } };
  const entries = Array.isArray(data) ? data : [];
  if (entries.some(({ zeroPay }) => zeroPay)) return { answer: { end: 'paid' } };
  return { entries };
}

/** The messengers' and banks' wallets outside the mainland. */
async function payWithIpay(request: PrepayRequest): Promise<ChannelAnswer> {
  const asked = await askPrepay(request);
  if ('answer' in asked) return asked.answer;
  const entry = asked.entries.find(({ payType }) => payType === 'IPAY');
  if (!entry?.preCreateData) return { end: 'failed' };
  return ended(await PaymentService.paymentWithIpay(entry.preCreateData));
}

/** The wallet or the gift cards pay what they can, the messenger or the bank's app the rest. */
async function payAtHome(
  { id }: PaymentMethodItem,
  { orderNo }: MadeOrder,
  { checkout, means, confirmTrade }: Hands,
): Promise<ChannelAnswer> {
  const { city_code, country_code } = checkout.stores.shoppingBagStore.shop;
  const isAbroad = AppConfig.isHKshop(city_code) || AppConfig.isSingapore(country_code);
  const { selectWallet, mixPayInfoStatus, orderPayment } = means;
  const channel = id === PaymentId.ALIPAY ? 'ALIPAY' : 'APP';
  const asked = await askPrepay({
    orderNo,
    selectWallet,
    hasWallet: means.hasWallet,
    trade_type: selectWallet ? 'CENTER' : isAbroad ? 'IPAY' : channel,
  });
  if ('answer' in asked) return asked.answer;
  const { entries } = asked;
  const isCovered = Number(mixPayInfoStatus.useBlance) >= orderPayment;

  const trade = entries.find(({ payType }) => payType === 'ZOLVEA');
  if (selectWallet && trade) {
    const isConfirmed = await confirmTrade(trade.centerPaymentTradeNo ?? 0);
    if (!isConfirmed) return { end: 'unpaid', opensOrder: true };
    if (isCovered) return { end: 'paid', payType: 'Zolvea钱包' };
    const texts = LangStore.getLang('', 'settlement');
    return { end: 'failed', msg: texts.sett_pay_no_other };
  }
  const isGiven = entries.some(({ payType }) => payType === 'GIFT');
  if (selectWallet && isGiven && isCovered) return { end: 'paid' };

  const answer = await payByApp(channel, entries);
  return answer.end === 'cancelled' ? { ...answer, end: 'unpaid' } : answer;
}

async function payByApp(channel: 'ALIPAY' | 'APP', entries: PrepayEntry[]): Promise<ChannelAnswer> {
  for (const entry of entries) {
    if (channel === 'ALIPAY' && entry.payType === 'ALIPAY' && entry.preCreateData)
      return ended(await PaymentService.paymentWithAlipay(entry.preCreateData));
    const isMessenger = entry.payType === 'APP' || entry.payType === 'JSAPI';
    if (channel === 'APP' && isMessenger && entry.preCreateData)
      return ended(await PaymentService.paymentWithWechat(entry.preCreateData));
  }
  return { end: 'failed' };
}

/** Takes the money for an order by the way that the customer chose. */
export async function payBy(
  method: PaymentMethodItem,
  order: MadeOrder,
  hands: Hands,
): Promise<ChannelAnswer> {
  const { orderNo, orderId } = order;
  const { shop } = hands.checkout.stores.shoppingBagStore;
  const paymentSchema = schemas[method.id];
  if (paymentSchema) {
    return ended(await PaymentService.japanPayment({ orderNo, paymentSchema }));
  }
  const card = {
    currency: Number(shop.currency),
    requestedAmount: String(hands.means.orderPayment),
    tokenId: method.tokenId ?? '',
  };
  const prepay = {
    orderNo,
    selectWallet: hands.means.selectWallet,
    hasWallet: hands.means.hasWallet,
  };
  switch (method.id) {
    case PaymentId.ALIPAY_IPAY:
      return payWithIpay({ ...prepay, trade_type: 'IPAY_APP_ALIPAY' });
    case PaymentId.WECHAT_IPAY:
      return payWithIpay({ ...prepay, trade_type: 'IPAY_APP_WECHAT' });
    case PaymentId.CARD_AOMEN_ALIPAY:
      return ended(await PaymentService.paymentAoMenWithCardOfAlipay({ no: orderNo }));
    case PaymentId.CARD_AOMEN_ALLPAY_MASTER:
      return ended(await PaymentService.paymentAoMenWithCardOfMaster({ no: orderNo }));
    case PaymentId.CARD_FRIST_DATA:
      return ended(await PaymentService.paymentFristData({ ...card, orderNo }));
    case PaymentId.CARD_WIRE:
      return ended(
        await PaymentService.paymentWireCard({
          ...card,
          orderId,
          userId: String(hands.checkout.stores.user.userInfo.id),
          maskedAccountNumber: method.maskedAccountNumber ?? '',
          shopName: shop.name ?? '',
          shopId: shop.id ?? 0,
        }),
      );
    default:
      return payAtHome(method, order, hands);
  }
}
