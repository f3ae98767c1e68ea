import { firstVariant, type MallOptionGroup, type MallSku } from '#/api/records/mall';
import { leftToBuy, shortageOf } from './mallLimits';
import { variantWith } from './mallVariants';

const [colour, size] = [1, 2];
/** Ids that sort differently as texts and as numbers. */
const [red, blue, small, large] = [9, 10, 100, 11];

const variant = (skuId: number, stock: number, ...values: [keyId: number, valId: number][]) =>
  ({
    skuId,
    stock,
    skuInfoNames: values.map(([keyId, valId]) => ({ keyId, valId })),
  }) as MallSku;

const variants = [
  variant(1, 0, [colour, red], [size, small]),
  variant(2, 4, [colour, red], [size, large]),
  // The server sends the values in any order.
  variant(3, 0, [size, small], [colour, blue]),
];

test('the first variant in stock is selected, otherwise the first one', () => {
  expect(firstVariant(variants)?.skuId).toBe(2);
  expect(firstVariant(variants.filter(({ stock }) => !stock))?.skuId).toBe(1);
  expect(firstVariant([])).toBeUndefined();
});

const groupsOf = (...keyIds: number[]) => keyIds.map((keyId) => ({ keyId })) as MallOptionGroup[];

test.each([
  ['another size of the same colour', 2, size, small, 1],
  ['another colour of the same size', 1, colour, blue, 3],
  ['the value that is chosen', 2, size, large, 2],
  ['the closest one, if this combination isn’t made', 2, colour, blue, 3],
  ['a value that no variant has', 2, colour, 8, undefined],
  ['nothing is chosen', undefined, colour, red, undefined],
])('%s', (_, from, keyId, valId, found) => {
  const chosen = variants.find(({ skuId }) => skuId === from);
  const item = { skuInfoList: variants, skuTreeList: groupsOf(colour, size) };
  expect(variantWith(item, chosen, keyId, valId)?.skuId).toBe(found);
});

test('whoever chooses from top to bottom gets any variant', () => {
  const taste = 3;
  const made = [
    variant(1, 4, [taste, 30], [size, large], [colour, red]),
    variant(2, 4, [taste, 31], [size, large], [colour, red]),
    variant(3, 4, [taste, 30], [size, small], [colour, blue]),
    variant(4, 4, [size, large], [taste, 31], [colour, blue]),
  ];
  const groups = groupsOf(colour, size, taste);
  const item = { skuInfoList: made, skuTreeList: groups };
  const after = (from: MallSku, { skuInfoNames }: MallSku) =>
    groups.reduce<MallSku | undefined>((now, { keyId }) => {
      const wanted = skuInfoNames.find((option) => option.keyId === keyId);
      return variantWith(item, now, keyId, Number(wanted?.valId));
    }, from);
  for (const from of made) expect(made.map((wanted) => after(from, wanted))).toEqual(made);
});

test.each([
  ['there are enough', { quantity: 3, stock: 3 }, undefined],
  ['what is in the bag counts', { quantity: 3, inBag: 1, stock: 3 }, 'stock'],
  ['sold out', { quantity: 1, stock: 0 }, 'stock'],
  ['up to the limit', { quantity: 2, stock: 9, limit: { limitSaleNum: 3, saleNum: 1 } }, undefined],
  ['above it', { quantity: 3, stock: 9, limit: { limitSaleNum: 3, saleNum: 1 } }, 'limit'],
  [
    'another variant in the bag counts',
    { quantity: 2, ofItem: 1, stock: 9, limit: { limitSaleNum: 2 } },
    'limit',
  ],
])('%s', (_, wanted, shortage) => {
  expect(shortageOf(wanted)).toBe(shortage);
});

test('a missing limit and a limit of 0 mean no limit', () => {
  expect(
    [{}, { limitSaleNum: null, saleNum: 4 }, { limitSaleNum: 0, saleNum: 4 }].map(leftToBuy),
  ).toEqual([Infinity, Infinity, Infinity]);
});
