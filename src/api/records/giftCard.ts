import type { Amount } from './order';

/** What the shop of gift cards sells, by theme. */
export interface GiftCardMenu {
  category_list?: GiftCardTheme[];
  /** With which cards are ordered. */
  shop_id?: number;
}

export interface GiftCardTheme {
  id: number;
  name: string;
  product_list: GiftCardProduct[];
}

/** A design of gift card on sale. */
export interface GiftCardProduct {
  id: number;
  no: string;
  name: string;
  image_url: string;
  /** What it can hold. */
  sku_list: GiftCardSku[];
  /** What is written to a friend who writes nothing themselves. */
  description?: string;
  /** Title of the link that the friend gets. */
  label?: string;
  /** Its theme. */
  category_id?: number;
}

export interface GiftCardSku {
  id: number;
  no: string;
  /** What the customer pays, what the card then holds, and how much of it is free. */
  price: string;
  card_amount: string;
  card_discount_amount: string;
  /** 0 or less: sold out. */
  left_stock: number;
}

/** A card of the customer's, as the lists and details that can give it away have it. */
export interface GivableGiftCard {
  cardNo: string;
  cardName: string;
  cardAmount: Amount;
  /** The picture, under either name. */
  cardImage?: string;
  imagePath?: string;
  description?: string;
  label?: string;
}

/** A card in the customer's hands. */
export interface MyGiftCard extends GivableGiftCard {
  cardImage: string;
  /** What is left on it. */
  remainingAmount: string;
  /** It has come lately. */
  newTab?: boolean;
  /** 2: a friend can take it. */
  state?: number;
  /** It can be given away. */
  giftButton?: boolean;
}

export interface MyGiftCardsResult {
  /** Not activated yet: one page of them, and how many there are. */
  inActivePrepaidCardVoPrepaidCardPage?: { records?: MyGiftCard[]; total?: number };
  usedPrepaidCardVos?: MyGiftCard[];
  usedUpPrepaidCardVos?: MyGiftCard[];
  /** Among those that aren't activated there is a new one. */
  inActiveTab?: boolean;
}

/** A card that the customer has bought, whoever has it now. */
export interface GiftCardPurchaseRecord extends GivableGiftCard {
  tradeAmount: Amount;
  imagePath: string;
  finishTime: string;
  /** "0" not activated, "1" activated, "2" being given, "3" given, "4" expired, "5" and "6" cancelled. */
  state: string | number;
}

export interface GiftCardPurchaseDetail extends GivableGiftCard {
  /** Of the purchase, not of the card: 1 finished, 4 refunding, 5 refunded. */
  state: number;
  outTradeNo: string;
  finishTime: string;
  tradeAmount: Amount;
  imagePath: string;
  /** Begins with "YYYY-MM-DD". */
  expiredTime?: string;
  /** -1: there is no invoice yet. */
  invoiceStatus?: number;
  /** It can be invoiced. */
  alipayInvoiceButton?: boolean;
}

/** Money that came to a card or left it. */
export interface GiftCardBalanceRecord {
  transCode: string;
  amountSign: string;
  amount: string;
  /** Of an order. */
  bizRefNo?: string;
  shopName?: string;
  tradeTime: string;
}

export interface GiftCardBalanceRecordsResult {
  pages?: number;
  data?: {
    cardNo?: string;
    balance?: string;
    validDate?: string;
    records?: GiftCardBalanceRecord[];
  };
}

interface GiftRecord {
  id: string;
  state: number;
  cardName: string;
  cardAmount: Amount;
  imagePath: string;
}

/** 0 not activated, 1 activated, 2 expired, 3 no longer valid, 4 being given on, 5 given on. */
export interface ReceivedGiftRecord extends GiftRecord {
  senderName: string;
  senderIcon: string;
  receiveTime: string;
}

/** 0 waiting for the friend, 1 taken. */
export interface SentGiftRecord extends GiftRecord {
  receiverName?: string;
  receiverIcon?: string;
  sendTime: string;
}

/** `state` as in the list. */
export interface ReceivedGiftDetail extends GivableGiftCard {
  state: number;
  imagePath: string;
  receiveTime: string;
  /** Until when it can be activated, and until when its money can be spent. */
  activeValidPeriod?: string;
  balance?: Amount;
  balanceValidPeriod?: string;
  /** It can be given on. */
  giftButton?: boolean;
  senderIcon: string;
  senderName: string;
  remark?: string;
}

export interface SentGiftDetail extends GivableGiftCard {
  state: number;
  imagePath: string;
  sendTime: string;
  receiverName?: string;
  receiverIcon?: string;
}

/** What opens a gift: whoever has the number can take the card. */
export interface SenderCodeResult {
  tradeNo: string;
  linkImgUrl?: string;
}

export const GiftLinkStatus = { AVAILABLE: 0, SENDE_OUT: 1, CANCELLED: 2, EXPIRED: 3 } as const;

/** A gift as whoever opens its link sees it. */
export interface GiftLinkDetail {
  cardNo: string;
  cardName: string;
  /** "100.0" */
  cardAmount: string;
  cardPic: string;
  cardStatus?: number;
  isSender?: boolean;
  isReceiver?: boolean;
  label?: string;
  remark?: string;
  senderId?: number;
  senderName: string;
  senderIcon: string;
  receiverId?: string;
  receiverName?: string | null;
  receiverIcon?: string | null;
  receiveTime?: string | null;
  /** The amount is no secret. */
  showTab?: boolean;
}

export interface ReceiveGiftResult {
  cardName?: string;
  cardAmount?: Amount;
  cardPic?: string;
  /** It can be paid with at once. */
  active: boolean;
}

/** A printed card that has become the customer's. */
export interface GiftCardExchangeReply {
  cardName: string;
  /** In yuan, with decimals. */
  cardAmount: number | string;
  imagePath: string;
}
