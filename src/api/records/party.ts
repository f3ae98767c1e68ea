import { flag, listFrom, number, orEmpty, type Readings, recordOf, text } from '#/utils/shape';
import type { Amount, OrderActivity } from './order';

/** 0 open, 1 locked during payment, 2 paid, 3 and 4 ended. */
export type PartyStatus = 0 | 1 | 2 | 3 | 4;

/** An order that several customers fill and one of them, the master, pays. */
export interface PartyOrder {
  uniqueId: string;
  status: PartyStatus;
  /** Number of the tea order; empty until the master has placed it. */
  orderNo: string;
  shopId: number;
  /** Only for deliveries. */
  addressId?: number;
  isMaster: boolean;
  /** Where the group order was last shared. */
  shareChannel?: string;
}

export const partyOrderIn = recordOf<PartyOrder>(
  {
    uniqueId: '',
    status: 0,
    orderNo: '',
    shopId: 0,
    addressId: number,
    isMaster: false,
    shareChannel: text,
  },
  'uniqueId',
);

/** `change` is a different text after every change of the group order. */
export interface PartyChange {
  status: PartyStatus;
  change: string;
}

export const partyChangeIn = orEmpty(recordOf<PartyChange>({ status: 0, change: '' }));

export interface PartyCancelReason {
  id: number;
  name: string;
}

export const cancelReasonsIn = listFrom(
  recordOf<PartyCancelReason>({ id: 0, name: '' }, 'id', 'name'),
);

/** The group order that a customer has already joined. */
export interface RunningParty {
  uniqueId: string;
  status: PartyStatus;
  orderNo: string;
  orderStatus?: string;
  /** Id of the master. */
  userId: number;
}

export const runningPartyIn = recordOf<RunningParty>(
  { uniqueId: '', status: 0, orderNo: '', orderStatus: '', userId: 0 },
  'uniqueId',
);

export interface PartyMember {
  /** 0 not started, 1 choosing, 2 finished. */
  status: 0 | 1 | 2;
  isMine: boolean;
  /** JSON text of the member's bag. */
  products: string;
  userId?: number;
  userMainId?: number;
  userName: string;
  userImage: string;
}

export interface PartyMembers {
  data: PartyMember[];
}

export const partyMembersIn = orEmpty(
  recordOf<PartyMembers>({
    data: [
      recordOf<PartyMember>({
        status: 0,
        isMine: false,
        products: '',
        userId: number,
        userMainId: number,
        userName: '',
        userImage: '',
      }),
    ],
  }),
);

/** A member's drink that the shop now sells as another one. */
export interface PartyDrinkChange {
  old_unique_id: string;
  /** JSON text of the bag entry. */
  new_product: string;
  user_main_id: number;
}

interface PartyFees {
  deliveryFee: number;
  boxFee: number;
  couponFee: number;
  discountFee: number;
  /** Other discounts and refunds. */
  activity: OrderActivity[];
}

export interface PartyBill extends PartyFees {
  /** Number of the tea order. */
  no: string;
  payment: number;
  isTakeaway: boolean;
  isMaster: boolean;
  /** Decides the currency of the fees and discounts. */
  cityCode: string;
  /** Decides the currency of the products and totals. */
  city_code: string;
  /** Takes precedence over the city codes, which don't identify every currency. */
  currency_type?: string;
  details: PartyShare[];
  items?: { data: PartyOffer[] };
  setItems?: { items?: { data: PartyOffer[] }; quantity?: number }[];
  spellActivity?: { promoName: string; discountFee: number }[];
  /** The bill can only be shared if this is "app" or "weapp". */
  createChannel: string;
  shareChannel?: string;
  /** Whether the bill can be split. */
  receiptBtnShow: boolean;
}

interface PartyOffer {
  discount_price?: Amount;
  activity_name?: string;
}

/** What one member has to pay. */
export interface PartyShare extends PartyFees {
  userName: string;
  userImage: string;
  isMine: boolean;
  totalFee: number;
  items: PartyDrink[];
}

export interface PartyDrink {
  name: string;
  spellTotalFee: Amount;
  spellQuantity: number;
  specifications: { value: string }[];
  attributes: { value: string }[];
  materials: { name: string }[];
}

const fees = {
  deliveryFee: 0,
  boxFee: 0,
  couponFee: 0,
  discountFee: 0,
  activity: [recordOf<OrderActivity>({ type_num: 0, coupon_name: '', discount_fee: 0 })],
} satisfies Readings<PartyFees>;
const offerIn = recordOf<PartyOffer>({ activity_name: '', discount_price: 0 });

export const partyBillIn = recordOf<PartyBill>({
  ...fees,
  no: '',
  payment: 0,
  isTakeaway: false,
  isMaster: false,
  cityCode: '',
  city_code: '',
  currency_type: text,
  details: [
    recordOf<PartyShare>({
      ...fees,
      userName: '',
      userImage: '',
      isMine: false,
      totalFee: 0,
      items: [
        {
          name: '',
          spellTotalFee: 0,
          spellQuantity: 0,
          specifications: [{ value: '' }],
          attributes: [{ value: '' }],
          materials: [{ name: '' }],
        },
      ],
    }),
  ],
  items: { data: [offerIn] },
  setItems: [{ items: { data: [offerIn] }, quantity: 1 }],
  spellActivity: [{ promoName: '', discountFee: 0 }],
  createChannel: '',
  shareChannel: text,
  receiptBtnShow: false,
});

