import type { ProductActivity } from '#/api/records/activity';
import { combo, drink } from '#/testing/goods';
import {
  changeCombo,
  changeProduct,
  type Items,
  mergeSame,
  shareDiscount,
  withAddOn,
} from './changes';

const inBag = (list: Items) =>
  list.map(({ uniqueId, quantity, price }) => [uniqueId, quantity, price.discountPrice]);

describe('units of a drink', () => {
  const large = drink({ uniqueId: '3-12--1:2-4:5-', skuId: 121 });
  const discounted = drink({ uniqueId: '3-12------7', price: { discountPrice: 12 } });
  discounted.originUniqueId = '3-12----';
  const fromRow = drink({ skuId: 121 });

  test.each<[what: string, bag: Items, change: Parameters<typeof changeProduct>[1], units: object]>(
    [
      [
        'a new one comes first',
        [large],
        { uniqueId: '3-12----', delta: 1, item: drink() },
        { '3-12----': 1, '3-12--1:2-4:5-': 1 },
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

describe('a member discount', () => {
  const activity = (limits: Partial<ProductActivity>): ProductActivity => ({
    id: 7,
    type: 2,
    activity_name: 'Two for less',
    discount_fee: 0.8,
    product_ids: [12],
    ...limits,
  });
  const three = [drink({ quantity: 3, price: { discountPrice: 12 } })];

  const all = () => true;

  test.each<[what: string, limits: Partial<ProductActivity>, expected: unknown]>([
    ['without limits', {}, [['3-12----', 3, 12]]],
    [
      'for two cups',
      { max_count: 2 },
      [
        ['3-12------7', 2, 12],
        ['3-12----', 1, -1],
      ],
    ],
    ['from four cups on', { lower_count: 4 }, [['3-12----', 3, -1]]],
    ['from a sum on, not reached', { lower_pay: '54.1' }, [['3-12----', 3, -1]]],
    ['from a sum on, reached', { lower_pay: '54' }, [['3-12----', 3, 12]]],
  ])('%s', (_, limits, expected) => {
    expect(inBag(shareDiscount(three, activity(limits), all).list)).toEqual(expected);
  });

  test('is restored when its conditions are met again', () => {
    const limits = activity({ lower_count: 3, max_count: 2 });
    const split = shareDiscount(three, limits, all).list;
    const two = changeProduct(split, { uniqueId: '3-12----', delta: -1 }).list;
    const without = shareDiscount(two, limits, all).list;
    expect(without).toMatchObject([{ quantity: 2, activityId: -1 }]);
    const again = { uniqueId: '3-12----', delta: 1, item: drink({ price: { discountPrice: 12 } }) };
    const back = shareDiscount(changeProduct(without, again).list, limits, all).list;
    expect(
      back.map(({ quantity, price, activityId }) => [quantity, price.discountPrice, activityId]),
    ).toEqual([
      [2, 12, 7],
      [1, -1, -1],
    ]);
  });

  test('keeps the cups of group-order members apart', () => {
    const ours = three.map((item) => ({ ...item, spell_users: { 5: 1, 6: 2 } }));
    const split = shareDiscount(ours, activity({ max_count: 2 }), all).list;
    expect(split.map(({ spell_users }) => spell_users)).toEqual([{ 5: 1, 6: 1 }, { 6: 1 }]);
    const whole = mergeSame(split.map((item) => ({ ...item, uniqueId: '3-12----' })));
    expect(whole).toMatchObject([{ quantity: 3, spell_users: { 5: 1, 6: 2 } }]);
  });

  test('goes to the dearest cups first and leaves combo meals alone', () => {
    const cheap = drink({ productId: 13, price: { discountPrice: 8 } });
    const { list } = shareDiscount([cheap, combo(), ...three], activity({ max_count: 3 }), all);
    expect(inBag(list)).toEqual([
      ['3-13----', 1, -1],
      ['C1-<#19.9#>-A1-3-12----', 1, 19.9],
      ['3-12----', 3, 12],
    ]);
  });
});

test('an add-on goes into the drink, as often as wanted', () => {
  const pearls = drink({
    productId: 40,
    skuId: 400,
    name: 'Pearls',
    price: { originPrice: 5, includeTakeSelfTaxPrice: 4 },
  });
  const price = { discountPrice: 15, includeTakeSelfTaxPrice: 17 };
  const mixed = withAddOn(drink({ attrs: 'Half sugar', price }), pearls, 2);
  expect(mixed).toMatchObject({
    uniqueId: '3-12----400/400',
    originUniqueId: '3-12----400/400',
    attrs: 'Half sugar,Pearls,Pearls',
    reverseId: { 400: 40 },
    quantity: 1,
    price: {
      originPrice: 28,
      discountPrice: 25,
      materialPrice: 10,
      includeTakeSelfTaxPrice: 25,
    },
  });
});

describe('a combo meal', () => {
  const full = 'C1-<#-1#>-A1-3-12----';

  test('is added at the full price beyond the customer’s limit', () => {
    const { uniqueId } = combo();
    const second = changeCombo([combo()], { uniqueId, delta: 1 });
    expect(second).toMatchObject({ limit: 1 });
    expect(inBag(second.list)).toEqual([
      [full, 1, -1],
      [uniqueId, 1, 19.9],
    ]);
    const third = changeCombo(second.list, { uniqueId, delta: 1 });
    expect(inBag(third.list)).toEqual([
      [full, 2, -1],
      [uniqueId, 1, 19.9],
    ]);
  });

  test('at the full price counts for the member who added it', () => {
    const { uniqueId } = combo();
    const ours = combo({ spell_users: { 5: 1 } });
    const { list } = changeCombo([ours], { uniqueId, delta: 1, item: combo({ uId: 6 }) });
    expect(list.map(({ spell_users }) => spell_users)).toEqual([{ 6: 1 }, { 5: 1 }]);
  });

  test('has no limit at the full price', () => {
    const plain = combo({ uniqueId: full, price: { discountPrice: -1 } });
    expect(changeCombo([plain], { uniqueId: full, delta: 1 })).toMatchObject({
      list: [{ quantity: 2 }],
    });
  });
});
