import type { MallItem } from '#/api/records/mall';
import { goods } from '#/testing/goods';
import { goodsAgain } from './goodsAgain';

const items = [
  {
    wxItem: { id: 1, categoryId: 9, itemNo: 'cup', name: 'Cup', itemStock: 8 },
    skuInfoList: [
      { skuId: 11, itemNo: 'cup', stock: 5, skuInfoNames: [] },
      { skuId: 12, itemNo: 'cup', stock: 3, skuInfoNames: [] },
    ],
    skuTreeList: [],
  },
  { wxItem: { id: 2, categoryId: 9, itemNo: 'tin', name: 'Tin', itemStock: 0 } },
] as unknown as MallItem[];

const cups = (skuId: number, count: number) => ({ itemNo: 'cup', skuId, count });
const white = goods({ uniqueId: '9-1-11', itemNo: 'cup', quantity: 1 });

test.each([
  ['all of it', [cups(11, 2), cups(12, 1)], {}, { '9-1-11': 2, '9-1-12': 1 }, [], []],
  ['only what the bag lacks', [cups(11, 2)], { bag: [white] }, { '9-1-11': 1 }, [], []],
  ['what is in the bag already', [cups(11, 1)], { bag: [white] }, { '9-1-11': 0 }, [], []],
  ['as many as there are', [cups(12, 4)], {}, { '9-1-12': 3 }, ['Cup'], []],
  [
    'as many as a customer may buy, of all variants',
    [cups(11, 2), cups(12, 2)],
    { limit: 3 },
    { '9-1-11': 2, '9-1-12': 1 },
    ['Cup'],
    [],
  ],
  ['none above the limit', [cups(12, 1)], { limit: 1, bag: [white] }, {}, [], ['Cup']],
  ['no variant that is no longer sold', [cups(13, 1)], {}, {}, [], [undefined]],
  ['nothing that is sold out', [{ itemNo: 'tin', skuId: 0, count: 1 }], {}, {}, [], ['Tin']],
])(
  '%s',
  (_, lines, {
    bag = [],
    limit,
  }: { bag?: (typeof white)[]; limit?: number }, added, fewer, gone) => {
    const again = goodsAgain(lines, { items, bag, limits: { cup: { limitSaleNum: limit } } });
    expect(
      Object.fromEntries(again.goods.map(({ uniqueId, quantity }) => [uniqueId, quantity])),
    ).toEqual(added);
    expect([again.fewer, again.gone].map((list) => list.map(({ name }) => name))).toEqual([
      fewer,
      gone,
    ]);
  },
);
