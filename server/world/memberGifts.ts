import texts from '../cdn/lang/coupon.json';
import memberTexts from '../cdn/lang/member.json';
import { words } from '../wording';
import type { CouponGift, CouponGifts } from './coupons';
import type { Terms } from './couponTerms';

const sweets = 112;

/** A free drink, whatever its price. The app recognises these coupons by their names. */
const drink = (terms: Pick<Terms, 'name'> & Partial<Terms>): CouponGift => ({
  kind: 'memberDay',
  days: [0, 29],
  terms: { off: undefined, ...terms },
});
export const freeDrink = drink({ name: texts.coupon_rule_17 });
/** Free drinks on certain days of the year. The birthday drink also has priority in the kitchen. */
export const yearlyDrinks = {
  birthday: drink({ name: texts.coupon_rule_14, type: 5 }),
  anniversary: drink({ name: texts.coupon_rule_15 }),
  memberDay: drink({ name: texts.coupon_rule_16 }),
};
const pair: CouponGift = { kind: 'pair', days: [0, 29] };
const dessert: CouponGift = {
  kind: 'memberDay',
  days: [0, 29],
  terms: { name: memberTexts.member_dessert, categories: [sweets] },
};
const priority: CouponGift = {
  kind: 'priority',
  days: [0, 29],
  terms: { name: memberTexts.member_first_coupon },
};
const delivery: CouponGift = {
  kind: 'delivery',
  days: [0, 29],
  terms: { name: memberTexts.member_free_freight_coupon },
};

/** One of this many drinks is free. */
const oneOf = (cups: number): CouponGift => ({
  ...pair,
  terms: {
    cups,
    name: words(
      `买${'零一二三四五六'[cups - 1]}赠一券`,
      `買${'零一二三四五六'[cups - 1]}送一券`,
      `Buy ${cups - 1}, get 1 free`,
      `${cups - 1}杯購入で1杯無料`,
    ),
  },
});
const moneyOff = (from: number, off: number): CouponGift => ({
  kind: 'bigOrder',
  days: [0, 29],
  terms: {
    from,
    off,
    name: words('单笔满减券', '滿額減價券', 'Money-off coupon', '金額割引クーポン'),
  },
});
const discount: CouponGift = {
  kind: 'fruitTea',
  days: [0, 29],
  terms: {
    tenths: 9,
    categories: undefined,
    name: memberTexts.member_star_level1_discount_upgrade,
  },
};
/** Part of the old benefits. */
const teaDiscount: CouponGift = {
  kind: 'fruitTea',
  days: [0, 29],
  terms: { tenths: 9, name: memberTexts.member_star_level1_discount },
};

/** Coupons that come with every membership, in the order in which the app lists them. */
export const openingGifts: CouponGifts = [
  [freeDrink, 1],
  [oneOf(2), 1],
  [oneOf(3), 2],
  [dessert, 2],
  [priority, 2],
  [delivery, 2],
];

/** Monthly coupons from level 3 on, the same in the old and the new benefits. */
const oneFree: Record<number, CouponGifts[number]> = {
  3: [oneOf(4), 2],
  4: [oneOf(3), 2],
  5: [oneOf(3), 3],
  6: [oneOf(2), 2],
};
const upgraded: Record<number, CouponGifts> = {
  1: [
    [priority, 1],
    [moneyOff(35, 3), 1],
    [moneyOff(60, 5), 1],
    [discount, 1],
  ],
  2: [
    [priority, 1],
    [moneyOff(60, 5), 2],
    [discount, 1],
  ],
  3: [
    [priority, 1],
    [moneyOff(60, 8), 2],
    [discount, 2],
  ],
  4: [
    [priority, 2],
    [moneyOff(60, 8), 3],
    [discount, 2],
  ],
  5: [
    [priority, 2],
    [moneyOff(80, 10), 4],
    [discount, 2],
  ],
  6: [
    [priority, 3],
    [moneyOff(80, 12), 4],
    [discount, 2],
  ],
};
const old: typeof upgraded = {
  1: [
    [moneyOff(60, 3), 2],
    [teaDiscount, 1],
  ],
  2: [
    [priority, 1],
    [moneyOff(60, 5), 2],
    [teaDiscount, 2],
  ],
  3: [
    [priority, 1],
    [moneyOff(60, 5), 3],
    [teaDiscount, 3],
  ],
  4: [
    [priority, 2],
    [moneyOff(60, 6), 3],
    [teaDiscount, 3],
  ],
  5: [
    [priority, 2],
    [moneyOff(80, 8), 3],
    [teaDiscount, 5],
  ],
  6: [
    [priority, 3],
    [moneyOff(80, 10), 3],
    [teaDiscount, 6],
  ],
};

/** Monthly coupons, by level of the paid membership. */
export function monthlyGifts(stars: number, hasUpgraded: boolean): CouponGifts {
  const more = oneFree[stars];
  return [...((hasUpgraded ? upgraded : old)[stars] ?? []), ...(more ? [more] : [])];
}

/** Points and free drinks for reaching each level of the paid membership. */
export const risePoints: Record<number, number> = { 2: 200, 3: 300, 4: 400, 5: 500, 6: 1000 };
export const riseGifts: Record<number, CouponGifts> = {
  2: [[freeDrink, 1]],
  3: [[freeDrink, 2]],
  4: [[freeDrink, 2]],
  5: [[freeDrink, 3]],
  6: [[freeDrink, 3]],
};

/** Coupons for reaching an ordinary level; each row applies from its first number on. */
const levels: [from: number, ...CouponGifts][] = [
  [25, [moneyOff(100, 25), 3], [oneOf(3), 3]],
  [20, [moneyOff(100, 20), 3], [oneOf(4), 3]],
  [15, [moneyOff(100, 15), 3], [oneOf(4), 3]],
  [10, [moneyOff(110, 15), 3], [oneOf(5), 3]],
  [5, [moneyOff(110, 10), 3], [oneOf(6), 2]],
  [1, [moneyOff(120, 5), 3], [oneOf(7), 2]],
];
export function levelGifts(level: number): CouponGifts {
  const [, ...gifts] = levels.find(([from]) => level >= from) ?? [0];
  return gifts;
}
