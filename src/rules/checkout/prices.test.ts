import type { OrderActivityRecord } from '#/api/records/activity';
import type { OrderCoupon } from '#/api/records/coupon';
import { combo, drink } from '#/testing/goods';
import { minus, plus, times } from '#/utils/decimalMath';
import { couponsAtFee, couponsWithin } from './discounts';
import { priceTeaOrder, type TeaOrder } from './prices';
import type { ModeType, ZolveaGoods } from './records';
import { getUnMaterialDiscountPrice, listPrice } from './unitPrices';

const order = (change: Partial<TeaOrder>): TeaOrder => ({
  items: [drink()],
  mode: 'store',
  boxFee: 0,
  deliveryFee: 6,
  coupons: [],
  activities: [],
  isJapan: false,
  ...change,
});
const coupon = (discount: number, id = 1) => ({ id, discount, type_num: 0 }) as OrderCoupon;

/** Total of the displayed amounts: drinks, fees, coupons and activities. */
function rows(drinks: ZolveaGoods, { mode, boxFee }: TeaOrder) {
  const listed = drinks.shoppingcart.map((item) => {
    const reduced = getUnMaterialDiscountPrice(item.price, mode);
    return times(reduced >= 0 ? reduced : listPrice(item, mode), item.quantity);
  });
  const coupons = couponsWithin(drinks.totalPrice, drinks.zolveaCoupons);
  const off = [...coupons, ...drinks.activityLists].map(({ discount = 0 }) => discount);
  const sum = plus(0, Math.max(0, boxFee), drinks.deliveryPrice, ...listed);
  return minus(sum, 0, ...off);
}

const discounted = drink({ productId: 5, activityId: 7, price: { discountPrice: 15 } });
const redeemed = drink({
  productId: 6,
  redemptionNo: 'R9',
  price: { redemptionDiscountPrice: 9 },
});

test.each<[what: string, change: Partial<TeaOrder>, payment: number, total?: number]>([
  ['several cups', { items: [drink({ quantity: 3 })] }, 54],
  ['packing, but no delivery fee, for pickup', { boxFee: 1.5 }, 19.5],
  ['packing and delivery', { mode: 'take_out', boxFee: 1.5 }, 25.5],
  ['no packing', { boxFee: -1 }, 18],
  ['a member price', { items: [discounted] }, 15, 18],
  ['a redemption', { items: [drink(), redeemed] }, 27, 36],
  ['an offer that was not taken', { items: [{ ...redeemed, redemptionNo: undefined }] }, 18],
  [
    'combo meals at the reduced and at the full price',
    { items: [combo(), combo({ price: { discountPrice: -1 } })] },
    44.9,
    50,
  ],
  ['one coupon', { mode: 'take_out', coupons: [coupon(5)] }, 19, 24],
  [
    'several coupons',
    { items: [drink({ quantity: 2 })], coupons: [coupon(5), coupon(8, 2)] },
    23,
    36,
  ],
  ['coupons worth more than the order', { coupons: [coupon(10), coupon(10, 2)] }, 0, 18],
  ['a coupon that only moves the order up in the queue', { coupons: [coupon(0)] }, 18],
  [
    'a coupon in place of the other offers',
    { items: [discounted, redeemed], coupons: [coupon(5)] },
    31,
    36,
  ],
  [
    'a coupon in place of the reduced price of a combo meal',
    { items: [combo(), drink()], coupons: [coupon(5)] },
    38,
    43,
  ],
  [
    'Hong Kong dollars',
    { items: [drink({ quantity: 3, price: { originPrice: 30.4 } })], boxFee: 1.1 },
    92.3,
  ],
  ['Macau patacas', { items: [drink({ quantity: 7, price: { originPrice: 28.7 } })] }, 200.9],
  [
    'Singapore cents',
    {
      items: [drink({ quantity: 3, price: { originPrice: 5.65 } })],
      mode: 'take_out',
      deliveryFee: 3.15,
    },
    20.1,
  ],
])('%s', (_, change, payment, total = payment) => {
  const asked = order(change);
  const drinks = priceTeaOrder(asked);
  expect([drinks.paymentPrice, drinks.totalPrice]).toEqual([payment, total]);
  expect(rows(drinks, asked)).toBe(payment);
});

