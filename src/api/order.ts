import { AppConfig } from '../config/appConfig';
import { platformName } from '../config/platformName';
import { httpPost } from './client';
import type { PrepayEntry } from './records';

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
  /** 1 from the app; other hosts of the pages leave it out. */
  is_app?: number;
  selectWallet?: boolean;
  hasWallet?: boolean;
  paymentSchema?: string;
  resource?: string;
}

/** Asks for what the payment channel needs. The messenger's payment has another name in the app. */
export function postOrderpayment(request: PrepayRequest) {
  const { orderNo, trade_type, is_app, selectWallet, hasWallet, resource } = request;
  const elepay = !!is_app && trade_type === 'ELEPAY';
  const paymentSchema = elepay ? request.paymentSchema : '';
  return httpPost<PrepayEntry[]>('/api/service-order/vip/combination/prepay', {
    order_no: orderNo,
    trade_type: trade_type === 'WECHAT' ? (is_app ? 'APP' : 'JSAPI') : trade_type,
    selectWallet,
    hasWallet,
    paymentSchema,
    resource: elepay ? platformName() : resource,
    ...(is_app && { is_app }),
    ...(paymentSchema === 'wechatpay' && { frontUrl: AppConfig.routes.code }),
  });
}
