import { asIs, number, recordOf, text } from '#/utils/shape';

export interface MallCoupon {
  couponName: string;
  couponNo: string;
  couponId?: number | string;
  /** In yuan. */
  couponDiscount: number;
}

interface MallOffer {
  activityNo: string;
  activityDiscount: number;
}

/** Amounts in yuan. */
export interface MallCalculation {
  /** Missing if it is 0. */
  actuallyPayment?: number;
  shippingFee: number;
  activities: MallOffer[];
  /** Only the coupons that apply. */
  coupons: MallCoupon[];
  /** Number with which the order is then placed. */
  preOrderNo?: string;
}

export const calculationIn = recordOf<MallCalculation>({
  actuallyPayment: number,
  shippingFee: 0,
  activities: [{ activityNo: '', activityDiscount: 0 }],
  coupons: [{ couponName: '', couponNo: '', couponId: asIs, couponDiscount: 0 }],
  preOrderNo: text,
});
