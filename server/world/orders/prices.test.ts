import { getOrderDetail } from '#/api/order';
import type { OrderedSet, TeaOrderForm } from '#/api/records/checkout';
import type { OrderRecord } from '#/api/records/order';
import { signIn } from '#/testing/customer';
import { ordered, placeOrder } from '#/testing/order';
import { standIn } from '#/testing/setup';
import { aroundTheCorner } from '../addresses';
import { type CouponKind, couponKinds } from '../couponTerms';
import { places } from '../shops/list';

/** Noon in Shenzhen, on a Wednesday. */
const noon = Date.parse('2026-12-23T04:00:00Z');

const set = (no: string, isCheaper: boolean, ...parts: [sku: number, ...toppings: number[]][]) =>
  ({
    set_name: no,
    set_sku_no: no,
    quantity: 1,
    ...(isCheaper && { activity_no: no.replace('SET', 'SA') }),
    items: parts.map(([sku_id, ...material_ids], index) => ({
      quantity: 1,
      sku_id,
      seat_no: String(index + 1),
      attribute_ids: [],
      material_ids,
      has_box_fee: 1,
    })),
  }) satisfies OrderedSet;

const boba = 2601;
const cheese = 2605;
const member = { activity_id: 201 };
const redeemed = { activity_no: 'RD8' };

interface Case extends Partial<Omit<TeaOrderForm, 'coupon_library_id'>> {
  stars?: number;
  coupons?: CouponKind[];
}

/** The expected price of each order is the sum of `total_fee`, `box_fee` and `deliveryFee`. */
const cases: [name: string, order: Case][] = [
  [
    'a large cup with boba, twice: (16 + 3 + 3) × 2',
    { products: [ordered(10412, 2, { material_ids: [boba] })], total_fee: 44 },
  ],
  [
    'a member price; toppings cost the same: 23 × 0.8 + 5',
    { products: [ordered(10121, 1, { ...member, material_ids: [cheese] })], total_fee: 23.4 },
  ],
  [
    'buns at half the price with a drink: 16 + 5',
    { products: [ordered(10411), ordered(12050, 1, redeemed)], total_fee: 21 },
  ],
  [
    'two scoops of boba in one cup: 16 + 2 × 4',
    { products: [ordered(10411, 1, { bind: [{ sku_id: 12510, quantity: 2 }] })], total_fee: 24 },
  ],
  [
    'a set for 27 with boba, the same at its full price, and one for 8 less: 30 + 41 + 30',
    {
      set_products: [
        set('SET1', true, [10412, boba], [10241]),
        set('SET1', false, [10412, boba], [10241]),
        set('SET3', true, [11821], [12110]),
      ],
      total_fee: 101,
    },
  ],
  [
    'a set with a coupon costs what its products do, like any: 41 + 23 - 5',
    {
      set_products: [set('SET1', true, [10412, boba], [10241])],
      products: [ordered(10121)],
      coupons: ['welcome'],
      total_fee: 59,
    },
  ],
  [
    'delivered to a member of four stars: 48, packing 3, delivery (5 - 3) × 0.5',
    {
      products: [ordered(10411, 3)],
      is_takeaway: 1,
      stars: 4,
      total_fee: 48,
      box_fee: 3,
      deliveryFee: 1,
    },
  ],
  [
    'packing costs 5 at most, and the goods of a coupon order have no member price: 23 × 6 - 10',
    {
      products: [ordered(10121, 6)],
      is_takeaway: 1,
      coupons: ['bigOrder'],
      total_fee: 128,
      box_fee: 5,
      deliveryFee: 2,
    },
  ],
  [
    'two coupons, one for the delivery: 46 + 2 - 5 - 2',
    {
      products: [ordered(10121, 2)],
      is_takeaway: 1,
      coupons: ['welcome', 'delivery'],
      total_fee: 39,
      deliveryFee: 2,
    },
  ],
  [
    'of three cups the cheapest is free, another product doesn’t count: 18 + 19 + 16',
    {
      shop_id: 3,
      products: [ordered(11010, 2), ordered(11040), ordered(10421)],
      total_fee: 53,
    },
  ],
  [
    'two of them earn nothing: 18 + 19',
    { shop_id: 3, products: [ordered(11010), ordered(11040)], total_fee: 37 },
  ],
  [
    'Hong Kong, a member price: 42 × 0.8 + 8',
    {
      shop_id: 61,
      products: [ordered(10122, 1, { ...member, material_ids: [cheese] })],
      total_fee: 41.6,
    },
  ],
  ['Macau', { shop_id: 71, products: [ordered(10421)], total_fee: 26 }],
  [
    'Singapore, delivered to a member of two stars: 5.1 × 3, delivery (4 - 1) × 0.9',
    {
      shop_id: 81,
      products: [ordered(10421, 3)],
      is_takeaway: 1,
      stars: 2,
      total_fee: 15.3,
      deliveryFee: 2.7,
    },
  ],
  [
    'Japan, in the shop with 10% tax: 495 + 88',
    {
      shop_id: 101,
      is_takeaway: 2,
      products: [ordered(10411, 1, { material_ids: [boba] })],
      total_fee: 583,
    },
  ],
  [
    'taken away with 8%, two at a member price: 486 + 86, and (512 + 140) × 1.08 × 2',
    {
      shop_id: 101,
      is_takeaway: 3,
      products: [
        ordered(10411, 1, { material_ids: [boba] }),
        ordered(10121, 2, { ...member, material_ids: [cheese] }),
      ],
      total_fee: 1980,
    },
  ],
  [
    'delivered: 495 × 3, packing 11 × 3, delivery 400 - 80',
    {
      shop_id: 101,
      is_takeaway: 1,
      products: [ordered(10411, 3)],
      total_fee: 1485,
      box_fee: 33,
      deliveryFee: 320,
    },
  ],
];