/** The order by which the members pay the master. */
export interface SplitOrder {
  order_id: string;
}

export const splitOrderIn = recordOf<SplitOrder>({ order_id: '' }, 'order_id');

/** A shop's prize draw, which can make a member's share free. */
export interface PartyActivity {
  /** Address of the picture that leads to the draw. */
  actDoingEntrIcon?: string;
  activityTips?: string;
  shareImg?: string;
  oauthSuccess?: boolean;
}

export const partyActivityIn = orEmpty(
  recordOf<PartyActivity>({
    actDoingEntrIcon: '',
    activityTips: '',
    shareImg: '',
    oauthSuccess: flag,
  }),
);

export interface PartyActivityPage {
  tips_window: boolean;
  tips_window_url?: string;
}

export const activityPageIn = recordOf<PartyActivityPage>({
  tips_window: false,
  tips_window_url: '',
});

export interface PartyActivityBanner {
  banner_show: boolean;
  banner_img?: string;
}

export const activityBannerIn = recordOf<PartyActivityBanner>({
  banner_show: false,
  banner_img: '',
});

export interface PartyDrawResult {
  has_free?: boolean;
  spell_users: PartyDrawMember[];
  /** Payout of the prize: 0 and 1 not due yet, 2 on its way, 3 sent, 4 failed, 5 cancelled. */
  status: number;
  currency_type?: string;
}

export interface PartyDrawMember {
  /** 1: won. */
  free: number;
  free_amount: number;
  user_id?: string;
  user_name: string;
  user_image: string;
  is_mine: boolean;
}

const drawResultIn = recordOf<PartyDrawResult>({
  has_free: flag,
  status: 0,
  currency_type: text,
  spell_users: [
    recordOf<PartyDrawMember>({
      free: 0,
      free_amount: 0,
      user_id: text,
      user_name: '',
      user_image: '',
      is_mine: false,
    }),
  ],
});

export interface PartyActivityRights {
  allow_click: boolean;
  /** Missing until the group has drawn. */
  click_result?: PartyDrawResult;
  expire_time?: string;
}

export const activityRightsIn = recordOf<PartyActivityRights>({
  allow_click: false,
  click_result: drawResultIn,
  expire_time: text,
});

export interface PartyDrawAnswer {
  click_result?: PartyDrawResult;
  msg?: string;
}

export const drawAnswerIn = orEmpty(
  recordOf<PartyDrawAnswer>({ click_result: drawResultIn, msg: text }),
);

export interface PartyActivityRule {
  /** Separated by "&zv&". */
  terms: string;
  activity_date?: string;
  grant_date?: string;
  /** 1: the customer is notified of the result. */
  wx_notice_switch?: number;
}

export const activityRuleIn = recordOf<PartyActivityRule>({
  terms: '',
  activity_date: text,
  grant_date: text,
  wx_notice_switch: number,
});

export interface PartyActivityNotice {
  /** Whether the result is new to this customer. */
  first_notice: boolean;
  wx_notice_switch: number;
  /** Whether the prize has been paid out. */
  send_notice: boolean;
}

export const activityNoticeIn = recordOf<PartyActivityNotice>({
  first_notice: false,
  send_notice: false,
  wx_notice_switch: 0,
});

/** Appearance of the page of the draw: colours, texts and addresses of pictures. */
export interface PartyActivityTheme {
  actId?: string;
  actThemeTitle?: string;
  actThemeColor?: string;
  actBackgroundColor?: string;
  /** JSON text with the colours `content`, `frame` and `padding`. */
  actMainButtonColor?: string;
  actMinorButtonColor?: string;
  actUpAdImg?: string;
  actDownAdImg?: string;
  /** The draw button when it is not allowed, allowed, and pressed. */
  actNotButtonIcon?: string;
  actButtonIcon?: string;
  actFeedbackButtonIcon?: string;
  actFirstDesc?: string;
  actSecondDesc?: string;
  runningLotteryGif?: string;
  lotteryResultHeadGit?: string;
  noWinLotteryGit?: string;
  winLotteryGit?: string;
  lookLotteryWayGit?: string;
  alreadySendRedpacketGit?: string;
  shareButtonDesc?: string;
  shareDesc?: string;
  shareImg?: string;
  /** Path of the page that a share opens. */
  shareUrl?: string;
}

export const activityThemeIn = recordOf<PartyActivityTheme>({
  actId: text,
  actThemeTitle: text,
  actThemeColor: text,
  actBackgroundColor: text,
  actMainButtonColor: text,
  actMinorButtonColor: text,
  actUpAdImg: text,
  actDownAdImg: text,
  actNotButtonIcon: text,
  actButtonIcon: text,
  actFeedbackButtonIcon: text,
  actFirstDesc: text,
  actSecondDesc: text,
  runningLotteryGif: text,
  lotteryResultHeadGit: text,
  noWinLotteryGit: text,
  winLotteryGit: text,
  lookLotteryWayGit: text,
  alreadySendRedpacketGit: text,
  shareButtonDesc: text,
  shareDesc: text,
  shareImg: text,
  shareUrl: text,
});
