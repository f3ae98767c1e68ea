import { type ApiResponse, apiPath, httpGet, httpPost } from './client';
import type { AddressBook, AddressForm, AddressUpdate, DeliveryAddress } from './records/address';

interface AddressQuery {
  /** Where the customer is; both 0: nobody knows. */
  latitude?: number | string;
  longitude?: number | string;
  /** Marks the addresses that this shop doesn't deliver to. */
  shop_id?: number | string;
}

const addresses = '/api/service-member/vip/addresses';

export function getAddressListNew({ latitude, longitude, shop_id }: AddressQuery) {
  const located = Number(latitude) !== 0 || Number(longitude) !== 0;
  return httpGet<AddressBook>('/api/service-portal/vip/v2/addresses-takeaway', {
    ...(located && { latitude, longitude }),
    shop_id: shop_id || undefined,
  });
}

/** Only the addresses, without what else the answer says. */
export async function redoGetAddressList(
  query: AddressQuery,
): Promise<ApiResponse<DeliveryAddress[]>> {
  const answer = await getAddressListNew(query);
  if (answer.code !== 0) return answer as ApiResponse<never>;
  return { ...answer, data: answer.data?.addressList ?? [] };
}

/** Code 1240: the address is incomplete; 510999: its door number has changed. */
export const createAddress = (address: AddressForm) => httpPost<null>(addresses, address);

/** Answers the codes of `createAddress`. */
export const updateAddress = (address: AddressUpdate) =>
  httpPost<null>(apiPath(`${addresses}/update/:id`, { id: address.id }), address);

export const deleteAddress = ({ addressId }: { addressId: number }) =>
  httpPost<null>(apiPath(`${addresses}/delete/:addressId`, { addressId }));

/** No page uses this list any more. */
export const getAddressList = ({ latitude, longitude, shop_id }: AddressQuery) =>
  httpGet('/api/service-portal/vip/addresses-takeaway', {
    latitude,
    longitude,
    shop_id: shop_id || undefined,
  });
