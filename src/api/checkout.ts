import { httpGet, httpPost, httpQuery, readAs } from './client';
import {
  estimateIn,
  type PickupQuery,
  pickupDaysIn,
  type QueueQuery,
  remarksIn,
} from './records/checkout';
import { stickerConfigIn, stickersIn } from './records/cupSticker';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const remarks = '/memberApi/service-member/user/order-remarks';

export const getOrderPeriod = (query: PickupQuery) =>
  httpQuery('/api/service-portal/vip/shop/appointment/selectShopAppiontemtTimeDetail', query).then(
    readAs(pickupDaysIn),
  );
export const getOrderCount = (query: QueueQuery) =>
  httpQuery(`${order}/settlement/expect-time`, query).then(readAs(estimateIn));

/** Code 0: the text may be printed and shown. */
export const orderMsgSecCheck = (text = { msg: '' }) =>
  httpQuery(`${service}/general/msg-sec-check`, text);
export const checkCupStickerText = (msg: string) => orderMsgSecCheck({ msg });
export const getOrderRemarks = (size = 5) =>
  httpGet(`${remarks}/list`, { size }).then(readAs(remarksIn));
export const submitOrderRemarks = (remark = { remarks: '' }) => httpPost(remarks, remark);

export const getCupStickerConfig = (shopId: number) =>
  httpGet(`${order}/cupOption`, { shopId }).then(readAs(stickerConfigIn));

/** Cup sticker templates, with styles for the current size of the window. */
export const getCupStickerList = () => httpGet(`${order}/cupTemplateList`).then(readAs(stickersIn));
