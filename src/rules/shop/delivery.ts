import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { kilometres } from './distance';
import { getShopState, ShopState } from './shopState';

const farKilometres = 5;

export const isFarAway = ({ distance = 0 }: DeliveryAddress) =>
  Number(kilometres(distance)) >= farKilometres;

/** Where the position fails, the customer is asked in any case. */
export const isFar = (fix: { latitude: number } | null, address: DeliveryAddress) =>
  !!fix && (fix.latitude === 0 || isFarAway(address));

const { Busy, BusySupportPreMade, SupportTakeaway } = ShopState;

/** The best of the shops that deliver to an address, if it takes orders now. */
export function deliveryShopOf(shops: readonly ShopRecord[] | undefined) {
  const shop = shops?.[0];
  const delivers =
    shop && [Busy, BusySupportPreMade, SupportTakeaway].includes(getShopState(shop, 1));
  return delivers ? shop : null;
}

/** "深圳市" of "广东省深圳市南山区…": what follows a province, a city or a district, and is a city itself. */
export const cityLabel = (address = '') => address.match(/[省市区]([^市盟]*[市盟])/)?.[1] ?? '';
