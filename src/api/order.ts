import { AppConfig } from '#/config/appConfig';
import { platformName } from '#/config/platformName';
import { acting, apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import type { PrepayRequest } from './payment';
import {
  type CombinedOrder,
  cardOrderIn,
  createdIn,
  type GiftCardPurchaseOrder,
  shortStockIn,
} from './records/checkout';
import { parcelIn } from './records/logistics';
import {
  detailOf,
  type Feedback,
  feedbackTemplateIn,
  mallOrdersIn,
  ordersIn,
  positionIn,
  receiptOrderIn,
  rewardIn,
  seasonalStickerIn,
  teaStateIn,
  waitsIn,
} from './records/order';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;

/** A number in records, a text in page addresses. */
type Id = number | string;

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

const shownWithOrders =
  'delivery,items.specifications,items.attributes,items.materials,items.images,shop';
const closed = 'TRADE_CLOSED,CANCELED';

export const fetchCurrentOrder = () =>
  httpGet(`${mart}/order/orderLists`, {}, false, { header: { 'X-subject': 522 } }).then(
    readAs(ordersIn),
  );

interface HistoryQuery {
  page: number;
  size?: number;
  pageNo?: number;
  pageSize?: number;
}

/** Adds the server's paging parameters to the given query. */
export function fetchZolveaHistoryOrder(query: HistoryQuery) {
  Object.assign(query, { pageNo: query.page, pageSize: query.size });
  return httpGet(`${order}/orderHistoryLists`, {
    ...query,
    status: closed,
    include: `${shownWithOrders},set_items`,
    per_page: query.size ?? 10,
  }).then(readAs(ordersIn));
}

export const fetchMallHistoryOrder = ({ page = 1, size = 10 }) =>
  httpGet(`${mart}/order/storeOrderList`, { pageNo: page, pageSize: size }).then(
    readAs(mallOrdersIn),
  );

export const getOrderDetail = (orderNo: string) =>
  httpGet(`${mart}/order/detail`, { orderNo }).then(readAs(detailOf(orderNo)));
export const fetchOrderDetail = getOrderDetail;
export const getOrderStatus = (orderNo: string) =>
  httpGet(`${order}/orderStatus`, { orderNo }).then(readAs(teaStateIn));
/** `query` contains order ids, separated by commas. */
export const fetchOrderRemainingTime = (orders: { query: Id }) =>
  httpGet(`${order}/pickup-page/expect-time`, orders).then(readAs(waitsIn));
export const getOrderTime = fetchOrderRemainingTime;
export const getDeliveryLocation = (orderNo: string) =>
  httpGet(`${service}/delivery/rider_position`, { orderNo }).then(readAs(positionIn));
export const checkOrderUp = (paid: { orderId: Id; orderNo: string }) =>
  httpGet('/memberApi/service-member/vip/member/calculate-order', paid).then(readAs(rewardIn));
export const checkChristmasReminder = (orderId: Id) =>
  httpGet(`${order}/judge/christmas-stickers`, { orderId }).then(readAs(seasonalStickerIn));
/** Finds an order by the code on its receipt. */
export const sacnCodeOrder = ({ url }: { url: string }) =>
  httpPost('/api/order/sync_offline_order', { url }).then(readAs(receiptOrderIn));

export const postCancelOrder = (cancellation: { reason: string; orderNo: string }) =>
  httpGet(`${mart}/order/orderCancel`, cancellation, false, acting);
export const postDelOrder = (no: string) => httpPost(`${order}/del`, { no });
export const orderCheckDone = (picked: { no: string }) => httpPost(`${order}/check_done`, picked);
export const postCheckDone = (no: string) => orderCheckDone({ no });
export const postOrderReminder = (no: string) =>
  httpPost(apiPath(`${order}/reminder?no=:no`, { no }));
export const postReMindOrder = (no: string) =>
  httpPost(apiPath('/api/service-sale/vip/orders/remind/:no', { no }));
export const openCupboard = ({ orderId, shopId }: { orderId: Id; shopId: Id }) =>
  httpPost('/api/service-pickupbox/service-pickupbox/open/takeout', {
    order_id: orderId,
    shop_id: shopId,
  });
export const mallConfirmReceipt = (orderNo: string) =>
  httpGet(`${mart}/order/confirmDelivery`, { orderNo }, false, acting);
export const getFeedbackTemplate = (query: { orderId: Id }) =>
  httpGet(`${service}/feedback/template`, query).then(readAs(feedbackTemplateIn));
export const orderSurvey = (feedback: Feedback) =>
  httpPost('/api/service-order/api/order/feedback', feedback);

export const orderLogistics = (parcel: { shippingCompanyCode: string; shippingNo: string }) =>
  httpGet(`${mart}/order/logistics`, parcel).then(readAs(parcelIn));

export const getInvoiceUrl = (id: Id) => httpGet(apiPath('/api/order/:id/invoice', { id }));
export const fetchInvoiceUrl = getInvoiceUrl;

// Calls to the previous server
export const getOrderDetailPHP = (id: Id) =>
  httpGet(apiPath('/api/orders/:id', { id }), { include: shownWithOrders });
export const postCreateOrderPhp = (form: object) => httpPost('/api/orders', form);
export const getZolveaHistoryOrder = (query: { size?: number }) =>
  httpGet('/api/orders', {
    ...query,
    status: closed,
    include: shownWithOrders,
    per_page: query.size || 10,
  });
export const postAgainMakeOrder = (orderNo: string) =>
  httpPost('/api/orders/check', { order_no: orderNo });
export const postOrderPaymentPhp = ({
  orderNo,
  trade_type,
  is_app,
}: Pick<PrepayRequest, 'orderNo' | 'trade_type' | 'is_app'>) =>
  httpGet(apiPath('/api/orders/:orderNo/payment', { orderNo }), { trade_type, is_app });

/** Both places are given as "longitude,latitude". */
export const getCoordinateRoutePlan = (origin: string, destination: string) =>
  httpGet('/aMapApi/v4/direction/driving', {
    origin,
    destination,
    key:
      platformName() === 'android'
        ? AppConfig.gaoDeMapAndroidLocationKey
        : AppConfig.gaoDeMapiOSLocationKey,
  });
