import type { CourierCode } from '#/texts/couriers';
import {
  asIs,
  flag,
  listFrom,
  listOf,
  number,
  oneOf,
  orEmpty,
  recordOf,
  type Shape,
  text,
} from '#/utils/shape';
import type { CupStickerTemplate } from './cupSticker';
import { kindOr, type OrderKind } from './orderKind';
import { pageFrom } from './page';

/** A decimal in the currency of the shop. Some pages show it as sent: "28.00". */
export type Amount = number | string;

/** Keeps an amount as the server sends it. */
export const amount: Shape<Amount> = (sent) =>
  number(sent) === undefined ? undefined : (sent as Amount);

/** A list price of 0 or "" means that there is none. */
const listPrice: Shape<Amount> = (sent) => (Number(sent) ? amount(sent) : undefined);

/** Nobody orders 0 pieces: the server hasn't said how many. */
export const pieces: Shape<number> = (sent) => number(sent) || 1;

/** Sorted by progress. Where a table lacks a status, the entry of the previous one applies. */
export const orderStatus = {
  WAIT_BUYER_PAY: 'WAIT_BUYER_PAY',
  BUYER_PAY: 'BUYER_PAY',
  WAIT_PRINT: 'WAIT_PRINT',
  PRINT_FAIL: 'PRINT_FAIL',
  STORE_SURE_GOODS: 'STORE_SURE_GOODS',
  GOODS_DELIVERY: 'GOODS_DELIVERY',
  ACCEPTANCE: 'ACCEPTANCE',
  WAIT_SELLER_SEND_GOODS: 'WAIT_SELLER_SEND_GOODS',
  WAIT_BUYER_CONFIRM_GOODS: 'WAIT_BUYER_CONFIRM_GOODS',
  DISPATCHING_GOODS: 'DISPATCHING_GOODS',
  TRADE_CLOSED: 'TRADE_CLOSED',
  CANCELED: 'CANCELED',
} as const;
export type OrderStatus = keyof typeof orderStatus;

/** Sorted by progress, like `orderStatus`. */
export const orderRefund = {
  NO_REFUND: 'NO_REFUND',
  WAIT_EXAMINE: 'WAIT_EXAMINE',
  AGREE_REFUND_REQUEST: 'AGREE_REFUND_REQUEST',
  REFUND_ITEM_SHIPPING: 'REFUND_ITEM_SHIPPING',
  CONFIRM_REFUND_ITEM: 'CONFIRM_REFUND_ITEM',
  REFUND_ITEM_DELETION: 'REFUND_ITEM_DELETION',
  CONFIRM_REFUND: 'CONFIRM_REFUND',
  REFUNDING: 'REFUNDING',
  REFUSED: 'REFUSED',
  REFUND_FAIL: 'REFUND_FAIL',
  PARTIAL_REFUND: 'PARTIAL_REFUND',
  REFUNDED: 'REFUNDED',
  FULL_REFUND: 'FULL_REFUND',
  CANCEL: 'CANCEL',
  REFUND_TIME_OUT_CLOSE: 'REFUND_TIME_OUT_CLOSE',
} as const;
export type OrderRefund = keyof typeof orderRefund;

const knownRefund = oneOf(Object.values(orderRefund));
/** An order without a refund, or with a state that the app doesn't know, is displayed as usual. */
const mallRefund: Shape<OrderRefund> = (sent) => knownRefund(sent) ?? 'NO_REFUND';

/** Progress of the drinks of an order. */
export interface TeaOrderState {
  order_status?:
    | 'WAIT_BUYER_PAY'
    | 'BUYER_PAY'
    | 'WAIT_SELLER_SEND_GOODS'
    | 'WAIT_BUYER_CONFIRM_GOODS'
    | 'DELIVERY_MAKE_COMPLETED'
    | 'DISPATCHING_GOODS'
    | 'TRADE_CLOSED'
    | 'CANCELED';
  order_refund_status?: 'WAIT_EXAMINE' | 'FULL_REFUND' | 'REFUSED';
}

const teaRefund = oneOf<NonNullable<TeaOrderState['order_refund_status']>>([
  'WAIT_EXAMINE',
  'FULL_REFUND',
  'REFUSED',
]);

