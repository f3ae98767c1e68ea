import type { CourierCode } from '#/texts/couriers';

export interface MallLogisticsRecord {
  waybillId: string;
  company: CourierCode;
  /** Newest first. */
  data: MallLogisticsStep[];
}

export interface MallLogisticsStep {
  /** State of the parcel as text. */
  logisticsType: string;
  context: string;
  time: string;
}

/** A parcel with goods that the customer returns. */
export interface ReturnShipment {
  refundOrderNo: string;
  shippingCompany: CourierCode;
  shippingNo: string;
}
