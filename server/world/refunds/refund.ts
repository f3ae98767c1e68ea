import type { OrderRefund } from '#/api/records/order';
import type { CourierCode } from '#/texts/couriers';
import type { MallLine } from '../mall/prices';
import type { Order } from '../orders/order';

/** Details that the customer gives with a request. */
export interface Application {
  reason: string;
  words: string;
  /** Paths on this server, or full addresses. */
  pictures: string[];
}

/** A request for a refund, for the drinks of an order or for one line of its goods. */
export interface Refund extends Application {
  no: string;
  order: Order;
  /** A line of department store goods; undefined for drinks. */
  line?: MallLine;
  /** Whether the customer has to return the goods first. */
  isReturn: boolean;
  /** Whether the goods had been sent when the refund was requested. */
  wasSent: boolean;
  askedAt: number;
  state: OrderRefund;
  /** When the state began. */
  since: number;
  /** In hundredths, once the money has been refunded. */
  paid?: number;
  /** Why the request was refused. */
  refusal?: string;
  /** Parcel in which the customer returns the goods. */
  shipment?: { company: CourierCode; no: string; at: number };
}

const unpaidEnds: OrderRefund[] = ['REFUSED', 'REFUND_FAIL', 'CANCEL', 'REFUND_TIME_OUT_CLOSE'];
export const hasEndedUnpaid = ({ state }: Refund) => unpaidEnds.includes(state);
export const isRefunded = (refund?: Refund) => refund?.state === 'REFUNDED';
export const isUnderWay = (refund?: Refund): refund is Refund =>
  !!refund && !isRefunded(refund) && !hasEndedUnpaid(refund);
/** Whether the money has been refunded or will be for certain. */
export const isAgreed = (refund?: Refund) => isRefunded(refund) || refund?.state === 'REFUNDING';
