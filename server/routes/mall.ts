import type { checkProductStrategy, getMallProductWithSkuList } from '#/api/mall';
import type { computerMallMerchandise } from '#/api/mallOrder';
import type { MallCalculateRequest } from '#/api/records/checkout';
import type { MallCalculation } from '#/api/records/mallOrder';
import { cdnOf, type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { goods, mallItem, offer } from '../world/mall/goods';
import { isServed, mallLines, priceMall, wantsOffer } from '../world/mall/prices';
import { boughtBy } from '../world/orders/mallPart';

const portal = '/api/service-mall-portal/item';

const offerOver = words(
  '活动已结束',
  '活動已結束',
  'This offer is over',
  'このキャンペーンは終了しました',
);

function calculate(call: MemberCall): MallCalculation {
  const { world, customer, say } = call;
  const { items, coupon = [] }: MallCalculateRequest = call.body;
  const wanted = items.map(({ itemCount, ...item }) => ({ ...item, quantity: itemCount }));
  const bill = priceMall(world, customer, mallLines(wanted), {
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

export default function mallRoutes(routes: Routes) {
  routes.post<typeof computerMallMerchandise>(
    '/api/service-mall-order/vip/order/calculate',
    (call) => {
      const calculation = calculate(call);
      const { items }: MallCalculateRequest = call.body;
      const isOver = items.some(({ activities = [] }) =>
        activities.some(({ activityNo }) => activityNo !== offer.no),
      );
      if (isOver) throw new Refusal(403012, offerOver, calculation);
      return calculation;
    },
  );

  routes.post<typeof checkProductStrategy>(`${portal}/check/good/strategy`, (call) => {
    const { spuList, lat, lng } = call.body;
    return (spuList as string[]).flatMap((itemNo) => {
      const good = goods.find((other) => other.itemNo === itemNo);
      if (!good) return [];
      return [
        {
          itemNo,
          areaStatus: lat === undefined || isServed({ latitude: lat, longitude: lng }),
          limitSaleNum: good.limit ?? null,
          saleNum: good.limit ? boughtBy(call, itemNo) : null,
        },
      ];
    });
  });

  routes.openGet<typeof getMallProductWithSkuList>(
    `${portal}/query/item_sku_list`,
    ({ world, say, origin, query }) => {
      const wanted = (query.itemNoList ?? '').split(',');
      const shown = { say, cdn: cdnOf({ origin }), stockOf: world.stockOf };
      return goods
        .filter(({ itemNo }) => wanted.includes(itemNo))
        .map((good) => mallItem(good, shown));
    },
  );
}
