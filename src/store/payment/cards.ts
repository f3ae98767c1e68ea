import { type Currency, currencyCode } from '#/adapter/money';
import { AllPayBridge, PayManager } from '#/adapter/payManager';
import { fetchAllPaySign, fetchFirstDataPaySign, fetchWireCardSign } from '#/api/payment';
import type { AllPaySignQuery, FirstDataSign } from '#/api/records/card';
import { AppConfig } from '#/config/appConfig';
import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import { on, type PageResults } from '#/framework/pageResults';
import { closingOf, keyInView } from '#/framework/stack';
import { times } from '#/utils/decimalMath';
import { like, parse } from '#/utils/shape';
import type { CurrentShop } from '../currentShop';
import { openGateway } from './gateway';
import { isStillWanted, unheard } from './outcome';
import type { Purchase } from './purchase';
import {
  answerOf,
  failed,
  isCode,
  leftEarly,
  type PaymentResult,
  pageEnds,
  resultOf,
} from './result';

const { WireCardConf, FirstDataConf } = AppConfig;

/** `isWanted` returns false once the customer has left while the payment was being signed. */
type Wanted = Pick<Purchase, 'isWanted'>;

const allPayAnswer = like<{ state?: string; errorDetail?: string }>({});

export async function paymentAoMenWithCardOfAlipay({
  no,
  isWanted,
}: { no: string } & Wanted): Promise<PaymentResult> {
  const { code, data } = await fetchAllPaySign({
    no,
    tradeFrom: 'APP',
    paymentSchema: 'UP',
    trade_type: 'GOALLPAY',
  });
  const tn = data?.tn;
  if (code !== 0 || !tn) return failed();
  if (!(await isStillWanted(isWanted))) return leftEarly;
  const mode = AppConfig.isProdEnv ? '1' : '0';
  const charge = { tn, scheme: 'com.zolvea.marnivex', mode } as const;
  const { state, errorDetail } = await answerOf(async () => {
    const answer = await AllPayBridge.allPay(charge);
    return (typeof answer === 'string' ? parse(answer, allPayAnswer) : allPayAnswer(answer)) ?? {};
  });
  return resultOf({
    isPaid: state === 'success',
    isCancelled: state === 'cancel',
    message: errorDetail,
  });
}

type HostedPage = keyof Pick<PageResults, 'ALL_PAY' | 'FIRST_DATA'>;

/** Pays on a card gateway's own page. Closing it without a result cancels the payment. */
async function payOnPage(page: HostedPage, opening: Promise<void>): Promise<PaymentResult> {
  await opening;
  let end: PageResults[HostedPage][0] = 0;
  // The page also reports "closed" after any other result, so only the first one counts.
  const results = on(page, (value) => {
    end ||= value;
  });
  await closingOf(keyInView());
  results.remove();
  return { ...pageEnds, 3: unheard }[end];
}

/** The gateway requires a buyer's address, and gets the shop's. */
function shopForGateway(shop: CurrentShop): Partial<AllPaySignQuery> {
  const { name = '', city = '', city_code = '', contact_phone = '', district_code = '' } = shop;
  const place = [shop.province, city, shop.district].join('');
  const country = (shop.region_code ?? '').toLowerCase();
  return {
    'h5.showShipAddr': '1',
    'h5.email': '',
    'h5.shipAddr': JSON.stringify({
      first_name: '',
      last_name: '',
      street: place,
      house_number: place,
      address_city: city,
      address_state: city,
      country_id: country,
      address_zip: city_code,
      phone_num: contact_phone,
      email_address: '',
    }),
    'h5.shipping': JSON.stringify({
      first_name: name,
      last_name: name,
      phone: contact_phone,
      line1: place,
      line2: place,
      city,
      state: city,
      country_code: country,
      postal_code: district_code,
    }),
  };
}

export async function paymentAoMenWithCardOfMaster({
  no,
  shop,
  isWanted,
}: {
  no: string;
  shop: CurrentShop;
} & Wanted): Promise<PaymentResult> {
  const { code, data } = await fetchAllPaySign({
    no,
    tradeFrom: 'H5',
    paymentSchema: 'PF',
    trade_type: 'GOALLPAY',
    ...shopForGateway(shop),
  });
  const payUrl = data?.reqUrl;
  if (code !== 0 || !payUrl) return failed();
  if (isWanted?.() === false) return leftEarly;
  return payOnPage('ALL_PAY', openGateway(routes.allH5Pay, { payUrl }));
}

