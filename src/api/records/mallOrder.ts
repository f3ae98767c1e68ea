export interface MallCoupon {
  couponName: string;
  couponNo: string;
  couponId: number | string;
  /** In yuan. */
  couponDiscount: number;
}

/** Amounts in yuan. */
export interface MallCalculation {
  actuallyPayment?: number;
  shippingFee?: number;
  activities?: { activityNo: string; activityDiscount: number }[];
  /** Only the coupons that apply. */
  coupons?: MallCoupon[];
  /** Number with which the order is then placed. */
  preOrderNo?: string;
}
