import { row, section } from '../../testing/goods';
import { anchorOf, findAnchor, itemAt, layOut } from './listLayout';

const soldOut = [14, 15].map((id) => row({ id, has_stock: false }));
const products = [
  { ...section([row(), row({ id: 13 }), ...soldOut]), id: 3 },
  { ...section([row({ id: 16 })]), id: 4 },
];
const layout = (unfolded: number[] = []) =>
  layOut({
    products,
    soldOutList: { 3: soldOut },
    unfolded: new Set(unfolded),
    hasTaxNote: false,
    headerHeight: 200,
  });

test('every item is found where it begins, and the one above it a point earlier', () => {
  for (const list of [layout(), layout([3])]) {
    const found = list.items.map((_, index) => [
      itemAt(list, list.offsets[index] ?? 0)?.key,
      itemAt(list, (list.offsets[index] ?? 0) - 1)?.key,
    ]);
    const keys = list.items.map(({ key }) => key);
    expect(found).toEqual(keys.map((key, index) => [key, keys[Math.max(0, index - 1)]]));
  }
  expect(itemAt(layout(), 0)?.key).toBe('category-3');
  expect(itemAt(layout(), 99_999)?.key).toBe('row-4-16');
});

test('of what is sold out one product is seen, and all when it is unfolded', () => {
  const folded = layout();
  const open = layout([3]);
  const place = (list: typeof open, id: number) => findAnchor(list, anchorOf(id, true));
  expect([12, 13, 14, 15, 16].map((id) => place(folded, id))).toEqual([1, 2, 3, -1, 6]);
  expect([12, 13, 14, 15, 16].map((id) => place(open, id))).toEqual([1, 2, 3, 4, 7]);
  expect(findAnchor(folded, anchorOf(4, false))).toBe(5);
});
