import type { DeliveryAddress } from '#/api/records/address';
import type { TeaOrderForm } from '#/api/records/checkout';
import type { OrderCoupon } from '#/api/records/coupon';
import type { MallSku } from '#/api/records/mall';
import type { BoxFee } from '#/api/records/shop';
import { combo, drink } from '#/testing/goods';
import { plus } from '#/utils/decimalMath';
import type { MallShoppingBagItem, TeaBagItem } from '../bag/records';
import { costOf, type DrinksOrder } from './cost';
import { getComputerMallMerchandiseParams, getMallGoodsInfo } from './mallPrices';
import {
  combinedOrder,
  getMallORderParams,
  getZolveaOrderParams,
  type TeaOrderInput,
} from './orderForms';
import type { MallGoods } from './records';

const shop = { delivery_fee: '6', currency: 1 as const };
const address = { id: 31, phone: '13900001111' } as DeliveryAddress;
const soon = { date: '', timeValue: '', timeId: '', orderFlag: true };
const estimate = {
  mins: 8,
  takeaway_mins: 35,
  total_orders: 2,
  total_cups: 5,
  expect_cups: 6,
  efficiency: 3,
  efficiency_time: 4,
  wait_time: 8,
  expect_time: 9,
  shop_limit_time: 90,
  total: 2,
};
const coupon = { id: 71, discount: 4, type_num: 0 } as OrderCoupon;

type Change = Partial<Omit<TeaOrderInput, 'cost'> & DrinksOrder> & {
  /** Fee for one packed cup. */
  boxFee?: number;
};

/** Creates the form from the same record as the checkout displays. */
function formOf({ boxFee = 0, ...change }: Change = {}) {
  const input = {
    shopId: 5,
    mode: 'store' as const,
    slot: soon,
    phone: '13800000000',
    address: null,
    remark: 'No straw',
    estimate,
    location: { longitude: 114.05, latitude: 22.54 },
    ...change,
  };
  const packing: BoxFee = { boxFeeStatus: 1, boxFee, go: 1, selfTake: 1 };
  const cost = costOf({
    items: [drink()],
    isPacked: true,
    memberActivities: [],
    orderActivities: [],
    ...input,
    shop: { ...shop, box_fee_vo: packing },
  });
  return getZolveaOrderParams({ ...input, cost });
}

test('an order for pickup', () => {
  expect(formOf({ boxFee: 1 })).toEqual({
    client: 2,
    include: 'items',
    shop_id: 5,
    spell_unique_id: null,
    predict_time: 8,
    predict_cups: 6,
    predict_orders: 2,
    efficiency: 3,
    efficiency_time: 4,
    shop_limit_time: 90,
    pickup_time_period: '',
    period_id: null,
    phone: '13800000000',
    remarks: 'No straw',
    is_takeaway: 0,
    box_fee: 1,
    total_fee: 18,
    products: [{ quantity: 1, sku_id: 120, attribute_ids: [], material_ids: [] }],
    set_products: [],
    location: '114.05,22.54',
  });
});

const cheaperDelivery = {
  id: 44,
  type: 4 as const,
  activity_name: '',
  is_all_product: 1 as const,
  lower_pay: 10,
  reduce: 2,
};
const delivered = { mode: 'take_out' as const, address };
const evening = { ...soon, date: '2026-05-12', timeValue: '18:30', deliverFee: 9 };
const sticker = { value: { to: 'Ann', from: 'Bo', content: 'Hi' }, templateId: 3, status: true };

