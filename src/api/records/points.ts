import { flag, number, recordOf } from '#/utils/shape';
import { pageFrom } from './page';

export interface PointCouponSummary {
  usableScore: number;
  couponNum: number;
  /** Number of coupons that the member hasn't seen. */
  newCouponTab: number;
  /** Number of gift cards. */
  cardNum: number;
}

export const pointCouponsIn = recordOf<PointCouponSummary>({
  usableScore: 0,
  couponNum: 0,
  newCouponTab: 0,
  cardNum: 0,
});

export interface GiftCardCountSummary {
  count: number;
  /** Whether there are gift cards that the customer hasn't seen. */
  event: { giftCard: boolean };
}

export const giftCardCountIn = recordOf<GiftCardCountSummary>({
  count: 0,
  event: { giftCard: (sent) => flag(sent) ?? !!sent },
});

export interface UsableScore {
  usableScore: number;
  scoreLock?: number;
}

export const usableScoreIn = recordOf<UsableScore>({ usableScore: 0, scoreLock: number });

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

export const pointsRecordsIn = pageFrom(
  recordOf<PointsRecord>(
    {
      id: '',
      method: 0,
      scoreChange: number,
      payment: 0,
      description: '',
      shopName: '',
      createAt: '',
      client: 0,
      orderNo: '',
      sourceType: '',
    },
    'id',
  ),
);
