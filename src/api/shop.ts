import { recordOf } from '#/utils/shape';
import { apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import { adsIn } from './records/ad';
import type { Country } from './records/area';
import { comboDetailIn, type MenuReply } from './records/menu';
import {
  type OptionalProductsQuery,
  optionalProductsIn,
  type ProductInfo,
  productInfoIn,
  type RedemptionQuery,
  redemptionIn,
} from './records/product';
import {
  type ClosingPopup,
  noticesIn,
  type ProductShops,
  type ShopAttachment,
  type ShopDistance,
  type ShopRecord,
  type StaffCard,
  shopIn,
  shopsIn,
} from './records/shop';

/** A number in records, a text in page addresses and scanned codes. */
type ShopId = number | string;

const portal = '/api/service-portal/vip';

/** Drops a "longitude,latitude" without a longitude, which stands for an unknown position. */
const usable = (location: string) => (/^0?(,|$)/.test(location) ? undefined : location);

// Shops

export const getClosetStore = ({ location, shopId }: { location: string; shopId?: ShopId }) =>
  httpGet(`${portal}/grayapi/v2/user/closest/shop`, {
    location: usable(location),
    id: shopId || undefined,
  }).then(readAs(shopIn));

export const getStoresList = (query: {
  countryCode?: string;
  /** 0 is a valid city code. */
  cityCode?: number | string;
  districtCode?: string;
  userLocation?: string;
}) =>
  httpGet<ShopRecord[]>(`${portal}/openapi/user/closest/shop-list`, {
    country_code: query.countryCode || undefined,
    city_code: query.cityCode,
    district_code: query.districtCode || undefined,
    user_location: usable(query.userLocation ?? ''),
  });

export const getStoreBySearch = (query: { name: string; user_location?: string }) =>
  httpGet(`${portal}/openapi/user/closest/shop-list`, {
    name: query.name,
    user_location: query.user_location || undefined,
  }).then(readAs(shopsIn));

export const getMyStoreList = (userLocation = '') =>
  httpGet<ShopRecord[]>(`${portal}/user/myshop/shop-list`, { user_location: usable(userLocation) });

export const getProductStoresList = (query: {
  user_location?: string;
  product_id?: number;
  banner_id?: number;
}) => httpGet<ProductShops>(`${portal}/openapi/user/closest/product/shop-list`, query);

/** Shops that take group orders. */
export const getPartyShopList = (query: { user_location?: string; shopId?: ShopId }) =>
  httpGet(`${portal}/user/closest/share-order/shop-list`, query).then(readAs(shopsIn));

/** Shops that deliver to an address, best first. Code 1240: the address is incomplete. */
export const getClosetStoreWithAddress = (query: {
  address_id: number;
  latitude: number;
  longitude: number;
  address: string;
  complete_address: string;
}) => httpGet(`${portal}/addresses`, query).then(readAs(shopsIn));

export const getDistanceWithShop = (query: {
  type?: number;
  destination: string;
  origin?: string;
}) =>
  httpGet<ShopDistance>(`${portal}/location/shop/traffic-station/distance`, {
    type: query.type || undefined,
    destination: usable(query.destination),
    origin: usable(query.origin ?? ''),
  });

/** Adds a shop to the customer's favourites or removes it. */
export const postStoreCollectCancel = (body: { shopId: ShopId; collectionFlag: boolean }) =>
  httpPost('/memberApi/service-member/vip/collection/collectionOrCancel', body);

export const getCitiesIncludeCountry = (location?: string) =>
  httpGet<Country[]>('/api/service-sale/vip/openapi/area/include-country', {
    include_country: 1,
    location: location || undefined,
  });

export const getTemperatureList = (query: { shopId: ShopId }) =>
  httpGet<StaffCard[]>(`${portal}/openapi/temperature/user-list`, query);

export const getStoreAttachment = (query: { type: 1; shopId?: ShopId; location?: string }) =>
  httpGet<ShopAttachment[]>(`${portal}/openapi/shop/attachment`, query);

// Menu and products

/** Code 1125: the shop opens soon. 1202, 1703: it has no menu. Group orders have their own menu. */
export const getStoreMenu = (query: { shopId: ShopId; menuType?: boolean | 0 | 1 }) =>
  httpGet<MenuReply>(`${portal}/grayapi/v4/shop/categories`, {
    shopId: query.shopId,
    menuType: query.menuType ? 1 : 0,
  });

/** Product ids are separated by commas. */
export const getProductDetail = (query: { shopId: ShopId; productIds: string }) =>
  httpGet(`${portal}/grayapi/v4/shop/product-info`, query).then(
    readAs(recordOf<{ products: ProductInfo[] }>({ products: [productInfoIn] })),
  );

export const getComboMealDetail = (combo: {
  shopId: ShopId;
  comboMealNo: string;
  activityNo: string;
}) =>
  httpGet(
    apiPath(`${portal}/grayapi/v4/shop/:shopId/combo/:comboMealNo/activity/:activityNo`, combo),
  ).then(readAs(comboDetailIn(combo.comboMealNo, combo.activityNo)));

export const getOptionalProducts = (body: OptionalProductsQuery) =>
  httpQuery(`${portal}/grayapi/v4/shop/reverse/optional-products`, body).then(
    readAs(optionalProductsIn),
  );

export const getRedemptionActivity = (body: RedemptionQuery) =>
  httpQuery('/api/service-member/vip/activity/discount/rules-new', body, false, {
    keepsNulls: true,
  }).then(readAs(redemptionIn));

/** Returns the address of the picture that is shown while the menu loads. */
export const getLoadingAsset = () => httpGet<string>(`${portal}/openapi/loading`);

// Notices, advertisements and pop-ups

export const getStoreNotices = ({ shopId }: { shopId: ShopId }) =>
  httpGet(apiPath(`${portal}/openapi/shop/notice/:shopId`, { shopId })).then(readAs(noticesIn));

/** Advertisements of a shop, or of the gift cards, which belong to no shop. */
export const getStoreAds = ({ giftCard, shopId }: { giftCard?: boolean; shopId?: ShopId }) =>
  httpGet(
    `${portal}/openapi/v2/ads`,
    giftCard ? { giftCard: 'true', shopId: 'null' } : { shop_id: shopId },
  ).then(readAs(adsIn));

export const fetchStoreAds = (shopId: ShopId) =>
  httpGet(`${portal}/v2/ads`, { shop_id: shopId }).then(readAs(adsIn));

export const getShopBeforeClosed = (shopId: ShopId) =>
  httpGet<ClosingPopup>(`${portal}/openapi/event/pop-up/shop-before-closed`, { shopId });

/** The first entry announces a new product. */
export const getJNActivity = (query: { shopId: ShopId }) =>
  httpGet<unknown[]>(`${portal}/openapi/ad/pop`, query);

// Calls that no page makes

export const getCities = (query: { includeCountry: number; location: string }) =>
  httpGet('/api/service-sale/vip/area/not-include-country', {
    include_country: query.includeCountry,
    location: usable(query.location),
  });

export const checkAppRedHot = (query: object) => httpGet(`${portal}/event/new-message`, query);
export const checkHot = () => httpGet('/api/service-member/vip/event/home-event');
export const cancelTabHot = (body: object) =>
  httpPost('/api/service-member/vip/event/home-event-trigger', body);
