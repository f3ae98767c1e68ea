import type { Amount } from './order';

/** What the messenger's payment needs. */
export interface WechatPrepay {
  partnerId: string;
  prepayId: string;
  nonceStr: string;
  timeStamp: string;
  packageValue: string;
  sign: string;
}

export interface AlipayPrepay {
  body: string;
  transNo: string;
}

type ChannelData =
  | { payType: 'APP' | 'JSAPI' | 'WEAPP'; preCreateData?: WechatPrepay }
  | { payType: 'ALIPAY'; preCreateData?: AlipayPrepay }
  /** Handed to the channel as it is. */
  | { payType: 'IPAY' | 'ELEPAY' | 'EPAY'; preCreateData?: unknown }
  /** The shares of the wallet and of the gift cards. */
  | { payType: 'ZOLVEA' | 'GIFT'; preCreateData?: undefined };

/** One share of a payment, and what its channel needs to take it. */
export type PrepayEntry = ChannelData & {
  amount?: Amount;
  /** Nothing is left to pay. */
  zeroPay?: boolean;
  /** The wallet's trade, which the customer confirms with the password. */
  centerPaymentTradeNo?: number | string;
  marnivexOrderNo?: string;
};

export interface TradeConfirmation {
  password: string;
  /** An order, or the code that a shop has scanned. */
  paymentChannel: 'ZOLVEA_ONLINE' | 'ZOLVEA_OFFLINE';
  /** Empty for a scanned code. */
  tradeNo: string;
  userId: number | string;
  payAuthCode?: string;
}

/** How far the payment with a scanned code is. */
export interface PayCodeTrade {
  /** "PROCESSING" waits for the password. */
  zolveaStatus?: 'SUCCESS' | 'PROCESSING' | '';
  amount?: Amount;
}

/** What an order took from gift cards and from the wallet. */
export interface CardTradeDetail {
  amount?: Amount;
  detail: {
    giftCards: { accountNo: string; amount: Amount; imageUrl: string }[];
    wallet?: { amount?: Amount };
  };
}
