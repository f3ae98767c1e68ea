import type { ComboDetailReply } from '#/api/records/menu';
import type { ProductSku } from '#/api/records/product';
import { combo, drink, row, section, sku } from '#/testing/goods';
import type { MenuProductRow } from '../menu/menuData';
import { checkItems, type ShopNow } from './check';
import type { IComboMealItem, TeaBagItem } from './records';

const open: ShopNow = {
  isAppointmentStatus: false,
  shopClosedAndSupportAppoint: false,
  shopIsInService: true,
  shop: {},
};
const onlyBookings = {
  ...open,
  isAppointmentStatus: true,
  shopClosedAndSupportAppoint: true,
  shopIsInService: false,
};

const judge = (
  item: TeaBagItem,
  rows: MenuProductRow | MenuProductRow[],
  hours = open,
  part = row(),
) => {
  const products = [rows].flat().map((product) => ({ specifications: [], ...product }));
  const partitions = [{ no: '1', name: '', products: [{ specifications: [], ...part }] }];
  const [{ show_price: price, show_discount, show_reduce: reduce, ...sold } = row()] = products;
  const deal = { price, discount: show_discount && show_discount / 10, reduce };
  const set = { ...sold, ...deal, activity_no: 'A1', partitions } as unknown as ComboDetailReply;
  const sets = new Map([['C1 A1', set]]);
  return checkItems(
    [item],
    { products, sets, sections: [section(products, 'ComboCategory')] },
    hours,
  );
};

const sizes = [
  sku({ specifications: '1:1' }),
  sku({ id: 121, name: 'Drink 12 large', specifications: '1:2', price: 21, discount_price: 17 }),
];
const large = drink({
  uniqueId: '3-12--1:2-4:5-',
  specificationIds: ['1:2'],
  sname: 'Drink 12 large',
  skuId: 121,
  price: { originPrice: 21 },
});
const materials = (price: number, is_enable = true) => [
  {
    id: 4,
    group_name: '',
    is_mandatory: false,
    is_multi_select: false,
    multi_number: 1,
    values: [{ id: 5, name: 'Pearls', price, is_enable }],
  },
];
const withPearls = drink({
  uniqueId: '3-12---4:5-',
  materialIds: ['4:5'],
  price: { originPrice: 20.5, materialPrice: 2.5 },
});

test.each<
  [
    what: string,
    item: TeaBagItem,
    product: Partial<MenuProductRow>,
    isValid: boolean,
    hours?: ShopNow,
  ]
>([
  ['as it was', drink(), {}, true],
  ['not on the menu', drink({ productId: 99, sname: 'Gone' }), {}, false],
  ['sold out', drink(), { skus: [sku({ is_enable: false })] }, false],
  ['a cent dearer', drink(), { skus: [sku({ price: '18.01' })] }, false],
  ['its size is there', large, { skus: sizes }, true],
  [
    'its size is sold out',
    large,
    { skus: sizes.map((size) => ({ ...size, is_enable: size.id !== 121 })) },
    false,
  ],
  ['with its topping', withPearls, { skus: [sku({ materials: materials(2.5) })] }, true],
  ['without its topping', withPearls, { skus: [sku({ materials: materials(2.5, false) })] }, false],
  ['a dearer topping', withPearls, { skus: [sku({ materials: materials(3) })] }, false],
  [
    'discounted as before',
    drink({ activityId: 7, price: { discountPrice: 12 } }),
    { activity_ids: [7], skus: [sku({ discount_price: 12 })] },
    true,
  ],
  ['the discount is over', drink({ activityId: 7, price: { discountPrice: 12 } }), {}, false],
  [
    'for later only: bookable',
    drink({ specificationIds: ['1:1'] }),
    { skus: sizes.map((size) => ({ ...size, appointable: true })) },
    true,
    onlyBookings,
  ],
  [
    'for later only: not bookable',
    drink({ specificationIds: ['1:1'] }),
    { skus: sizes },
    false,
    onlyBookings,
  ],
])('a drink: %s', (_, item, product, isValid, hours = open) => {
  expect(judge(item, row(product), hours).invalid).toHaveLength(isValid ? 0 : 1);
});

