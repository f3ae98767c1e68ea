import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { listFrom, recordOf } from '#/utils/shape';
import { type ApiResponse, acting, apiPath, httpDel, httpGet, httpPost, readAs } from './client';
import type {
  AllPaySign,
  AllPaySignQuery,
  CardSign,
  CardSignRequest,
  FirstDataSign,
  FirstDataSignRequest,
  SavedCard,
} from './records/card';
import type {
  CardTradeDetail,
  PayCodeTrade,
  PrepayEntry,
  TradeConfirmation,
} from './records/payment';

const service = '/api/service-order';
const order = `${service}/vip/order`;
const wireCard = `${service}/payment/creditcard`;
const firstData = `${service}/vip/creditcard/firstdata`;

const cardsIn = readAs(
  listFrom(
    recordOf<SavedCard>(
      { cardId: '', maskedAccountNumber: '', cardType: '', tokenId: '' },
      'cardId',
    ),
  ),
);

export const fetchWireCardSign = (body: CardSignRequest) =>
  httpPost<CardSign>(`${wireCard}/signature`, body);
export const fetchCreditCards = (owner: { userId: number | string; currency: string }) =>
  httpGet(apiPath(`${wireCard}/card/:userId/:currency`, owner)).then(cardsIn);
export const deleteCreditCard = (card: { cardId: string }) =>
  httpDel(apiPath(`${wireCard}/card/:cardId`, card));

export const fetchFirstDataPaySign = (body: FirstDataSignRequest) =>
  httpPost<FirstDataSign>(`${firstData}/signature`, body);
export const getFirstDataCardList = (currency: string) =>
  httpGet(apiPath(`${firstData}/card/:currency`, { currency })).then(cardsIn);
export const deleteFirstDataCard = (cardId: string) =>
  httpDel(apiPath(`${firstData}/card/:cardId`, { cardId }));

/** The response has its data in `result`. */
export const fetchAllPaySign = (query: AllPaySignQuery) =>
  httpGet(`${service}/vip/order/payment`, query) as Promise<ApiResponse & { result?: AllPaySign }>;

/** A number in records, a text in page addresses. */
type Id = number | string;

export type TradeType =
  | 'WECHAT'
  | 'APP'
  | 'ALIPAY'
  | 'IPAY'
  | 'IPAY_APP_ALIPAY'
  | 'IPAY_APP_WECHAT'
  | 'CENTER'
  | 'ELEPAY';

export interface PrepayRequest {
  orderNo: string;
  trade_type?: TradeType;
  /** 1 in the app, missing in mini-programs. */
  is_app?: number;
  selectWallet?: boolean;
  hasWallet?: boolean;
  paymentSchema?: string;
  resource?: string;
}

/** Requests the data that the payment channel needs. WECHAT is sent as APP or JSAPI. */
export function postOrderpayment(request: PrepayRequest) {
  const { orderNo, trade_type, is_app, selectWallet, hasWallet, resource } = request;
  const elepay = !!is_app && trade_type === 'ELEPAY';
  const paymentSchema = elepay ? request.paymentSchema : '';
  return httpPost<PrepayEntry[]>(`${service}/vip/combination/prepay`, {
    order_no: orderNo,
    trade_type: trade_type === 'WECHAT' ? (is_app ? 'APP' : 'JSAPI') : trade_type,
    selectWallet,
    hasWallet,
    paymentSchema,
    resource: elepay ? platformName() : resource,
    ...(is_app && { is_app }),
    ...(paymentSchema === 'wechatpay' && { frontUrl: routes.code }),
  });
}

/** Requests the payment of what is still unpaid of an order. */
export const postAgainOrderPayment = (orderNo: string) =>
  httpGet<PrepayEntry[]>(`${service}/vip/combination/second/prepay`, { orderNo }, false, acting);
export const postTradeConfirm = (trade: TradeConfirmation) =>
  httpPost(`${service}/vip/zolvea/trade/confirm`, trade);
export const postCheckTradeStatus = (trade: { payAuthCode: string }) =>
  httpGet<PayCodeTrade>(`${service}/vip/zolvea/trade/polling`, trade);
/** `no` is the order number. */
export const orderTradeQuery = (trade: { no: string }) =>
  httpGet<CardTradeDetail>(`${order}/trade/details`, trade);
/** Code 0: paid. */
export const getIsOrderPay = (orderId: Id) => httpGet(`${order}/isPay`, { orderId });
export const fetchIPayNotifyUrl = (id: Id = 0) =>
  httpGet(apiPath('/api/ipay/notifyUrl/:id', { id }));