export const teaStateIn = recordOf<TeaOrderState>({
  order_status: text as Shape<never>,
  order_refund_status: teaRefund,
});

/** Actions for a tea order. Only the server decides which ones are available. */
export type OrderButtonCode =
  | 'pay_now'
  | 'cancel_order'
  | 'buy_again'
  | 'confirm'
  | 'open_cabinet'
  | 'comment_on'
  | 'invoice'
  | 'check_location'
  | 'refund_detail'
  | 'rate_of_progress'
  | 'view_comment'
  | 'remind'
  | 'apply_refund'
  | 'invoice_description'
  | 'pickup_code';

interface OrderButton {
  code: OrderButtonCode;
  sort?: number;
}

/** An order in the lists, or the drinks of an order on its page. */
export interface OrderRecord extends TeaOrderState {
  /** Empty if the server didn't send it. */
  id: string;
  no: string;
  /** Undefined if the app doesn't know this kind. */
  orderType?: OrderKind;
  /** Where the order was placed; 2: in this app. */
  client?: number;
  status?: OrderStatus;
  refund_status: OrderRefund;
  /** Seconds the customer has left to pay when the server answered. */
  cancelCountdown?: number | string;
  button: OrderButton[];
  is_can_refund?: boolean;
  is_comment?: boolean;
  /** Whether the order can't be invoiced. */
  hidden_invoice?: boolean;
  /** 1: the customer can remind the shop. 2: they have done so. */
  orderReminderStatus?: number;
  /** Whether to ask the customer for feedback. */
  gather_feedback?: boolean;

  /** Id of the group order; empty for other orders. */
  spell_unique_id?: string;
  spell_user_info: { imageUrl: string }[];
  /** Whether the bill of the group order can be split. */
  receipt_btn_show?: boolean;

  is_takeaway: boolean;
  is_premade?: boolean;
  /** Above 0: made before other orders. */
  prior?: number;
  created_at: string;
  printedAt?: string;
  /** Minutes. */
  predict_time?: number;
  /** "YYYY-MM-DD HH:mm"; only if the customer chose a time. */
  pickup_time_period?: string;
  /** Promised time of a delivery. */
  takeaway_time_immediately_show?: string;
  pickup_no?: string;
  /** Address of a picture. */
  pickup_code_qrcode?: string;
  cupboard?: { cupboard_no?: string; cupboard_code?: string };

  shop?: OrderShop;
  items: OrderItem[];
  set_items: OrderSet[];
  storeItems: OrderStoreItem[];

  payment?: Amount;
  /** "CNY", "HKD" and so on. */
  currency_type?: string;
  total_fee?: Amount;
  delivery_fee?: Amount;
  coupon_fee?: Amount;
  box_fee?: Amount;
  /** Only in Japan. `taxInfo` has one line per tax rate. */
  taxPrice?: Amount;
  taxInfo: string[];
  activity: OrderActivity[];
  /** "CENTER": paid with the balance, wholly or in part. */
  trade_type?: string;
  /** Amounts paid by gift cards and by the wallet. */
  packagePayment?: { giftcard?: Amount; ipaynow?: Amount };

  address?: OrderAddress;
  delivery?: OrderDelivery;
  orderLogisticsVO?: { shippingCode?: CourierCode; shippingNo?: string };
  remarks?: string;

  posCupStickerVO?: PrintedCupSticker;
  /** Addresses of pictures. */
  christmasCupStickersIco?: string;
  christmasCupStickersBanner?: string;
  christmasCupStickersImage?: string;
}

export interface OrderShop {
  id: number;
  name: string;
  address?: string;
  city?: string;
  district?: string;
  contact_phone?: string;
  latitude?: number | string;
  longitude?: number | string;
  /** 1 CNY, 2 HKD, 3 MOP, 4 SGD, 5 TWD, 6 JPY. */
  currency?: number;
  country_code?: string;
}

