import { combo, drink } from '#/testing/goods';
import { stockProblem } from './stock';

const cake = (change = {}) => drink({ skuId: 9, name: 'Cake', isNowMaking: 0, ...change });
const tea = drink({ skuId: 8, name: 'Tea', isNowMaking: 1 });

test.each<[what: string, Parameters<typeof stockProblem>[0], left: number, names: string[]]>([
  ['as many as there are', [cake({ quantity: 3 }), tea], 3, []],
  ['two entries of the same', [cake({ quantity: 2 }), cake({ quantity: 2 })], 3, ['Cake']],
  ['sets of several', [combo({ quantity: 2, items: [cake({ quantity: 2 })] })], 3, ['Cake']],
])('pieces that are booked for a day: %s', (_, items, left, names) => {
  expect(stockProblem(items, new Map([[9, left]]))?.names ?? []).toEqual(names);
});

test('products that can’t be booked that day are named before those that are short', () => {
  const items = [cake({ quantity: 5 }), drink({ skuId: 7, name: 'Bun', isNowMaking: 0 })];
  const problem = { isUnsupported: true, names: ['Bun'] };
  expect(stockProblem(items, new Map([[9, 1]]))).toEqual(problem);
});
