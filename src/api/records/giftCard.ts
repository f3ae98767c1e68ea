import { inAnyCase, listFrom, number, orEmpty, type Readings, recordOf, text } from '#/utils/shape';
import { detailFrom } from './detail';
import { pageFrom } from './page';

// On sale

/** Gift cards on sale, by theme. */
export interface GiftCardMenu {
  category_list: GiftCardTheme[];
  /** Id of the shop with which gift cards are ordered. */
  shop_id: number;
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
  description: string;
  /** Title of the link that the friend gets. */
  label: string;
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

const skuIn = recordOf<GiftCardSku>(
  { id: 0, no: '', price: '', card_amount: '', card_discount_amount: '', left_stock: 0 },
  'id',
  'price',
);
export const soldCard: Readings<GiftCardProduct> = {
  id: 0,
  no: '',
  name: '',
  image_url: '',
  description: '',
  label: '',
  category_id: number,
  sku_list: [skuIn],
};
export const soldCardIn = recordOf<GiftCardProduct>(soldCard, 'id');
const themeIn = recordOf<GiftCardTheme>({ id: 0, name: '', product_list: [soldCardIn] }, 'id');
export const giftCardMenuIn = recordOf<GiftCardMenu>(
  { shop_id: 0, category_list: listFrom(themeIn) },
  'category_list',
);

// The customer's cards

/** Gift card in the lists and details from which it can be given away. */
export interface GivableGiftCard {
  cardNo: string;
  cardName: string;
  cardAmount?: string;
  /** Responses have the picture in one of these two fields. */
  cardImage?: string;
  imagePath?: string;
  description?: string;
  label?: string;
}

const givable = {
  cardNo: '',
  cardName: '',
  cardAmount: text,
  cardImage: text,
  imagePath: text,
  description: '',
  label: '',
};

export interface MyGiftCard extends GivableGiftCard {
  cardImage: string;
  remainingAmount?: string;
  /** Whether the card is new. */
  newTab: boolean;
  /** 2: offered to a friend who can accept it. */
  state: number;
  /** Whether the card can be given away. */
  giftButton: boolean;
}

interface MyGiftCardsResult {
  /** Cards that aren't activated yet: one page of them, and their total number. */
  inActivePrepaidCardVoPrepaidCardPage: { records: MyGiftCard[]; total?: number };
  usedPrepaidCardVos: MyGiftCard[];
  usedUpPrepaidCardVos: MyGiftCard[];
  /** Whether any card that isn't activated yet is new. */
  inActiveTab: boolean;
}

const myCardIn = recordOf<MyGiftCard>(
  {
    ...givable,
    cardImage: '',
    remainingAmount: text,
    newTab: false,
    state: 0,
    giftButton: false,
  },
  'cardNo',
);
export const myGiftCardsIn = recordOf<MyGiftCardsResult>({
  inActivePrepaidCardVoPrepaidCardPage: { records: [myCardIn], total: number },
  usedPrepaidCardVos: [myCardIn],
  usedUpPrepaidCardVos: [myCardIn],
  inActiveTab: false,
});

/** A gift card that the customer has bought, even if it was given away since. */
export interface GiftCardPurchaseRecord extends GivableGiftCard {
  tradeAmount?: string;
  imagePath: string;
  finishTime: string;
  /** "0" new, "1" activated, "2" being given, "3" given, "4" expired, "5" and "6" cancelled. */
  state: string;
}

const purchase = { ...givable, tradeAmount: text, imagePath: '', finishTime: '' };
export const purchasesIn = pageFrom(
  recordOf<GiftCardPurchaseRecord>({ ...purchase, state: (sent) => text(sent) || '0' }, 'cardNo'),
);

export interface GiftCardPurchaseDetail extends GivableGiftCard {
  /** Empty if the order isn't paid, or its card doesn't exist yet. */
  cardNo: string;
  /** State of the purchase, not of the card: 1 finished, 4 refunding, 5 refunded. */
  state: number;
  outTradeNo: string;
  finishTime: string;
  tradeAmount?: string;
  imagePath: string;
  /** Begins with "YYYY-MM-DD". */
  expiredTime: string;
  /** -1: there is no invoice yet. */
  invoiceStatus?: number;
  /** Whether the purchase can be invoiced. */
  alipayInvoiceButton: boolean;
}

export const purchaseIn = orEmpty(
  recordOf<GiftCardPurchaseDetail>({
    ...purchase,
    state: 0,
    outTradeNo: '',
    expiredTime: '',
    invoiceStatus: number,
    alipayInvoiceButton: false,
  }),
);

export interface GiftCardBalanceRecord {
  transCode: string;
  amountSign: string;
  amount: string;
  /** Order number. */
  bizRefNo?: string;
  shopName?: string;
  tradeTime: string;
}

export interface GiftCardAccount {
  cardNo: string;
  balance: string;
  validDate: string;
  /** Undefined if they can't be read. */
  records?: GiftCardBalanceRecord[];
}

interface GiftCardBalanceRecordsResult {
  pages?: number;
  data: GiftCardAccount;
}

const balanceRecordIn = recordOf<GiftCardBalanceRecord>(
  { transCode: '', amountSign: '', amount: '', bizRefNo: '', shopName: '', tradeTime: '' },
  'transCode',
);
const accountIn = recordOf<GiftCardAccount>({
  cardNo: '',
  balance: '0.00',
  validDate: '',
  records: listFrom(balanceRecordIn),
});
export const balanceRecordsIn = recordOf<GiftCardBalanceRecordsResult>(
  { pages: number, data: accountIn },
  'data',
);

/** A printed card that was added to the customer's account. */
export interface GiftCardExchangeReply {
  cardName: string;
  /** In yuan, with decimals. */
  cardAmount?: string;
  imagePath: string;
}

export const addedCardIn = inAnyCase(
  recordOf<GiftCardExchangeReply>({ cardName: '', cardAmount: text, imagePath: '' }),
);

// Gifts between friends

interface GiftRecord {
  id: string;
  state: number;
  cardName: string;
  cardAmount?: string;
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

const gift = { id: '', state: 0, cardName: '', cardAmount: text, imagePath: '' };
export const receivedGiftsIn = pageFrom(
  recordOf<ReceivedGiftRecord>({ ...gift, senderName: '', senderIcon: '', receiveTime: '' }, 'id'),
);
export const sentGiftsIn = pageFrom(
  recordOf<SentGiftRecord>({ ...gift, receiverName: '', receiverIcon: '', sendTime: '' }, 'id'),
);

/** `state` has the same values as in `ReceivedGiftRecord`. */
export interface ReceivedGiftDetail extends GivableGiftCard {
  state: number;
  imagePath: string;
  receiveTime: string;
  /** Last day to activate the card. `balanceValidPeriod` is the last day to spend its balance. */
  activeValidPeriod: string;
  balance?: string;
  balanceValidPeriod: string;
  /** Whether the card can be passed on. */
  giftButton: boolean;
  senderIcon: string;
  senderName: string;
  remark: string;
}

export const receivedGiftIn = detailFrom(
  recordOf<ReceivedGiftDetail>({
    ...givable,
    state: 0,
    imagePath: '',
    receiveTime: '',
    activeValidPeriod: '',
    balance: text,
    balanceValidPeriod: '',
    giftButton: false,
    senderName: '',
    senderIcon: '',
    remark: '',
  }),
);

export interface SentGiftDetail extends GivableGiftCard {
  state: number;
  imagePath: string;
  sendTime: string;
  receiverName?: string;
  receiverIcon?: string;
}

export const sentGiftIn = detailFrom(
  recordOf<SentGiftDetail>({
    ...givable,
    state: 0,
    imagePath: '',
    sendTime: '',
    receiverName: '',
    receiverIcon: '',
  }),
);

/** Anyone who has the `tradeNo` of a gift can take the card. */
export interface SenderCodeResult {
  tradeNo: string;
  linkImgUrl: string;
}

export const senderCodeIn = recordOf<SenderCodeResult>({ tradeNo: '', linkImgUrl: '' }, 'tradeNo');

export const GiftLinkStatus = { AVAILABLE: 0, SENDE_OUT: 1, CANCELLED: 2, EXPIRED: 3 } as const;
/** Error code for an unknown gift. */
export const unknownGift = 404001;

export interface GiftLinkDetail {
  cardNo: string;
  cardName: string;
  /** "100.0" */
  cardAmount?: string;
  cardPic: string;
  cardStatus: number;
  isSender: boolean;
  isReceiver: boolean;
  label: string;
  remark: string;
  senderName: string;
  senderIcon: string;
  receiverName: string;
  receiverIcon: string;
  /** Whether the amount is shown before the gift is accepted. */
  showTab: boolean;
}

export const giftLinkIn = recordOf<GiftLinkDetail>({
  cardNo: '',
  cardName: '',
  cardAmount: text,
  cardPic: '',
  cardStatus: 0,
  isSender: false,
  isReceiver: false,
  label: '',
  remark: '',
  senderName: '',
  senderIcon: '',
  receiverName: '',
  receiverIcon: '',
  showTab: false,
});

export interface ReceiveGiftResult {
  cardName: string;
  cardAmount?: string;
  cardPic: string;
  /** Whether the card can be used immediately. */
  active: boolean;
}

export const takenCardIn = recordOf<ReceiveGiftResult>({
  cardName: '',
  cardAmount: text,
  cardPic: '',
  active: true,
});
