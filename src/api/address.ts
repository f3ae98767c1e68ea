import { apiPath, httpGet, httpPost, readAs } from './client';
import { type AddressForm, type AddressUpdate, addressBookIn, addressIn } from './records/address';

interface AddressQuery {
  /** The customer's position; both 0 if unknown. */
  latitude?: number | string;
  longitude?: number | string;
  /** Marks the addresses that this shop doesn't deliver to. */
  shop_id?: number | string;
}

const addresses = '/api/service-member/vip/addresses';

export function getAddressListNew({ latitude, longitude, shop_id }: AddressQuery) {
  const located = Number(latitude) !== 0 || Number(longitude) !== 0;
  return httpGet('/api/service-portal/vip/v2/addresses-takeaway', {
    ...(located && { latitude, longitude }),
    shop_id: shop_id || undefined,
  }).then(readAs(addressBookIn));
}

/** Returns only the addresses of the response. */
export const redoGetAddressList = (query: AddressQuery) =>
  getAddressListNew(query).then(readAs(({ addressList }) => addressList));

/** Code 1240: the address is incomplete. 510999: the street number has changed. */
export const createAddress = (address: AddressForm) => httpPost(addresses, address);

/** Returns the same codes as `createAddress`. */
export const updateAddress = (address: AddressUpdate) =>
  httpPost(apiPath(`${addresses}/update/:id`, { id: address.id }), address);

export const deleteAddress = ({ addressId }: { addressId: number }) =>
  httpPost(apiPath(`${addresses}/delete/:addressId`, { addressId }));

// The address of the last parcel from the department store

const lastParcel = '/api/service-mall-portal/item/last/address';

export const updateUseAdress = (body: { addressId: number }) =>
  httpPost(`${lastParcel}/update`, body);

export const getLastAdress = () =>
  httpGet(`${lastParcel}/get`).then(readAs((sent) => addressIn(sent) ?? null));

/** Not used by any page. */
export const getAddressList = ({ latitude, longitude, shop_id }: AddressQuery) =>
  httpGet('/api/service-portal/vip/addresses-takeaway', {
    latitude,
    longitude,
    shop_id: shop_id || undefined,
  });