export interface OrderItem {
  id?: number;
  category_id?: number;
  product_id?: number;
  sku_id?: number;
  name?: string;
  sname?: string;
  /** The name as a picture. */
  name_image?: string;
  show_trademark?: boolean;
  quantity: number;
  price?: Amount;
  total_fee?: Amount;
  /** 0: no discount. */
  discount_price?: Amount;
  activity_name?: string;
  /** 1: bought at the reduced price of a `RedemptionActivity`. */
  activity_type?: number;
  images: { url: string }[];
  specifications: OrderOption[];
  attributes: { name?: string; value?: string }[];
  materials: OrderMaterial[];
}

interface OrderOption {
  specification_id?: number;
  specification_value_id?: number;
  name?: string;
  value?: string;
}

interface OrderMaterial {
  material_group_id?: number;
  material_id?: number;
  name?: string;
  price?: Amount;
}

export interface OrderSet {
  id?: number;
  /** Address of a picture. */
  set_url?: string;
  set_name?: string;
  total_price?: Amount;
  discount_price?: Amount;
  quantity: number;
  items: OrderItem[];
}

interface OrderStoreItem {
  itemId?: string;
  sku_id?: number | string;
  quantity: number;
  images: { url: string }[];
}

export interface OrderActivity {
  /** 4: made before other orders, which has no amount. */
  type_num: number;
  coupon_name: string;
  discount_fee?: Amount;
}

export interface OrderAddress {
  address_id?: number;
  address?: string;
  /** Floor and door number. */
  description?: string;
  name?: string;
  sex?: string;
  phone?: string;
  latitude?: number | string;
  longitude?: number | string;
}

export interface OrderDelivery {
  delivery_status?:
    | 'PENDING'
    | 'CONFIRMED'
    | 'REACHED'
    | 'DISPATCHED'
    | 'CLOSED'
    | 'CANCELED'
    | 'EXCEPTIONAL';
  /** Name of the rider. */
  delivery_name?: string;
  delivery_phone?: string;
  /** One of `DeliveryCompanyId`; 0: none yet. */
  company?: number;
  out_delivery_no?: string;
  reached_at?: string;
  address?: OrderAddress;
}

export interface PrintedCupSticker extends Pick<CupStickerTemplate, 'bgImage' | 'option'> {
  /** JSON text with the fields `to`, `from` and `content`. */
  info: string;
}

/** Reads a list that is sent either directly or in a `data` field. */
const listWithin =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (sent) =>
    listOf(entry)((sent as { data?: unknown } | undefined)?.data ?? sent) ?? [];

const picturesIn = listWithin(recordOf<{ url: string }>({ url: '' }, 'url'));

const itemIn = recordOf<OrderItem>({
  id: number,
  category_id: number,
  product_id: number,
  sku_id: number,
  name: text,
  sname: text,
  name_image: text,
  show_trademark: flag,
  quantity: pieces,
  price: amount,
  total_fee: amount,
  discount_price: amount,
  activity_name: text,
  activity_type: number,
  images: picturesIn,
  specifications: listWithin(
    recordOf<OrderOption>({
      specification_id: number,
      specification_value_id: number,
      name: text,
      value: text,
    }),
  ),
  attributes: listWithin(recordOf<OrderItem['attributes'][number]>({ name: text, value: text })),
  materials: listWithin(
    recordOf<OrderMaterial>({
      material_group_id: number,
      material_id: number,
      name: text,
      price: amount,
    }),
  ),
});

const addressIn = recordOf<OrderAddress>({
  address_id: number,
  address: text,
  description: text,
  name: text,
  sex: text,
  phone: text,
  latitude: number,
  longitude: number,
});

/** An empty record means that there is none. */
const filled =
  <T>(record: Shape<T>): Shape<T> =>
  (sent) =>
    Object.keys(sent ?? {}).length ? record(sent) : undefined;

