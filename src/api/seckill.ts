import { listFrom, number, recordOf, type Shape, text } from '#/utils/shape';
import { soundSaleAddresses } from './address';
import { httpGet, httpPost, readAs } from './client';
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

/** What says how many seconds are left of something. */
export type Timed<T> = T & {
  /** When the server counted them, by this phone's clock: whether that is right doesn't matter. */
  requestTime: number;
};

/** The server counts somewhere between question and answer. */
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
  httpPost<SeckillActivity>(`${activity}/products/list`, sale);

export const getSeckillProductStock = (query: object) =>
  httpGet(`${activity}/products/stock`, query);

export const getSeckillProductDetail = ({
  productId,
  productType,
}: {
  productId: string;
  productType: SeckillProductType;
}) => httpGet<SeckillProductDetail>(`${activity}/product/detail`, { productId, productType });

/** In which sale goods of the department store are; an empty number: in none. */
export const checkoutProductJoinSeckill = (productId: string) =>
  httpGet<{ activityNo?: string }>(`${service}/product/check`, { productId });

// From the queue to the payment. The server spells "cancel" its own way.

/** The customer takes part: each question may be another order. */
export const getSeckillLineUpCheck = (order: SeckillPartInRequest) =>
  httpPost<SeckillPartInReply | null>(`${activity}/part/in`, order);

/** Whether it is their turn. */
export const lineUpOrderPolling = (place: SeckillQueueQuery) =>
  httpPost<SeckillCheckReply>(`${activity}/order/check`, place);

export const postCancelLineup = (traceId: string, skuId: number | string, productType: number) =>
  httpPost<null>(`${activity}/queue/cancal`, { traceId, skuId, productType });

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
  // Paid by its number, given up by its place in the queue.
  secKillOrderVoList: listFrom((sent) => {
    const order = listedIn(sent);
    return order?.seckillOrderNo || order?.traceId ? order : undefined;
  }),
});

/** `orderType` is one of `ORDER_TYPE`; all of that kind come at once. */
export const getSeckillOrderList = (query: { orderType: number }) =>
  httpPost(`${activity}/order/queue`, query).then(
    readAs((sent) => {
      const orders = ordersIn(sent ?? {});
      return orders?.secKillOrderVoList && orders;
    }),
  );

/** How many orders wait for something; 1: the customer has taken part in a sale. */
export const getSeckillOrderNumber = () =>
  httpPost<{ count: number; isActive: number }>(`${activity}/orders/count`);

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
  httpPost<null>(`${activity}/order/cancal`, { orderNo, skuId });

// The flash sales have an address book of their own, whose addresses are known by `addr_no`.

export const getSeckillAddressList = () =>
  httpGet(`${addresses}/list`).then(readAs(soundSaleAddresses));

export const createSeckillAddress = (address: AddressForm) =>
  httpPost<null>(`${addresses}/new`, address);

export const updateSeckillAddress = (address: AddressForm & { addr_no: string }) =>
  httpPost<null>(`${addresses}/edit`, address);

export const deleteSeckillAddress = (addrNo: string) =>
  httpPost<null>(`${addresses}/delete`, { addrNo });

/** Whether the goods can be sent there, and what for. */
export const checkScekillAddress = (query: {
  /** The map service's code of the district. */
  adcode: string;
  itemNo: string;
  activityNo: string;
}) =>
  httpGet<{
    /** 0: not to that place, as `message` says. */
    success?: number;
    message?: string;
    /** In yuan; null: none. Where nothing is said of it, nobody knows. */
    deliveryFee?: number | null;
  }>(`${addresses}/delivery/check`, query, false, { keepsNulls: true });
