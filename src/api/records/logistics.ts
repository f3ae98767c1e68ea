import type { CourierCode } from '#/texts/couriers';
import { recordOf } from '#/utils/shape';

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
  data: [{ logisticsType: '', context: '', time: '' }],
});

/** A parcel with goods that the customer returns. */
export interface ReturnShipment {
  refundOrderNo: string;
  shippingCompany: CourierCode;
  shippingNo: string;
}