type Fields = Parameters<typeof recordOf<OrderRecord>>[0];
const orderFields: Fields = {
  id: '',
  no: '',
  orderType: kindOr('drinks'),
  client: number,
  status: text as Shape<never>,
  order_status: text as Shape<never>,
  order_refund_status: teaRefund,
  refund_status: mallRefund,
  cancelCountdown: number,
  button: [recordOf<OrderButton>({ code: text as Shape<OrderButtonCode>, sort: number }, 'code')],
  is_can_refund: false,
  is_comment: false,
  hidden_invoice: false,
  orderReminderStatus: 0,
  gather_feedback: false,
  spell_unique_id: '',
  spell_user_info: [{ imageUrl: '' }],
  receipt_btn_show: false,
  is_takeaway: false,
  is_premade: false,
  prior: 0,
  created_at: '',
  printedAt: text,
  predict_time: number,
  pickup_time_period: text,
  takeaway_time_immediately_show: text,
  pickup_no: text,
  pickup_code_qrcode: text,
  cupboard: recordOf<NonNullable<OrderRecord['cupboard']>>({
    cupboard_no: text,
    cupboard_code: text,
  }),
  shop: recordOf<OrderShop>({
    id: 0,
    name: '',
    address: text,
    city: text,
    district: text,
    contact_phone: text,
    latitude: number,
    longitude: number,
    currency: number,
    country_code: text,
  }),
  items: listWithin(itemIn),
  set_items: [
    {
      id: number,
      set_url: text,
      set_name: text,
      total_price: amount,
      discount_price: amount,
      quantity: pieces,
      items: listWithin(itemIn),
    },
  ],
  storeItems: [{ itemId: text, sku_id: text, quantity: pieces, images: picturesIn }],
  payment: amount,
  currency_type: text,
  total_fee: amount,
  delivery_fee: amount,
  coupon_fee: amount,
  box_fee: amount,
  taxPrice: amount,
  taxInfo: [''],
  activity: [{ type_num: 0, coupon_name: '', discount_fee: amount }],
  trade_type: text,
  packagePayment: filled(
    recordOf<NonNullable<OrderRecord['packagePayment']>>({ giftcard: amount, ipaynow: amount }),
  ),
  address: addressIn,
  delivery: recordOf<OrderDelivery>({
    delivery_status: text as Shape<never>,
    delivery_name: text,
    delivery_phone: text,
    company: number,
    out_delivery_no: text,
    reached_at: text,
    address: addressIn,
  }),
  orderLogisticsVO: recordOf<NonNullable<OrderRecord['orderLogisticsVO']>>({
    shippingCode: text as Shape<never>,
    shippingNo: text,
  }),
  remarks: text,
  // The stand-in server loads this file, but can't load `cupSticker.ts`, which measures the window.
  posCupStickerVO: filled(recordOf<PrintedCupSticker>({ bgImage: '', option: asIs, info: '' })),
  christmasCupStickersIco: text,
  christmasCupStickersBanner: text,
  christmasCupStickersImage: text,
};

export const ordersIn = pageFrom(recordOf<OrderRecord>(orderFields, 'no'));

/** Past orders of the department store, which may lack their type. */
export const mallOrdersIn = pageFrom(
  recordOf<OrderRecord>({ ...orderFields, orderType: kindOr('goods') }, 'no'),
);

/** The department store's part of an order. */
export interface MallOrderRecord {
  no: string;
  status?: OrderStatus;
  refund_status: OrderRefund;
  /** Seconds the customer has left to pay when the server answered. */
  cancelCountdown?: number | string;
  payment?: Amount;
  totalFee?: Amount;
  logisticsFee?: Amount;
  /** The customer's remark. */
  orderMessage?: string;
  orderTime: string;
  activities: { discountCode?: string; discountName: string; discountFee?: Amount }[];
  orderItemDOList: MallOrderItem[];
  orderLogisticsVO?: {
    consignee?: string;
    consigneeMobile?: string;
    address?: string;
    shippingNo?: string;
    shippingCode?: CourierCode;
  };
}

export interface MallOrderItem {
  id: string;
  itemNo: string;
  skuId?: number | string;
  itemName: string;
  itemAttribute?: string;
  thumbnail?: string;
  itemCount: number;
  payFee?: Amount;
  originalPrice?: Amount;
  status?: OrderStatus;
  refund_status?: OrderRefund;
  /** Number of the refund, once it was requested. */
  refundOrderNo?: string;
  refundBtnShow?: boolean;
}

export interface OrderDetail {
  orderInfo?: OrderRecord;
  storeOrderInfo?: MallOrderRecord;
}