const meal = (discountPrice: number, change: Partial<IComboMealItem> = {}): IComboMealItem =>
  combo({
    items: [
      drink({
        comboMealPartitionNo: '1',
        materialIds: ['4:5'],
        price: { originPrice: 33, materialPrice: 3 },
      }),
    ],
    ...change,
    price: { originPrice: 33, discountPrice },
  });
const part = (price = 30) => row({ skus: [sku({ price, materials: materials(3) })] });
const onSale = { combo_meal_no: 'C1', activity_no: 'A1', on_sale_time: true };

test.each<
  [
    what: string,
    item: TeaBagItem,
    change: Partial<MenuProductRow>,
    isValid: boolean,
    hours?: ShopNow,
  ]
>([
  ['at a fixed price', meal(28), { show_price: 25 }, true],
  ['at a rate', meal(27), { show_discount: 8 }, true],
  ['at another rate', meal(27), { show_discount: 9 }, false],
  ['for less', meal(28.5), { show_reduce: 4.5 }, true],
  ['at the full price', meal(-1), { show_discount: 8 }, true],
  ['sold out', meal(27), { show_discount: 8, has_stock: false }, false],
  ['not on sale now', meal(27), { show_discount: 8, on_sale_time: false }, false],
  [
    'not on sale now, but bookable',
    meal(27),
    { show_discount: 8, on_sale_time: false, appointable: true },
    true,
    onlyBookings,
  ],
  [
    'bookable, but only offered at other hours',
    meal(27),
    { show_discount: 8, on_sale_time: false, appointable: true, appointment_type: 2 },
    true,
    onlyBookings,
  ],
  ['no longer on the menu', meal(27), { combo_meal_no: 'C2' }, false],
  ['without a deal any more', meal(28), {}, false],
])('a combo meal: %s', (_, item, change, isValid, hours = open) => {
  const { invalid } = judge(item, row({ ...onSale, ...change }), hours, part());
  expect(invalid).toHaveLength(isValid ? 0 : 1);
});

test.each<[what: string, item: IComboMealItem, change: Partial<MenuProductRow>, costs: number]>([
  ['the full price has changed', meal(-1), {}, 0],
  ['a price by rate has changed', meal(27), { show_discount: 8 }, 0],
  ['a fixed price stays', meal(28), { show_price: 25 }, 28],
])('a combo meal whose product is dearer: %s', (_, item, change, costs) => {
  const { renewed } = judge(item, row({ ...onSale, ...change }), open, part(32));
  const { price } = renewed.get(item.uniqueId) ?? {};
  expect(price?.discountPrice ?? 0).toBe(costs);
  // The original price is updated as well.
  if (costs) expect(price?.originPrice).toBe(35);
});

test('a combo meal of one drink in two sizes: each part only sells its own', () => {
  const partitions = sizes.map((size, index) => ({
    no: `${index + 1}`,
    name: '',
    products: [{ ...row({ skus: [size] }), specifications: [], videos: [] }],
  }));
  const part = drink({ specificationIds: ['1:1'], comboMealPartitionNo: '1' });
  const item = combo({
    items: [part, { ...large, comboMealPartitionNo: '2' }],
    price: { originPrice: 39, discountPrice: 30 },
  });
  const set = { ...onSale, price: 30, partitions } as unknown as ComboDetailReply;
  const menu = { products: [], sections: [section([row(onSale)], 'ComboCategory')] };
  const { invalid } = checkItems([item], { ...menu, sets: new Map([['C1 A1', set]]) }, open);
  expect(invalid).toEqual([]);
});

