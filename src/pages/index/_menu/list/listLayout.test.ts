import { row, section } from '#/testing/goods';
import { anchorOf, cover, findAnchor, grow, itemAt, layOut } from './listLayout';

const soldOut = [14, 15].map((id) => row({ id, has_stock: false }));
const products = [
  { ...section([row(), row({ id: 13 }), ...soldOut]), id: 3 },
  { ...section([row({ id: 16 })]), id: 4 },
];
const setting = { texts: {}, currency: 1, shownTax: 'inShop' as const, textScale: 1 };
const layout = (unfolded: number[] = []) =>
  layOut({
    setting,
    products,
    soldOutList: { 3: soldOut },
    unfolded: new Set(unfolded),
    headerHeight: 200,
  });

test('an item is found at its start, and the previous one a point above', () => {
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

test('one sold-out product is shown while folded, and all when unfolded', () => {
  const folded = layout();
  const open = layout([3]);
  const place = (list: typeof open, id: number) => findAnchor(list, anchorOf(id, true));
  expect([12, 13, 14, 15, 16].map((id) => place(folded, id))).toEqual([1, 2, 3, -1, 6]);
  expect([12, 13, 14, 15, 16].map((id) => place(open, id))).toEqual([1, 2, 3, 4, 7]);
  expect(findAnchor(folded, anchorOf(4, false))).toBe(5);
});

test('visible items render at once, nearby ones step by step, and distant ones are dropped', () => {
  const rows = Array.from({ length: 100 }, (_, id) => row({ id }));
  const long = layOut({
    products: [section(rows)],
    soldOutList: {},
    unfolded: new Set(),
    headerHeight: 0,
    setting,
  });
  const height = 500;
  let span = { from: 0, to: 0 };
  const drawn = () => [long.offsets[span.from], long.offsets[span.to]].map(Number);
  // Starts at the top, then moves to the middle, a little down, back, and to the end.
  for (const top of [0, 6000, 6300, 5900, Number(long.offsets.at(-1)) - height]) {
    const view = { top, height };
    span = cover(long, span, view);
    const [begin = 0, end = 0] = drawn();
    expect([begin <= top, end >= top + height]).toEqual([true, true]);
    for (let next = grow(long, span, view); next !== span; next = grow(long, span, view)) {
      expect(next.from >= span.from - 4 && next.to <= span.to + 4).toBe(true);
      span = next;
    }
    const ends = [Math.max(0, top - 4500), Math.min(top + 5000, Number(long.offsets.at(-1)))];
    const isDone = drawn().map((place, side) => Math.abs(place - Number(ends[side])) <= 110);
    expect(isDone).toEqual([true, true]);
  }
  // While the list moves, nothing is added to or removed from a sufficient span.
  span = { from: 30, to: 60 };
  expect(grow(long, span, { top: 4000, height }, true)).toBe(span);
});
