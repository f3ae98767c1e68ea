import { listFrom, recordOf, text } from '#/utils/shape';

/** Credit card saved with the payment provider of the shop's region. */
export interface SavedCard {
  cardId: string;
  maskedAccountNumber: string;
  /** Card brand; empty if the provider doesn't know it. */
  cardType: string;
  /** The provider charges the card by this id. */
  tokenId: string;
}

export const savedCardsIn = listFrom(
  recordOf<SavedCard>({ cardId: '', maskedAccountNumber: '', cardType: '', tokenId: '' }, 'cardId'),
);

/** Pays the order `orderId`, or adds a card by charging it one unit of the currency. */
export interface CardSignRequest {
  transactionType: 'purchase' | 'authorization';
  requestedAmount: string;
  /** "HKD", "SGD" or "CNY". */
  requestedAmountCurrency: string;
  userId: number | string;
  /** 1: the card is saved. */
  saveCardInfoFlag: 0 | 1;
  orderId?: number | string;
  tokenId?: string;
  maskedAccountNumber?: string;
}

interface CardSign {
  signature: string;
  requestId: string;
  /** `merchantAccountId` and `baseUrl` replace the app's configuration if it is out of date. */
  merchantAccountId?: string;
  baseUrl?: string;
}

export const cardSignIn = recordOf<CardSign>(
  { signature: '', requestId: '', merchantAccountId: text, baseUrl: text },
  'signature',
);

export interface FirstDataSignRequest {
  requestedAmount: string;
  requestedAmountCurrency: string;
  saveCardInfoFlag: 0 | 1;
  /** 1 pays an order, 2 adds a card. */
  transactionType: 1 | 2;
  orderNo?: string;
}

export interface FirstDataSign {
  timezone: string;
  transactionDateTime: string;
  hashAlgorithm: string;
  hash: string;
  merchantAccountId: string;
  requestedAmount: string;
  currency: string;
  transactionNotificationURL: string;
  userId: string;
  requestId: string;
}

export const firstDataSignIn = recordOf<FirstDataSign>(
  {
    timezone: '',
    transactionDateTime: '',
    hashAlgorithm: '',
    hash: '',
    merchantAccountId: '',
    requestedAmount: '',
    currency: '',
    transactionNotificationURL: '',
    userId: '',
    requestId: '',
  },
  'hash',
);

/** "APP" pays through an SDK, "H5" on a web page that needs the `h5` fields. */
export interface AllPaySignQuery {
  no: string;
  tradeFrom: 'APP' | 'H5';
  paymentSchema: 'UP' | 'PF';
  trade_type: 'GOALLPAY';
  'h5.showShipAddr'?: '1';
  'h5.email'?: '';
  /** JSON text. */
  'h5.shipAddr'?: string;
  'h5.shipping'?: string;
}

export interface AllPaySign {
  tn?: string;
  reqUrl?: string;
}

export const allPaySignIn = recordOf<AllPaySign>({ tn: text, reqUrl: text });
