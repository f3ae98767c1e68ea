import { listIn, number, recordOf, text } from './shape';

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
  ['what nothing is said of is as usual', { id: 1 }, { ...nothing, id: 1 }],
  [
    'nulls say nothing, and what nobody can use neither',
    { id: 1, name: null, price: 'dear', isHot: 'so so', tags: null, sizes: {}, shop: [] },
    { ...nothing, id: 1 },
  ],
  [
    'numbers come as texts, and texts as numbers',
    { id: '1', name: 7, price: '12.50', isHot: 1, limit: '3' },
    { ...nothing, id: 1, name: '7', price: 12.5, isHot: true, limit: 3 },
  ],
  [
    'of inner lists only the odd entries go',
    { id: 1, tags: ['a', null, {}, 5], sizes: [{ label: 'L' }, null, { id: '2' }] },
    { ...nothing, id: 1, tags: ['a', '5'], sizes: [{ id: 2, label: '' }] },
  ],
  ['more than was read stays', { id: 1, colour: 'green' }, { ...nothing, id: 1, colour: 'green' }],
  ['without its key it is none', { name: 'Tea' }, undefined],
  ['an id that a number can’t hold is none', { id: '12345678901234567890' }, undefined],
  ['a list is no record', [{ id: 1 }], undefined],
])('%s', (_, sent, expected) => {
  expect(drink(sent)).toEqual(expected);
});

test('a list that isn’t there is empty; one of something else is none', () => {
  const names = recordOf<{ name: string }>({ name: '' }, 'name');
  expect(listIn(null, names)).toEqual([]);
  expect(listIn([{ name: '' }, { name: 'a' }], names)).toEqual([{ name: 'a' }]);
  expect(listIn([{ name: '' }], names)).toBeUndefined();
  expect(listIn({}, names)).toBeUndefined();
  expect(listIn([1, 'b', null], text)).toEqual(['1', 'b']);
});
