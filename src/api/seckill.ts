import { listFrom, number, recordOf, type Shape, text } from '#/utils/shape';
import { soundSaleAddresses } from './address';
import { httpGet, httpPost, httpQuery, readAs } from './client';
import type { AddressForm } from './records/address';
import type {
  SeckillActivity,
  SeckillCardOrder,
  SeckillCheckReply,
  SeckillMallOrder,
  SeckillOrderDetail,
  SeckillOrderStatus,
  SeckillOrders,
  SeckillOrderVo,
  SeckillPartInReply,
  SeckillPartInRequest,
  SeckillPrepay,
  SeckillProductDetail,
  SeckillProductType,
  SeckillQueueQuery,
} from './records/seckill';

/** A response that contains remaining seconds. */
export type Timed<T> = T & {
  /** Phone time at which the server counted the seconds. The phone's clock may be wrong. */
  requestTime: number;
};

/** Assumes that the server counted halfway between request and response. */
export async function timed<T>(ask: () => Promise<T>): Promise<Timed<T>> {
  const start = Date.now();
  const answer = await ask();
  return { ...answer, requestTime: (start + Date.now()) / 2 };
}

const service = '/api/service-seckill/vip/seckill';
const activity = `${service}/activity`;
const addresses = `${service}/address`;

// What is on sale

export const getSeckillProductList = (sale: { activityNo: string }) =>
  httpQuery<SeckillActivity>(`${activity}/products/list`, sale);

export const getSeckillProductStock = (query: object) =>
  httpGet(`${activity}/products/stock`, query);

export const getSeckillProductDetail = ({
  productId,
  productType,
}: {
  productId: string;
  productType: SeckillProductType;
}) => httpGet<SeckillProductDetail>(`${activity}/product/detail`, { productId, productType });

/** Finds the flash sale of a department store item. Without one, `activityNo` is empty. */
export const checkoutProductJoinSeckill = (productId: string) =>
  httpGet<{ activityNo?: string }>(`${service}/product/check`, { productId });

// From the queue to the payment. The server spells "cancel" as "cancal".

/** Joins a sale. Every call may create another order. */
export const getSeckillLineUpCheck = (order: SeckillPartInRequest) =>
  httpPost<SeckillPartInReply | null>(`${activity}/part/in`, order);

/** Whether it is the customer's turn. */
export const lineUpOrderPolling = (place: SeckillQueueQuery) =>
  httpPost<SeckillCheckReply>(`${activity}/order/check`, place);

export const postCancelLineup = (traceId: string, skuId: number | string, productType: number) =>
  httpPost(`${activity}/queue/cancal`, { traceId, skuId, productType });

const status = number as Shape<SeckillOrderStatus>;
const productType = number as Shape<SeckillProductType>;

const listedIn = recordOf<SeckillOrderVo>({
  seckillOrderNo: '',
  traceId: '',
  skuId: '',
  activityNo: '',
  productType,
  orderClientType: status,
  orderWaitTime: 0,
  lintUpWaitTime: 0,
  quantity: 1,
});
const ordersIn = recordOf<SeckillOrders>({
  allCount: 0,
  waitQueueCount: 0,
  waitPayCount: 0,
  paySuccessCount: 0,
  // Without a number or a trace id, an order can be neither paid nor cancelled.
  secKillOrderVoList: listFrom((sent) => {
    const order = listedIn(sent);
    return order?.seckillOrderNo || order?.traceId ? order : undefined;
  }),
});

/** `orderType` is one of `ORDER_TYPE`. Returns all orders of that type at once. */
export const getSeckillOrderList = (query: { orderType: number }) =>
  httpQuery(`${activity}/order/queue`, query).then(
    readAs((sent) => {
      const orders = ordersIn(sent ?? {});
      return orders?.secKillOrderVoList && orders;
    }),
  );

/** `count` is the number of waiting orders. `isActive` is 1 if the customer has joined a sale. */
export const getSeckillOrderNumber = () =>
  httpQuery<{ count: number; isActive: number }>(`${activity}/orders/count`);

const detailIn = recordOf<SeckillOrderDetail>({
  giftCardOrder: recordOf<SeckillCardOrder>({ items: [{}], payment: text, orderWaitTime: 0 }),
  mallOrder: recordOf<SeckillMallOrder>({
    items: [{ skuId: '', quantity: 1 }],
    payment: text,
    orderWaitTime: 0,
  }),
});

export const getSeckillOrderDetail = (seckillOrderNo: string) =>
  httpGet(`${activity}/order/detail`, { seckillOrderNo }).then(readAs(detailIn));

export const checkPaymentNo = (seckillOrderNo: string) =>
  httpPost<SeckillPrepay>(`${activity}/preorder/check`, { seckillOrderNo });

export const getCheckOrder = (orderNo: string) =>
  httpGet(`${activity}/order/paycheck`, { orderNo });

export const postCancelSeckillOrder = (orderNo: string, skuId: number | string) =>
  httpPost(`${activity}/order/cancal`, { orderNo, skuId });

// The flash sales have an address book of their own, with `addr_no` as the key.

export const getSeckillAddressList = () =>
  httpGet(`${addresses}/list`).then(readAs(soundSaleAddresses));

export const createSeckillAddress = (address: AddressForm) => httpPost(`${addresses}/new`, address);

export const updateSeckillAddress = (address: AddressForm & { addr_no: string }) =>
  httpPost(`${addresses}/edit`, address);

export const deleteSeckillAddress = (addrNo: string) => httpPost(`${addresses}/delete`, { addrNo });

/** Whether the goods can be sent to an address, and the delivery fee. */
export const checkScekillAddress = (query: {
  /** District code of the map service. */
  adcode: string;
  itemNo: string;
  activityNo: string;
}) =>
  httpGet<{
    /** 0: no delivery to that address, for the reason in `message`. */
    success?: number;
    message?: string;
    /** In yuan. Null: free. Missing: unknown. */
    deliveryFee?: number | null;
  }>(`${addresses}/delivery/check`, query, false, { keepsNulls: true });
