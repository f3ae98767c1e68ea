import type { MaterialGroup, MaterialValue } from '#/api/records/product';
import { sku } from '#/testing/goods';
import {
  type AccessoryGroup,
  generateGIOMaterialsInfo,
  generateIds,
  generateProductDetailData,
  isUnanswered,
  type ProductDetailData,
  type SheetProduct,
  accessoryItemActionReGenerateProductDetailData as tap,
} from './productDetail';

const value = (id: number, name: string, change: Partial<MaterialValue> = {}): MaterialValue => ({
  id,
  name,
  price: 0,
  is_enable: true,
  ...change,
});
const group = (
  id: number,
  values: MaterialValue[],
  change: Partial<MaterialGroup> = {},
): MaterialGroup => ({
  id,
  group_name: `Group ${id}`,
  is_mandatory: true,
  is_multi_select: false,
  multi_number: 1,
  values,
  ...change,
});

const excludes = (group_id: number, exclusive_id: number) => [
  { group_id, exclusive_type: 1 as const, data: [{ exclusive_id }] },
];
const heat = group(4, [value(1, 'Cold'), value(2, 'Hot', { exclusive: excludes(5, 3) })]);
const toppings = group(
  5,
  [
    value(1, 'Pearls', { price: 2 }),
    value(2, 'Jelly', { price: '3.5' }),
    value(3, 'Ice cream'),
    value(4, 'Beans', { is_enable: false }),
  ],
  { is_mandatory: false, is_multi_select: true, multi_number: 2 },
);

const product = (change: Partial<SheetProduct> = {}): SheetProduct => ({
  id: 12,
  name: 'Peach oolong',
  category_id: 3,
  images: [],
  videos: [],
  support_takeaway: 1,
  is_premade: 0,
  has_box_fee: 1,
  specifications: [
    {
      id: 1,
      name: 'Size',
      values: [
        { id: 1, name: 'Regular' },
        { id: 2, name: 'Large' },
      ],
    },
  ],
  skus: [
    sku({ specifications: '1:1', price: 18, discount_price: -1, materials: [heat, toppings] }),
    sku({
      id: 121,
      name: 'Large',
      specifications: '1:2',
      price: 19,
      discount_price: 15,
      materials: [heat, toppings],
    }),
  ],
  ...change,
});

const choose = (detail: ProductDetailData, ...names: string[]): ProductDetailData =>
  names.reduce((now, name) => {
    const has = ({ value: values }: AccessoryGroup) => values.some((item) => item.name === name);
    const tapped = now.accessoryList.find(has) as AccessoryGroup;
    const chip = tapped.value.find((item) => item.name === name);
    const next = chip && tap(tapped, chip, now, false);
    return next && typeof next === 'object' ? next : now;
  }, detail);

const open = generateProductDetailData(product());

test.each<[what: string, taps: string[], attributes: string]>([
  ['opens with what is mandatory', [], 'Regular,Cold'],
  ['one value takes the place of the other', ['Hot'], 'Regular,Hot'],
  ['a mandatory value stays', ['Cold'], 'Regular,Cold'],
  ['toppings come and go', ['Pearls', 'Jelly', 'Pearls'], 'Regular,Cold,Jelly'],
  ['a value deselects those that can’t be combined with it', ['Ice cream', 'Hot'], 'Regular,Hot'],
  ['another size resets the other options', ['Hot', 'Pearls', 'Large'], 'Large,Cold'],
])('%s', (_, taps, attributes) => expect(choose(open, ...taps).attributeStr).toBe(attributes));

describe('a mandatory group whose value is ruled out', () => {
  const sugar = group(6, [value(1, 'Usual'), value(2, 'Little', { exclusive: excludes(7, 1) })]);
  const ice = (...others: MaterialValue[]) => group(7, [value(1, 'Much ice'), ...others]);
  test.each<[what: string, others: MaterialValue[], attributes: string, isAsked?: boolean]>([
    ['takes the next one', [value(2, 'Little ice')], 'Little,Little ice'],
    [
      'passes over what costs something, is sold out or doesn’t fit',
      [
        value(2, 'Ice balls', { price: 1 }),
        value(3, 'Hot', { is_enable: false }),
        value(4, 'No ice', { exclusive: excludes(6, 2) }),
        value(5, 'Little ice'),
      ],
      'Little,Little ice',
    ],
    ['asks if the others cost something', [value(2, 'Ice balls', { price: 1 })], 'Little', true],
    ['stays empty if nothing is left', [], 'Little'],
  ])('%s', (_, others, attributes, isAsked = false) => {
    const materials = [sugar, ice(...others)];
    const detail = generateProductDetailData(
      product({ specifications: [], skus: [sku({ materials })] }),
    );
    const chosen = choose(detail, 'Little');
    expect(chosen.attributeStr).toBe(attributes);
    expect(chosen.accessoryList.some(isUnanswered)).toBe(isAsked);
  });
});

