import { listFrom, number, recordOf, text } from './shape';

interface Drink {
  id: number;
  name: string;
  price: number;
  isHot: boolean;
  tags: string[];
  sizes: { id: number; label: string }[];
  shop: { name: string };
  limit?: number;
}

const drink = recordOf<Drink>(
  {
    id: 0,
    name: '-',
    price: 0,
    isHot: false,
    tags: [''],
    sizes: [recordOf<Drink['sizes'][number]>({ id: 0, label: '' }, 'id')],
    shop: { name: '' },
    limit: number,
  },
  'id',
);
const nothing = { name: '-', price: 0, isHot: false, tags: [], sizes: [], shop: { name: '' } };

test.each<[string, unknown, object | undefined]>([
  ['missing fields get their defaults', { id: 1 }, { ...nothing, id: 1 }],
  [
    'nulls and unusable values get the defaults too',
    { id: 1, name: null, price: 'dear', isHot: 'so so', tags: null, sizes: {}, shop: [] },
    { ...nothing, id: 1 },
  ],
  [
    'texts become numbers, and numbers texts',
    { id: '1', name: 7, price: '12.50', isHot: 1, limit: '3' },
    { ...nothing, id: 1, name: '7', price: 12.5, isHot: true, limit: 3 },
  ],
  [
    'inner lists lose only their unusable entries',
    { id: 1, tags: ['a', null, {}, 5], sizes: [{ label: 'L' }, null, { id: '2' }] },
    { ...nothing, id: 1, tags: ['a', '5'], sizes: [{ id: 2, label: '' }] },
  ],
  [
    'fields outside the example are kept',
    { id: 1, colour: 'green' },
    { ...nothing, id: 1, colour: 'green' },
  ],
  ['a record without its key is rejected', { name: 'Tea' }, undefined],
  ['an id too long for a number is rejected', { id: '12345678901234567890' }, undefined],
  ['a list is rejected', [{ id: 1 }], undefined],
])('%s', (_, sent, expected) => {
  expect(drink(sent)).toEqual(expected);
});

test('a missing field replaces nothing where records are merged', () => {
  expect({ limit: 5, ...drink({ id: 1 }) }.limit).toBe(5);
});

test('a missing list is empty; a list without usable entries is undefined', () => {
  const names = recordOf<{ name: string }>({ name: '' }, 'name');
  expect(listFrom(names)(null)).toEqual([]);
  expect(listFrom(names)([{ name: '' }, { name: 'a' }])).toEqual([{ name: 'a' }]);
  expect(listFrom(names)([{ name: '' }])).toBeUndefined();
  expect(listFrom(names)({})).toBeUndefined();
  expect(listFrom(text)([1, 'b', null])).toEqual(['1', 'b']);
});
