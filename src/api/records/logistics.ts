import type { CourierCode } from '#/texts/couriers';

export interface MallLogisticsRecord {
  waybillId: string;
  company: CourierCode;
  /** Newest first. */
  data: MallLogisticsStep[];
}

export interface MallLogisticsStep {
  /** State of the parcel, in words. */
  logisticsType: string;
  context: string;
  time: string;
}

/** The parcel in which a customer sends goods back. */
export interface ReturnShipment {
  refundOrderNo: string;
  shippingCompany: CourierCode;
  shippingNo: string;
}
