import { type ComboMealEntry, type MenuProduct, type MenuReply, menuIn } from '#/api/records/menu';
import { sku } from '#/testing/goods';
import { productEntry } from '../bag/entry';
import { placeholderPicture } from './gallery';
import { MenuData } from './menuData';

const product = (id: number, change: Partial<MenuProduct> = {}): MenuProduct => ({
  id,
  name: `Drink ${id}`,
  images: [],
  price: '18',
  is_single: false,
  is_enable: true,
  support_takeaway: 1,
  is_premade: 0,
  has_box_fee: 1,
  ...change,
});
const combo = (change: Partial<ComboMealEntry> = {}): ComboMealEntry => ({
  combo_meal_no: 'C1',
  activity_no: 'A1',
  name: 'Tea for two',
  image: 'a.png',
  on_sale_time: true,
  start_time: '',
  end_time: '',
  user_left_count: 1,
  current_time: '',
  stock: 1,
  ...change,
});
const category = { id: 3, name: 'Fruit tea', products: [product(1)] };
const meals = (...combo_meals: ComboMealEntry[]) => ({
  categories: [category],
  combo_meal_category: { id: 12, name: 'Combos', combo_meals },
});

/** The menu that the page makes of a response. */
const menuOf = (sent: object) => new MenuData(menuIn(sent) as MenuReply);

test('nothing on the menu', () => {
  expect(menuOf({})).toMatchObject({
    menu: [],
    productsArr: [],
    soldOutList: {},
    combData: null,
  });
});

test.each([
  ['available: first', [combo()], [12, 3]],
  [
    'one in stock, another on sale: first',
    [combo({ stock: 0 }), combo({ on_sale_time: false })],
    [12, 3],
  ],
  ['sold out: last', [combo({ stock: 0 })], [3, 12]],
  ['not on sale: last', [combo({ on_sale_time: false })], [3, 12]],
])('combo meals %s', (_, combos, order) => {
  expect(menuOf(meals(...combos)).menu.map(({ id }) => id)).toEqual(order);
});

test('combo meals are rows of their own', () => {
  const { productsArr } = menuOf(
    meals(combo({ show_low_price: 19, show_price: 25 }), combo({ show_price: 25, stock: 0 })),
  );
  expect(productsArr[0]).toMatchObject({
    type: 'ComboCategory',
    data: [
      {
        id: 9999,
        category_id: 12,
        category_name: 'Combos',
        price: '19+',
        has_stock: true,
        is_combo_product: true,
      },
      { id: 10000, price: '25', has_stock: false },
    ],
  });
});

test('a category lists its sold-out rows and its best discount', () => {
  const activity = (id: number, type: 2 | 4, discount_fee: number) =>
    ({
      id,
      type,
      activity_name: `Offer ${id}`,
      discount_fee,
      product_ids: [1],
      is_all_product: 0,
      lower_pay: 0,
    }) as never;
  const products = [
    product(1, { activity_ids: [7] }),
    product(2, { is_enable: false, images: [{ id: 1, url: 'b.png' }], activity_ids: [9] }),
  ];
  const menu = menuOf({
    categories: [{ ...category, products }],
    activities: [activity(7, 2, 0.8), activity(8, 2, 0.5), activity(9, 4, 0.9)],
  });
  expect(menu.memberActivities.map(({ id }) => id)).toEqual([7, 9]);
  expect(menu.menu).toMatchObject([
    { isShowMemberActivity: true, activityName: 'Offer 7', hasStock: true },
  ]);
  expect(menu.soldOutList[3]).toMatchObject([{ id: 2, img_url: 'b.png', has_stock: false }]);
  expect(menu.productsArr[0]?.data[0]).toMatchObject({
    img_url: placeholderPicture,
    product_activity_info: 'Offer 9',
  });
});

test.each<[string, object, object]>([
  [
    'a drink marked as no combo meal',
    { is_combo_product: false },
    { price: '18', has_stock: true },
  ],
  ['numbers as texts', { id: '1', is_enable: 'true', activity_ids: ['7'] }, { activity_ids: [7] }],
  ['a picture without address', { images: [{ id: 1 }] }, { img_url: placeholderPicture }],
  // The product's sheet may know the price, but the menu can't add it to the bag.
  [
    'no price',
    { price: null, is_single: true, skus: [{ id: 7 }] },
    { price: '', skus: [], is_single_specification: false },
  ],
  [
    'a price, but none for its SKU',
    { is_single: true, skus: [{ id: 7 }] },
    { skus: [{ id: 7, price: '18' }], is_single_specification: true },
  ],
  [
    'options, and a price for only one SKU',
    { skus: [{ id: 7 }, { id: 8, price: 21 }] },
    { skus: [{ id: 8, price: 21 }] },
  ],
])('%s', (_, change, expected) => {
  const products = [{ ...product(1), ...change }];
  const activities = [{ id: '7', type: 2, activity_name: 'Offer 7', discount_fee: '0.8' }];
  const reply = { categories: [{ ...category, id: '3', products }], activities };
  const { productsArr, memberActivities } = menuOf(reply);
  expect(productsArr).toMatchObject([{ id: 3, data: [{ id: 1, has_stock: true, ...expected }] }]);
  expect(memberActivities).toMatchObject([{ id: 7 }]);
});

test('products without a name are dropped, and so are categories without valid products', () => {
  const nameless = { ...product(2), name: undefined };
  const reply = (...products: object[]) => ({ categories: [{ ...category, products }] });
  const [tea] = menuOf(reply({ ...product(1), images: undefined }, nameless)).productsArr;
  expect(tea?.data.map(({ id, img_url }) => [id, img_url])).toEqual([[1, placeholderPicture]]);
  expect(menuOf(reply(nameless)).productsArr).toEqual([]);
});

test('a product without options goes into the bag at the prices of its row', () => {
  const taxes = {
    un_include_tax_price: '500',
    include_take_self_tax_price: '540',
    take_self_rate: 0.08,
  };
  // The SKUs of a menu may lack the taxes.
  const skus = [sku({ price: 550, un_include_tax_price: 550 })];
  const products = [product(1, { price: '550', ...taxes, is_single: true, skus })];
  const { productsArr } = menuOf({ categories: [{ ...category, products }] });
  expect(productsArr[0]?.data.map((row) => productEntry(row).price)).toMatchObject([
    { originPrice: 550, unIncludeTaxPrice: 500, includeTakeSelfTaxPrice: 540, takeSelfRate: 0.08 },
  ]);
});