/** Fills in the order number, which the response may lack. */
export function detailOf(orderNo: string): Shape<OrderDetail> {
  const no: Shape<string> = (sent) => text(sent) || orderNo;
  return recordOf<OrderDetail>({
    orderInfo: recordOf<OrderRecord>({ ...orderFields, no }),
    storeOrderInfo: recordOf<MallOrderRecord>({
      no,
      status: text as Shape<never>,
      refund_status: mallRefund,
      cancelCountdown: number,
      payment: amount,
      totalFee: amount,
      logisticsFee: amount,
      orderMessage: text,
      orderTime: '',
      activities: [{ discountCode: text, discountName: '', discountFee: amount }],
      orderItemDOList: [
        {
          id: '',
          itemNo: '',
          skuId: text,
          itemName: '',
          itemAttribute: text,
          thumbnail: text,
          itemCount: pieces,
          payFee: amount,
          originalPrice: listPrice,
          status: text as Shape<never>,
          refund_status: mallRefund,
          refundOrderNo: text,
          refundBtnShow: false,
        },
      ],
      orderLogisticsVO: recordOf<NonNullable<MallOrderRecord['orderLogisticsVO']>>({
        consignee: text,
        consigneeMobile: text,
        address: text,
        shippingNo: text,
        shippingCode: text as Shape<never>,
      }),
    }),
  });
}

/** Remaining waiting time of an order. */
export interface OrderWait {
  orderId: string;
  /** Cups and orders ahead of this one. */
  totalCups: number;
  totalOrders: number;
  historyTotalCups?: number;
  mins: number;
  /** Minutes by which a new estimate must differ to be shown. */
  expectTimeDifferenceMinute?: number;
}

export const waitsIn = listFrom(
  recordOf<OrderWait>(
    {
      orderId: '',
      totalCups: 0,
      totalOrders: 0,
      historyTotalCups: number,
      mins: 0,
      expectTimeDifferenceMinute: number,
    },
    'orderId',
  ),
);

interface Rider {
  rider_name?: string;
  rider_lat: number | string;
  rider_lng: number | string;
  /** Metres. */
  distance?: number | string;
}

export interface RiderPosition {
  rider?: { result?: Rider };
  /** Oldest first. */
  progress?: { created_at: string; describe: string }[];
}

/** The rider's position and the progress of the order. */
export const positionIn = recordOf<RiderPosition>({
  rider: recordOf<NonNullable<RiderPosition['rider']>>({
    result: recordOf<Rider>({
      rider_name: text,
      rider_lat: number,
      rider_lng: number,
      distance: number,
    }),
  }),
  progress: [{ created_at: '', describe: '' }],
});

/** Levels of the member before and after an order, and the experience gained. */
export interface OrderReward {
  is_star_member: boolean;
  level: number;
  upgrade_level: number;
  star_level: number;
  upgrade_star_level: number;
  vy_exp: number;
  star_exp: number;
}

export const rewardIn = recordOf<OrderReward>({
  is_star_member: false,
  level: 0,
  upgrade_level: 0,
  star_level: 0,
  upgrade_star_level: 0,
  vy_exp: 0,
  star_exp: 0,
});

/** Whether a paid order wins a seasonal sticker. */
export const seasonalStickerIn = recordOf<{ hit: boolean; stickerImage?: string }>({
  hit: false,
  stickerImage: '',
});

/** Order that belongs to a printed receipt. */
interface ReceiptOrder {
  /** 0: can be invoiced in the app. */
  type: number;
  invoice_url?: string;
  order_no?: string;
}

export const receiptOrderIn = orEmpty(
  recordOf<ReceiptOrder>({ type: 0, invoice_url: '', order_no: '' }),
);

export interface FeedbackTemplate {
  /** The question and the labels of its two answers. */
  text: string;
  positiveText: string;
  negativeText: string;
}

export const feedbackTemplateIn = recordOf<FeedbackTemplate>({
  text: '',
  positiveText: '',
  negativeText: '',
});

export interface Feedback {
  orderId: string;
  question: string | null;
  feedback: string | null;
  /** 1 and 2 for pickup, 3 and 4 for delivery. Odd numbers mean satisfied. */
  mark: number | null;
}
