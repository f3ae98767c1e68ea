import type { ProductDetailRecord } from '#/api/records/product';
import { row, sku } from '#/testing/goods';
import { firstChoices } from './comboChoice';

const value = (id: number, change = {}) => ({
  id,
  name: `Topping ${id}`,
  price: 1,
  is_enable: true,
  ...change,
});
const group = { id: 4, group_name: 'Toppings', is_mandatory: true, is_multi_select: true };
const size = (id: number, change = {}) =>
  sku({
    id: 120 + id,
    specifications: `1:${id}`,
    price: 10 + id,
    materials: [{ ...group, multi_number: 2, values: [1, 2, 3].map((topping) => value(topping)) }],
    ...change,
  });
const product = (skus = [size(1), size(2)]): ProductDetailRecord => ({
  ...row({ id: 12 }),
  specifications: [
    { id: 1, name: 'Size', values: [1, 2].map((id) => ({ id, name: `Size ${id}` })) },
  ],
  videos: [],
  skus,
});

const before = { productId: 12, specificationIds: ['1:2'], materialIds: ['4:2', '4:3'] };
const gone = size(2, { is_enable: false });

test.each([
  ['as the customer had it, without the defaults', [product()], 'Size 2,Topping 2,Topping 3', 14],
  [
    'with the default for a size that is sold out',
    [product([size(1), gone])],
    'Size 1,Topping 2,Topping 3',
    13,
  ],
  [
    'as the next one if it is sold out itself',
    [
      { ...product([gone]), id: 12 },
      { ...product(), id: 13 },
    ],
    'Size 1,Topping 1',
    12,
  ],
])('a product of the combo meal is restored %s', (_, products, attributes, price) => {
  const way = { isAppointment: false, isTakeaway: false };
  const choice = firstChoices([{ no: '1', name: 'A tea', products }], way, () => before);
  expect(choice['1']).toMatchObject({ attributeStr: attributes, price: { originPrice: price } });
});
