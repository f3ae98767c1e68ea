import { httpGet, httpPost, httpQuery, readAs } from './client';
import {
  type CombinedOrder,
  cardOrderIn,
  createdIn,
  estimateIn,
  type GiftCardPurchaseOrder,
  type PickupQuery,
  pickupDaysIn,
  type QueueQuery,
  remarksIn,
  shortStockIn,
} from './records/checkout';
import { stickerConfigIn, stickersIn } from './records/cupSticker';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;
const remarks = '/memberApi/service-member/user/order-remarks';

const combined = ({ zolveaOrder, shoppingMallOrder }: CombinedOrder) => ({
  ...(zolveaOrder && { apiOrderSubmitForm: zolveaOrder }),
  ...(shoppingMallOrder && { departOrderSubmitForm: shoppingMallOrder }),
});

/** A refusal names the products of which too few are left, if that is its reason. */
export const postCreateOrder = (forms: CombinedOrder) =>
  httpPost(`${mart}/combine/submit`, combined(forms)).then((answer) => ({
    ...readAs(createdIn)(answer),
    shortStock: shortStockIn(answer.data),
  }));
export const postCountFreight = (forms: CombinedOrder) =>
  httpQuery(`${mart}/freight`, combined(forms));
export const postCreateOrderMember = (form: GiftCardPurchaseOrder) =>
  httpPost(`${order}/submit`, form).then(readAs(cardOrderIn));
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
