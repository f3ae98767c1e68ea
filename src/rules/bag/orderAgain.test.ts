import { drink, row, sku } from '#/testing/goods';
import { entryFromOrder } from './orderAgain';

test.each<[what: string, areSold: boolean[], key: string, missing: string[]]>([
  ['is put in again', [true, true], '3-12----400', []],
  ['is put in as the SKU that is available', [false, true], '3-12----401', []],
  ['is named if it isn’t sold any more', [false, false], '3-12----', ['Pearls']],
])('an add-on in a drink of a past order %s', (_, areSold, uniqueId, missing) => {
  const skus = areSold.map((is_enable, index) =>
    sku({ id: 400 + index, is_enable, support_reverse_election: true }),
  );
  const ordered = { ...drink(), addOns: [{ name: 'Pearls', quantity: 1 }] };
  const again = entryFromOrder(ordered, [row(), row({ id: 40, name: 'Pearls', skus })]);
  expect(again).toMatchObject({ entry: { uniqueId }, missing });
});
