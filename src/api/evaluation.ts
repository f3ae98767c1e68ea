import { httpGet, httpPost } from './client';
import type {
  OrderComment,
  OrderCommentForm,
  OrderItemEntry,
  RiderLabel,
  ScoreItem,
} from './records/evaluation';

const service = '/api/service-order/vip';

export const getScoreItemList = (order_id: string) =>
  httpGet<ScoreItem[]>(`${service}/comment/scoreItemList`, { order_id });

export const getCommentLabels = () =>
  httpGet<{ rider_label: RiderLabel[] }>(`${service}/comment/comment/label`);

export const getOrderItemList = (order_id: string) =>
  httpGet<OrderItemEntry[]>(`${service}/order/item`, { order_id });

export const getOrderComment = (order_id: string) =>
  httpGet<OrderComment>(`${service}/order/comment`, { order_id });

export const postOrderComment = (form: OrderCommentForm) =>
  httpPost(`${service}/order/comment`, form);
