import { inAnyCase, listFrom, number, recordOf, type Shape, text } from '#/utils/shape';
import { type Amount, amount, type OrderRefund, type OrderStatus, pieces } from './order';

/** `riskFlag` 1 or 2: the customer has requested many refunds. */
export const refundRiskIn = recordOf<{ riskFlag: number }>({ riskFlag: 0 });

/** Reasons to choose from. */
export const refundLabelsIn = listFrom(
  recordOf<{ labelName: string }>({ labelName: '' }, 'labelName'),
);

export interface TeaRefundRequest {
  order_id: string;
  /** The reason chosen from a list. */
  reason_tag: string[];
  reason: string;
  /** Ids of uploaded pictures. */
  image_id: number[];
}

export interface RefundCauseRecord {
  status?: 'WAIT_EXAMINE' | 'CANCEL' | 'REFUNDING' | 'REFUSED' | 'REFUNDED' | 'FAIL';
  payment?: Amount;
  boxFee?: Amount;
  deliveryFee?: Amount;
  refundOrderItemList: RefundItem[];
  /** Reason, text and pictures given by the customer. */
  reasonTags: string;
  reason: string;
  refundImages: { imageUrl: string }[];
  refusedReason?: string;
  updatedAt?: string;
}

export interface RefundItem {
  id?: number;
  name: string;
  /** Address of a picture. */
  path?: string;
  price?: Amount;
  quantity: number;
  /** The chosen options in one text. */
  materials?: string;
}

export const refundCauseIn = recordOf<RefundCauseRecord>({
  status: text as Shape<never>,
  payment: amount,
  boxFee: amount,
  deliveryFee: amount,
  refundOrderItemList: [
    { id: number, name: '', path: text, price: amount, quantity: 0, materials: text },
  ],
  reasonTags: '',
  reason: '',
  refundImages: [{ imageUrl: '' }],
  refusedReason: text,
  updatedAt: text,
});

/** 1: the goods are returned. 2: the customer keeps them or never received them. */
export type MallRefundType = 1 | 2;

export interface MallRefundRequest {
  orderNo: string;
  /** The order number for a new request, the refund number for a changed one. */
  refundOrderNo: string;
  refundType: MallRefundType | null;
  refundReason: string;
  /** Explanation written by the customer. */
  refundGist: string;
  imgRefundReason: string[];
  /** 1: the goods have arrived. */
  goodsStatus?: 0 | 1;
  requestItemDTOS: { itemCount: number; itemNo: string; orderItemId: string }[];
}

interface MadeRefund {
  refundOrderNo: string;
}

export const madeRefundIn = inAnyCase(recordOf<MadeRefund>({ refundOrderNo: '' }));

export interface MallRefundDetail {
  refundOrderNo: string;
  status: OrderStatus;
  refund_status: OrderRefund;
  refundType?: MallRefundType;
  refundFee?: Amount;
  refundReason: string;
  refundGist?: string;
  refundReasonImgPaths?: string[];
  confirmTime?: string;
  refundOrderRequestItemDTOS: MallRefundItem[];
  /** Address to which the goods are returned. */
  consignee?: string;
  consigneePhone?: string;
  refundAddress?: string;
  /** 40, 50 and 60: the goods were sent or have arrived. */
  orderStatus: number;
  /** Order number. */
  outTransactionId: string;
  /** Milliseconds until the refund is closed automatically. */
  closeRemainTime: number;
  rejectReason?: string;
}

interface MallRefundItem {
  orderItemId: string;
  itemNo: string;
  thumbnail?: string;
  itemName: string;
  itemAttribute?: string;
  salePrice?: Amount;
  itemCount: number;
  /** Whether a refund can be requested again. */
  refundBtnShow?: boolean;
}

const itemIn = recordOf<MallRefundItem>(
  {
    orderItemId: '',
    itemNo: '',
    thumbnail: text,
    itemName: '',
    itemAttribute: text,
    salePrice: amount,
    itemCount: pieces,
    refundBtnShow: false,
  },
  'itemNo',
);

/** Fills in the refund's number, which the response may lack. */
export const mallRefundOf = (refundOrderNo: string) =>
  recordOf<MallRefundDetail>({
    refundOrderNo,
    status: 'BUYER_PAY',
    refund_status: 'WAIT_EXAMINE',
    refundType: number as Shape<MallRefundType>,
    refundFee: amount,
    refundReason: '',
    refundGist: text,
    refundReasonImgPaths: [''],
    confirmTime: text,
    refundOrderRequestItemDTOS: [itemIn],
    consignee: text,
    consigneePhone: text,
    refundAddress: text,
    orderStatus: 0,
    outTransactionId: '',
    closeRemainTime: 0,
    rejectReason: text,
  });
