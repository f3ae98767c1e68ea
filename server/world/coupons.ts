import type { CouponDetail, CouponRecord } from '#/api/records/coupon';
import type { ShopRegion as Region } from '#/api/records/shop';
import { Refusal } from '../routes';
import { type Wording, words } from '../wording';
import {
  type CouponKind,
  type CouponOrder,
  categoriesOf,
  couponKinds,
  faceOf,
  mallApp,
  obstacle,
  onlyIn,
  savingOf,
  type Terms,
} from './couponTerms';
import { type Customer, isFromMainland } from './customers';
import { places } from './shops/list';
import { cities, clockIn } from './shops/places';
import type { Subjects } from './world';

export type { CouponOrder } from './couponTerms';

export interface Coupon {
  id: number;
  /** Number shown to the customer. */
  codeId: string;
  terms: Terms;
  region: Region;
  givenAt: number;
  /** First and last millisecond in which the coupon is valid. */
  startsAt: number;
  endsAt: number;
  /** Order that has used the coupon, or reserves it until it is paid. */
  orderNo?: string;
  isUsed: boolean;
}

export interface CouponGift {
  kind: CouponKind;
  region?: Region;
  /** First and last valid day, counted from today. */
  days?: [first: number, last: number];
  terms?: Partial<Terms>;
}

export type CouponGifts = [gift: CouponGift, count: number][];

const day = 86_400_000;
/** Coupons with fewer days left are shown as expiring soon. */
const soon = 3;
const couponRefused = 1303;

const inUse = words(
  '已用于待支付订单',
  '已用於待付款訂單',
  'Held by an order that waits for payment',
  'お支払い待ちの注文で使用中です',
);
const gone = words(
  '优惠券已失效，请重新选择',
  '優惠券已失效，請重新選擇',
  "Your coupon can't be used any more. Please choose again",
  'クーポンが使えなくなりました。選び直してください',
);
const alone = words(
  '所选优惠券不能同时使用，请重新选择',
  '所選優惠券不能同時使用，請重新選擇',
  "These coupons can't be combined. Please choose again",
  '選択したクーポンは併用できません。選び直してください',
);

const validFrom = (day: string) =>
  words(`${day}起可用`, `${day}起可用`, `Valid from ${day}`, `${day}から使えます`);

const ourGift = words(
  'Zolvea会员礼',
  'Zolvea會員禮',
  'A gift to members',
  '会員の皆さまへのプレゼント',
);

/** Coupons that every customer has from the start, in each region. */
const startingCoupons: CouponGift[] = [
  { kind: 'welcome', days: [0, 29] },
  { kind: 'bigOrder', days: [-4, 25] },
  { kind: 'pair', days: [-12, 2] },
  { kind: 'fruitTea', days: [-4, 10] },
  { kind: 'delivery', days: [-2, 27] },
  { kind: 'afternoon', days: [-1, 12] },
  { kind: 'priority', days: [0, 60] },
  { kind: 'fastTrack', days: [-8, 21] },
  { kind: 'memberDay', days: [0, 0] },
];
const startingMallCoupons: CouponGift[] = [
  { kind: 'mallBigOrder', days: [0, 29] },
  { kind: 'mallNew', days: [-20, 9] },
];

export const regionOf = (shopId: number): Region => {
  const place = places.find(({ id }) => id === Number(shopId));
  return place ? cities[place.city].region : 'CN';
};

const goTogether = (a: Terms, b: Terms) =>
  !!a.share?.includes(b.type) || !!b.share?.includes(a.type);

/**
 * Customers' coupons. Submitting an order calls `discountsOf` and then `lock`. Payment uses the
 * coupons up; if the order is cancelled, refunded or never paid, the customer gets them back.
 */
class Coupons {
  private held = new WeakMap<Customer, Coupon[]>();
  private all = new Map<number, Coupon>();
  private seen = new WeakSet<Coupon>();
  private greeted = new WeakMap<Customer, Set<Region>>();

  constructor(private now: () => number) {}

