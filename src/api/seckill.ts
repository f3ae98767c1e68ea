import { httpGet, httpPost } from './client';
import type { AddressForm, DeliveryAddress } from './records/address';

// The flash sales have an address book of their own, whose addresses are known by `addr_no`.

const addresses = '/api/service-seckill/vip/seckill/address';

export const getSeckillAddressList = () => httpGet<DeliveryAddress[]>(`${addresses}/list`);

export const createSeckillAddress = (address: AddressForm) =>
  httpPost<null>(`${addresses}/new`, address);

export const updateSeckillAddress = (address: AddressForm & { addr_no: string }) =>
  httpPost<null>(`${addresses}/edit`, address);

export const deleteSeckillAddress = (addrNo: string) =>
  httpPost<null>(`${addresses}/delete`, { addrNo });
