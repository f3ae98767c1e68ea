import { AppConfig } from '#/config/appConfig';
import type { CurrentShop } from '#/store/currentShop';

/** Abroad the address is written in one. */
export const shopAddress = ({
  country_code,
  city = '',
  district = '',
  address = '',
}: CurrentShop) => (AppConfig.isChina(country_code) ? `${city}${district}${address}` : address);