  /** Newest first, even used or expired. Customers from abroad get coupons when they order. */
  of(customer: Customer): Coupon[] {
    if (!this.greeted.has(customer) && isFromMainland(customer)) this.greet(customer, 'CN');
    return this.held.get(customer) ?? [];
  }

  /**
   * Checks all coupons that aren't over: how much each takes off the order, or why it can't be used.
   */
  judge(customer: Customer, order: CouponOrder) {
    this.greet(customer, isMall(order) ? 'CN' : regionOf(order.shopId));
    return this.of(customer)
      .filter((coupon) => this.isLeft(coupon) && !!coupon.terms.isMall === isMall(order))
      .map((coupon) => {
        const problem = this.problem(coupon, order);
        const discount = problem ? 0 : savingOf(coupon.terms, order, coupon.region);
        return { coupon, problem, discount };
      });
  }

  /** Usable coupons, highest discount first. */
  usableFor = (customer: Customer, order: CouponOrder) =>
    this.judge(customer, order)
      .filter(({ problem }) => !problem)
      .sort((a, b) => b.discount - a.discount);

  /**
   * Discount of each chosen coupon; together they may exceed the price. Throws if one of them can't
   * be used for this order, or not with the others.
   */
  discountsOf(customer: Customer, ids: number[], order: CouponOrder) {
    const usable = this.usableFor(customer, order);
    const chosen = [...new Set(ids)].map((id) => {
      const found = usable.find(({ coupon }) => coupon.id === Number(id));
      if (!found) throw new Refusal(couponRefused, gone);
      return found;
    });
    const isMixed = chosen.some(({ coupon: a }) =>
      chosen.some(({ coupon: b }) => a !== b && !goTogether(a.terms, b.terms)),
    );
    if (isMixed) throw new Refusal(couponRefused, alone);
    return chosen.map(({ coupon, discount }) => ({ coupon, discount }));
  }

  /** Reserves coupons for an order that isn't paid yet. */
  lock(ids: number[], orderNo: string) {
    for (const id of ids) {
      const coupon = this.all.get(Number(id));
      if (coupon) coupon.orderNo = orderNo;
    }
  }

  /** Marks the coupons of a paid order as used. */
  use(orderNo: string) {
    for (const coupon of this.withOrder(orderNo)) coupon.isUsed = true;
  }

  /** Returns the coupons of a cancelled, refunded or unpaid order; with `ids`, only those. */
  giveBack(orderNo: string, ids?: number[]) {
    for (const coupon of this.withOrder(orderNo)) {
      if (ids && !ids.includes(coupon.id)) continue;
      coupon.isUsed = false;
      coupon.orderNo = undefined;
    }
  }

  give(customer: Customer, gift: CouponGift): Coupon {
    const held = this.of(customer);
    const coupon = this.make(gift);
    this.all.set(coupon.id, coupon);
    this.held.set(customer, [coupon, ...held]);
    return coupon;
  }

  giveAll(customer: Customer, gifts: CouponGifts) {
    for (const [gift, count] of gifts) {
      for (let each = 0; each < count; each += 1) this.give(customer, gift);
    }
  }

  /** The coupon as a customer would get it now. */
  preview = (gift: CouponGift, say: (wording: Wording) => string) =>
    this.record(this.make(gift), say);

  private make({ kind, region = 'CN', days = [0, 29], terms }: CouponGift): Coupon {
    const now = this.now();
    const midnight = now - (clockIn(region, now).getTime() % day);
    const id = 70_001 + this.all.size;
    return {
      id,
      codeId: `ZC${region}${id}`,
      terms: { ...couponKinds[kind], ...terms },
      region,
      givenAt: Math.min(now, midnight + days[0] * day),
      startsAt: midnight + days[0] * day,
      endsAt: midnight + (days[1] + 1) * day - 1,
      isUsed: false,
    };
  }

  private isLeft = ({ isUsed, endsAt }: Coupon) => !isUsed && this.now() <= endsAt;