test('a coupon that covers the delivery fee changes with it', () => {
  const free = { ...coupon(6), type_num: 1 };
  const coupons = [free, coupon(6, 2), { ...free, discount: 3 }];
  expect(couponsAtFee(coupons, 6, 9).map(({ discount }) => discount)).toEqual([9, 6, 3]);
});

describe('free cups', () => {
  const deal: OrderActivityRecord = {
    id: 1,
    name: 'Buy 2, get 1 free',
    policy: 'CupFreeActivePolicy',
    policy_rule: { cup: 3, free: 1 },
    valen: 3,
  };
  const other = { ...deal, id: 2, name: 'A straw', policy: 'Straw' };
  const cup = (productId: number, originPrice: number, materialPrice = 0) =>
    drink({ productId, price: { originPrice, materialPrice } });
  const three = [cup(2, 18), cup(1, 20), cup(3, 15)];
  const two = { cup: 3, free: 2 };
  const onlyTea = { ...deal, product_limit: 1 as const, limit_product_ids: [1, 2] };

  test.each<
    [
      what: string,
      deal: Partial<OrderActivityRecord>,
      change: Partial<TeaOrder>,
      discount: number | undefined,
    ]
  >([
    ['the dearest', { valen: 0 }, {}, 20],
    ['the dearest but one', { valen: 1 }, {}, 18],
    ['the cheapest but one', { valen: 2 }, {}, 18],
    ['the cheapest', { valen: 3 }, {}, 15],
    ['two of the dearest', { valen: 0, policy_rule: two }, {}, 38],
    ['two after the dearest', { valen: 1, policy_rule: two }, {}, 33],
    ['two before the cheapest', { valen: 2, policy_rule: two }, {}, 38],
    ['two of the cheapest', { valen: 3, policy_rule: two }, {}, 33],
    ['no more than there are', { valen: 1, policy_rule: { cup: 3, free: 5 } }, {}, 33],
    ['an unknown choice', { valen: 9 as 0 }, {}, 0],
    ['without its toppings', {}, { items: [...three.slice(0, 2), cup(4, 19, 8)] }, 11],
    ['several of one entry', {}, { items: [drink({ quantity: 3 })] }, 18],
    ['delivered', {}, { mode: 'take_out', boxFee: 2 }, 15],
    ['next to a combo meal, which doesn’t count', {}, { items: [combo(), ...three] }, 15],
    [
      'too few cups, as a combo meal doesn’t count',
      {},
      { items: [combo(), ...three.slice(1)] },
      undefined,
    ],
    ['too few cups', {}, { items: three.slice(1) }, undefined],
    ['a single cup', { policy_rule: { cup: 1, free: 1 } }, { items: [drink()] }, undefined],
    ['too few of the products that count', onlyTea, {}, undefined],
    ['not for delivery', { use_limit: 1 }, { mode: 'take_out' }, undefined],
    ['only for delivery', { use_limit: 2 }, {}, undefined],
    ['not beside a member price', {}, { items: [...three, discounted] }, undefined],
    ['not beside a redemption', {}, { items: [...three, redeemed] }, undefined],
    ['not with a coupon', {}, { coupons: [coupon(1)] }, undefined],
  ])('%s', (_, terms, change, discount) => {
    const asked = order({
      items: three,
      activities: [other, { ...deal, ...terms }, other],
      ...change,
    });
    const drinks = priceTeaOrder(asked);
    expect(drinks.activityLists.find(({ id }) => id === deal.id)?.discount).toBe(discount);
    expect(rows(drinks, asked)).toBe(drinks.paymentPrice);
  });

  test('only the first offer counts, even if it isn’t for this kind of order', () => {
    const activities = [
      { ...deal, use_limit: 1 as const, valen: 0 as const },
      { ...deal, id: 3, use_limit: 2 as const },
    ];
    const free = (mode: ModeType) =>
      priceTeaOrder(order({ items: three, activities, mode })).activityLists;
    expect(free('store')).toMatchObject([{ id: 1, discount: 20 }]);
    expect(free('take_out')).toEqual([]);
  });

  test('activities before the free cups still apply, but not with other offers', () => {
    const names = (items = three) =>
      priceTeaOrder(order({ items, activities: [other, deal, other] })).activityLists.map(
        ({ id }) => id,
      );
    expect([names(), names([drink()]), names([discounted])]).toEqual([[2, 1], [2], []]);
  });
});

