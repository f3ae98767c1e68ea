import type {
  checkOpenhaveCoupons,
  getCoupons,
  getOpenScreenCoupons,
  receiveCouponToAccount,
} from '#/api/coupon';
import type {
  getCouponDetail,
  getExpiredCoupon,
  getOrderUnusableCoupon,
  getOrderUsableCoupon,
  getUsableCoupon,
  getUsedCoupon,
} from '#/api/member';
import { pageOf } from '../paging';
import { type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import type { CouponOrder } from '../world/coupons';
import { couponKinds } from '../world/couponTerms';

const library = '/api/service-coupon/couponLibrary';
const member = '/api/service-member/vip';

const notReceived = words(
  '无法领取',
  '未能領取',
  "You can't have this coupon",
  'クーポンを受け取れません',
);
const unknown = words(
  '优惠券不存在',
  '優惠券不存在',
  'There is no such coupon',
  'クーポンが見つかりません',
);

function listed({ world, customer, body, say }: MemberCall, status: number) {
  const { coupons } = world;
  const all = coupons
    .of(customer)
    .map((coupon) => coupons.record(coupon, say))
    .filter((record) => record.status === status);
  return pageOf(all, body.page, body.size);
}

export default function couponRoutes(routes: Routes) {
  routes.post<typeof getOrderUsableCoupon>(`${library}/order-usable-list`, (call) => {
    const { coupons } = call.world;
    return coupons
      .usableFor(call.customer, call.body as CouponOrder)
      .map(({ coupon, discount }) => ({
        ...coupons.record(coupon, call.say),
        usable: true,
        discount,
        share: (coupon.terms.share ?? []).map(String),
      }));
  });

  routes.post<typeof getOrderUnusableCoupon>(`${library}/order-unusable-list`, (call) => {
    const { coupons } = call.world;
    return coupons.judge(call.customer, call.body as CouponOrder).flatMap(({ coupon, problem }) =>
      problem
        ? {
            ...coupons.record(coupon, call.say),
            usable: false,
            unuse_text: call.say(problem),
          }
        : [],
    );
  });

  routes.post<typeof getUsableCoupon>(`${library}/unused-page`, (call) => {
    const page = listed(call, 1);
    call.world.coupons.look(call.customer);
    return page;
  });
  routes.post<typeof getUsedCoupon>(`${library}/used-page`, (call) => listed(call, 2));
  routes.post<typeof getExpiredCoupon>(`${library}/period-page`, (call) => listed(call, 3));

  routes.post<typeof getCouponDetail>(
    `${library}/detail`,
    ({ world: { coupons }, customer, query, say }) => {
      const coupon = coupons.of(customer).find(({ id }) => id === Number(query.id));
      if (!coupon) throw new Refusal(4004, unknown);
      return coupons.detail(coupon, say);
    },
  );

  routes.get<typeof getCoupons>(`${member}/qrcode_show`, ({ world, customer, query, say }) =>
    world.couponOffers.ofCode(Number(query.coupon_id), customer, say),
  );
  routes.post<typeof receiveCouponToAccount>(
    `${member}/qrcode_change`,
    ({ world, customer, body }) => {
      const obstacle = world.couponOffers.receive(Number(body.coupon_id), customer);
      if (obstacle) throw new Refusal(obstacle, notReceived);
      return null;
    },
  );
  routes.get<typeof checkOpenhaveCoupons>(
    `${member}/activity/open/screen/partake/status/:shopId`,
    ({ world, customer, params, say }) =>
      world.couponOffers.ofShop(Number(params.shopId), customer, say),
  );
  routes.post<typeof getOpenScreenCoupons>(
    `${member}/activity/open/screen/partake`,
    ({ world, customer, body, say }) =>
      world.couponOffers.enter(String(body.activityNo), customer, say),
  );
  /** Starts an offer in which a shop gives each visitor a coupon, until none are left. */
  routes.control('/coupon-offers', ({ world, body: { shopId, left, count } }) =>
    world.couponOffers.open(Number(shopId), Number(left), count),
  );

  routes.control('/coupons', ({ world, body }) => {
    const { phone, zone, ...gift } = body;
    if (!Object.hasOwn(couponKinds, gift.kind)) throw new Error(`There is no coupon ${gift.kind}`);
    if (gift.days && gift.days.length !== 2) throw new Error('Coupons need a first and a last day');
    const customer = world.customers.named({ phone, zone });
    return { id: world.coupons.give(customer, gift).id };
  });
}
