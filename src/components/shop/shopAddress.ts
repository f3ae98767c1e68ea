import type { ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';

type Place = Partial<Pick<ShopRecord, 'country_code' | 'city' | 'district' | 'address'>>;

/** Abroad the address is written in one. */
export function shopAddress({ country_code, city = '', district = '', address = '' }: Place) {
  if (!AppConfig.isChina(country_code)) return address;
  // English goes from the door to the city.
  return /^\w/.test(city)
    ? [address, district, city].filter(Boolean).join(', ')
    : `${city}${district}${address}`;
}
