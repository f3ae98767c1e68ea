import { listFrom, listOf, number, orEmpty, recordOf, type Shape, text } from '#/utils/shape';
import { itemDetailIn, type MallItemDetail } from './mall';
import { type Amount, amount } from './order';
import { type AlipayPrepay, type WechatPrepay, wechatPrepayIn } from './payment';

export const SeckillProductType = { giftCard: 0, goods: 1 } as const;
export type SeckillProductType = (typeof SeckillProductType)[keyof typeof SeckillProductType];

/** The sale is on while it is `active`, no wait time is left, and some remainder time is. */
export interface SeckillActivity {
  active: boolean;
  /** 0: gift cards; others: goods of the department store. */
  activityType: number;
  /** Seconds until the sale begins and until it ends. */
  activityWaitTime: number;
  activityRemainderTime: number;
  bannerUrl: string;
  /** Address of a PDF with the rules. */
  activityRule: string;
  secKillProductDtoList: SeckillProductDto[];
}

/** All amounts of flash sales are in yuan. */
export interface SeckillProductDto {
  /** For department store goods, this is the item number. */
  productId: string;
  name: string;
  productUrl: string;
  saleFee?: Amount;
  originalFee?: Amount;
  /** Value of a gift card beyond its price. */
  discountFee?: Amount;
  /** Maximum number of pieces per customer; 0: no limit. */
  limitCount: number;
  saleOut: boolean;
  label: string;
}

const prices = { saleFee: amount, originalFee: amount, discountFee: amount };

const sentSaleIn = recordOf<SeckillActivity>(
  {
    active: false,
    activityType: 0,
    activityWaitTime: 0,
    activityRemainderTime: 0,
    bannerUrl: '',
    activityRule: '',
    secKillProductDtoList: listFrom(
      recordOf<SeckillProductDto>(
        {
          ...prices,
          productId: '',
          name: '',
          productUrl: '',
          limitCount: 0,
          saleOut: false,
          label: '',
        },
        'productId',
      ),
    ),
  },
  'secKillProductDtoList',
);

/** A record without content is rejected, because it would look like a sale that is over. */
export const saleIn: Shape<SeckillActivity> = (sent) => {
  const sale = sentSaleIn(sent);
  const { activityWaitTime: wait, activityRemainderTime: left, bannerUrl } = sale ?? {};
  return wait || left || bannerUrl || sale?.secKillProductDtoList.length ? sale : undefined;
};

export interface SeckillGiftCard {
  productId: string;
  productType: SeckillProductType;
  name: string;
  productUrl: string;
  /** Where the card can be spent, and for how long. */
  applyShop: string;
  availablePeriod: string;
  useNeedKnows: string[];
  skuNoInfoList: SeckillSku[];
}

export interface SeckillSku {
  skuNo: string;
  skuId: string;
  /** The value of the card, its price, and the free part of the value. */
  originalFee?: Amount;
  saleFee: Amount;
  discountFee?: Amount;
  saleOut: boolean;
}

const skuIn = recordOf<SeckillSku>(
  { ...prices, skuNo: '', skuId: '', saleOut: false },
  'skuId',
  'saleFee',
);

const cardIn = recordOf<SeckillGiftCard>(
  {
    productId: '',
    productType: () => SeckillProductType.giftCard,
    name: '',
    productUrl: '',
    applyShop: '',
    availablePeriod: '',
    // A single text stands for a list.
    useNeedKnows: (sent) => listOf(text)([sent].flat()),
    skuNoInfoList: listFrom((sent) => {
      const sku = skuIn(sent);
      return sku && { ...sku, skuNo: sku.skuNo || sku.skuId };
    }),
  },
  'skuNoInfoList',
);

/** Both are missing if no sale has the product. */
interface SeckillProductDetail {
  shopItemDetailDTO?: SeckillGiftCard;
  mallItemDetailDTO?: MallItemDetail;
}

/**
 * Reads the product that was asked for. A response with an unreadable one is rejected. If it counted
 * as missing, goods on sale would have their regular price.
 */
export const productIn = (sent: unknown, askedId: string): SeckillProductDetail | undefined => {
  const product = recordOf<SeckillProductDetail>({
    shopItemDetailDTO: (card) => {
      const read = cardIn(card);
      const isNamed = read?.productId || read?.skuNoInfoList.length;
      return isNamed ? { ...read, productId: read.productId || askedId } : undefined;
    },
    mallItemDetailDTO: (goods) => itemDetailIn(goods, askedId),
  })(sent ?? {});
  const isRead = (name: string) => product?.[name as keyof SeckillProductDetail] !== undefined;
  return Object.keys(sent ?? {}).every(isRead) ? product : undefined;
};

export const joinedSaleIn = recordOf<{ activityNo: string }>({ activityNo: '' });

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
  isPartIn: string;
  /** Identifies the customer's place in the queue. */
  secKillToken?: string;
  traceId?: string;
  skuId?: string;
  productType?: number;
  /** Seconds. */
  lintUpWaitTime?: number;
  activityNo?: string;
  msg?: string;
}

export const placeIn = recordOf<SeckillPartInReply>(
  {
    isPartIn: '',
    secKillToken: text,
    traceId: text,
    skuId: text,
    productType: number,
    lintUpWaitTime: number,
    activityNo: text,
    msg: text,
  },
  'isPartIn',
);

export interface SeckillQueueQuery {
  secKillToken: string;
  traceId: string;
  skuId: string;
  activityNo: string;
  productType: number;
}

