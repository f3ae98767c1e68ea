import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import {
  type ApiResponse,
  apiPath,
  atTill,
  httpDel,
  httpGet,
  httpPost,
  readAs,
  renewable,
} from './client';
import {
  type AllPaySignQuery,
  allPaySignIn,
  type CardSignRequest,
  cardSignIn,
  type FirstDataSignRequest,
  firstDataSignIn,
  savedCardsIn,
} from './records/card';
import { payCodeTradeIn, prepayIn, type TradeConfirmation, tradeDetailIn } from './records/payment';

const service = '/api/service-order';
const order = `${service}/vip/order`;
const wireCard = `${service}/payment/creditcard`;
const firstData = `${service}/vip/creditcard/firstdata`;

export const fetchWireCardSign = (body: CardSignRequest) =>
  httpPost(`${wireCard}/signature`, body).then(readAs(cardSignIn));
export const fetchCreditCards = (owner: { userId: number | string; currency: string }) =>
  httpGet(apiPath(`${wireCard}/card/:userId/:currency`, owner)).then(readAs(savedCardsIn));
export const deleteCreditCard = (card: { cardId: string }) =>
  httpDel(apiPath(`${wireCard}/card/:cardId`, card));

export const fetchFirstDataPaySign = (body: FirstDataSignRequest) =>
  httpPost(`${firstData}/signature`, body).then(readAs(firstDataSignIn));
export const getFirstDataCardList = (currency: string) =>
  httpGet(apiPath(`${firstData}/card/:currency`, { currency })).then(readAs(savedCardsIn));
export const deleteFirstDataCard = (cardId: string) =>
  httpDel(apiPath(`${firstData}/card/:cardId`, { cardId }));

/** The response has its data in `result`. */
export const fetchAllPaySign = (query: AllPaySignQuery) =>
  httpGet(`${order}/payment`, query).then((answer: ApiResponse & { result?: unknown }) =>
    readAs(allPaySignIn)({ ...answer, data: answer.result }),
  );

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
  const body = {
    order_no: orderNo,
    trade_type: trade_type === 'WECHAT' ? (is_app ? 'APP' : 'JSAPI') : trade_type,
    selectWallet,
    hasWallet,
    paymentSchema,
    resource: elepay ? platformName() : resource,
    ...(is_app && { is_app }),
    ...(paymentSchema === 'wechatpay' && { frontUrl: routes.code }),
  };
  return httpPost(`${service}/vip/combination/prepay`, body, false, renewable).then(
    readAs(prepayIn),
  );
}

/** Requests the payment of what is still unpaid of an order. */
export const postAgainOrderPayment = (orderNo: string) =>
  httpGet(`${service}/vip/combination/second/prepay`, { orderNo }, false, renewable).then(
    readAs(prepayIn),
  );
export const postTradeConfirm = (trade: TradeConfirmation) =>
  httpPost(`${service}/vip/zolvea/trade/confirm`, trade);
export const postCheckTradeStatus = (trade: { payAuthCode: string }) =>
  httpGet(`${service}/vip/zolvea/trade/polling`, trade, false, atTill).then(readAs(payCodeTradeIn));
/** `no` is the order number. */
export const orderTradeQuery = (trade: { no: string }) =>
  httpGet(`${order}/trade/details`, trade).then(readAs(tradeDetailIn));
/** Code 0: paid. */
export const getIsOrderPay = (orderId: number | string) => httpGet(`${order}/isPay`, { orderId });
export const fetchIPayNotifyUrl = (id: number | string = 0) =>
  httpGet(apiPath('/api/ipay/notifyUrl/:id', { id }));
