import type { Amount } from './order';

/** Gift cards on sale, by theme. */
export interface GiftCardMenu {
  category_list?: GiftCardTheme[];
  /** Id of the shop with which gift cards are ordered. */
  shop_id?: number;
}

export interface GiftCardTheme {
  id: number;
  name: string;
  product_list: GiftCardProduct[];
}

export interface GiftCardProduct {
  id: number;
  no: string;
  name: string;
  image_url: string;
  /** Values that the card can have. */
  sku_list: GiftCardSku[];
  /** Default message to the friend who gets the card. */
  description?: string;
  /** Title of the link that the friend gets. */
  label?: string;
  /** Id of the theme. */
  category_id?: number;
}

export interface GiftCardSku {
  id: number;
  no: string;
  /** What the customer pays, the value of the card, and the free part of that value. */
  price: string;
  card_amount: string;
  card_discount_amount: string;
  /** 0 or less: sold out. */
  left_stock: number;
}

/** Gift card in the lists and details from which it can be given away. */
export interface GivableGiftCard {
  cardNo: string;
  cardName: string;
  cardAmount: Amount;
  /** Responses have the picture in one of these two fields. */
  cardImage?: string;
  imagePath?: string;
  description?: string;
  label?: string;
}

export interface MyGiftCard extends GivableGiftCard {
  cardImage: string;
  remainingAmount: string;
  /** Whether the card is new. */
  newTab?: boolean;
  /** 2: offered to a friend who can accept it. */
  state?: number;
  /** Whether the card can be given away. */
  giftButton?: boolean;
}

export interface MyGiftCardsResult {
  /** Cards that aren't activated yet: one page of them, and their total number. */
  inActivePrepaidCardVoPrepaidCardPage?: { records?: MyGiftCard[]; total?: number };
  usedPrepaidCardVos?: MyGiftCard[];
  usedUpPrepaidCardVos?: MyGiftCard[];
  /** Whether any card that isn't activated yet is new. */
  inActiveTab?: boolean;
}

/** A gift card that the customer has bought, even if it was given away since. */
export interface GiftCardPurchaseRecord extends GivableGiftCard {
  tradeAmount: Amount;
  imagePath: string;
  finishTime: string;
  /** "0" new, "1" activated, "2" being given, "3" given, "4" expired, "5" and "6" cancelled. */
  state: string | number;
}

export interface GiftCardPurchaseDetail extends GivableGiftCard {
  /** State of the purchase, not of the card: 1 finished, 4 refunding, 5 refunded. */
  state: number;
  outTradeNo: string;
  finishTime: string;
  tradeAmount: Amount;
  imagePath: string;
  /** Begins with "YYYY-MM-DD". */
  expiredTime?: string;
  /** -1: there is no invoice yet. */
  invoiceStatus?: number;
  /** Whether the purchase can be invoiced. */
  alipayInvoiceButton?: boolean;
}

export interface GiftCardBalanceRecord {
  transCode: string;
  amountSign: string;
  amount: string;
  /** Order number. */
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

/** `state`: 0 not activated, 1 activated, 2 expired, 3 invalid, 4 being passed on, 5 passed on. */
export interface ReceivedGiftRecord extends GiftRecord {
  senderName: string;
  senderIcon: string;
  receiveTime: string;
}

/** `state`: 0 waiting for the friend, 1 accepted. */
export interface SentGiftRecord extends GiftRecord {
  receiverName?: string;
  receiverIcon?: string;
  sendTime: string;
}

/** `state` has the same values as in `ReceivedGiftRecord`. */
export interface ReceivedGiftDetail extends GivableGiftCard {
  state: number;
  imagePath: string;
  receiveTime: string;
  /** Last day to activate the card. `balanceValidPeriod` is the last day to spend its balance. */
  activeValidPeriod?: string;
  balance?: Amount;
  balanceValidPeriod?: string;
  /** Whether the card can be passed on. */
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

/** Anyone who has the `tradeNo` of a gift can take the card. */
export interface SenderCodeResult {
  tradeNo: string;
  linkImgUrl?: string;
}

export const GiftLinkStatus = { AVAILABLE: 0, SENDE_OUT: 1, CANCELLED: 2, EXPIRED: 3 } as const;
/** Error code for an unknown gift. */
export const unknownGift = 404001;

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
  /** Whether the amount is shown before the gift is accepted. */
  showTab?: boolean;
}

export interface ReceiveGiftResult {
  cardName?: string;
  cardAmount?: Amount;
  cardPic?: string;
  /** Whether the card can be used immediately. */
  active: boolean;
}

/** A printed card that was added to the customer's account. */
export interface GiftCardExchangeReply {
  cardName: string;
  /** In yuan, with decimals. */
  cardAmount: number | string;
  imagePath: string;
}