/** Total of the amounts on the order's page. */
function rowsOf({ items, activity = [], ...order }: OrderRecord) {
  const sum = (amounts: unknown[]) => amounts.reduce<number>((all, one) => all + Number(one), 0);
  const offers = (items ?? [])
    .filter(({ discount_price }) => Number(discount_price))
    .map(({ price, discount_price }) => Number(price) - Number(discount_price));
  const { total_fee, delivery_fee, box_fee, coupon_fee } = order;
  const off = sum([coupon_fee, ...offers, ...activity.map((row) => row.discount_fee ?? 0)]);
  return sum([total_fee, delivery_fee, box_fee]) - off;
}

test.each(cases)('%s', async (_, { stars = 0, coupons = [], ...order }) => {
  const { world } = standIn();
  world.clock.set(noon);
  const customer = signIn();
  customer.record.star_level = stars;
  const [latitude, longitude] = places.find(({ id }) => id === (order.shop_id ?? 1))?.at ?? [0, 0];
  const address = world.addresses.add(customer, {
    ...aroundTheCorner(customer),
    latitude,
    longitude,
  });
  const held = world.coupons.of(customer).filter(world.coupons.isInForce);
  const ids = coupons.map(
    (kind) => held.find(({ terms }) => terms.name === couponKinds[kind].name)?.id,
  );
  const form = {
    products: [],
    ...order,
    ...(order.is_takeaway === 1 && { address_id: address.id }),
    ...(ids.length && { coupon_library_id: ids.join() }),
  };
  const cheaper = await placeOrder({ ...form, total_fee: Number(order.total_fee) - 0.1 });
  const { code, no } = await placeOrder(form);
  expect([cheaper.code, code]).toEqual([1135, 0]);

  const { total_fee = 0, box_fee = 0, deliveryFee = 0 } = order;
  const record = (await getOrderDetail(no)).data?.orderInfo as OrderRecord;
  expect(Number(record.payment)).toBeCloseTo(total_fee + box_fee + deliveryFee);
  expect(rowsOf(record)).toBeCloseTo(Number(record.payment));
});

test('a Japanese order lists the included tax', async () => {
  standIn().world.clock.set(noon);
  signIn();
  const { no } = await placeOrder({
    shop_id: 101,
    is_takeaway: 3,
    products: [ordered(10411, 4)],
    total_fee: 1944,
  });
  const { taxPrice, taxInfo } = (await getOrderDetail(no)).data?.orderInfo ?? {};
  expect([taxPrice, taxInfo]).toEqual(['144', ['8%税率：￥1,944（消费税￥144）']]);
});
