import type { getProductComments, postStarComment } from '#/api/evaluation';
import type { MenuProduct } from '#/api/records/menu';
import type {
  getComboMealDetail,
  getOptionalProducts,
  getProductDetail,
  getRedemptionActivity,
  getStoreMenu,
} from '#/api/shop';
import type { getHotSearch, getUserSearch } from '#/api/user';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { pageOf } from '../paging';
import { type Call, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { redemption } from '../world/menu/offers';
import { readerAt } from '../world/menu/reader';

const portal = '/api/service-portal/vip';

const opensSoon = words(
  '门店即将开业',
  '店舖即將開業',
  'This shop opens soon',
  'まもなくオープンします',
);
const noMenu = words(
  '门店暂无菜单',
  '店舖暫無餐牌',
  'This shop has no menu',
  'この店舗にはメニューがありません',
);
const noSet = words(
  '套餐已下架',
  '套餐已下架',
  'This set is no longer sold',
  'このセットは終了しました',
);

function reader(call: Call, shopId: unknown) {
  const found = readerAt(call, shopId);
  if (!found) throw new Refusal(1202, noMenu);
  return found;
}

const found = ({ id, name, price, show_trademark }: MenuProduct) => ({
  productId: id,
  productName: name,
  productPrice: price,
  dataType: 1,
  showTrademark: show_trademark,
});

export default function menuRoutes(routes: Routes) {
  routes.openGet<typeof getStoreMenu>(`${portal}/grayapi/v4/shop/categories`, (call) => {
    const from = reader(call, call.query.shopId);
    const state = getShopState(from.shop);
    if (state === ShopState.ComingSoon) throw new Refusal(1125, opensSoon);
    if (state === ShopState.Others) throw new Refusal(1202, noMenu);
    return call.world.menus.menuOf(from, call.query.menuType === '1');
  });

  routes.openGet<typeof getProductDetail>(`${portal}/grayapi/v4/shop/product-info`, (call) => {
    const ids = (call.query.productIds ?? '').split(',').map(Number);
    return { products: call.world.menus.detailsOf(ids, reader(call, call.query.shopId)) };
  });

  routes.openPost<typeof getOptionalProducts>(
    `${portal}/grayapi/v4/shop/reverse/optional-products`,
    ({ world, body }) =>
      (body.optionalProducts as { uniqueNo: string; productId: number }[]).map(
        ({ uniqueNo, productId }) => ({ uniqueNo, isOptional: world.menus.takesAddOn(productId) }),
      ),
  );

  routes.post<typeof getRedemptionActivity>(
    '/api/service-member/vip/activity/discount/rules-new',
    (call) => ({
      discountProducts: call.world.menus.redemptionFor(
        call.body.productIds.map(Number),
        reader(call, call.body.shopId).shop,
      ),
      discountValue: redemption.factor,
      activityNo: redemption.activityNo,
    }),
  );

  routes.openGet<typeof getComboMealDetail>(
    `${portal}/grayapi/v4/shop/:shopId/combo/:comboMealNo/activity/:activityNo`,
    (call) => {
      const { shopId, comboMealNo = '', activityNo = '' } = call.params;
      const combo = call.world.menus.comboDetail(comboMealNo, activityNo, reader(call, shopId));
      if (!combo) throw new Refusal(1302, noSet);
      return combo;
    },
  );

  routes.openGet<typeof getHotSearch>(`${portal}/openapi/hotSearch`, (call) =>
    call.world.menus
      .favourites(reader(call, call.query.shopId))
      .map((product) => ({ ...found(product), type: 0 })),
  );

  routes.openGet<typeof getUserSearch>(`${portal}/grayapi/searchProduct`, (call) =>
    call.world.menus
      .search(call.query.key ?? '', reader(call, call.query.shopId))
      .map((product) => ({
        ...found(product),
        images: product.images,
        categoryId: product.categoryId,
      })),
  );

  routes.openGet<typeof getProductComments>(
    `${portal}/grayapi/shop/product-comment/list`,
    (call) => {
      const { query } = call;
      const all = call.world.comments.of(Number(query.productId), call);
      return pageOf(all, query.current, query.size || 5);
    },
  );

  routes.post<typeof postStarComment>(
    `${portal}/comment/product-comment/like/:id`,
    ({ world, customer, params }) => {
      world.comments.like(customer, Number(params.id));
      return null;
    },
  );

  routes.control('/menus/:shopId', ({ world, params, body }) => {
    const { productId, soldOut, price, count, left } = body;
    const id = Number(params.shopId);
    if (soldOut !== undefined) world.menus.sellOut(id, productId, soldOut);
    if (price !== undefined) world.menus.setPrice(id, productId, price);
    if (left !== undefined)
      world.menus.take(id, productId, world.menus.leftOf(id, productId) - left);
    if (count !== undefined) world.menus.stretch(id, count);
  });
}
