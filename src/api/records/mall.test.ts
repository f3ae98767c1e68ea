import { itemIn } from './mall';

const item = { id: 5, itemNo: 'cup', barcode: '690' };
const option = (valId: number) => ({ keyId: 1, valId });
const colours = [{ keyId: 1, treeValList: [{ valId: 1 }, { valId: 2 }] }];

interface Sold {
  price: number;
  label?: number;
  variants: [skuId: number, price: number, stock: number][];
}

test.each<[string, unknown, Sold | undefined]>([
  ['an item costs what is said', { wxItem: { ...item, salePrice: '990' } }, sold(990)],
  ['nobody said what it costs', { wxItem: item }, undefined],
  ['nobody knows which one it is', { wxItem: { id: 5, salePrice: 990 } }, undefined],
  [
    'only the variants have prices: it costs what is there',
    {
      wxItem: { ...item, name: null },
      skuTreeList: colours,
      skuInfoList: [
        { skuId: 1, salePrice: 500, skuInfoNames: [option(1)] },
        { skuId: '2', salePrice: '700', labelPrice: 800, stock: '3', skuInfoNames: [option(2)] },
      ],
    },
    {
      price: 700,
      label: 800,
      variants: [
        [1, 500, 0],
        [2, 700, 3],
      ],
    },
  ],
  [
    'an item for nothing costs what its first variant does, and a list price of 0 is none',
    {
      wxItem: { ...item, salePrice: 0, labelPrice: 0 },
      skuInfoList: [{ skuId: 1, salePrice: 500, labelPrice: 0 }],
    },
    { price: 500, variants: [[1, 500, 0]] },
  ],
  [
    'a variant without a price costs what the item does',
    { wxItem: { ...item, salePrice: 990 }, skuInfoList: [{ skuId: 1, stock: 2 }] },
    { price: 990, variants: [[1, 990, 2]] },
  ],
  [
    'a variant without any price is dropped',
    {
      wxItem: item,
      skuInfoList: [
        { skuId: 1, stock: 2 },
        { skuId: 2, salePrice: 700 },
      ],
    },
    { price: 700, variants: [[2, 700, 0]] },
  ],
  [
    'a variant that can’t be told from the others is dropped',
    {
      wxItem: { ...item, salePrice: 990 },
      skuTreeList: colours,
      skuInfoList: [{ skuId: 1 }, { skuId: 2, skuInfoNames: [option(2)] }, { stock: 4 }],
    },
    { price: 990, variants: [[2, 990, 0]] },
  ],
  [
    'an item is dropped if all its variants are',
    { wxItem: { ...item, salePrice: 990 }, skuInfoList: [{ stock: 4 }] },
    undefined,
  ],
])('%s', (_, sent, expected) => {
  const read = itemIn(sent);
  const found = read && {
    price: read.wxItem.salePrice,
    label: read.wxItem.labelPrice,
    variants: read.skuInfoList.map(({ skuId, salePrice, stock }) => [skuId, salePrice, stock]),
  };
  expect(found).toEqual(expected);
});

test('an item without a stock isn’t sold out: it has the pieces of its variants', () => {
  const skuInfoList = [2, 3].map((stock) => ({ skuId: stock, stock }));
  expect(itemIn({ wxItem: { ...item, salePrice: 990 }, skuInfoList })?.wxItem.itemStock).toBe(5);
});

test('an item without a number has the one in the request', () => {
  const read = itemIn(
    { wxItem: { name: 'Cup', salePrice: 990 }, skuInfoList: [{ skuId: 1 }] },
    'cup',
  );
  expect([read?.wxItem.itemNo, read?.skuInfoList[0]?.itemNo]).toEqual(['cup', 'cup']);
});

test('variants without a stock have that of the item', () => {
  const skuInfoList = [{ skuId: 1 }, { skuId: 2, stock: 0 }];
  const read = itemIn({ wxItem: { ...item, salePrice: 990, itemStock: 5 }, skuInfoList });
  expect(read?.skuInfoList.map(({ stock }) => stock)).toEqual([5, 0]);
});

function sold(price: number): Sold {
  return { price, variants: [] };
}
