import { apiPath, httpGet, httpPost } from './client';
import type { ProductComment } from './records/comment';
import type {
  OrderComment,
  OrderCommentForm,
  OrderItemEntry,
  RiderLabel,
  ScoreItem,
} from './records/evaluation';
import type { PageOf } from './records/page';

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

export const getProductComments = (productId: number, shopId: number, current = 1, size = 5) =>
  httpGet<PageOf<ProductComment>>('/api/service-portal/vip/grayapi/shop/product-comment/list', {
    productId,
    shopId,
    current,
    size,
  });
export const postStarComment = (commentId: number) =>
  httpPost(
    apiPath('/api/service-portal/vip/comment/product-comment/like/:commentId', { commentId }),
  );
