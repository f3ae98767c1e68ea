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

/** `change` is a different text after every change of the group order. */
export interface PartyChange {
  status: PartyStatus;
  change: string;
}

export interface PartyCancelReason {
  id: number;
  name: string;
}

/** The group order that a customer has already joined. */
export interface RunningParty {
  uniqueId: string;
  status: PartyStatus;
  orderNo: string;
  orderStatus?: string;
  /** Id of the master. */
  userId: number;
}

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

export interface PartyGoods extends PartyMembers {
  /** Number of members who are still choosing, and who have finished. */
  spellIngNum: number;
  successNum: number;
  isMaster: boolean;
}

/** A member's product that the shop now sells as another one. */
export interface PartyGoodsChange {
  old_unique_id: string;
  /** JSON text of the bag entry. */
  new_product: string;
  user_main_id: number;
}

export interface PartyBill {
  /** Number of the tea order. */
  no?: string;
  payment?: number;
  deliveryFee?: number;
  boxFee?: number;
  couponFee?: number;
  discountFee?: number;
  isTakeaway?: boolean;
  isMaster?: boolean;
  /** Decides the currency of the fees and discounts. */
  cityCode?: string;
  /** Decides the currency of the products and totals. */
  city_code?: string;
  /** Takes precedence over the city codes, which don't identify every currency. */
  currency_type?: string;
  details?: PartyShare[];
  activity?: OrderActivity[];
  items?: { data: PartyOffer[] };
  setItems?: { items?: { data: PartyOffer[] }; quantity?: number }[];
  spellActivity?: { promoName: string; discountFee: number }[];
  /** The bill can only be shared if this is "app" or "weapp". */
  createChannel?: string;
  shareChannel?: string;
  /** Whether the bill can be split. */
  receiptBtnShow?: boolean;
}

export interface PartyOffer {
  discount_price?: Amount;
  activity_name?: string;
}

export interface PartyShare {
  userName?: string;
  userImage?: string;
  isMine?: boolean;
  totalFee?: number;
  deliveryFee?: number;
  boxFee?: number;
  couponFee?: number;
  discountFee?: number;
  /** Other discounts and refunds. */
  activity?: OrderActivity[];
  items?: {
    name?: string;
    spellTotalFee?: Amount;
    spellQuantity?: number;
    specifications?: { value: string }[];
    attributes?: { value: string }[];
    materials?: { name: string }[];
  }[];
}

/** A shop's prize draw, which can make a member's share free. */
export interface PartyActivity {
  /** Address of the picture that leads to the draw. */
  actDoingEntrIcon?: string;
  activityTips?: string;
  shareImg?: string;
  oauthSuccess?: boolean;
}

export interface PartyActivityPage {
  tips_window: boolean;
  tips_window_url?: string;
}

export interface PartyActivityBanner {
  banner_show: boolean;
  banner_img?: string;
}

export interface PartyActivityRights {
  allow_click: boolean;
  /** Missing until the group has drawn. */
  click_result?: PartyDrawResult;
  expire_time?: string;
}

export interface PartyDrawAnswer {
  click_result?: PartyDrawResult;
  msg?: string;
}

export interface PartyDrawResult {
  has_free?: boolean;
  spell_users: PartyDrawMember[];
  /** Payout of the prize: 0 and 1 not due yet, 2 on its way, 3 sent, 4 failed, 5 cancelled. */
  status?: number;
  currency_type?: string;
}

export interface PartyDrawMember {
  /** 1: won. */
  free?: number;
  free_amount?: number;
  user_id?: number | string;
  user_name?: string;
  user_image?: string;
  is_mine?: boolean;
}

export interface PartyActivityRule {
  /** Separated by "&zv&". */
  terms?: string;
  activity_date?: string;
  grant_date?: string;
  /** 1: the customer is notified of the result. */
  wx_notice_switch?: number;
}

export interface PartyActivityNotice {
  /** Whether the result is new to this customer. */
  first_notice?: boolean;
  wx_notice_switch?: number;
  /** Whether the prize has been paid out. */
  send_notice?: boolean;
}

/** Appearance of the page of the draw: colours, texts and addresses of pictures. */
export interface PartyActivityTheme {
  actId?: number | string;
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
