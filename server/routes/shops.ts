import type { getAddressListNew } from '../../src/api/address';
import type { checkProductsStock } from '../../src/api/mall';
import type { checkPhoneBindState, judgeAgreement } from '../../src/api/member';
import type { getOrderPeriod } from '../../src/api/order';
import type { checkPartyOrderNo, creatPartyOrderNo, updatePartyOrder } from '../../src/api/party';
import type {
  getCitiesIncludeCountry,
  getClosetStore,
  getClosetStoreWithAddress,
  getLoadingAsset,
  getMyStoreList,
  getPartyShopList,
  getProductStoresList,
  getShopBeforeClosed,
  getStoreAds,
  getStoreNotices,
  getStoresList,
  postStoreCollectCancel,
} from '../../src/api/shop';
import type { collectFormId, getMessageBoxInfo } from '../../src/api/user';
import { getShopState, ShopState } from '../../src/store/shopState';
import { type Call, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { activityTexts, adsOf, noticesOf, popups } from '../world/shops/news';
import { metresBetween } from '../world/shops/places';
import type { Viewer } from '../world/shops/shops';
import { slotsOf } from '../world/shops/slots';

const portal = '/api/service-portal/vip';
const cdn = ({ origin }: Call) => `${origin}/zlv-static/v1`;

const noShop = words(
  '您所在的城市还没有门店',
  '您所在的城市還沒有店舖',
  'There is no shop in your city yet',
  'この地域にはまだ店舗がありません',
);
const incomplete = words(
  '地址不完整',
  '地址不完整',
  'The address is incomplete',
  '住所が不完全です',
);

/** The app names the caller's place in different ways. */
const viewer = ({ say, customer, query }: Call): Viewer => ({
  say,
  customer,
  location: query.location ?? query.user_location,
});

/** What the chain offers to nobody stays out of lists. */
const isListed = ({ is_enable }: { is_enable: boolean }) => is_enable;

export function shopRoutes(routes: Routes) {
  routes.openGet<typeof getClosetStore>(`${portal}/grayapi/v2/user/closest/shop`, (call) => {
    const { shops } = call.world;
    const shop = call.query.id
      ? shops.find(call.query.id, viewer(call))
      : shops.closest(viewer(call));
    if (!shop) throw new Refusal(1206, noShop);
    return shop;
  });

  routes.openGet<typeof getStoresList>(`${portal}/openapi/user/closest/shop-list`, (call) => {
    const { name, country_code, city_code, district_code } = call.query;
    const { shops } = call.world;
    if (name) return shops.search(name, viewer(call));
    const wanted = (shop: { country_code: string; city_code: string; district_code?: string }) =>
      (!country_code || shop.country_code === country_code) &&
      (!city_code || shop.city_code === city_code) &&
      (!district_code || shop.district_code === district_code);
    const found = shops.all(viewer(call)).filter(isListed).filter(wanted);
    // Without a city, the one where the customer is.
    return city_code ? found : found.filter((shop) => shop.is_current_city);
  });

  routes.get<typeof getMyStoreList>(`${portal}/user/myshop/shop-list`, (call) =>
    call.world.shops.of(call.customer, viewer(call)),
  );

  routes.get<typeof getPartyShopList>(`${portal}/user/closest/share-order/shop-list`, (call) => {
    const takesOrders = [ShopState.InService, ShopState.SupportTakeaway, ShopState.TakeawayBusy];
    const open = call.world.shops
      .all(viewer(call))
      .filter((shop) => takesOrders.includes(getShopState(shop, 0)));
    const current = open.find(({ id }) => id === Number(call.query.shopId));
    return [...(current ? [current] : []), ...open.filter((shop) => shop !== current)].slice(0, 2);
  });

  routes.post<typeof postStoreCollectCancel>(
    '/api/service-member/vip/collection/collectionOrCancel',
    ({ world, customer, body }) => {
      world.shops.star(customer, Number(body.shopId), body.collectionFlag);
      return null;
    },
  );

  routes.get<typeof getClosetStoreWithAddress>(`${portal}/addresses`, (call) => {
    const { latitude, longitude } = call.query;
    if (!Number(latitude) || !Number(longitude)) throw new Refusal(1240, incomplete);
    return call.world.shops.deliveringTo(`${longitude},${latitude}`, viewer(call));
  });

  routes.openGet<typeof getProductStoresList>(
    `${portal}/openapi/user/closest/product/shop-list`,
    (call) => ({
      banner_url: `${cdn(call)}/img/scene/new-season.png`,
      shop_list: call.world.shops.all(viewer(call)).filter(isListed),
    }),
  );

  routes.openGet<typeof getCitiesIncludeCountry>(
    '/api/service-sale/vip/openapi/area/include-country',
    (call) => call.world.shops.areas(viewer(call)),
  );

  newsRoutes(routes);
  orderingRoutes(routes);
}

function newsRoutes(routes: Routes) {
  routes.openGet<typeof getStoreNotices>(`${portal}/openapi/shop/notice/:shopId`, (call) => ({
    notice: noticesOf(Number(call.params.shopId), call.say),
    license: [1, 2].map((id) => ({ id, url: `${cdn(call)}/img/shop/${id}.png` })),
    activity_texts: activityTexts(call.say),
    attachments: [],
  }));

  for (const path of [`${portal}/openapi/v2/ads`, `${portal}/v2/ads`]) {
    routes.openGet<typeof getStoreAds>(path, (call) => {
      const id = Number(call.query.shop_id) || 0;
      return {
        hash_code: `${id}-${call.language}`,
        shop_advertise: id ? adsOf({ id }, cdn(call), call.say) : [],
      };
    });
  }

  routes.openGet<typeof getMessageBoxInfo>(`${portal}/openapi/event/pop-up`, ({ say }) =>
    popups(say),
  );

  routes.openGet<typeof getShopBeforeClosed>(
    `${portal}/openapi/event/pop-up/shop-before-closed`,
    () => ({}),
  );

  routes.openGet<typeof getLoadingAsset>(
    `${portal}/openapi/loading`,
    (call) => `${cdn(call)}/img/scene/landing-2.png`,
  );
}

function orderingRoutes(routes: Routes) {
  routes.post<typeof getOrderPeriod>(
    `${portal}/shop/appointment/selectShopAppiontemtTimeDetail`,
    (call) => {
      const shop = call.world.shops.find(call.body.shopId, viewer(call));
      return shop ? slotsOf(shop, call.body.takeType, call.world.clock.now()) : [];
    },
  );

  const party = '/api/service-order/vip/spell';
  routes.post<typeof creatPartyOrderNo>(`${party}/create`, ({ world, customer, body }) =>
    world.parties.start(customer, body),
  );
  routes.get<typeof checkPartyOrderNo>(`${party}/check`, ({ world, customer }) =>
    world.parties.runningOf(customer),
  );
  routes.post<typeof updatePartyOrder>(`${party}/update`, ({ world, body }) => {
    const running = world.parties.byId(body.unique_id);
    if (!running) throw new Refusal(4008, partyOver);
    world.parties.move(running, body);
    return null;
  });

  routes.get<typeof getAddressListNew>(
    `${portal}/v2/addresses-takeaway`,
    ({ world, customer, query }) => {
      const here = { latitude: Number(query.latitude), longitude: Number(query.longitude) };
      const addressList = world.addresses
        .of(customer)
        .map((address) => ({
          ...address,
          distance: here.latitude
            ? metresBetween(here, {
                latitude: Number(address.latitude),
                longitude: Number(address.longitude),
              })
            : 0,
        }))
        .sort((a, b) => a.distance - b.distance);
      return { addressList, locationInfo: null };
    },
  );

  routes.get<typeof judgeAgreement>('/api/event/:id', ({ world, customer }) => {
    if (world.asksForSignatures && !world.signatures.has(customer)) {
      throw new Refusal(1251, mustSign);
    }
    return null;
  });
  routes.get<typeof checkPhoneBindState>(
    '/api/service-member/vip/user/alipay/phone/binding-status',
    ({ customer }) => ({ status: 1, phone: customer.record.phone }),
  );
  routes.openPost<typeof collectFormId>('/api/service-order/vip/alipay/formid/save', () => null);

  routes.openGet<typeof checkProductsStock>(
    '/api/service-mall-portal/item/query/item/stock',
    ({ world, query }) =>
      Object.fromEntries(
        (query.barcodeList ?? '')
          .split(',')
          .filter(Boolean)
          .map((barcode) => [barcode, world.stock.get(barcode) ?? 0]),
      ),
  );
}

const partyOver = words(
  '拼单已结束',
  '拼單已結束',
  'This group order is over',
  'このグループ注文は終了しました',
);
const mustSign = words(
  '请先同意用户协议',
  '請先同意用戶協議',
  'Please accept the agreement first',
  '先に利用規約に同意してください',
);
