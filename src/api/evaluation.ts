import { apiPath, httpGet, httpPost, readAs } from './client';
import { productCommentsIn } from './records/comment';
import {
  commentLabelsIn,
  type OrderCommentForm,
  orderCommentIn,
  orderItemsIn,
  scoreItemsIn,
} from './records/evaluation';

const service = '/api/service-order/vip';

export const getScoreItemList = (order_id: string) =>
  httpGet(`${service}/comment/scoreItemList`, { order_id }).then(readAs(scoreItemsIn));

export const getCommentLabels = () =>
  httpGet(`${service}/comment/comment/label`).then(readAs(commentLabelsIn));

export const getOrderItemList = (order_id: string) =>
  httpGet(`${service}/order/item`, { order_id }).then(readAs(orderItemsIn));

export const getOrderComment = (order_id: string) =>
  httpGet(`${service}/order/comment`, { order_id }).then(readAs(orderCommentIn));

export const postOrderComment = (form: OrderCommentForm) =>
  httpPost(`${service}/order/comment`, form);

export const getProductComments = (productId: number, shopId: number, current = 1, size = 5) =>
  httpGet('/api/service-portal/vip/grayapi/shop/product-comment/list', {
    productId,
    shopId,
    current,
    size,
  }).then(readAs(productCommentsIn));
export const postStarComment = (commentId: number) =>
  httpPost(
    apiPath('/api/service-portal/vip/comment/product-comment/like/:commentId', { commentId }),
  );
