/** How satisfied the customer is with who brought the order. */
export enum SatisfactionLevel {
  BU_MAN_YI = 0,
  YI_BAN = 1,
  MAN_YI = 2,
}

export enum DeliveryCompanyId {
  SHUNFENG = 1,
  MEITUAN = 2,
  TONGDA = 3,
  JINGDONG = 4,
  DADA = 5,
}

/** Something of an order that gets its own stars, like the taste. */
export interface ScoreItem {
  scoreItemId: number;
  scoreItemName: string;
  /** Each is offered with one number of stars. */
  commentScoreLabelList: { id: number; content: string; score: number }[];
}

export interface RiderLabel {
  id: number;
  content: string;
  level: SatisfactionLevel;
}

export interface OrderItemEntry {
  orderItemId: number;
  productName: string;
  img: string;
}

export interface CommentReply {
  /** By the shop's clock. */
  replied_at: string;
  reply: string;
  reply_images: { url: string }[];
}

/** What a customer has said of an order. */
export interface OrderComment {
  /** Stars. */
  score?: number;
  delivery_appraise?: SatisfactionLevel | null;
  rider_label: { content: string }[];
  label_content: { content: string }[];
  comment: string;
  images: { url: string }[];
  /** 1: the shop has replied. */
  is_reply: number;
  reply: CommentReply[];
}

/** The stars of a score item, or a label that was chosen for it: only that one has an `id`. */
export interface ScoreLabelChoice {
  order_score_item_id: number;
  label_group_id: number;
  score: number;
  selected: boolean;
  id?: number;
}

export interface OrderCommentForm {
  comment: string;
  delivery_appraise: SatisfactionLevel | null;
  draft: false;
  form_id: '';
  image_id: number[];
  label: ScoreLabelChoice[];
  order_id: number;
  /** `content`: ids of the chosen labels, joined by commas. */
  rider_label: { content: string; id: 0; label_group_id: number; rider_label_content: '' } | null;
  score: number;
  selected_item_form_list: { order_item_id: number }[];
  channel: 'A';
}
