import { recordOf, text } from '#/utils/shape';
import { apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import { adsIn } from './records/ad';
import { comboDetailIn, menuIn } from './records/menu';
import {
  type OptionalProductsQuery,
  optionalProductsIn,
  type ProductInfo,
  productInfoIn,
  type RedemptionQuery,
  redemptionIn,
} from './records/product';
import { closingPopupIn, distanceIn, noticesIn, shopIn, shopsIn } from './records/shop';

/** A number in records, a text in page addresses and scanned codes. */
type ShopId = number | string;

const portal = '/api/service-portal/vip';

/** Drops a "longitude,latitude" without a longitude, which stands for an unknown position. */
export const usablePosition = (location: string) =>
  /^0?(,|$)/.test(location) ? undefined : location;

// Shops

export const getClosetStore = ({ location, shopId }: { location: string; shopId?: ShopId }) =>
  httpGet(`${portal}/grayapi/v2/user/closest/shop`, {
    location: usablePosition(location),
    id: shopId || undefined,
  }).then(readAs(shopIn));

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
  httpGet(`${portal}/location/shop/traffic-station/distance`, {
    type: query.type || undefined,
    destination: usablePosition(query.destination),
    origin: usablePosition(query.origin ?? ''),
  }).then(readAs(distanceIn));

/** Adds a shop to the customer's favourites or removes it. */
export const postStoreCollectCancel = (body: { shopId: ShopId; collectionFlag: boolean }) =>
  httpPost('/memberApi/service-member/vip/collection/collectionOrCancel', body);

// Menu and products

/** Code 1125: the shop opens soon. 1202, 1703: it has no menu. Group orders have their own menu. */
export const getStoreMenu = (query: { shopId: ShopId; menuType?: boolean | 0 | 1 }) =>
  httpGet(`${portal}/grayapi/v4/shop/categories`, {
    shopId: query.shopId,
    menuType: query.menuType ? 1 : 0,
  }).then(readAs(menuIn));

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
export const getLoadingAsset = () => httpGet(`${portal}/openapi/loading`).then(readAs(text));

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
  httpGet(`${portal}/openapi/event/pop-up/shop-before-closed`, { shopId }).then(
    readAs(closingPopupIn),
  );

// Calls that no page makes

/** The first entry announces a new product. */
export const getJNActivity = (query: { shopId: ShopId }) =>
  httpGet(`${portal}/openapi/ad/pop`, query);
export const checkAppRedHot = (query: object) => httpGet(`${portal}/event/new-message`, query);
export const checkHot = () => httpGet('/api/service-member/vip/event/home-event');
export const cancelTabHot = (body: object) =>
  httpPost('/api/service-member/vip/event/home-event-trigger', body);
