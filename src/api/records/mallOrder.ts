/** Coupons as the calculation takes and answers them. */
export interface MallCoupon {
  couponName: string;
  couponNo: string;
  couponId: number | string;
  /** Yuan. */
  couponDiscount: number;
}

/** Amounts in yuan. */
export interface MallCalculation {
  actuallyPayment?: number;
  shippingFee?: number;
  activities?: { activityNo: string; activityDiscount: number }[];
  /** Those that apply. */
  coupons?: MallCoupon[];
  /** The order is made by it. */
  preOrderNo?: string;
}
