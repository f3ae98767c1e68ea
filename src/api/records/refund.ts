import type { Amount, OrderRefund, OrderStatus } from './order';

/** Asks for the money of drinks back. */
export interface TeaRefundRequest {
  order_id: string;
  /** The chosen reason. */
  reason_tag: string[];
  reason: string;
  /** Of uploaded pictures. */
  image_id: number[];
}

export interface RefundCauseRecord {
  status: 'WAIT_EXAMINE' | 'CANCEL' | 'REFUNDING' | 'REFUSED' | 'REFUNDED' | 'FAIL';
  payment: Amount;
  /** "CNY", "HKD" and so on; yuan where it is missing. */
  currency_type?: string;
  boxFee?: Amount;
  deliveryFee?: Amount;
  /** What a group order's draw has paid back before. */
  drawnFee?: Amount;
  refundOrderItemList: RefundItem[];
  /** What the customer chose, wrote and showed. */
  reasonTags?: string;
  reason?: string;
  refundImages?: { imageUrl: string }[];
  /** What the shop wrote. */
  refusedReason?: string;
  updatedAt?: string;
}

export interface RefundItem {
  id: number;
  name: string;
  /** Address of its picture. */
  path: string;
  price: Amount;
  quantity: number;
  /** The chosen options in one text. */
  materials?: string;
}

/** 1: the goods go back; 2: the customer keeps them, or never had them. */
export type MallRefundType = 1 | 2;

/** Asks for the money of department-store goods back. */
export interface MallRefundRequest {
  orderNo: string;
  /** The order's number for a new request, the refund's own for a changed one. */
  refundOrderNo: string;
  refundType: MallRefundType | null;
  refundReason: string;
  /** The customer's own words. */
  refundGist: string;
  /** Addresses of uploaded pictures. */
  imgRefundReason: string[];
  /** 1: the goods have arrived. */
  goodsStatus?: 0 | 1;
  requestItemDTOS: { itemCount: number; itemNo: string; orderItemId: string }[];
}

export interface MallRefundDetail {
  refundOrderNo: string;
  status: OrderStatus;
  refund_status: OrderRefund;
  refundType: MallRefundType;
  refundFee: Amount;
  refundReason: string;
  refundGist?: string;
  refundReasonImgPaths?: string[];
  confirmTime?: string;
  refundOrderRequestItemDTOS: MallRefundItem[];
  /** Where the goods go back to. */
  consignee?: string;
  consigneePhone?: string;
  refundAddress?: string;
  /** 40, 50 and 60: the goods were sent or have arrived. */
  orderStatus?: number;
  /** Number of the order. */
  outTransactionId: string;
  /** Milliseconds until the refund closes itself. */
  closeRemainTime?: number;
  rejectReason?: string;
}

export interface MallRefundItem {
  orderItemId: string;
  itemNo: string;
  thumbnail: string;
  itemName: string;
  itemAttribute?: string;
  salePrice: Amount;
  itemCount: number;
  /** It may be asked for again. */
  refundBtnShow?: boolean;
}