describe('a drink with an add-on in it', () => {
  const jelly = (price: number, is_enable = true) =>
    row({ id: 40, name: 'Jelly', skus: [sku({ id: 400, name: 'Jelly', price, is_enable })] });
  const mixed = drink({
    uniqueId: '3-12----400/400',
    reverseId: { 400: 40 },
    attrs: 'Jelly,Jelly',
    price: { originPrice: 28, materialPrice: 10, feedMaterialPrice: [{ 400: 10 }] },
  });

  test.each<[what: string, rows: MenuProductRow[], isValid: boolean]>([
    ['as it was', [row(), jelly(5)], true],
    ['the drink is dearer', [row({ skus: [sku({ price: 20 })] }), jelly(5)], false],
    ['the add-on is dearer', [row(), jelly(6)], false],
    ['the add-on is sold out', [row(), jelly(5, false)], false],
    ['the shop has no such add-on', [row()], false],
  ])('%s', (_, rows, isValid) => {
    const now = judge(mixed, rows).renewed.get(mixed.uniqueId);
    expect(now && [now.uniqueId, now.price.originPrice]).toEqual(
      isValid ? [mixed.uniqueId, 28] : undefined,
    );
  });
});

describe('without details from the server, the menu’s own data is used', () => {
  const large = drink({
    uniqueId: '3-12--1:2-4:5-400',
    specificationIds: ['1:2'],
    materialIds: ['4:5'],
    attrs: 'Large,Pearls,Jelly',
    price: {
      originPrice: 28.5,
      materialPrice: 7.5,
      unIncludeTaxPrice: 26,
      unIncludeTaxMaterialPrice: 7,
    },
  });
  const size = (change: Partial<ProductSku> = {}) =>
    sku({ specifications: '1:2', price: 21, un_include_tax_price: 19, ...change });
  const hold = (item: TeaBagItem, listed: MenuProductRow) =>
    checkItems(
      [item],
      { products: [listed], sets: new Map(), sections: [section([listed], 'ComboCategory')] },
      open,
    ).renewed.get(item.uniqueId);

  test.each<[what: string, change: Partial<ProductSku>, isValid: boolean]>([
    ['as it was', {}, true],
    ['dearer', { price: 22 }, false],
    ['sold out', { is_enable: false }, false],
  ])('a drink: %s', (_, change, isValid) => {
    const now = hold(large, row({ category_id: 8, skus: [size(change)] }));
    expect(now).toEqual(
      isValid
        ? expect.objectContaining({
            uniqueId: '8-12--1:2-4:5-400',
            attrs: large.attrs,
            price: expect.objectContaining(large.price),
          })
        : undefined,
    );
  });

  test.each([
    ['as it was', 25, true],
    ['at another price', 26, false],
  ])('a combo meal: %s', (_, show_price, isValid) => {
    expect(!!hold(meal(28), row({ ...onSale, show_price }))).toBe(isValid);
  });
});

test('the drink and its options are renamed in another language', () => {
  const spoken = row({
    name: 'お茶',
    skus: [sku({ name: 'お茶L', specifications: '1:2', materials: materials(2.5) })],
  });
  const specifications = [{ id: 1, name: 'サイズ', values: [{ id: 2, name: 'L' }] }];
  const large = drink({
    uniqueId: '3-12--1:2-4:5-',
    specificationIds: ['1:2'],
    materialIds: ['4:5'],
    attrs: 'Large,Pearls',
    price: { originPrice: 20.5 },
  });
  const now = judge(large, { ...spoken, specifications } as MenuProductRow).renewed;
  expect(now.get(large.uniqueId)).toMatchObject({
    uniqueId: large.uniqueId,
    name: 'お茶',
    sname: 'お茶L',
    attrs: 'L,Pearls',
  });
});

test('a drink is found again after its ids have changed', () => {
  const discounted = {
    ...drink({ activityId: 7, price: { discountPrice: 12 } }),
    uniqueId: '3-12------7',
  };
  const moved = row({
    id: 15,
    category_id: 8,
    category_name: 'Classics',
    activity_ids: [7],
    skus: [sku({ discount_price: 12, appointable: true })],
  });
  const { renewed } = judge(discounted, moved);
  expect(renewed.get('3-12------7')).toMatchObject({
    uniqueId: '8-15------7',
    originUniqueId: '8-15----',
    categoryName: 'Classics',
    appointable: true,
    price: { discountPrice: 12 },
  });
});

test('the discount of another shop is dropped', () => {
  const { renewed } = judge(
    { ...drink(), price: { ...drink().price, originDiscountPrice: 12 } },
    row(),
  );
  expect(renewed.get('3-12----')?.price.originDiscountPrice).toBe(-1);
});
