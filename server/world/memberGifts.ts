import { words } from '../wording';
import type { CouponGift } from './coupons';

const sweets = 112;

const freeDrink: CouponGift = {
  kind: 'memberDay',
  days: [0, 29],
  terms: { name: words('Nebbix赠饮券', 'Nebbix贈飲券', 'Nebbix free drink', 'Nebbixドリンク券') },
};
const pair: CouponGift = { kind: 'pair', days: [0, 29] };
const dessert: CouponGift = {
  kind: 'memberDay',
  days: [0, 29],
  terms: { name: words('轻食券', '輕食券', 'Light bite', '軽食券'), categories: [sweets] },
};
const priority: CouponGift = { kind: 'priority', days: [0, 29] };
const delivery: CouponGift = { kind: 'delivery', days: [0, 29] };

/** Of so many drinks one is free. */
const oneOf = (cups: number): CouponGift => ({
  ...pair,
  terms: {
    cups,
    name: words(
      `买${'零一二三四'[cups - 1]}赠一券`,
      `買${'零一二三四'[cups - 1]}贈一券`,
      `Buy ${cups - 1}, get 1 free`,
      `${cups}杯で1杯無料券`,
    ),
  },
});
const moneyOff = (from: number, off: number): CouponGift => ({
  kind: 'bigOrder',
  days: [0, 29],
  terms: { from, off },
});
const discount: CouponGift = {
  kind: 'fruitTea',
  days: [0, 29],
  terms: {
    name: words('整单 9 折券', '整單 9 折券', '10% off an order', 'ご注文10%オフ券'),
    tenths: 9,
    categories: undefined,
  },
};

type Gifts = [gift: CouponGift, count: number][];

/** With every purchase, in the order in which the app tells of them. */
export const openingGifts: Gifts = [
  [freeDrink, 1],
  [oneOf(2), 1],
  [oneOf(3), 2],
  [dessert, 2],
  [priority, 2],
  [delivery, 2],
];

/** Each month, by the level of the paid membership. */
export const monthlyGifts: Record<number, Gifts> = {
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
    [oneOf(4), 2],
  ],
  4: [
    [priority, 2],
    [moneyOff(60, 8), 3],
    [discount, 2],
    [oneOf(3), 2],
  ],
  5: [
    [priority, 2],
    [moneyOff(80, 10), 4],
    [discount, 2],
    [oneOf(3), 3],
  ],
  6: [
    [priority, 3],
    [moneyOff(80, 12), 4],
    [discount, 2],
    [oneOf(2), 2],
  ],
};
