/** Names of levels 1 to 6 of the paid membership. */
export type StarLevelName = '白银' | '黄金' | '铂金' | '钻石' | '黑金' | '黑钻';

export interface NebbixCardOffer {
  id: number;
  shopId: number;
  skuId: number;
  name: string;
  cardImage: string;
  /** Price of the order. */
  saleAmount: number;
  /** Price shown on the page. */
  price: number;
  /** Level that the purchase gives. Empty without a paid membership. */
  starLevel: StarLevelName | '';
  /** Empty at the highest level. */
  nextStarLevel?: StarLevelName | '';
  /** 0: no paid membership. */
  currentStarLevelId?: number;
  /** Whether the customer can buy now. */
  isRenew?: boolean;
  isStar: boolean;
  expireTime: string;
  /** Welcome gifts. */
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
  /** Empty if there was no order. */
  orderNo: string;
  /** 1 bought, 3 a gift, 4 an exchange. */
  paidType: number;
  /** Shown as sent, like `price`. */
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
