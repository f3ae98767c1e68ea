export interface PointCouponSummary {
  usableScore: number;
  couponNum: number;
  /** Number of coupons that the member hasn't seen. */
  newCouponTab: number;
  /** Number of gift cards. */
  cardNum: number;
}

export interface GiftCardCountSummary {
  count: number;
  /** 1: there are gift cards that the customer hasn't seen. */
  event: { giftCard: number };
}

export interface UsableScore {
  usableScore: number;
  scoreLock?: number;
}

export interface PointsRecord {
  id: string;
  /** What earned or spent the points: 1 to 7, 9 to 12, 17. */
  method: number;
  scoreChange?: number;
  /** Amount of the order, in yuan. */
  payment: number;
  description: string;
  shopName: string;
  /** Shown as sent. */
  createAt: string;
  /** 1 tea, 6 department store. */
  client: number;
  orderNo: string;
  /** Contains "MemberCardRecord" if a paid membership was bought. */
  sourceType: string;
}