test('a product whose SKUs name no size can be ordered without one', () => {
  const detail = generateProductDetailData(product({ skus: [sku({ materials: [heat] })] }));
  expect(detail.accessoryList.map(({ title }) => title)).toEqual(['Size', 'Group 4']);
  expect([detail.hasStock, detail.accessoryList.some(isUnanswered)]).toEqual([true, false]);
  expect(detail).toMatchObject({ attributeStr: 'Cold', price: { originPrice: 18 } });
});

test('no more toppings than go into the cup; taking one out makes room', () => {
  const invalid = (detail: ProductDetailData) =>
    detail.accessoryList.flatMap((item) =>
      item.value.filter((chip) => chip.invalid).map(({ name }) => name),
    );
  const full = choose(open, 'Pearls', 'Jelly');
  expect(invalid(full)).toEqual(['Ice cream', 'Beans']);
  expect(invalid(choose(full, 'Jelly'))).toEqual(['Beans']);
});

test('in a group with room for one, another value takes the place of the preset', () => {
  const sugar = group(6, [value(1, 'Usual'), value(2, 'Little')], { is_multi_select: true });
  const detail = generateProductDetailData(
    product({ specifications: [], skus: [sku({ materials: [sugar] })] }),
  );
  expect(choose(detail, 'Little').attributeStr).toBe('Little');
});

test('materials come on top of a discount', () => {
  const large = choose(open, 'Large', 'Pearls', 'Jelly');
  expect(large.price).toMatchObject({
    originPrice: 24.5,
    discountPrice: 20.5,
    materialPrice: 5.5,
    redemptionDiscountPrice: -1,
  });
  expect(generateIds(large.accessoryList)).toEqual({
    attributeIds: [],
    specificationIds: ['1:2'],
    materialIds: ['4:1', '5:1', '5:2'],
    materialIdNames: ['4:Cold', '5:Pearls', '5:Jelly'],
  });
});

test('selecting a size returns the index of its picture', () => {
  const [size] = open.accessoryList as [AccessoryGroup];
  const [regular] = size.value;
  const skusData = [{ ...sku({ specifications: '1:1' }), imgIndex: 3 }];
  expect(regular && tap(size, regular, { ...open, skusData }, false)).toBe(3);
});

describe('what can be ordered', () => {
  const skus = product().skus;
  const detailOf = (change: Partial<SheetProduct>, ...rest: boolean[]) =>
    generateProductDetailData(product(change), ...rest);
  const sizes = ({ accessoryList }: ProductDetailData) =>
    accessoryList[0]?.value.map(({ invalid, selected }) => [selected, invalid]);

  test('the first available size is selected, with its materials', () => {
    const detail = detailOf({
      skus: skus.map((item, index) => ({ ...item, is_enable: index > 0 })),
    });
    expect(sizes(detail)).toEqual([
      [false, true],
      [true, false],
    ]);
    expect(detail).toMatchObject({
      hasStock: true,
      attributeStr: 'Large,Cold',
      price: { originPrice: 19 },
    });
  });

  test('only bookable sizes, if the shop only takes orders for later', () => {
    expect(detailOf({}, true).hasStock).toBe(false);
    expect(
      detailOf({ skus: skus.map((item, index) => ({ ...item, appointable: index > 0 })) }, true)
        .hasStock,
    ).toBe(true);
  });

  test('nothing of a product without SKUs', () => {
    expect(detailOf({ skus: [], price: '18' })).toMatchObject({
      accessoryList: [],
      hasStock: false,
      price: { originPrice: 18, discountPrice: -1 },
    });
  });

  test('values are sorted differently for delivery', () => {
    const sorted = group(4, [
      value(1, 'Cold', { takeaway_sort: 2 }),
      value(2, 'Hot', { takeaway_sort: 1 }),
    ]);
    const detail = detailOf(
      { specifications: [], skus: [sku({ materials: [sorted] })] },
      false,
      true,
    );
    expect(detail.attributeStr).toBe('Hot');
  });

  test('an add-on can be put into a drink if there is one', () => {
    const where = group(8, [
      value(1, 'Alone', { meta_type: 1 }),
      value(2, 'In a drink', { meta_type: 2 }),
    ]);
    const pearls = {
      specifications: [],
      skus: [sku({ support_reverse_election: true, materials: [where] })],
    };
    expect(detailOf(pearls, false, false, true).attributeStr).toBe('In a drink');
    expect(detailOf(pearls, false, false, false).attributeStr).toBe('Alone');
  });
});

test('reports name materials by their group', () => {
  expect(generateGIOMaterialsInfo(['4:Hot', '5:Pearls', '5:Jelly'])).toEqual({
    attr_4_val: 'Hot',
    attr_5_val: 'Pearls|Jelly',
  });
});