export interface SeckillCheckReply {
  /** 2: won, to be paid. 3: already bought. Others: still waiting. */
  isCheck: number;
  seckillOrderNo?: string;
}

export const turnIn = recordOf<SeckillCheckReply>({ isCheck: 0, seckillOrderNo: text });

/** Filters for the list of orders. */
export const ORDER_TYPE = { ALL: 0, LINE_UP: 1, WAIT_PAY: 2, SUCCESS: 3 } as const;
/** Status of an order. The numbers differ from those of `ORDER_TYPE`. */
export const SeckillOrderStatus = { SUCCESS: 0, WAIT_PAY: 1, FAIL: 2, LINE_UP: 3 } as const;
export type SeckillOrderStatus = (typeof SeckillOrderStatus)[keyof typeof SeckillOrderStatus];

export interface SeckillOrders {
  allCount: number;
  waitQueueCount: number;
  waitPayCount: number;
  paySuccessCount: number;
  secKillOrderVoList: SeckillOrderVo[];
}

export interface SeckillOrderVo {
  /** Missing while the customer is in the queue. */
  seckillOrderNo?: string;
  /** Identifies the customer's place in the queue. */
  traceId: string;
  skuId: string;
  activityNo: string;
  productType: SeckillProductType;
  orderClientType: SeckillOrderStatus;
  /** Seconds left to pay, and left in the queue. */
  orderWaitTime: number;
  lintUpWaitTime: number;
  productName?: string;
  productUrl?: string;
  quantity: number;
  originalFee?: Amount;
  saleFee?: Amount;
  discountFee?: Amount;
  /** The chosen variant of the goods. */
  description?: string;
  totalFee?: Amount;
  requestCreatedAt?: string;
}

const orderIn = recordOf<SeckillOrderVo>({
  ...prices,
  seckillOrderNo: '',
  traceId: '',
  skuId: '',
  activityNo: '',
  productType: number as Shape<SeckillProductType>,
  orderClientType: number as Shape<SeckillOrderStatus>,
  orderWaitTime: 0,
  lintUpWaitTime: 0,
  productName: '',
  productUrl: '',
  quantity: 1,
  description: '',
  totalFee: amount,
  requestCreatedAt: '',
});
export const ordersIn = orEmpty(
  recordOf<SeckillOrders>(
    {
      allCount: 0,
      waitQueueCount: 0,
      waitPayCount: 0,
      paySuccessCount: 0,
      // Without a number or a trace id, an order can be neither paid nor cancelled.
      secKillOrderVoList: listFrom((sent) => {
        const order = orderIn(sent);
        return order?.seckillOrderNo || order?.traceId ? order : undefined;
      }),
    },
    'secKillOrderVoList',
  ),
);

/** `isActive` is 1 if the customer has joined a sale. */
interface SeckillOrderCount {
  /** Number of waiting orders. */
  count: number;
  isActive: number;
}

export const orderCountIn = recordOf<SeckillOrderCount>({ count: 0, isActive: 0 });

interface WonOrder {
  /** Amount to pay, and the seconds left to pay it. */
  payment?: Amount;
  orderWaitTime?: number;
  activityNo?: string;
}

export interface SeckillCardOrder extends WonOrder {
  items: Pick<
    SeckillProductDto,
    'name' | 'productUrl' | 'originalFee' | 'saleFee' | 'discountFee'
  >[];
}

export interface SeckillMallOrder extends WonOrder {
  items: {
    name: string;
    productUrl: string;
    /** The chosen variant. */
    label?: string;
    price?: Amount;
    quantity: number;
    totalFee?: Amount;
    skuId: string;
  }[];
  orderAddress: {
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

const won = { payment: amount, orderWaitTime: number, activityNo: text };

/** Rejects orders with neither goods nor an amount: customers have to see what they pay for. */
const filled =
  <T extends SeckillCardOrder | SeckillMallOrder>(order: Shape<T>): Shape<T> =>
  (sent) => {
    const read = order(sent);
    return read?.payment || read?.items.length ? read : undefined;
  };

const cardOrderIn = recordOf<SeckillCardOrder>({
  ...won,
  items: [{ ...prices, name: '', productUrl: '' }],
});
const mallOrderIn = recordOf<SeckillMallOrder>({
  ...won,
  items: [
    {
      name: '',
      productUrl: '',
      label: '',
      price: amount,
      quantity: 1,
      totalFee: amount,
      skuId: '',
    },
  ],
  orderAddress: {
    consignee: '',
    mobile: '',
    address: '',
    roomNumber: '',
    deliveryFee: amount,
  },
  orderDate: '',
});

export const orderDetailIn = recordOf<SeckillOrderDetail>({
  giftCardOrder: filled(cardOrderIn),
  mallOrder: filled(mallOrderIn),
});

export interface SeckillPrepay {
  weChatPayUnifiedOrderDto?: WechatPrepay;
  aliPayUnifiedOrderDto?: AlipayPrepay;
}

export const prepayIn = recordOf<SeckillPrepay>({
  weChatPayUnifiedOrderDto: wechatPrepayIn,
  aliPayUnifiedOrderDto: recordOf<AlipayPrepay>({ body: '', transNo: '' }, 'body'),
});

/** Whether goods are sent to an address. */
interface SeckillDelivery {
  /** 0: no delivery to that address, for the reason in `message`. */
  success?: number;
  message?: string;
  /** In yuan. Missing: unknown. */
  deliveryFee?: number;
}

export const deliveryIn = recordOf<SeckillDelivery>({
  success: number,
  message: text,
  // Null means that the delivery is free.
  deliveryFee: (sent) => (sent === null ? 0 : number(sent)),
});
