/** Which of a member's belongings have news. */
export interface AssetEvents {
  coupon?: number | null;
  giftCard?: number | null;
  messageTab?: number | null;
}

export interface PointCouponSummary {
  usableScore: number;
  couponNum: number;
  /** Coupons that the member hasn't seen. */
  newCouponTab: number;
  /** Gift cards. */
  cardNum: number;
  scoreLock?: number;
  isVip?: number;
  event?: AssetEvents;
}

export interface GiftCardCountSummary {
  count: number;
  event?: AssetEvents;
}

export interface UsableScore {
  usableScore: number;
  scoreLock?: number;
}

export interface PointsRecord {
  id: number;
  /** What earned or spent the points: 1 to 7, 9 to 12, 17. */
  method: number;
  scoreChange: number;
  /** Amount of the order, in yuan. */
  payment: number | null;
  description: string;
  shopName: string;
  /** Shown as it is sent. */
  createAt: string;
  /** 1 tea, 6 department store. */
  client: number;
  orderNo: string;
  /** Contains "MemberCardRecord" where a paid membership was bought. */
  sourceType: string;
}
