import type { DeliveryAddress } from '#/api/records/address';
import { getClosetStoreWithAddress } from '#/api/shop';
import { deliveryShopOf } from '#/rules/shop/delivery';

/** Loads the shops that deliver to an address, the best first. */
export const askDeliveryShops = (address: DeliveryAddress) =>
  getClosetStoreWithAddress({
    address_id: address.id,
    latitude: Number(address.latitude),
    longitude: Number(address.longitude),
    address: address.address ?? '',
    complete_address: address.complete_address ?? '',
  });

/** The shop that delivers to an address. Null if there is none, undefined if the request fails. */
export async function findDeliveryShop(address: DeliveryAddress) {
  const { code, data } = await askDeliveryShops(address);
  return code === 0 ? deliveryShopOf(data) : undefined;
}
