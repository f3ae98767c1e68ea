import { listFrom, number, recordOf, type Shape, text } from '#/utils/shape';
import type { DateValue } from '#/utils/timeUtils';

/** How satisfied the customer is with the delivery. */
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

/** An aspect of an order with stars of its own, such as the taste. */
export interface ScoreItem {
  scoreItemId: number;
  scoreItemName: string;
  /** Each label is offered for one number of stars. */
  commentScoreLabelList: ScoreLabel[];
}

interface ScoreLabel {
  id: number;
  content: string;
  score: number;
}

export const scoreItemsIn = listFrom(
  recordOf<ScoreItem>(
    {
      scoreItemId: 0,
      scoreItemName: '',
      commentScoreLabelList: [recordOf<ScoreLabel>({ id: 0, content: '', score: 0 }, 'id')],
    },
    'scoreItemId',
  ),
);

export interface RiderLabel {
  id: number;
  content: string;
  level: SatisfactionLevel;
}

export const commentLabelsIn = recordOf<{ rider_label: RiderLabel[] }>({
  rider_label: [recordOf<RiderLabel>({ id: 0, content: '', level: 0 }, 'id')],
});

export interface OrderItemEntry {
  orderItemId: number;
  productName: string;
  img?: string;
}

export const orderItemsIn = listFrom(
  recordOf<OrderItemEntry>({ orderItemId: 0, productName: '', img: text }, 'orderItemId'),
);

export interface CommentReply {
  /** Local time of the shop, or a time stamp. */
  replied_at?: DateValue;
  reply: string;
  reply_images: { url: string }[];
}

export interface OrderComment {
  /** Number of stars. */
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

const labelIn = recordOf<{ content: string }>({ content: '' }, 'content');
const pictureIn = recordOf<{ url: string }>({ url: '' }, 'url');

const moment: Shape<DateValue> = (sent) => number(sent) ?? text(sent);

export const orderCommentIn = recordOf<OrderComment>({
  score: number,
  delivery_appraise: number,
  rider_label: [labelIn],
  label_content: [labelIn],
  comment: '',
  images: [pictureIn],
  is_reply: 0,
  reply: [{ replied_at: moment, reply: '', reply_images: [pictureIn] }],
});

/** The stars of a score item, or a label chosen for it. Only labels have an `id`. */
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
  /** `content` holds the ids of the chosen labels, separated by commas. */
  rider_label: { content: string; id: 0; label_group_id: number; rider_label_content: '' } | null;
  score: number;
  selected_item_form_list: { order_item_id: number }[];
  channel: 'A';
}
