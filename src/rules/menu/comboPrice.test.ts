import { combo as set } from '#/testing/goods';
import type { TeaBagItem } from '../bag/records';
import { comboPrice } from './comboPrice';

const combo = { combo_meal_no: 'C1', user_left_count: 2, reduce: 0 };
/** Prices of two products, one of them with toppings for 2. */
const parts = [
  { originPrice: 19, materialPrice: 2 },
  { originPrice: 14.5, materialPrice: 0 },
];

test.each([
  ['a factor', { discount: 0.85 }, 28.78, 4.72],
  ['a fixed price', { price: '25', discount: 0.85 }, 27, 6.5],
  ['an amount off', { price: '', reduce: '5' }, 28.5, 5],
  ['nothing', { discount: 1 }, -1, 0],
])('with %s, toppings stay at their full price', (_, deal, total, saved) => {
  const price = comboPrice({ ...combo, ...deal }, parts, []);
  expect(price).toMatchObject({ origin: 33.5, materials: 2, total, saved });
});

test('reduced units are limited, and an edited combo meal keeps its kind of price', () => {
  const cheap = (change = {}) => set({ uniqueId: 'cheap', quantity: 2, ...change });
  const dear = set({ uniqueId: 'dear', quantity: 5, price: { discountPrice: -1 } });
  const cases: [string, TeaBagItem[], string | undefined, object, number, string?][] = [
    ['one is left', [cheap({ quantity: 1 }), dear], undefined, {}, 28.5, 'reduce'],
    ['none is left', [cheap()], undefined, {}, -1, 'usedUp'],
    [
      'another combo meal doesn’t count',
      [cheap({ comboMealNo: 'C2' })],
      undefined,
      {},
      28.5,
      'reduce',
    ],
    ['a cheap one is changed', [cheap()], 'cheap', {}, 28.5, 'reduce'],
    ['a dear one is changed', [dear], 'dear', {}, -1, 'usedUp'],
    ['a dear one that has no deal is changed', [dear], 'dear', { discount: 1 }, -1],
  ];
  for (const [name, bag, replaced, deal, total, reason] of cases) {
    const price = comboPrice({ ...combo, reduce: 5, ...deal }, parts, bag, replaced);
    expect([name, price.total, price.reason]).toEqual([name, total, reason]);
  }
});
