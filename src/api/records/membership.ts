import { listFrom, number, orEmpty, recordOf, type Shape, text } from '#/utils/shape';
import { pageFrom } from './page';

/** Names of levels 1 to 6 of the paid membership. */
export type StarLevelName = '白银' | '黄金' | '铂金' | '钻石' | '黑金' | '黑钻';

export interface NebbixCardOffer {
  id: number;
  shopId?: number;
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
  currentStarLevelId: number;
  /** Whether the customer can buy now. */
  isRenew: boolean;
  isStar: boolean;
  expireTime: string;
  /** Welcome gifts. */
  coupons: { name: string; amount: number }[];
}

const giftIn = orEmpty(recordOf<NebbixCardOffer['coupons'][number]>({ name: '', amount: 0 }));

/** An offer without prices is unusable. */
export const cardOfferIn = recordOf<NebbixCardOffer>(
  {
    id: 0,
    shopId: number,
    skuId: 0,
    name: '',
    cardImage: '',
    saleAmount: 0,
    price: 0,
    starLevel: '白银',
    nextStarLevel: text as Shape<never>,
    currentStarLevelId: 0,
    isRenew: false,
    isStar: false,
    expireTime: '',
    // Unreadable gifts keep their place, because the app's gift pictures are matched by position.
    coupons: [giftIn],
  },
  'price',
  'saleAmount',
);

export const cardOrderIn = recordOf<{ order_no: string }>({ order_no: '' }, 'order_no');

export interface NebbixOrderStatus {
  /** True once the order is paid. */
  status: boolean;
  /** Day of the month on which benefits arrive; 0 or -1: no fixed day. */
  monthlyWelfareDay?: number;
  expireTime?: string;
}

/** An unpaid order may have no status. */
export const cardOrderStatusIn = orEmpty(
  recordOf<NebbixOrderStatus>({ status: false, monthlyWelfareDay: 0, expireTime: '' }),
);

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

export const cardPurchasesIn = pageFrom(
  recordOf<MemberCardPurchaseRecord>({
    name: '',
    orderNo: '',
    paidType: 0,
    createdAt: '',
    price: '',
  }),
);

export interface GreetingInfo {
  greetings: string;
  nikeName: string;
  /** Address of a picture. */
  pendant: string;
}

export const greetingIn = recordOf<GreetingInfo>({ greetings: '', nikeName: '', pendant: '' });

export interface CardBindRecord {
  card_no: string;
  created_at: string;
}

export const cardBindingsIn = listFrom(
  recordOf<CardBindRecord>({ card_no: '', created_at: '' }, 'card_no'),
);
