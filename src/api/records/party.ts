import type { Amount, OrderActivity } from './order';

/** 0 open, 1 locked while it is paid, 2 paid, 3 and 4 ended. */
export type PartyStatus = 0 | 1 | 2 | 3 | 4;

/** An order that several customers fill and one of them, its master, pays. */
export interface PartyOrder {
  uniqueId: string;
  status: PartyStatus;
  /** Of the order of drinks; empty until the master has placed it. */
  orderNo: string;
  shopId: number;
  /** Only of a delivery. */
  addressId?: number;
  isMaster: boolean;
  /** Where it was shared last. */
  shareChannel?: string;
}

/** `change` is another text after every change of the group order. */
export interface PartyChange {
  status: PartyStatus;
  change: string;
}

export interface PartyCancelReason {
  id: number;
  name: string;
}

/** The group order that a customer is in already. */
export interface RunningParty {
  uniqueId: string;
  status: PartyStatus;
  orderNo: string;
  orderStatus?: string;
  /** The master. */
  userId: number;
}

export interface PartyMember {
  /** 0 has not begun, 1 is choosing, 2 has finished. */
  status: 0 | 1 | 2;
  isMine: boolean;
  /** JSON of the member's bag. */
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
  /** How many members are choosing, and how many have finished. */
  spellIngNum: number;
  successNum: number;
  isMaster: boolean;
}

/** Goods of a member that the shop now sells as another product. */
export interface PartyGoodsChange {
  old_unique_id: string;
  /** JSON of the bag entry. */
  new_product: string;
  user_main_id: number;
}

/** Who owes what for a group order. */
export interface PartyBill {
  /** Of the order of drinks. */
  no?: string;
  payment?: number;
  deliveryFee?: number;
  boxFee?: number;
  couponFee?: number;
  discountFee?: number;
  isTakeaway?: boolean;
  isMaster?: boolean;
  /** The city decides the currency: here of the fees and discounts … */
  cityCode?: string;
  /** … and here of the goods and totals. */
  city_code?: string;
  /** Goes before the cities: not every region's currency follows from them. */
  currency_type?: string;
  details?: PartyShare[];
  activity?: OrderActivity[];
  items?: { data: PartyOffer[] };
  setItems?: { items?: { data: PartyOffer[] }; quantity?: number }[];
  spellActivity?: { promoName: string; discountFee: number }[];
  /** "app" and "weapp" can share the bill. */
  createChannel?: string;
  shareChannel?: string;
  /** The bill may be split. */
  receiptBtnShow?: boolean;
}

/** What an offer took off a product. */
export interface PartyOffer {
  discount_price?: Amount;
  activity_name?: string;
}

/** One member's part of the bill. */
export interface PartyShare {
  userName?: string;
  userImage?: string;
  isMine?: boolean;
  totalFee?: number;
  deliveryFee?: number;
  boxFee?: number;
  couponFee?: number;
  discountFee?: number;
  /** What else was taken off, or paid back. */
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

/** The draw that can make a member's share free, as a shop runs it. */
export interface PartyActivity {
  /** Address of the picture that leads to it. */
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
  /** The group may draw now. */
  allow_click: boolean;
  /** Once the group has drawn. */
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
  /** Of the money: 0 and 1 not due yet, 2 on its way, 3 sent, 4 failed, 5 cancelled. */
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
  /** Joined by "&zv&". */
  terms?: string;
  activity_date?: string;
  grant_date?: string;
  /** 1: the customer is told the result. */
  wx_notice_switch?: number;
}

export interface PartyActivityNotice {
  /** The result is new to this customer. */
  first_notice?: boolean;
  wx_notice_switch?: number;
  /** The money was sent. */
  send_notice?: boolean;
}

/** How the page of the draw is dressed: colours, texts, and addresses of pictures. */
export interface PartyActivityTheme {
  actId?: number | string;
  actThemeTitle?: string;
  actThemeColor?: string;
  actBackgroundColor?: string;
  /** JSON of the colours `content`, `frame` and `padding`. */
  actMainButtonColor?: string;
  actMinorButtonColor?: string;
  actUpAdImg?: string;
  actDownAdImg?: string;
  /** The button of the draw: not allowed, allowed, pressed. */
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
