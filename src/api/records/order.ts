import type { CourierCode } from '#/texts/couriers';
import type { CupStickerTemplate } from './cupSticker';

/** A decimal in the currency of the shop. Some places show it as it is sent: "28.00". */
export type Amount = number | string;

/** In the order of an order's life: a status that a table lacks reads as the one before it. */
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

/** In the order of a refund's life, as above. */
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

/** Where the drinks of an order are. */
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

/** What the customer can do with an order of drinks: the server alone decides. */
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

/** An order in the lists, and the drinks of an order on its page. */
export interface OrderRecord extends TeaOrderState {
  /** Empty: the server didn't say. */
  id: string;
  no: string;
  /** Drinks, department store, or both. */
  orderType: 'O' | 'S' | 'M';
  /** Where it was placed; 2: in this app. */
  client?: number;
  status: OrderStatus;
  refund_status: OrderRefund;
  /** Seconds that were left to pay when the server answered. */
  cancelCountdown?: number | string;
  button?: { code: OrderButtonCode; sort?: number }[];
  is_can_refund?: boolean;
  is_comment?: boolean;
  /** It can't be invoiced. */
  hidden_invoice?: boolean;
  /** 1: the shop may be hurried; 2: it was. */
  orderReminderStatus?: number;
  /** Ask how satisfied the customer is. */
  gather_feedback?: boolean;

  /** Of the group order; empty for any other. */
  spell_unique_id?: string;
  spell_user_info?: { imageUrl: string }[];
  /** The group's bill may be split. */
  receipt_btn_show?: boolean;

  is_takeaway: boolean;
  is_premade?: boolean;
  /** Above 0: made before others. */
  prior?: number;
  created_at: string;
  printedAt?: string;
  /** Minutes. */
  predict_time?: number;
  /** "YYYY-MM-DD HH:mm", when the customer chose a time. */
  pickup_time_period?: string;
  /** When a delivery was promised for. */
  takeaway_time_immediately_show?: string;
  pickup_no?: string;
  /** Address of a picture. */
  pickup_code_qrcode?: string;
  cupboard?: { cupboard_no?: string; cupboard_code?: string };

  shop?: OrderShop;
  items?: OrderItem[];
  set_items?: OrderSet[];
  storeItems?: OrderStoreItem[];

  payment: Amount;
  /** "CNY", "HKD" and so on. */
  currency_type?: string;
  total_fee?: Amount;
  delivery_fee?: Amount;
  coupon_fee?: Amount;
  box_fee?: Amount;
  /** Japan only, with one line a tax rate. */
  taxPrice?: Amount;
  taxInfo?: string[];
  activity?: OrderActivity[];
  /** "CENTER": paid with the balance, wholly or in part. */
  trade_type?: string;
  /** What the gift cards and the wallet paid. */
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
  /** 0: none. */
  discount_price?: Amount;
  activity_name?: string;
  /** 1: redeemed. */
  activity_type?: number;
  images?: { url: string }[];
  specifications?: OrderOption[];
  attributes?: { name?: string; value?: string }[];
  materials?: OrderMaterial[];
}

export interface OrderOption {
  specification_id?: number;
  specification_value_id?: number;
  name?: string;
  value?: string;
}

export interface OrderMaterial {
  material_group_id?: number;
  material_id?: number;
  name?: string;
  price?: Amount;
}

export interface OrderSet {
  id?: number;
  /** Address of its picture. */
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
  quantity?: number;
  images?: { url: string }[];
}

export interface OrderActivity {
  /** 4: made before others, which has no amount. */
  type_num: number;
  coupon_name: string;
  discount_fee?: Amount;
}

export interface OrderAddress {
  address_id?: number;
  address?: string;
  /** Floor and door. */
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
  /** The rider. */
  delivery_name?: string;
  delivery_phone?: string;
  /** Who delivers, 1 to 5; 0: nobody yet. */
  company?: number;
  out_delivery_no?: string;
  reached_at?: string;
  address?: OrderAddress;
}

export interface PrintedCupSticker extends Pick<CupStickerTemplate, 'bgImage' | 'option'> {
  /** JSON of its texts: `to`, `from` and `content`. */
  info: string;
}

/** The department store's part of an order. */
export interface MallOrderRecord {
  no: string;
  status: OrderStatus;
  refund_status: OrderRefund;
  /** Seconds that were left to pay when the server answered. */
  cancelCountdown?: number | string;
  payment: Amount;
  totalFee?: Amount;
  logisticsFee?: Amount;
  /** The customer's remark. */
  orderMessage?: string;
  orderTime: string;
  activities?: { discountCode: string; discountName: string; discountFee: Amount }[];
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
  thumbnail: string;
  itemCount: number;
  payFee: Amount;
  originalPrice?: Amount;
  status?: OrderStatus;
  refund_status?: OrderRefund;
  /** Of the refund that was asked for. */
  refundOrderNo?: string;
  refundBtnShow?: boolean;
}

export interface OrderDetail {
  orderInfo?: OrderRecord;
  storeOrderInfo?: MallOrderRecord;
}

/** How long an order still takes. */
export interface OrderWait {
  /** `id` of the order. */
  orderId: string;
  /** Before this one. */
  totalCups: number;
  totalOrders: number;
  historyTotalCups?: number;
  mins: number;
  /** Minutes by which a new estimate must differ to be shown. */
  expectTimeDifferenceMinute?: number;
}

export interface RiderPosition {
  rider?: {
    result?: {
      rider_name?: string;
      rider_lat: number | string;
      rider_lng: number | string;
      /** Metres. */
      distance?: number | string;
    };
  };
  /** Oldest first. */
  progress?: { created_at: string; describe: string }[];
}

/** What an order did for the member: levels before and after, and experience. */
export interface OrderReward {
  is_star_member: boolean;
  level: number;
  upgrade_level: number;
  star_level: number;
  upgrade_star_level: number;
  vy_exp: number;
  star_exp: number;
}

/** The order of a till's receipt. */
export interface ReceiptOrder {
  /** 0: it can be invoiced in the app. */
  type: number;
  invoice_url?: string;
  order_no?: string;
}

export interface FeedbackTemplate {
  /** The question, and the labels of its two answers. */
  text: string;
  positiveText: string;
  negativeText: string;
}

export interface Feedback {
  orderId: string;
  question: string | null;
  feedback: string | null;
  /** 1 and 2 of a pickup, 3 and 4 of a delivery: the odd ones are satisfied. */
  mark: number | null;
}
