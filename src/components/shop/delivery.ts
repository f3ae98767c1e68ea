import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { getClosetStoreWithAddress } from '#/api/shop';
import { kilometres } from '#/rules/shop/distance';
import { getShopState, ShopState } from '#/rules/shop/shopState';

const farKilometres = 5;

export const isFarAway = ({ distance = 0 }: DeliveryAddress) =>
  Number(kilometres(distance)) >= farKilometres;

/** Where the position fails, the customer is asked in any case. */
export const isFar = (fix: { latitude: number } | null, address: DeliveryAddress) =>
  !!fix && (fix.latitude === 0 || isFarAway(address));

/** Asks which shops deliver to an address, the best first. */
export const askDeliveryShops = (address: DeliveryAddress) =>
  getClosetStoreWithAddress({
    address_id: address.id,
    latitude: Number(address.latitude),
    longitude: Number(address.longitude),
    address: address.address ?? '',
    complete_address: address.complete_address ?? '',
  });

const { Busy, BusySupportPreMade, SupportTakeaway } = ShopState;

/** The best of them, if it takes orders now. */
export function deliveryShopOf(shops: readonly ShopRecord[] | undefined) {
  const shop = shops?.[0];
  const delivers =
    shop && [Busy, BusySupportPreMade, SupportTakeaway].includes(getShopState(shop, 1));
  return delivers ? shop : null;
}

/** The shop that delivers to an address. Null: there is none; undefined: nobody knows. */
export async function findDeliveryShop(address: DeliveryAddress) {
  const { code, data } = await askDeliveryShops(address);
  return code === 0 ? deliveryShopOf(data) : undefined;
}

/** "深圳市" of "广东省深圳市南山区…": what follows a province, a city or a district, and is a city itself. */
export const cityLabel = (address = '') => address.match(/[省市区]([^市盟]*[市盟])/)?.[1] ?? '';