  isInForce = (coupon: Coupon) => this.isLeft(coupon) && coupon.startsAt <= this.now();

  /** Number of valid coupons that the customer hasn't seen in the list yet. */
  unseenBy = (customer: Customer) =>
    this.of(customer).filter((coupon) => this.isInForce(coupon) && !this.seen.has(coupon)).length;

  look(customer: Customer) {
    for (const coupon of this.of(customer)) this.seen.add(coupon);
  }

  record(coupon: Coupon, say: (wording: Wording) => string): CouponRecord {
    const { id, codeId, terms, region, startsAt, endsAt, isUsed, orderNo } = coupon;
    const { text, unit, unitIndex, condition } = faceOf(terms, region);
    const now = this.now();
    const isOver = !isUsed && endsAt < now;
    return {
      id,
      codeId,
      name: say(terms.name),
      threshold: say(condition),
      discountText: say(text),
      discountUnit: say(unit),
      unitIndex,
      period_start: this.localText(region, startsAt).slice(0, 10),
      period_end: this.localText(region, endsAt).slice(0, 10),
      interval_time: terms.hours?.join('-') ?? 1,
      status: isUsed ? 2 : isOver ? 3 : 1,
      lock: !isUsed && !!orderNo,
      time_gray: this.isHour(coupon) ? 1 : 0,
      tab: now - coupon.givenAt < day ? 1 : 0,
      soon_expire: endsAt - now < soon * day,
      type_num: terms.type,
    };
  }

  detail(coupon: Coupon, say: (wording: Wording) => string): CouponDetail {
    const { terms, region } = coupon;
    const { condition } = faceOf(terms, region);
    const isOnlyDelivery = terms.type === 1;
    return {
      ...this.record(coupon, say),
      app_id: terms.isMall ? '100003' : '100001',
      region,
      shop_limit: 1,
      product_limit: 1,
      use_limit: isOnlyDelivery ? 2 : 0,
      category_limit: say(categoriesOf(terms)),
      price_limit: terms.cups && terms.off ? say(condition) : '',
      origin_flag: say(ourGift),
    };
  }

  /** Date and time in the coupon's region: "2026.12.24 10:05". */
  private localText = (region: Region, time: number) =>
    clockIn(region, time).toISOString().slice(0, 16).replace(/-/g, '.').replace('T', ' ');

  private timeIn = (region: Region) => this.localText(region, this.now()).slice(11);

  private isHour({ terms: { hours }, region }: Coupon) {
    const time = this.timeIn(region);
    return !hours || (hours[0] <= time && time <= hours[1]);
  }

  private problem(coupon: Coupon, order: CouponOrder): Wording | undefined {
    const { terms, region, orderNo, startsAt } = coupon;
    if (orderNo) return inUse;
    if (startsAt > this.now()) return validFrom(this.localText(region, startsAt).slice(0, 10));
    if (!terms.isMall && region !== regionOf(order.shopId)) return onlyIn(region);
    return obstacle(terms, order, region, this.timeIn(region));
  }

  private withOrder = (orderNo: string) =>
    [...this.all.values()].filter((coupon) => coupon.orderNo === orderNo);

  private greet(customer: Customer, region: Region) {
    const greeted = this.greeted.get(customer) ?? new Set();
    if (greeted.has(region)) return;
    this.greeted.set(customer, greeted.add(region));
    const gifts = region === 'CN' ? [...startingCoupons, ...startingMallCoupons] : startingCoupons;
    for (const gift of gifts.toReversed()) this.give(customer, { ...gift, region });
    if (region !== 'CN') return;
    this.give(customer, { kind: 'welcome', days: [-40, -11] });
    this.give(customer, { kind: 'fastTrack', days: [-20, 10] }).isUsed = true;
  }
}

const isMall = ({ appId }: CouponOrder) => Number(appId) === mallApp;

declare module './world' {
  interface World {
    coupons: Coupons;
  }
}

export default {
  coupons: (world) => new Coupons(() => world.clock.now()),
} satisfies Subjects;
