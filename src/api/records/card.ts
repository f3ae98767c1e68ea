/** A card that the customer saved with the card channel of the shop's region. */
export interface SavedCard {
  cardId: string;
  maskedAccountNumber: string;
  /** The brand, where the channel knows it. */
  cardType?: string;
  /** What the channel pays with. */
  tokenId: string;
}

/** With `orderId` it pays an order, else it adds a card by taking one unit of the currency. */
export interface CardSignRequest {
  transactionType: 'purchase' | 'authorization';
  requestedAmount: string;
  /** "HKD", "SGD" or "CNY". */
  requestedAmountCurrency: string;
  userId: number | string;
  /** 1: the card is kept. */
  saveCardInfoFlag: 0 | 1;
  orderId?: number | string;
  tokenId?: string;
  maskedAccountNumber?: string;
}

export interface CardSign {
  signature: string;
  requestId: string;
  /** Where the app's configuration is out of date. */
  merchantAccountId?: string;
  baseUrl?: string;
}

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
  userId: number | string;
  requestId: string;
}

/** "APP" pays through an SDK, "H5" on a page of the gateway, which also wants to know the shop. */
export interface AllPaySignQuery {
  no: string;
  tradeFrom: 'APP' | 'H5';
  paymentSchema: 'UP' | 'PF';
  trade_type: 'GOALLPAY';
  'h5.showShipAddr'?: '1';
  'h5.email'?: '';
  /** JSON. */
  'h5.shipAddr'?: string;
  'h5.shipping'?: string;
}

export interface AllPaySign {
  tn?: string;
  reqUrl?: string;
}
