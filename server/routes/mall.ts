import type {
  checkProductStrategy,
  getMallCategoryDetail,
  getMallProductDetail,
  getMallProductList,
  getMallProductWithSkuList,
  getRecommendProducts,
} from '#/api/mall';
import type { computerMallMerchandise } from '#/api/mallOrder';
import type { MallCalculateRequest } from '#/api/records/checkout';
import type { MallSaleStrategy } from '#/api/records/mall';
import type { MallCalculation } from '#/api/records/mallOrder';
import { pageOf } from '../paging';
import { type Answers, type Call, cdnOf, type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { categoryOf } from '../world/mall/categories';
import { type Good, offer } from '../world/mall/goods';
import { customPage, homePage } from '../world/mall/pages';
import {
  freeFrom,
  isServed,
  mallLines,
  priceMall,
  shipping,
  wantsOffer,
} from '../world/mall/prices';
import { cityAt } from '../world/shops/places';

const portal = '/api/service-mall-portal';

const offerOver = words(
  '活动已结束',
  '活動已結束',
  'This offer is over',
  'このキャンペーンは終了しました',
);
const gone = words(
  '没有找到这个页面',
  '找不到這個頁面',
  'This page no longer exists',
  'このページはもうありません',
);
const unknownGood = words(
  '商品不存在',
  '商品不存在',
  'This product no longer exists',
  'この商品はもうありません',
);

const readerOf = ({ say, language, origin }: Call) => ({
  say,
  language,
  cdn: cdnOf({ origin }),
});

function calculate(call: MemberCall): MallCalculation {
  const { world, customer, say } = call;
  const { items, coupon = [] }: MallCalculateRequest = call.body;
  const wanted = items.map(({ itemCount, ...item }) => ({ ...item, quantity: itemCount }));
  const bill = priceMall(world, customer, mallLines(world, wanted), {
    couponNos: coupon.map(({ couponNo }) => couponNo),
    hasOffer: wantsOffer(wanted),
  });
  return {
    actuallyPayment: bill.payment / 100,
    shippingFee: bill.shipping / 100,
    activities: bill.offer ? [{ activityNo: offer.no, activityDiscount: bill.offer / 100 }] : [],
    coupons: bill.coupons.map(({ id, no, name, off }) => ({
      couponId: id,
      couponNo: no,
      couponName: say(name),
      couponDiscount: off / 100,
    })),
  };
}

const sorted = (goods: Good[], key: (good: Good) => number, isUp: boolean) =>
  goods.toSorted((a, b) => (key(a) - key(b)) * (isUp ? 1 : -1));

export default function mallRoutes(routes: Routes) {
  // Pages that the marketing team composes, as JSON texts

  routes.get<Answers<{ homeConfig: string }>>(`${portal}/ma/config/home_page`, (call) => ({
    homeConfig: JSON.stringify(homePage(call.world.goods, readerOf(call))),
  }));

  /** `index` contains the address of the page, including its query. */
  routes.get<Answers<string>>(`${portal}/ma/config/page`, (call) => {
    const [, query] = (call.query.index ?? '').split('?');
    const id = Number(new URLSearchParams(query).get('id'));
    const page = customPage(call.world.goods, id, readerOf(call));
    if (!page) throw new Refusal(1404, gone);
    return JSON.stringify(page);
  });

  // Goods

  routes.get<typeof getRecommendProducts>(`${portal}/recommend/list`, (call) => {
    const { goods } = call.world;
    const liked = sorted(goods.onSale(), (good) => goods.soldOf(good), false);
    return pageOf(liked, call.query.pageNo, call.query.pageSize).records.map((good) =>
      goods.entry(good, readerOf(call)),
    );
  });

  routes.get<typeof getMallProductList>(`${portal}/item/query/item_list`, (call) => {
    const { goods } = call.world;
    const { categoryId, pageNo, pageSize, sortField, sortType } = call.query;
    const all = goods.inCategory(Number(categoryId));
    const key = { salesVolume: goods.soldOf, salePrice: ({ price }: Good) => price }[
      sortField ?? ''
    ];
    const list = key ? sorted(all, (good) => key(good), sortType === 'asc') : all;
    return pageOf(list, pageNo, pageSize).records.map((good) => goods.entry(good, readerOf(call)));
  });

  routes.get<typeof getMallCategoryDetail>(`${portal}/item/query/category/detail`, (call) => {
    const category = categoryOf(Number(call.query.id), readerOf(call));
    if (!category) throw new Refusal(1404, gone);
    return category;
  });

  routes.get<typeof getMallProductDetail>(`${portal}/item/query/item_detail`, (call) => {
    const { goods } = call.world;
    const good = goods.find(call.query.itemNo ?? '');
    if (!good) throw new Refusal(1404, unknownGood);
    return goods.detail(good, readerOf(call));
  });

  routes.openGet<typeof getMallProductWithSkuList>(`${portal}/item/query/item_sku_list`, (call) => {
    const { goods } = call.world;
    return (call.query.itemNoList ?? '').split(',').flatMap((itemNo) => {
      const good = goods.find(itemNo);
      return good && goods.isSold(good) ? [goods.item(good, readerOf(call))] : [];
    });
  });

  // What an order would be told

  routes.post<typeof checkProductStrategy>(`${portal}/item/check/good/strategy`, (call) => {
    const { world, customer, say, body } = call;
    const { spuList, lat, lng } = body;
    const isPlace = lat !== undefined;
    const city = isPlace ? cityAt(`${lng},${lat}`) : undefined;
    return (spuList as string[]).flatMap((itemNo): MallSaleStrategy[] => {
      const good = world.goods.find(itemNo);
      if (!good) return [];
      return [
        {
          itemNo,
          area: city ? { cityName: say(city.name), distrctName: '' } : {},
          areaStatus: !isPlace || isServed({ latitude: lat, longitude: lng }),
          limitSaleNum: good.limit ?? null,
          saleNum: good.limit ? world.goods.soldOf(good, customer) : null,
          freightFee: shipping,
          freeShipConfig: { type: 1, freeShipMoney: freeFrom },
          freightConfig: null,
        },
      ];
    });
  });

  routes.post<typeof computerMallMerchandise>(
    '/api/service-mall-order/vip/order/calculate',
    (call) => {
      const calculation = calculate(call);
      const { items }: MallCalculateRequest = call.body;
      const isOver = items.some(({ itemNo, activities = [] }) => {
        const isOffered = call.world.goods.find(itemNo)?.isOffered;
        return activities.some(({ activityNo }) => !isOffered || activityNo !== offer.no);
      });
      if (isOver) throw new Refusal(403012, offerOver, calculation);
      return calculation;
    },
  );

  routes.control('/goods', ({ world: { goods }, body }) => {
    const { itemNo, isSold, count, price, isOffered } = body;
    if (count !== undefined) goods.stretch(count);
    goods.change(String(itemNo), { price, isOffered });
    if (isSold !== undefined) goods.withdraw(String(itemNo), !isSold);
  });
}
