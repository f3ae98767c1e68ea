import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { kilometres } from './distance';
import { getShopState, ShopState } from './shopState';

const farKilometres = 5;

export const isFarAway = ({ distance = 0 }: Pick<DeliveryAddress, 'distance'>) =>
  Number(kilometres(distance)) >= farKilometres;

/** Whether the customer should confirm the address. A latitude of 0 means that locating failed. */
export const isFar = (fix: { latitude: number } | null, address: DeliveryAddress) =>
  !!fix && (fix.latitude === 0 || isFarAway(address));

const { Busy, BusySupportPreMade, SupportTakeaway } = ShopState;

/** The best shop that delivers to an address; null if it doesn't take orders now. */
export function deliveryShopOf(shops: readonly ShopRecord[] | undefined) {
  const shop = shops?.[0];
  const delivers =
    shop && [Busy, BusySupportPreMade, SupportTakeaway].includes(getShopState(shop, 1));
  return delivers ? shop : null;
}

/** Finds "深圳市" in "广东省深圳市南山区…", and "上海市" in "上海市黄浦区…". */
export const cityLabel = (address = '') =>
  address.match(/^(?:[^市]*(?:省|自治[区州]|地区))?([^区县]{1,4}?[市盟])/)?.[1] ?? '';