describe('in Japan', () => {
  const japanese = (untaxed: number, topping = 0, change = {}) =>
    drink({
      ...change,
      price: {
        originPrice: Math.round((untaxed + topping) * 1.1),
        includeTakeSelfTaxPrice: Math.round((untaxed + topping) * 1.08),
        unIncludeTaxPrice: untaxed + topping,
        materialPrice: Math.round(topping * 1.1),
        takeSelfMaterialPrice: Math.round(topping * 1.08),
        taxRate: 0.1,
        takeSelfRate: 0.08,
      },
    });
  const tea = japanese(500);
  const offer = drink({
    price: { ...tea.price, discountPrice: 440, unIncludeDiscountPrice: 400 },
  });
  const untaxedOffer = drink({ price: { ...tea.price, unIncludeDiscountPrice: 400 } });
  const bread = drink({ productId: 8, price: { ...tea.price, originPrice: 324, taxRate: 0.08 } });
  const large = japanese(600, 100, { uniqueId: '3-12--1:2--' });
  const regular = japanese(500, 0, { uniqueId: '3-12--1:1--' });
  const deal = {
    id: 1,
    name: '',
    policy: 'CupFreeActivePolicy',
    policy_rule: { cup: 2, free: 1 },
    valen: 0 as const,
  };

  type Line = [tax: number, totalPrice: number, taxTotal: number];
  test.each<[what: string, change: Partial<TeaOrder>, payment: number, lines: Line[]]>([
    ['eaten in the shop', { items: [{ ...tea, quantity: 2 }] }, 1100, [[10, 1100, 100]]],
    ['taken away', { mode: 'self_out' }, 540, [[8, 540, 40]]],
    ['taken away at a lower price', { mode: 'self_out', items: [offer] }, 432, [[8, 432, 32]]],
    [
      'a set taken away',
      {
        mode: 'self_out',
        items: [combo({ price: { ...offer.price, materialPrice: -1 } })],
      },
      432,
      [[8, 432, 32]],
    ],
    [
      'a lower price that is not earned',
      { mode: 'self_out', items: [untaxedOffer] },
      540,
      [[8, 540, 40]],
    ],
    [
      'two rates',
      { items: [bread, tea] },
      874,
      [
        [10, 550, 50],
        [8, 324, 24],
      ],
    ],
    [
      'packing is taxed in full',
      { mode: 'self_out', boxFee: 11 },
      551,
      [
        [8, 540, 40],
        [10, 11, 1],
      ],
    ],
    [
      'a free cup, its topping paid',
      { items: [regular, large], activities: [deal] },
      660,
      [[10, 660, 60]],
    ],
    [
      'the same taken away',
      { mode: 'self_out', items: [regular, large], activities: [deal] },
      648,
      [[8, 648, 48]],
    ],
  ])('%s', (_, change, payment, lines) => {
    const asked = order({ items: [tea], mode: 'canteen' as ModeType, isJapan: true, ...change });
    const drinks = priceTeaOrder(asked);
    expect(drinks.paymentPrice).toBe(payment);
    expect(rows(drinks, asked)).toBe(payment);
    expect(drinks.taxCategory.map((line) => [line.tax, line.totalPrice, line.taxTotal])).toEqual(
      lines,
    );
    expect(drinks.taxPrice).toBe(lines.reduce((sum, [, , tax]) => sum + tax, 0));
  });
});
