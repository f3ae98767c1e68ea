import type { PointsMallProduct } from '#/api/records/pointsMall';
import { type Chosen, canBeChosen, tapped, variantOf, variantsOf } from './options';

const [white, green] = [3, 12];
const [small, large] = [7, 40];
const sku = (id: number, store: number) => ({ id, store, specification: [] });
const variants = variantsOf({
  skus: {
    [`${white},${small}`]: sku(1, 5),
    // The ids in a key can have any order.
    [`${large},${green}`]: sku(2, 5),
    [`${white},${large}`]: sku(3, 0),
  },
} as unknown as PointsMallProduct);
const open = undefined;

test.each<[what: string, chosen: Chosen, choosable: number[], variant: number | undefined]>([
  ['nothing is chosen', [open, open], [white, green, small, large], open],
  [
    'a colour limits the sizes but not the other colours',
    [white, open],
    [white, green, small],
    open,
  ],
  ['a size limits the colours', [open, large], [green, small, large], open],
  ['everything is chosen', [green, large], [green, large], 2],
])('%s', (_, chosen, choosable, variant) => {
  const values = [
    [0, white],
    [0, green],
    [1, small],
    [1, large],
  ] as const;
  const left = values.filter(([option, id]) => canBeChosen(variants, chosen, option, id));
  expect(left.map(([, id]) => id)).toEqual(choosable);
  expect(variantOf(variants, chosen)?.sku.id).toBe(variant);
});

test('a second tap clears a choice', () => {
  const once = tapped([open, small], 0, white);
  expect([once, tapped(once, 0, white)]).toEqual([
    [white, small],
    [open, small],
  ]);
});

test('a gift without available options has no variants', () => {
  expect(variantsOf({ skus: [] } as unknown as PointsMallProduct)).toEqual([]);
});