export function cardCurrency(currency: Currency): 'CNY' | 'HKD' | 'SGD' {
  const code = currencyCode(currency);
  if (code === 1) return 'CNY';
  return code === 2 ? 'HKD' : 'SGD';
}

const returnTo = (payStatus: boolean) => url(settings.cardReturnUrl, { payStatus });

/** Form that is posted to the gateway: "sale" pays, "preauth" adds a card. */
export const firstDataForm = (
  txntype: 'sale' | 'preauth',
  sign: FirstDataSign,
  hosteddataid = '',
) => ({
  txntype,
  timezone: sign.timezone,
  txndatetime: sign.transactionDateTime,
  hash_algorithm: sign.hashAlgorithm,
  hash: sign.hash,
  storename: sign.merchantAccountId,
  mode: 'payonly',
  chargetotal: sign.requestedAmount,
  currency: sign.currency,
  paymentMethod: 'v',
  responseFailURL: returnTo(false),
  responseSuccessURL: returnTo(true),
  assignToken: txntype === 'preauth',
  customerid: sign.userId,
  authenticateTransaction: FirstDataConf.authenticateTransaction,
  mobileMode: true,
  oid: sign.requestId,
  merchantTransactionId: sign.requestId,
  transactionNotificationURL: sign.transactionNotificationURL,
  hosteddataid,
});

interface CardPayment extends Wanted {
  currency: Currency;
  requestedAmount: string;
  tokenId?: string;
  /** 1 saves the card. */
  needSaveCardModal?: 0 | 1;
}

export async function paymentFristData(
  payment: CardPayment & { orderNo: string },
): Promise<PaymentResult> {
  const { currency, requestedAmount, orderNo, tokenId, needSaveCardModal = 0, isWanted } = payment;
  const { code, data } = await fetchFirstDataPaySign({
    orderNo,
    requestedAmount,
    requestedAmountCurrency: cardCurrency(currency),
    saveCardInfoFlag: needSaveCardModal,
    transactionType: 1,
  });
  if (code !== 0 || !data) return failed();
  if (isWanted?.() === false) return leftEarly;
  const form = firstDataForm('sale', data, tokenId);
  return payOnPage('FIRST_DATA', openGateway(routes.firstDataPay, { form }));
}

interface SavedCardPayment extends CardPayment {
  userId: string;
  orderId: number | string;
  maskedAccountNumber?: string;
  shopName?: string;
  shopId?: number | string;
}

export async function paymentWireCard(payment: SavedCardPayment): Promise<PaymentResult> {
  const { requestedAmount, userId, orderId, maskedAccountNumber = '' } = payment;
  const { tokenId = '', shopName = '', shopId = '', needSaveCardModal = 0 } = payment;
  const currency = cardCurrency(payment.currency);
  // No gateway takes cards for yuan.
  if (currency === 'CNY') return failed();
  const { status, code, data } = await fetchWireCardSign({
    transactionType: 'purchase',
    requestedAmount,
    requestedAmountCurrency: currency,
    orderId,
    userId,
    saveCardInfoFlag: needSaveCardModal,
    tokenId,
    maskedAccountNumber,
  });
  if (status !== 200 || code !== 0 || !data) return failed();
  if (!(await isStillWanted(payment.isWanted))) return leftEarly;
  const { env, host, merchantAccountId, notificationURL } = WireCardConf[currency];
  const charge = {
    env,
    host: data.baseUrl || host,
    merchantAccountId: data.merchantAccountId || merchantAccountId,
    requestId: data.requestId,
    signature: data.signature,
    currency,
    mantissa: times(requestedAmount, 100),
    exponent: -2,
    transactionType: platformName() === 'ios' ? 7 : 6,
    tokenId,
    maskedAccountNumber,
    notificationURL,
    needThreeD: 0 as const,
    orderId: String(orderId),
    orderDetail: `${shopName}+${shopId}`,
    requestedAmount,
  };
  const { transactionState, message } = await answerOf(() => PayManager.cardPay(charge));
  return resultOf({ isPaid: isCode(transactionState, 1), message });
}
