import type { MallItemDetail } from './mall';
import type { Amount } from './order';
import type { AlipayPrepay, WechatPrepay } from './payment';

export const SeckillProductType = { giftCard: 0, goods: 1 } as const;
export type SeckillProductType = (typeof SeckillProductType)[keyof typeof SeckillProductType];

/** The sale is on while it is `active`, no wait time is left, and some remainder time is. */
export interface SeckillActivity {
  active?: boolean;
  /** 0: gift cards; others: goods of the department store. */
  activityType?: number;
  /** Seconds until the sale begins and until it ends. */
  activityWaitTime?: number;
  activityRemainderTime?: number;
  bannerUrl?: string;
  /** Address of a PDF with the rules. */
  activityRule?: string;
  secKillProductDtoList?: SeckillProductDto[];
}

/** All amounts of flash sales are in yuan. */
export interface SeckillProductDto {
  /** For department store goods, this is the item number. */
  productId: string;
  name?: string;
  productUrl?: string;
  saleFee?: Amount;
  originalFee?: Amount;
  /** Value of a gift card beyond its price. */
  discountFee?: Amount;
  /** Maximum number of pieces per customer; 0: no limit. */
  limitCount?: number;
  saleOut?: boolean;
  label?: string;
}

export interface SeckillGiftCard {
  productId: string;
  productType: SeckillProductType;
  name: string;
  productUrl: string;
  /** Where the card can be spent, and for how long. */
  applyShop?: string;
  availablePeriod?: string;
  useNeedKnows?: string[] | string;
  skuNoInfoList?: SeckillSku[];
}

export interface SeckillSku {
  skuNo: string;
  skuId: number | string;
  /** The value of the card, its price, and the free part of the value. */
  originalFee: Amount;
  saleFee: Amount;
  discountFee?: Amount;
  saleOut?: boolean;
}

export interface SeckillProductDetail {
  shopItemDetailDTO?: SeckillGiftCard;
  mallItemDetailDTO?: MallItemDetail;
}

export interface SeckillPartInRequest {
  activityNo: string;
  productId: string;
  productType: SeckillProductType;
  quantity: number;
  /** Id in the address book of the flash sales. Gift cards need none. */
  addrNo?: string;
  totalFee: number;
  skuId: number | string;
  /** "longitude,latitude" */
  location?: string;
}

export interface SeckillPartInReply {
  /** 0 and 4: queued. 1: too many customers. 2: limit per customer reached. 3: won, to be paid. */
  isPartIn?: number | string;
  /** Identifies the customer's place in the queue. */
  secKillToken?: string;
  traceId?: string;
  skuId?: number | string;
  productType?: number | string;
  /** Seconds. */
  lintUpWaitTime?: number | string;
  activityNo?: string;
  msg?: string;
}

export interface SeckillQueueQuery {
  secKillToken: string;
  traceId: string;
  skuId: string;
  activityNo: string;
  productType: number;
}

export interface SeckillCheckReply {
  /** 2: won, to be paid. 3: already bought. Others: still waiting. */
  isCheck?: number | string;
  seckillOrderNo?: string;
}

/** Filters for the list of orders. */
export const ORDER_TYPE = { ALL: 0, LINE_UP: 1, WAIT_PAY: 2, SUCCESS: 3 } as const;
/** Status of an order. The numbers differ from those of `ORDER_TYPE`. */
export const SeckillOrderStatus = { SUCCESS: 0, WAIT_PAY: 1, FAIL: 2, LINE_UP: 3 } as const;
export type SeckillOrderStatus = (typeof SeckillOrderStatus)[keyof typeof SeckillOrderStatus];

export interface SeckillOrders {
  allCount?: number;
  waitQueueCount?: number;
  waitPayCount?: number;
  paySuccessCount?: number;
  secKillOrderVoList?: SeckillOrderVo[];
}

export interface SeckillOrderVo {
  /** Missing while the customer is in the queue. */
  seckillOrderNo?: string;
  /** Identifies the customer's place in the queue. */
  traceId: string;
  skuId: number | string;
  activityNo: string;
  productType: SeckillProductType;
  orderClientType: SeckillOrderStatus;
  /** Seconds left to pay, and left in the queue. */
  orderWaitTime?: number;
  lintUpWaitTime?: number;
  productName?: string;
  productUrl?: string;
  quantity?: number;
  originalFee?: Amount;
  saleFee?: Amount;
  discountFee?: Amount;
  /** The chosen variant of the goods. */
  description?: string;
  totalFee?: Amount;
  requestCreatedAt?: string;
}

interface WonOrder {
  /** Amount to pay, and the seconds left to pay it. */
  payment?: Amount;
  orderWaitTime?: number;
  activityNo?: string;
  /** Copied from the customer's list of orders, because the details lack it. */
  orderClientType?: SeckillOrderStatus;
}

export interface SeckillCardOrder extends WonOrder {
  items?: Pick<
    SeckillOrderVo & SeckillProductDto,
    'name' | 'productUrl' | 'originalFee' | 'saleFee' | 'discountFee'
  >[];
}

export interface SeckillMallOrder extends WonOrder {
  items?: {
    name?: string;
    productUrl?: string;
    /** The chosen variant. */
    label?: string;
    price?: Amount;
    quantity?: number;
    totalFee?: Amount;
    skuId: number | string;
  }[];
  orderAddress?: {
    consignee?: string;
    mobile?: string;
    address?: string;
    roomNumber?: string;
    deliveryFee?: Amount;
  };
  orderDate?: string;
}

export interface SeckillOrderDetail {
  giftCardOrder?: SeckillCardOrder;
  mallOrder?: SeckillMallOrder;
}

export interface SeckillPrepay {
  weChatPayUnifiedOrderDto?: WechatPrepay;
  aliPayUnifiedOrderDto?: AlipayPrepay;
}
