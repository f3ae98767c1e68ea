/** Levels 1 to 6 of the paid membership, by name. */
export type StarLevelName = '白银' | '黄金' | '铂金' | '钻石' | '黑金' | '黑钻';

export interface NebbixCardOffer {
  id: number;
  shopId: number;
  skuId: number;
  name: string;
  cardImage: string;
  /** What the order is charged. */
  saleAmount: number;
  /** What the page shows. */
  price: number;
  /** The level that the purchase brings. */
  starLevel: StarLevelName;
  nextStarLevel: StarLevelName | '';
  /** 0: no paid level. */
  currentStarLevelId?: number;
  /** Whether the customer may buy now. */
  isRenew?: boolean;
  isStar: boolean;
  expireTime: string;
  /** Opening gifts. */
  coupons: { name: string; amount: number }[];
}

export interface NebbixOrderStatus {
  /** True once the order is paid. */
  status: boolean;
  /** Day of the month on which benefits arrive; 0 or -1: no fixed day. */
  monthlyWelfareDay?: number;
  expireTime?: string;
}

export interface MemberCardPurchaseRecord {
  name: string;
  /** Empty where there was no order. */
  orderNo: string;
  /** 1 bought, 3 a gift, 4 an exchange. */
  paidType: number;
  /** Shown as it is sent, like the price. */
  createdAt: string;
  price: string;
}

export interface GreetingInfo {
  greetings: string;
  nikeName: string;
  /** Address of a picture. */
  pendant: string;
}

export interface CardBindRecord {
  card_no: string;
  created_at: string;
}