test.each<[what: string, change: Change, expected: Partial<TeaOrderForm>]>([
  [
    'delivery',
    { ...delivered, boxFee: 2, remark: '' },
    {
      is_takeaway: 1,
      predict_time: 35,
      phone: '13900001111',
      address_id: 31,
      deliveryFee: 6,
      total_fee: 18,
    },
  ],
  ['no address yet', { mode: 'take_out' }, { phone: '', deliveryFee: undefined, total_fee: 18 }],
  [
    'a cheaper delivery',
    { ...delivered, memberActivities: [cheaperDelivery], starLevel: 4 },
    { deliveryFee: 2, delivery_activity_id: 44 },
  ],
  [
    'a delivery activity that changes nothing',
    { ...delivered, memberActivities: [{ ...cheaperDelivery, lower_pay: 99 }], starLevel: 4 },
    { deliveryFee: 3, delivery_activity_id: undefined },
  ],
  [
    'a time with its own fee, which isn’t an activity',
    { ...delivered, slot: evening, memberActivities: [{ ...cheaperDelivery, lower_pay: 99 }] },
    { pickup_time_period: '2026-05-12 18:30', deliveryFee: 9, delivery_activity_id: undefined },
  ],
  ['eaten in a Japanese shop', { mode: 'canteen' }, { is_takeaway: 2, phone: '13800000000' }],
  ['taken away from a Japanese shop', { mode: 'self_out' }, { is_takeaway: 3 }],
  [
    'coupons',
    { coupons: [coupon, { ...coupon, id: 72 }] },
    { coupon_library_id: '71,72', total_fee: 10 },
  ],
  ['no position', { location: { longitude: 0, latitude: 0 } }, { location: undefined }],
  [
    'a cup sticker',
    { cupSticker: sticker },
    { pos_print_info: '{"to":"Ann:","from":"Bo","content":"Hi"}', pos_print_template_id: 3 },
  ],
  [
    'a cup sticker without a name',
    { cupSticker: { ...sticker, value: { to: '', from: '', content: 'Hi' } } },
    { pos_print_info: '{"to":"","from":"","content":"Hi"}' },
  ],
  [
    'a sticker that wasn’t submitted',
    { cupSticker: { ...sticker, status: false } },
    { pos_print_info: undefined },
  ],
])('%s', (_, change, expected) => {
  const form = formOf(change);
  expect(form).toEqual({ ...form, ...expected });
});

const plain = { quantity: 1, sku_id: 120, attribute_ids: [], material_ids: [] };
const discounted = drink({ activityId: 7, price: { discountPrice: 15 } });
const redeemed = drink({ redemptionNo: 'R9', price: { redemptionDiscountPrice: 9 } });
const shared = { quantity: 3, spell_users: { 12: 1, 9: 2 } };
const shares = [
  { spell_quantity: 2, spell_user_id: 9 },
  { spell_quantity: 1, spell_user_id: 12 },
];
const part = {
  quantity: 1,
  sku_id: 120,
  seat_no: '2',
  attribute_ids: [],
  material_ids: [81],
  has_box_fee: 1,
};
const meal = combo({ items: [drink({ comboMealPartitionNo: '2', materialIds: ['8:81'] })] });
const set = { set_name: 'Tea for two', set_sku_no: 'C1', quantity: 1, items: [part] };

test.each<[what: string, item: TeaBagItem, expected: object, change?: Change]>([
  ['toppings', drink({ materialIds: ['8:81', '9:95'] }), { ...plain, material_ids: [81, 95] }],
  [
    'add-ons in a drink',
    drink({ uniqueId: '3-12----12/7/12' }),
    {
      ...plain,
      bind: [
        { sku_id: 7, quantity: 1 },
        { sku_id: 12, quantity: 2 },
      ],
    },
  ],
  ['a member price', discounted, { ...plain, activity_id: 7 }],
  ['a redemption', redeemed, { ...plain, activity_no: 'R9' }],
  ['neither with a coupon', discounted, plain, { coupons: [coupon] }],
  ['no redemption with a coupon', redeemed, plain, { coupons: [coupon] }],
  ['a set', meal, { ...set, activity_no: 'A1' }],
  ['a set with a coupon', meal, { ...set, activity_no: 'A1' }, { coupons: [coupon] }],
  ['a set at the full price', { ...meal, price: { ...meal.price, discountPrice: -1 } }, set],
  [
    'cups by group-order member',
    drink(shared),
    { ...plain, quantity: 3, spell_users: shares, has_box_fee: 1 },
    { partyId: 'P1' },
  ],
  [
    'cups without a member',
    drink(),
    { ...plain, spell_users: [], has_box_fee: 1 },
    { partyId: 'P1' },
  ],
  [
    'combo meals by group-order member',
    { ...meal, ...shared },
    { ...set, quantity: 3, activity_no: 'A1', spell_users: shares },
    { partyId: 'P1' },
  ],
])('in the order: %s', (_, item, expected, change = {}) => {
  const { products, set_products, spell_unique_id } = formOf({ items: [item], ...change });
  expect([...products, ...set_products]).toEqual([expected]);
  expect(spell_unique_id).toBe(change.partyId ?? null);
});

