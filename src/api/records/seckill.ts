import type { MallItemDetail } from './mall';
import type { Amount } from './order';
import type { AlipayPrepay, WechatPrepay } from './payment';

export const SeckillProductType = { giftCard: 0, goods: 1 } as const;
export type SeckillProductType = (typeof SeckillProductType)[keyof typeof SeckillProductType];

/** One flash sale. It is on while `active`, with nothing left to wait and something left until its end. */
export interface SeckillActivity {
  active?: boolean;
  /** 0: gift cards; others: goods of the department store. */
  activityType?: number;
  /** Seconds until it begins and until it ends. */
  activityWaitTime?: number;
  activityRemainderTime?: number;
  bannerUrl?: string;
  /** Address of its rules, a PDF. */
  activityRule?: string;
  secKillProductDtoList?: SeckillProductDto[];
}

/** All amounts of flash sales are in yuan. */
export interface SeckillProductDto {
  /** Of goods: their item number. */
  productId: string;
  name?: string;
  productUrl?: string;
  saleFee?: Amount;
  originalFee?: Amount;
  /** What a gift card holds above its price. */
  discountFee?: Amount;
  /** Pieces for one customer; 0: as many as they like. */
  limitCount?: number;
  saleOut?: boolean;
  label?: string;
}

/** A gift card in a sale, with the values that it can have. */
export interface SeckillGiftCard {
  productId: string;
  productType: SeckillProductType;
  name: string;
  productUrl: string;
  /** Where it can be spent, and for how long. */
  applyShop?: string;
  availablePeriod?: string;
  useNeedKnows?: string[] | string;
  skuNoInfoList?: SeckillSku[];
}

export interface SeckillSku {
  skuNo: string;
  skuId: number | string;
  /** What the card holds, what it costs, and how much of it is free. */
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
  /** Of the flash sales' address book; gift cards need none. */
  addrNo?: string;
  totalFee: number;
  skuId: number | string;
  /** "longitude,latitude" */
  location?: string;
}

/** What became of it. */
export interface SeckillPartInReply {
  /** 0 and 4: there is a queue; 1: too many people; 2: they have as many as they may; 3: it is theirs, and to be paid. */
  isPartIn?: number | string;
  /** Their place in the queue. */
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
  /** 2: it is theirs, and to be paid; 3: they have bought it already; others: they wait. */
  isCheck?: number | string;
  seckillOrderNo?: string;
}

/** Which orders are listed. */
export const ORDER_TYPE = { ALL: 0, LINE_UP: 1, WAIT_PAY: 2, SUCCESS: 3 } as const;
/** How an order stands; these are other numbers. */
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
  /** None while they are in the queue. */
  seckillOrderNo?: string;
  /** Of the place in the queue. */
  traceId: string;
  skuId: number | string;
  activityNo: string;
  productType: SeckillProductType;
  orderClientType: SeckillOrderStatus;
  /** Seconds that are left to pay, and in the queue. */
  orderWaitTime?: number;
  lintUpWaitTime?: number;
  productName?: string;
  productUrl?: string;
  quantity?: number;
  originalFee?: Amount;
  saleFee?: Amount;
  discountFee?: Amount;
  /** Which variant of the goods. */
  description?: string;
  totalFee?: Amount;
  requestCreatedAt?: string;
}

interface WonOrder {
  /** Amount to pay, and the seconds that are left for it. */
  payment?: Amount;
  orderWaitTime?: number;
  activityNo?: string;
  /** As the customer's list of orders has it; the order by itself doesn't say. */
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
    /** Which variant. */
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

/** What each channel needs to take the money for an order. */
export interface SeckillPrepay {
  weChatPayUnifiedOrderDto?: WechatPrepay;
  aliPayUnifiedOrderDto?: AlipayPrepay;
}
