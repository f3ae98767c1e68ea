/*
 * Finds and lists shops for the app and lets members star them. Handlers turn the call into a
 * viewer, holding customer, location and wording, and hand it to world.shops, which returns shops
 * as that viewer sees them; further filters are applied here. Distances are worked out from two
 * places in the query. The control route changes the same world.shops, so later lists are drawn
 * from the changed data.
 */
import type {
  getClosetStore,
  getDistanceWithShop,
  getPartyShopList,
  postStoreCollectCancel,
} from '#/api/shop';
import type {
  getCitiesIncludeCountry,
  getMyStoreList,
  getProductStoresList,
  getStoresList,
} from '#/api/shopDirectory';
import { type Call, cdnOf, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { homeOf } from '../world/home';
import { cityAt, metresBetween, placeOf } from '../world/shops/places';
import type { Viewer } from '../world/shops/shops';

const portal = '/api/service-portal/vip';

/** Number of shops listed if there is no city near by. */
const longList = 20;

const noShop = words(
  '您所在的城市还没有门店',
  '您所在的城市還沒有店舖',
  'There is no shop in your city yet',
  'この地域にはまだ店舗がありません',
);
const nowhere = words(
  '无法获取距离',
  '無法取得距離',
  'The distance is not known',
  '距離を取得できません',
);

/** The calls have different names for the customer's location. */
const viewer = ({ say, customer, query }: Call): Viewer => ({
  say,
  customer,
  location: query.location ?? query.user_location,
});

/** Finds a banner of the home page in any region. */
const bannerOf = ({ query, origin, say }: Call) =>
  (['CN', 'HK', 'SG', 'JP'] as const)
    .flatMap((region) => homeOf(region, `${origin}/site`, say).bannerVos)
    .find(({ id }) => id === Number(query.banner_id));

export default function shopRoutes(routes: Routes) {
  routes.openGet<typeof getClosetStore>(`${portal}/grayapi/v2/user/closest/shop`, (call) => {
    const { shops } = call.world;
    // A shop asked for by id comes first; the closest one is used only if that id finds nothing.
    // The refusal below is for when neither exists.
    const shop = shops.find(call.query.id, viewer(call)) ?? shops.closest(viewer(call));
    if (!shop) throw new Refusal(1206, noShop);
    return shop;
  });

  routes.openGet<typeof getStoresList>(`${portal}/openapi/user/closest/shop-list`, (call) => {
    const { name, country_code, district_code, user_location } = call.query;
    const { shops } = call.world;
    // A search by name ends here, so city, country, district and the limit on the list don't apply
    // to it.
    if (name) return shops.search(name, viewer(call));
    // A city named in the query beats the one worked out from the location. Without either, city
    // is undefined and the filter below lets shops of every city through.
    const city = call.query.city_code ?? cityAt(user_location)?.code;
    // Each filter that is missing or empty is skipped, but disabled shops are dropped in any case.
    const found = shops
      .all(viewer(call))
      .filter(
        (shop) =>
          shop.is_enable &&
          (!country_code || shop.country_code === country_code) &&
          (!city || shop.city_code === city) &&
          (!district_code || shop.district_code === district_code),
      );
    // A list for one city is returned whole. Without a city it is cut: 35 matches give the first
    // 20, in the order that all() returned them.
    return city ? found : found.slice(0, longList);
  });

  routes.get<typeof getMyStoreList>(`${portal}/user/myshop/shop-list`, (call) =>
    call.world.shops.of(call.customer, viewer(call)),
  );

  routes.get<typeof getPartyShopList>(`${portal}/user/closest/share-order/shop-list`, (call) => {
    const { shops } = call.world;
    // The shop looked up by id may be undefined, and is passed on as it is.
    return shops.forParty(viewer(call), shops.find(call.query.shopId, viewer(call)));
  });

  routes.post<typeof postStoreCollectCancel>(
    '/api/service-member/vip/collection/collectionOrCancel',
    ({ world, customer, body }) => {
      world.shops.star(customer, Number(body.shopId), body.collectionFlag);
      return null;
    },
  );

  routes.openGet<typeof getProductStoresList>(
    `${portal}/openapi/user/closest/product/shop-list`,
    (call) => {
      const { world, query, say, language, origin } = call;
      const cdn = cdnOf({ origin });
      // Regions are searched in the order CN, HK, SG, JP and the first banner with the id wins.
      // Without a banner_id the number is NaN, which equals no id, so there is no banner.
      const banner = bannerOf(call);
      // An explicit product_id beats the product of the banner. If neither is given, the result is
      // NaN.
      const product = Number(query.product_id ?? banner?.productId);
      // With no banner, banner_url is undefined and JSON leaves the field out. A shop is listed if
      // it is enabled and its menu has details for the product; the limit to the current city
      // applies only when a location was sent.
      return {
        banner_url: banner && cdn + banner.imageUrl,
        shop_list: world.shops
          .all(viewer(call))
          .filter(
            (shop) =>
              shop.is_enable &&
              (!query.user_location || shop.is_current_city) &&
              world.menus.detailsOf([product], { shop, say, language, cdn }).length > 0,
          ),
      };
    },
  );

  routes.get<typeof getDistanceWithShop>(
    `${portal}/location/shop/traffic-station/distance`,
    ({ query }) => {
      const [from, to] = [placeOf(query.origin), placeOf(query.destination)];
      // Both ends must be readable as places before a distance is worked out.
      if (!from || !to) throw new Refusal(400, nowhere);
      return { distance: metresBetween(from, to) };
    },
  );

  routes.openGet<typeof getCitiesIncludeCountry>(
    '/api/service-sale/vip/openapi/area/include-country',
    (call) => call.world.shops.areas(viewer(call)),
  );

  routes.control('/shops/:id', ({ world, params, body }) => {
    // These two are taken out first because they have calls of their own; the remaining fields go
    // to change() as one patch.
    const { state, closesSoon, ...change } = body;
    const id = Number(params.id);
    // closesSoon has three cases: true adds the shop, false removes it, and leaving it out keeps
    // the set as it is. The strict test below tells false from missing.
    if (closesSoon) world.shops.closingSoon.add(id);
    if (closesSoon === false) world.shops.closingSoon.delete(id);
    // Compared with undefined, so other falsy values still reach setState.
    if (state !== undefined) world.shops.setState(id, state);
    world.shops.change(id, change);
  });
}
