import { combo, drink } from '#/testing/goods';
import { changeProduct, choiceOf, type Items, withoutUnits } from './changes';

describe('units of a drink', () => {
  const large = drink({ uniqueId: '3-12--1:2-4:5-', skuId: 121 });
  const discounted = drink({ uniqueId: '3-12------7', price: { discountPrice: 12 } });
  discounted.originUniqueId = '3-12----';
  const fromRow = drink({ skuId: 121 });

  test.each<[what: string, bag: Items, change: Parameters<typeof changeProduct>[1], units: object]>(
    [
      [
        'a new one comes first, with as many units as are added',
        [large],
        { uniqueId: '3-12----', delta: 2, item: drink({ quantity: 3 }) },
        { '3-12----': 2, '3-12--1:2-4:5-': 1 },
      ],
      [
        'the same choice is one entry',
        [drink({ quantity: 2 })],
        { uniqueId: '3-12----', delta: 3, item: drink() },
        { '3-12----': 5 },
      ],
      ['the last unit takes the entry along', [drink()], { uniqueId: '3-12----', delta: -1 }, {}],
      [
        'an unknown key changes nothing',
        [large],
        { uniqueId: '3-99----', delta: 1 },
        { '3-12--1:2-4:5-': 1 },
      ],
      [
        'minus adds nothing',
        [],
        { uniqueId: '3-12----', delta: -1, item: drink(), isFromRow: true },
        {},
      ],
      [
        'minus in the menu lowers the drink with toppings',
        [large],
        { uniqueId: '3-12----', delta: -1, item: fromRow, isFromRow: true },
        {},
      ],
      [
        'minus in the menu lowers the discounted drink',
        [{ ...discounted, quantity: 2 }],
        { uniqueId: '3-12----', delta: -1, item: drink(), isFromRow: true },
        { '3-12------7': 1 },
      ],
      [
        'another discounted one is added to the discounted entry',
        [discounted],
        { uniqueId: '3-12----', delta: 1, item: drink({ price: { discountPrice: 12 } }) },
        { '3-12------7': 2 },
      ],
    ],
  )('%s', (_, bag, change, units) => {
    const { list } = changeProduct(bag, change);
    expect(Object.fromEntries(list.map((item) => [item.uniqueId, item.quantity]))).toEqual(units);
  });

  test.each([
    ['drinks', drink],
    ['combo meals', combo],
  ])('a group order counts the %s of each member', (_, make) => {
    // Entries from a member's phone can contain an earlier count.
    const two = make({ quantity: 2, uId: 5, spell_users: { 5: 2 } });
    const { uniqueId } = two;
    const first = changeProduct([], { uniqueId, delta: 2, item: two });
    const second = changeProduct(first.list, { uniqueId, delta: 1, item: make({ uId: 6 }) });
    expect(second.list).toMatchObject([{ quantity: 3, spell_users: { 5: 2, 6: 1 } }]);
  });
});

test.each<[what: string, bag: Items, left: object]>([
  ['as they were', [combo({ quantity: 3 })], { [combo().uniqueId]: 1 }],
  ['dearer since', [combo({ uniqueId: 'dear' }), combo({ quantity: 2 })], { dear: 1 }],
  ['all dearer since', [combo({ uniqueId: 'dear', quantity: 2 })], {}],
  ['gone, beside other ones', [combo({ uniqueId: 'other', items: [] })], { other: 1 }],
])('two ordered sets leave the bag: %s', (_, bag, left) => {
  const ordered = [{ uniqueId: combo().uniqueId, quantity: 2, choice: choiceOf(combo()) }];
  const list = withoutUnits(bag, ordered, choiceOf);
  expect(Object.fromEntries(list.map((item) => [item.uniqueId, item.quantity]))).toEqual(left);
});