test('the amounts of the form add up to the payment, also if coupons cover everything', () => {
  const costly = { ...coupon, discount: 99 };
  const { total_fee, box_fee, deliveryFee } = formOf({
    ...delivered,
    boxFee: 2,
    coupons: [costly],
  });
  expect(plus(total_fee, box_fee, deliveryFee)).toBe(0);
});

describe('department-store goods', () => {
  const entry = (change: Partial<MallShoppingBagItem>) =>
    ({
      type: 'MallShoppingBagItem',
      itemNo: 'M1',
      quantity: 1,
      salePrice: 9900,
      ...change,
    }) as MallShoppingBagItem;
  const activities = { activityNo: 'A7', activityName: 'Two for less' };
  const cup = entry({ quantity: 2, sku: { skuId: 4, salePrice: 1590, itemNo: 'M2' } as MallSku });
  const bag = entry({ activities });
  const { newMallFusionBagList, ...sums } = getMallGoodsInfo([cup, bag]);
  const goods: MallGoods = {
    mallShoppingcart: newMallFusionBagList,
    totalPrice: 140.8,
    paymentPrice: 120.8,
    deliveryPrice: 10,
    mallActivityLists: [],
    mallCoupons: [{ couponName: '20 off', couponNo: 'C5', couponId: 5, couponDiscount: 20 }],
    goodsQuantity: 3,
    mallAddress: { id: 31 } as DeliveryAddress,
    preOrderNo: 'PRE1',
  };

  test('are added up in yuan, by the prices of their variants', () => {
    expect(sums).toEqual({ goodsTotal: 130.8, goodsPayment: 130.8, goodsQuantity: 3 });
  });

  test('are sent to the server to calculate the price', () => {
    expect(getComputerMallMerchandiseParams(goods)).toEqual({
      items: [
        { itemCount: 2, itemNo: 'M2', skuId: 4 },
        { itemCount: 1, itemNo: 'M1', activities: [activities] },
      ],
      coupon: [{ couponName: '20 off', couponNo: 'C5', couponId: 5 }],
      addressId: '31',
    });
    const bare = { mallShoppingcart: [], mallCoupons: [], mallAddress: null };
    expect(getComputerMallMerchandiseParams(bare)).toEqual({ items: [] });
  });

  test('are ordered with the activities that were applied', () => {
    const form = getMallORderParams(goods, 'Ring twice');
    expect(form).toEqual({
      client: 2,
      addressId: 31,
      items: [
        { itemNo: 'M2', quantity: 2, productPrice: 15.9, skuId: 4 },
        { itemNo: 'M1', quantity: 1, productPrice: 99 },
      ],
      shippingFee: 10,
      remark: 'Ring twice',
      totalFee: 120.8,
      preOrderNo: 'PRE1',
      coupon: [{ couponNo: 'C5', couponName: '20 off' }],
    });
    const applied = { ...goods, mallActivityLists: [{ activityNo: 'A7', activityDiscount: 9 }] };
    expect(getMallORderParams(applied, '').items[1]?.activities).toEqual([activities]);
  });

  test('have a form of their own, which is only sent if it contains goods', () => {
    const tea = formOf();
    const noTea = { ...tea, products: [] };
    const mall = getMallORderParams(goods, '');
    const noMall = { ...mall, items: [] };
    expect(combinedOrder(tea, mall)).toEqual({ zolveaOrder: tea, shoppingMallOrder: mall });
    expect(combinedOrder(noTea, mall)).toEqual({ shoppingMallOrder: mall });
    expect(combinedOrder(tea, noMall)).toEqual({ zolveaOrder: tea });
  });
});
