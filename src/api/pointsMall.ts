import { type ApiResponse, apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import { detailFrom } from './records/detail';
import {
  type ExchangeForm,
  exchangesIn,
  giftIn,
  giftsIn,
  lockIn,
  parcelIn,
} from './records/pointsMall';

const service = '/memberApi/service-member';
const mall = `${service}/mall_product`;

/**
 * `member_type` "1" lists the gifts for paying members. Pages start at 1. The server sends the
 * number of pages beside the data.
 */
export const getMallProduct = (query: { member_type: '0' | '1'; page: number }) =>
  httpGet(`${mall}/productLst`, query).then((answer: ApiResponse & { meta?: unknown }) =>
    readAs(giftsIn)({ ...answer, data: { data: answer.data, meta: answer.meta } }),
  );

export const getMallProductDetail = ({ id }: { id: number | string }) =>
  httpGet(apiPath(`${mall}/productDetail/:id`, { id })).then(
    readAs(detailFrom(giftIn, { id: Number(id) })),
  );

/** Code 0: available. 2002: only once per customer. 2005: the customer's points are locked. */
export const getProductExchangeInfo = ({ id }: { id: number | string }) =>
  httpGet(apiPath(`${service}/vip/mall/product/show/msg/:id`, { id }));

/** Reserves the gift and its points for a while. Codes 2001 to 2006: not available. */
export const postExchangeLock = (body: { id: number | string; sku_id: number | null }) =>
  httpPost(`${mall}/exchangeLock`, body).then(readAs(lockIn));

/** Spends the points on a reserved gift. */
export const postMallExchange = (form: ExchangeForm) =>
  httpPost(apiPath(`${mall}/exchange/:id`, { id: form.id }), { ...form, form_id: '' });

/** The customer's exchanges, newest first. */
export const getMallOrder = (query: { page: number }) =>
  httpGet(`${service}/vip/mall/order/list`, query).then(readAs(exchangesIn));

export const getOrderDetail = (body: { order_id: string }) =>
  httpQuery(`${service}/vip/mall/order/detail`, body).then(readAs(parcelIn));

// A call that no page makes

export const postUnLockExchange = (body: object) => httpPost(`${mall}/exchangeLockCancel`, body);
