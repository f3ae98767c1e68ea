import { httpGet, httpPost } from './client';
import type { AddressForm, DeliveryAddress } from './records/address';
import type { MallItemDetail } from './records/mall';
import type { SeckillPartIn, SeckillPlace } from './records/seckill';

// The flash sales have an address book of their own, whose addresses are known by `addr_no`.

const addresses = '/api/service-seckill/vip/seckill/address';

export const getSeckillAddressList = () => httpGet<DeliveryAddress[]>(`${addresses}/list`);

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
    deliveryFee?: number;
  }>(`${addresses}/delivery/check`, query);

/** The customer takes part in a sale. */
export const getSeckillLineUpCheck = (order: SeckillPartIn) =>
  httpPost<SeckillPlace | null>('/api/service-seckill/vip/seckill/activity/part/in', order);

/** The customer's orders of flash sales; 1: there is a sale. */
export const getSeckillOrderNumber = () =>
  httpPost<{ count: number; isActive: number }>(
    '/api/service-seckill/vip/seckill/activity/orders/count',
  );

// Goods of the department store that are in a sale

/** In which one; an empty number: in none. */
export const checkoutProductJoinSeckill = (productId: string) =>
  httpGet<{ activityNo?: string }>('/api/service-seckill/vip/seckill/product/check', { productId });

export const getSeckillProductDetail = (query: {
  productId: string;
  /** 1: goods of the department store. */
  productType: 1;
}) =>
  httpGet<{ mallItemDetailDTO?: MallItemDetail }>(
    '/api/service-seckill/vip/seckill/activity/product/detail',
    query,
  );
