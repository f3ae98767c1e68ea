import type { CourierCode } from '#/texts/couriers';
import { recordOf, type Shape, text } from '#/utils/shape';

export interface MallLogisticsRecord {
  waybillId: string;
  company?: CourierCode;
  /** Newest first. */
  data: MallLogisticsStep[];
}

export interface MallLogisticsStep {
  /** State of the parcel as text. */
  logisticsType: string;
  context: string;
  time: string;
}

export const parcelIn = recordOf<MallLogisticsRecord>({
  waybillId: '',
  company: text as Shape<never>,
  data: [{ logisticsType: '', context: '', time: '' }],
});

/** A parcel with goods that the customer returns. */
export interface ReturnShipment {
  refundOrderNo: string;
  shippingCompany: CourierCode;
  shippingNo: string;
}
