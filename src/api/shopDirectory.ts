import { httpGet, readAs } from './client';
import { countriesIn } from './records/area';
import { attachmentsIn, productShopsIn, shopsIn } from './records/shop';
import { staffCardsIn } from './records/staffCard';
import { usablePosition } from './shop';

const portal = '/api/service-portal/vip';

// Lists of shops

export const getStoresList = (query: {
  countryCode?: string;
  /** 0 is a valid city code. */
  cityCode?: number | string;
  districtCode?: string;
  userLocation?: string;
}) =>
  httpGet(`${portal}/openapi/user/closest/shop-list`, {
    country_code: query.countryCode || undefined,
    city_code: query.cityCode,
    district_code: query.districtCode || undefined,
    user_location: usablePosition(query.userLocation ?? ''),
  }).then(readAs(shopsIn));

export const getStoreBySearch = (query: { name: string; user_location?: string }) =>
  httpGet(`${portal}/openapi/user/closest/shop-list`, {
    name: query.name,
    user_location: query.user_location || undefined,
  }).then(readAs(shopsIn));

/** Shops that the customer uses often or has starred. */
export const getMyStoreList = (userLocation = '') =>
  httpGet(`${portal}/user/myshop/shop-list`, { user_location: usablePosition(userLocation) }).then(
    readAs(shopsIn),
  );

export const getProductStoresList = (query: {
  user_location?: string;
  product_id?: number;
  banner_id?: number;
}) =>
  httpGet(`${portal}/openapi/user/closest/product/shop-list`, query).then(readAs(productShopsIn));

// Areas

export const getCitiesIncludeCountry = (location?: string) =>
  httpGet('/api/service-sale/vip/openapi/area/include-country', {
    include_country: 1,
    location: location || undefined,
  }).then(readAs(countriesIn));

/** No page makes this call. */
export const getCities = (query: { includeCountry: number; location: string }) =>
  httpGet('/api/service-sale/vip/area/not-include-country', {
    include_country: query.includeCountry,
    location: usablePosition(query.location),
  });

// What a shop shows about itself

export const getTemperatureList = (query: { shopId: number }) =>
  httpGet(`${portal}/openapi/temperature/user-list`, query).then(readAs(staffCardsIn));

export const getStoreAttachment = (query: { type: 1; shopId?: number; location?: string }) =>
  httpGet(`${portal}/openapi/shop/attachment`, query).then(readAs(attachmentsIn));
