import type { TextStyle, ViewStyle } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { AppConfig } from '#/config/appConfig';
import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { listOf, recordOf } from '#/utils/shape';
import { acting, apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import {
  createdIn,
  detailOf,
  ordersIn,
  parcelIn,
  positionIn,
  receiptOrderIn,
  rewardIn,
  teaStateIn,
  waitsIn,
} from './orderShapes';
import {
  type CombinedOrder,
  type CreatedOrder,
  type GiftCardPurchaseOrder,
  type PickupQuery,
  pickupDaysIn,
  type QueueEstimate,
  type QueueQuery,
  type ShortStock,
} from './records/checkout';
import type { ProductComment } from './records/comment';
import type {
  CupStickerConfig,
  CupStickerInput,
  CupStickerLabel,
  CupStickerTemplate,
} from './records/cupSticker';
import type { ReturnShipment } from './records/logistics';
import type { Amount, Feedback, FeedbackTemplate } from './records/order';
import type { PageOf } from './records/page';
import type {
  CardTradeDetail,
  PayCodeTrade,
  PrepayEntry,
  TradeConfirmation,
} from './records/payment';
import type {
  MallRefundDetail,
  MallRefundRequest,
  RefundCauseRecord,
  TeaRefundRequest,
} from './records/refund';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;
const remarks = '/memberApi/service-member/user/order-remarks';

/** A number in records, a text in page addresses. */
type Id = number | string;

const combined = ({ zolveaOrder, shoppingMallOrder }: CombinedOrder) => ({
  ...(zolveaOrder && { apiOrderSubmitForm: zolveaOrder }),
  ...(shoppingMallOrder && { departOrderSubmitForm: shoppingMallOrder }),
});

/** Returns the products that are out of stock instead of an order, if there are any. */
export const postCreateOrder = (forms: CombinedOrder) =>
  httpPost(`${mart}/combine/submit`, combined(forms)).then(
    readAs<CreatedOrder | ShortStock[]>(createdIn),
  );
export const postCountFreight = (forms: CombinedOrder) =>
  httpQuery<Amount>(`${mart}/freight`, combined(forms));
export const postCreateOrderMember = (form: GiftCardPurchaseOrder) =>
  httpPost(`${order}/submit`, form).then(readAs(recordOf<{ no: string }>({ no: '' }, 'no')));
export const getOrderPeriod = (query: PickupQuery) =>
  httpQuery('/api/service-portal/vip/shop/appointment/selectShopAppiontemtTimeDetail', query).then(
    readAs(pickupDaysIn),
  );
export const getOrderCount = (query: QueueQuery) =>
  httpQuery<QueueEstimate>(`${order}/settlement/expect-time`, query);

/** Code 0: the text may be printed and shown. */
export const orderMsgSecCheck = (text = { msg: '' }) =>
  httpQuery(`${service}/general/msg-sec-check`, text);
export const checkCupStickerText = (msg: string) => orderMsgSecCheck({ msg });
export const getOrderRemarks = (size = 5) =>
  httpGet<{ id: number; remarks: string }[]>(`${remarks}/list`, { size });
export const submitOrderRemarks = (remark = { remarks: '' }) => httpPost(remarks, remark);

export const getCupStickerConfig = (shopId: number) =>
  httpGet<CupStickerConfig>(`${order}/cupOption`, { shopId });

/** Places a label of a cup sticker for the size of the window. */
export const labelStyle = (label?: CupStickerLabel): TextStyle | null =>
  label
    ? {
        position: 'absolute',
        top: rpx2px(label.top),
        left: rpx2px(label.left),
        fontSize: rpx2px(label.font),
        fontWeight: 'bold',
        zIndex: 10,
      }
    : null;

/** Places an input field of a cup sticker for the size of the window. */
export const boxStyle = (box: CupStickerInput): ViewStyle => ({
  width: rpx2px(box.width),
  height: rpx2px(box.height),
  position: 'absolute',
  top: rpx2px(box.top),
  left: rpx2px(box.left),
  zIndex: 30,
});

function addStyles(template: CupStickerTemplate) {
  const { to, from, input } = template.option ?? {};
  template.toStyle = labelStyle(to);
  template.formStyle = labelStyle(from);
  for (const box of input ?? []) box.style = boxStyle(box);
}

/** Cup sticker templates, with styles for the current size of the window. */
export async function getCupStickerList() {
  const response = await httpGet<CupStickerTemplate[]>(`${order}/cupTemplateList`);
  if (response.code !== 0) return response;
  // Without `data` in the response, the whole body arrives here.
  response.data =
    listOf(recordOf<CupStickerTemplate>({ cupStickersId: 0 }, 'cupStickersId'))(response.data) ??
    [];
  response.data.forEach(addStyles);
  return response;
}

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

export type TradeType =
  | 'WECHAT'
  | 'APP'
  | 'ALIPAY'
  | 'IPAY'
  | 'IPAY_APP_ALIPAY'
  | 'IPAY_APP_WECHAT'
  | 'CENTER'
  | 'ELEPAY';

export interface PrepayRequest {
  orderNo: string;
  trade_type?: TradeType;
  /** 1 in the app, missing in mini-programs. */
  is_app?: number;
  selectWallet?: boolean;
  hasWallet?: boolean;
  paymentSchema?: string;
  resource?: string;
}

/** Requests the data that the payment channel needs. WECHAT is sent as APP or JSAPI. */
export function postOrderpayment(request: PrepayRequest) {
  const { orderNo, trade_type, is_app, selectWallet, hasWallet, resource } = request;
  const elepay = !!is_app && trade_type === 'ELEPAY';
  const paymentSchema = elepay ? request.paymentSchema : '';
  return httpPost<PrepayEntry[]>(`${service}/combination/prepay`, {
    order_no: orderNo,
    trade_type: trade_type === 'WECHAT' ? (is_app ? 'APP' : 'JSAPI') : trade_type,
    selectWallet,
    hasWallet,
    paymentSchema,
    resource: elepay ? platformName() : resource,
    ...(is_app && { is_app }),
    ...(paymentSchema === 'wechatpay' && { frontUrl: routes.code }),
  });
}

/** Requests the payment of what is still unpaid of an order. */
export const postAgainOrderPayment = (orderNo: string) =>
  httpGet<PrepayEntry[]>(`${service}/combination/second/prepay`, { orderNo }, false, acting);
export const postTradeConfirm = (trade: TradeConfirmation) =>
  httpPost(`${service}/zolvea/trade/confirm`, trade);
export const postCheckTradeStatus = (trade: { payAuthCode: string }) =>
  httpGet<PayCodeTrade>(`${service}/zolvea/trade/polling`, trade);
/** `no` is the order number. */
export const orderTradeQuery = (trade: { no: string }) =>
  httpGet<CardTradeDetail>(`${order}/trade/details`, trade);
/** Code 0: paid. */
export const getIsOrderPay = (orderId: Id) => httpGet(`${order}/isPay`, { orderId });
export const fetchIPayNotifyUrl = (id: Id = 0) =>
  httpGet(apiPath('/api/ipay/notifyUrl/:id', { id }));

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
  httpGet(`${mart}/order/storeOrderList`, { pageNo: page, pageSize: size }).then(readAs(ordersIn));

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
/** Whether a paid order wins a seasonal sticker. */
export const checkChristmasReminder = (orderId: Id) =>
  httpGet<{ hit: boolean; stickerImage?: string }>(`${order}/judge/christmas-stickers`, {
    orderId,
  });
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
  httpGet<FeedbackTemplate>(`${service}/feedback/template`, query);
export const orderSurvey = (feedback: Feedback) =>
  httpPost('/api/service-order/api/order/feedback', feedback);

/** `riskFlag` 1 or 2: the customer has requested many refunds. */
export const checkRisk = () =>
  httpGet<{ riskFlag: number }>('/memberApi/service-member/vip/userrisk/check');
/** `orderType` is 1 for pickup, 2 for delivery. */
export const getRefundTag = (orderType: 1 | 2) =>
  httpGet<{ labelName: string }[]>('/api/service-portal/vip/refund-label/list', {
    orderType,
    showChannel: 1,
  });
export const postOrderRefund = (request: TeaRefundRequest) => httpPost(`${order}/refund`, request);
export const getOrderRefundCause = (orderNo: string) =>
  httpGet<RefundCauseRecord>(`${order}/refundDetail`, { orderNo });
export const postMallOrderRefund = (request: MallRefundRequest) =>
  httpPost<{ refundOrderNo: string }>(`${mart}/order/orderRefund`, request);
export const postMallChangeRefund = (request: MallRefundRequest) =>
  httpPost<{ refundOrderNo: string }>(`${mart}/order/refundUpdate`, request);
export const getMallRefundDetail = (refund: { refundOrderNo: string }) =>
  httpGet<MallRefundDetail>(`${mart}/order/refundDetail`, refund);
export const postMallCancelRefund = (refundOrderNo: string) =>
  httpGet(`${mart}/order/refundClose`, { refundOrderNo }, false, acting);
export const mallLogisticsWrite = (shipment: ReturnShipment) =>
  httpPost(`${mart}/order/refundFillLogistics`, shipment);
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
