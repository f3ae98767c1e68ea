import { getOrderUnusableCoupon, getOrderUsableCoupon } from '#/api/member';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { Refusal } from '../routes';
import type { CouponGift, CouponOrder } from './coupons';
import type { Customer } from './customers';
import { openingGifts } from './memberGifts';

const fruitTea = 1021;
const milkTea = 1041;
const toast = 1201;
const noon = '2026-12-23T12:00:00+08:00';

const order = (more: Partial<CouponOrder> = {}): CouponOrder => ({
  appId: 100001,
  shopId: 1,
  isTake: 0,
  items: [
    { product_id: fruitTea, price: 22, quantity: 1 },
    { product_id: milkTea, price: 16, quantity: 2 },
  ],
  ...more,
});
const one = (price: number) => [{ product_id: milkTea, price, quantity: 1 }];
const withToast = [...one(18), { product_id: toast, price: 16, quantity: 1 }];
const lightBite = openingGifts.flatMap(([gift]) => (gift.terms?.categories ? gift : []))[0];

const coupons = () => standIn().world.coupons;
const refusalOf = (customer: Customer, ids: number[]) => {
  try {
    coupons().discountsOf(customer, ids, order());
  } catch (error) {
    if (error instanceof Refusal) return error.wording['en-US'];
    throw error;
  }
  return '';
};

beforeEach(() => standIn().world.clock.set(Date.parse(noon)));

test.each<[CouponGift, Partial<CouponOrder>, discount: number | string]>([
  [{ kind: 'welcome' }, {}, 5],
  [{ kind: 'welcome' }, { items: one(3), boxFee: 1 }, 4],
  [{ kind: 'welcome', region: 'JP' }, { shopId: 101, items: one(480) }, 100],
  [{ kind: 'welcome', region: 'HK' }, {}, 'Only for shops in Hong Kong'],
  [{ kind: 'welcome', days: [1, 5] }, {}, 'Valid from 2026.12.24'],
  [{ kind: 'welcome', days: [-5, -1] }, {}, 'absent'],
  [{ kind: 'bigOrder' }, {}, 'Add ￥6 to use it'],
  [{ kind: 'bigOrder', terms: { from: 54 } }, {}, 10],
  [{ kind: 'delivery' }, { deliveryFee: 5 }, 'Only for delivery'],
  [{ kind: 'delivery' }, { isTake: 1, deliveryFee: 4.5 }, 4.5],
  [{ kind: 'delivery' }, { isTake: 1, deliveryFee: 0 }, 'Delivery is free already'],
  [{ kind: 'pair' }, {}, 16],
  [{ kind: 'pair' }, { items: one(16) }, 'For 2 drinks or more'],
  [{ kind: 'pair' }, { items: withToast }, 'For 2 drinks or more'],
  [{ kind: 'memberDay' }, {}, 20],
  [lightBite as CouponGift, { items: withToast }, 16],
  [lightBite as CouponGift, {}, 'Nothing in this order qualifies'],
  [{ kind: 'fruitTea' }, {}, 2.64],
  [{ kind: 'fruitTea', region: 'JP' }, { shopId: 101 }, 3],
  [{ kind: 'fruitTea' }, { items: one(16) }, 'Nothing in this order qualifies'],
  [{ kind: 'afternoon' }, {}, 'Only from 14:00 to 17:30'],
  [{ kind: 'priority' }, {}, 0],
  [{ kind: 'mallNew' }, {}, 'absent'],
  [{ kind: 'mallNew' }, { appId: 100003, shopId: 61, items: one(59) }, 5.9],
])('%j on an order with %j: %s', (gift, more, expected) => {
  const customer = signIn();
  const { id } = coupons().give(customer, gift);
  const found = coupons()
    .judge(customer, order(more))
    .find(({ coupon }) => coupon.id === id);
  expect(found ? (found.problem?.['en-US'] ?? found.discount) : 'absent').toBe(expected);
});

test('a coupon for a light bite names its menu category', () => {
  const coupon = coupons().give(signIn(), lightBite as CouponGift);
  expect(coupons().detail(coupon, (wording) => wording['en-US'])).toMatchObject({
    threshold: 'One item up to ￥20',
    category_limit: 'Bakery & sweets',
  });
});

test('the latest coupon comes first, even if the list was never opened before', () => {
  const customer = signIn();
  const { id } = coupons().give(customer, { kind: 'pair' });
  expect(coupons().of(customer)[0]?.id).toBe(id);
});

test('customers from abroad get mainland coupons when they first order there', () => {
  const customer = standIn().world.customers.add({ phone: '09012345678', zone: '81' });
  expect(coupons().of(customer)).toEqual([]);
  coupons().judge(customer, order());
  expect(coupons().of(customer)).not.toEqual([]);
});

test('each coupon of a new customer is listed once, as usable or with the reason why not', async () => {
  signIn();
  const { items, isTake, shopId } = order();
  const query = { appId: 100001, items, is_take: isTake, shop_id: shopId };
  const usable = (await getOrderUsableCoupon(query)).data ?? [];
  const unusable = (await getOrderUnusableCoupon(query)).data ?? [];
  expect(usable.length).toBeGreaterThan(3);
  expect(unusable.length).toBeGreaterThan(1);
  expect(unusable.every(({ unuse_text }) => unuse_text)).toBe(true);
  const ids = [...usable, ...unusable].map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
});

test('a coupon can be used once, and is returned if the order isn’t paid', () => {
  const customer = signIn();
  const [welcome, priority, pair] = (['welcome', 'priority', 'pair'] as const).map(
    (kind) => coupons().give(customer, { kind }).id,
  ) as [number, number, number];
  const together = coupons().discountsOf(customer, [welcome, priority, welcome], order());
  expect(together.map(({ discount }) => discount)).toEqual([5, 0]);
  expect(refusalOf(customer, [welcome, pair])).toMatch(/combined/);
  expect(refusalOf(signIn({ phone: '13800000002' }), [welcome])).toMatch(/any more/);

  coupons().lock([welcome], 'T1');
  expect(refusalOf(customer, [welcome])).toMatch(/any more/);
  coupons().giveBack('T1');
  expect(refusalOf(customer, [welcome])).toBe('');
  coupons().lock([welcome], 'T2');
  coupons().use('T2');
  expect(refusalOf(customer, [welcome])).toMatch(/any more/);
});
