import type { ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';

type Place = Partial<Pick<ShopRecord, 'country_code' | 'city' | 'district' | 'address'>>;

/** Addresses abroad already include the city. */
export function shopAddress({ country_code, city = '', district = '', address = '' }: Place) {
  if (country_code && !AppConfig.isChina(country_code)) return address;
  // English addresses begin with the street.
  return /^\w/.test(city)
    ? [address, district, city].filter(Boolean).join(', ')
    : `${city}${district}${address}`;
}
