import { type ApiResponse, httpGet, httpPost, httpQuery, readAs, renewable } from './client';
import { type AddressForm, saleAddressesIn } from './records/address';
import {
  deliveryIn,
  joinedSaleIn,
  orderCountIn,
  orderDetailIn,
  ordersIn,
  placeIn,
  prepayIn,
  productIn,
  type SeckillPartInRequest,
  type SeckillProductType,
  type SeckillQueueQuery,
  saleIn,
  turnIn,
} from './records/seckill';

/** A record that contains remaining seconds. */
export type Timed<T> = T & {
  /** Phone time at which the server counted the seconds. The phone's clock may be wrong. */
  requestTime: number;
};

/** Assumes that the server counted halfway between request and response. */
export function timed<T extends object>(
  ask: () => Promise<ApiResponse<T>>,
): Promise<ApiResponse<Timed<T>>> {
  const start = Date.now();
  return ask().then(readAs((data) => ({ ...data, requestTime: (start + Date.now()) / 2 })));
}

const service = '/api/service-seckill/vip/seckill';
const activity = `${service}/activity`;
const addresses = `${service}/address`;

// What is on sale

export const getSeckillProductList = (sale: { activityNo: string }) =>
  httpQuery(`${activity}/products/list`, sale).then(readAs(saleIn));

export const getSeckillProductStock = (query: object) =>
  httpGet(`${activity}/products/stock`, query);

export const getSeckillProductDetail = ({
  productId,
  productType,
}: {
  productId: string;
  productType: SeckillProductType;
}) =>
  httpGet(`${activity}/product/detail`, { productId, productType }).then(
    readAs((sent) => productIn(sent, productId)),
  );

/** Finds the flash sale of a department store item. Without one, `activityNo` is empty. */
export const checkoutProductJoinSeckill = (productId: string) =>
  httpGet(`${service}/product/check`, { productId }).then(readAs(joinedSaleIn));

// From the queue to the payment. The server spells "cancel" as "cancal".

/** Joins a sale. Every call may create another order. */
export const getSeckillLineUpCheck = (order: SeckillPartInRequest) =>
  httpPost(`${activity}/part/in`, order).then(readAs(placeIn));

/** Whether it is the customer's turn. */
export const lineUpOrderPolling = (place: SeckillQueueQuery) =>
  httpQuery(`${activity}/order/check`, place).then(readAs(turnIn));

export const postCancelLineup = (traceId: string, skuId: number | string, productType: number) =>
  httpPost(`${activity}/queue/cancal`, { traceId, skuId, productType });

/** `orderType` is one of `ORDER_TYPE`. Returns all orders of that type at once. */
export const getSeckillOrderList = (query: { orderType: number }) =>
  httpQuery(`${activity}/order/queue`, query).then(readAs(ordersIn));

export const getSeckillOrderNumber = () =>
  httpQuery(`${activity}/orders/count`).then(readAs(orderCountIn));

export const getSeckillOrderDetail = (seckillOrderNo: string) =>
  httpGet(`${activity}/order/detail`, { seckillOrderNo }).then(readAs(orderDetailIn));

export const checkPaymentNo = (seckillOrderNo: string) =>
  httpPost(`${activity}/preorder/check`, { seckillOrderNo }, false, renewable).then(
    readAs(prepayIn),
  );

export const getCheckOrder = (orderNo: string) =>
  httpGet(`${activity}/order/paycheck`, { orderNo });

export const postCancelSeckillOrder = (orderNo: string, skuId: number | string) =>
  httpPost(`${activity}/order/cancal`, { orderNo, skuId });

// The flash sales have an address book of their own, with `addr_no` as the key.

export const getSeckillAddressList = () =>
  httpGet(`${addresses}/list`).then(readAs(saleAddressesIn));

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
  httpGet(`${addresses}/delivery/check`, query, false, { keepsNulls: true }).then(
    readAs(deliveryIn),
  );
