import type { ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';
import { phoneOf } from '#/utils/digits';

/** The phone number that a customer has written, as the shop and its couriers call it. */
export function calledNumber(written: string, shop: Partial<ShopRecord>) {
  const isAbroad = !!shop.country_code && !AppConfig.isMainland(shop);
  return phoneOf(written, isAbroad ? undefined : '86');
}
