import { asIs, flag, listOf, number, orEmpty, recordOf, type Shape, text } from '#/utils/shape';
import { type Amount, amount } from './order';

export interface WechatPrepay {
  partnerId: string;
  prepayId: string;
  nonceStr: string;
  timeStamp: string;
  packageValue: string;
  sign: string;
}

export const wechatPrepayIn = recordOf<WechatPrepay>(
  { partnerId: '', prepayId: '', nonceStr: '', timeStamp: '', packageValue: '', sign: '' },
  'prepayId',
);

export interface AlipayPrepay {
  body: string;
  transNo: string;
}

type ChannelData =
  | { payType: 'APP' | 'JSAPI' | 'WEAPP'; preCreateData?: WechatPrepay }
  | { payType: 'ALIPAY'; preCreateData?: AlipayPrepay }
  /** Passed to the channel unchanged. */
  | { payType: 'IPAY' | 'ELEPAY' | 'EPAY'; preCreateData?: unknown }
  /** Amounts paid by the wallet and by gift cards. */
  | { payType: 'ZOLVEA' | 'GIFT'; preCreateData?: undefined }
  /** The only channel of a purchase may have no name. */
  | { payType?: undefined; preCreateData?: unknown };

/** One part of a payment, with the data that its channel needs. */
export type PrepayEntry = ChannelData & {
  amount?: Amount;
  /** Whether nothing is left to pay. */
  zeroPay?: boolean;
  /** Number of the wallet payment, which the customer confirms with the password. */
  centerPaymentTradeNo?: number | string;
  marnivexOrderNo?: string;
};

const entriesIn = listOf(
  recordOf<PrepayEntry>({
    payType: text as Shape<never>,
    preCreateData: asIs,
    amount: number,
    zeroPay: flag,
    centerPaymentTradeNo: text,
    marnivexOrderNo: text,
  }),
);

/** Rejects a list with an unusable entry, because the others alone could look like all is paid. */
export const prepayIn: Shape<PrepayEntry[]> = (sent) => {
  const entries = entriesIn(sent);
  return entries?.length === (sent as unknown[] | undefined)?.length ? entries : undefined;
};

export interface TradeConfirmation {
  password: string;
  /** Payment of an order in the app, or by a code that a shop has scanned. */
  paymentChannel: 'ZOLVEA_ONLINE' | 'ZOLVEA_OFFLINE';
  /** Empty for a scanned code. */
  tradeNo: string;
  userId: number | string;
  payAuthCode?: string;
}

interface PayCodeTrade {
  /** "PROCESSING" waits for the password. */
  zolveaStatus: 'SUCCESS' | 'PROCESSING' | '';
  amount: number;
}

/** There is none until a shop has scanned the code. */
export const payCodeTradeIn = orEmpty(recordOf<PayCodeTrade>({ zolveaStatus: '', amount: 0 }));

/** Amounts that an order took from gift cards and from the wallet. */
export interface CardTradeDetail {
  amount?: Amount;
  detail: {
    giftCards: { accountNo: string; amount?: Amount; imageUrl: string }[];
    wallet?: { amount?: Amount };
  };
}

type CardShare = CardTradeDetail['detail']['giftCards'][number];

export const tradeDetailIn = recordOf<CardTradeDetail>(
  {
    amount,
    detail: {
      giftCards: [recordOf<CardShare>({ accountNo: '', amount: text, imageUrl: '' }, 'accountNo')],
      wallet: { amount: text },
    },
  },
  'detail',
);
