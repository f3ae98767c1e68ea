import type { ProductActivity } from '#/api/records/activity';
import { combo, drink } from '#/testing/goods';
import { changeCombo, changeProduct, type Items, mergeSame } from './changes';
import type { IComboMealItem } from './records';
import { type Sharing, shareOffers } from './shares';

const inBag = (list: Items) =>
  list.map(({ uniqueId, quantity, price }) => [uniqueId, quantity, price.discountPrice]);

const all = () => true;
const share = (list: Items, activity?: ProductActivity, sharing?: Partial<Sharing>) => {
  const shared = shareOffers(list, { activity, isSelected: all, ...sharing });
  if (!shared) throw new Error('Nothing has an offer');
  return shared;
};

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
    expect(inBag(share(three, activity(limits)).list)).toEqual(expected);
  });

  test('is restored when its conditions are met again', () => {
    const limits = activity({ lower_count: 3, max_count: 2 });
    const split = share(three, limits).list;
    const two = changeProduct(split, { uniqueId: '3-12----', delta: -1 }).list;
    const without = share(two, limits).list;
    expect(without).toMatchObject([{ quantity: 2, activityId: -1 }]);
    const again = { uniqueId: '3-12----', delta: 1, item: drink({ price: { discountPrice: 12 } }) };
    const back = share(changeProduct(without, again).list, limits).list;
    expect(
      back.map(({ quantity, price, activityId }) => [quantity, price.discountPrice, activityId]),
    ).toEqual([
      [2, 12, 7],
      [1, -1, -1],
    ]);
  });

  test('keeps the cups of group-order members apart', () => {
    const ours = three.map((item) => ({ ...item, spell_users: { 5: 1, 6: 2 } }));
    const split = share(ours, activity({ max_count: 2 })).list;
    expect(split.map(({ spell_users }) => spell_users)).toEqual([{ 5: 1, 6: 1 }, { 6: 1 }]);
    const whole = mergeSame(split.map((item) => ({ ...item, uniqueId: '3-12----' })));
    expect(whole).toMatchObject([{ quantity: 3, spell_users: { 5: 1, 6: 2 } }]);
  });

  test('goes to the dearest cups first and leaves combo meals alone', () => {
    const cheap = drink({ productId: 13, price: { discountPrice: 8 } });
    const { list } = share([cheap, combo(), ...three], activity({ max_count: 3 }));
    expect(inBag(list)).toEqual([
      ['3-13----', 1, -1],
      ['C1-<#19.9#>-A1-3-12----', 1, 19.9],
      ['3-12----', 3, 12],
    ]);
  });
});

describe('a combo meal', () => {
  const less = combo().uniqueId;
  const full = 'C1-<#-1#>-A1-3-12----';
  const dear = (change: Partial<IComboMealItem> = {}) =>
    combo({ ...change, uniqueId: full, dealPrice: 19.9, price: { discountPrice: -1 } });
  const other = (change = {}) =>
    combo({ ...change, uniqueId: 'other', items: [drink({ productId: 13 })] });

  test.each<
    [
      what: string,
      bag: Items,
      selected: string[],
      after: unknown[],
      ticked: string[],
      sharing?: Partial<Sharing>,
    ]
  >([
    [
      'beyond the limit costs the full price, and isn’t selected',
      [combo({ quantity: 3 })],
      [less],
      [
        [full, 2, -1],
        [less, 1, 19.9],
      ],
      [less],
    ],
    [
      'joins others at the full price',
      [dear({ quantity: 2 }), combo({ quantity: 2 })],
      [less, full],
      [
        [full, 3, -1],
        [less, 1, 19.9],
      ],
      [full, less],
    ],
    [
      'stays selected where everything is ordered',
      [combo({ quantity: 2 })],
      [less],
      [
        [full, 1, -1],
        [less, 1, 19.9],
      ],
      [full, less],
      { keepsSelection: true },
    ],
    [
      'has its reduced price back when others are gone',
      [dear()],
      [full],
      [[less, 1, 19.9]],
      [less],
    ],
    [
      'gives the reduced price to one of two choices',
      [other(), combo()],
      [less, 'other'],
      [
        ['C1-<#19.9#>-A1-3-13----', 1, 19.9],
        [full, 1, -1],
      ],
      ['C1-<#19.9#>-A1-3-13----'],
    ],
    [
      'of another activity has its own limit',
      [combo({ activityNo: 'A2', uniqueId: 'A2' }), combo()],
      [],
      [
        ['C1-<#19.9#>-A2-3-12----', 1, 19.9],
        [less, 1, 19.9],
      ],
      [],
    ],
  ])('%s', (_, bag, selected, after, ticked, sharing = {}) => {
    const isSelected = ({ uniqueId }: { uniqueId: string }) => selected.includes(uniqueId);
    const shared = share(bag, undefined, { isSelected, ...sharing });
    expect(inBag(shared.list)).toEqual(after);
    expect([...shared.selected].sort()).toEqual([...ticked].sort());
    const isStillSelected = ({ uniqueId }: { uniqueId: string }) => shared.selected.has(uniqueId);
    const again = share(shared.list, undefined, { isSelected: isStillSelected, ...sharing });
    expect(inBag(again.list)).toEqual(after);
  });

  test('without a deal has no limit', () => {
    const set = combo({ uniqueId: full, quantity: 5, price: { discountPrice: -1 } });
    expect(shareOffers([set], { isSelected: all })).toBeUndefined();
  });

  test('has the limit of the latest one', () => {
    const today = other({ userLeftCount: 2 });
    const { list } = changeCombo([combo({ userLeftCount: 0 })], {
      uniqueId: 'other',
      delta: 1,
      item: today,
    });
    expect(share(list)).toMatchObject({ limit: undefined });
  });

  test('at the full price counts for the member who added it', () => {
    const ours = combo({ spell_users: { 5: 1 } });
    const { list } = changeCombo([ours], { uniqueId: less, delta: 1, item: combo({ uId: 6 }) });
    const shared = share(list, undefined, { keepsSelection: true });
    expect(shared.list.map(({ spell_users }) => spell_users)).toEqual([{ 6: 1 }, { 5: 1 }]);
  });
});
