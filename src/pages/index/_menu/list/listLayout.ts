import type { MenuProductRow, MenuSection } from '#/rules/menu/menuData';
import { type RowSetting, type RowShape, rowShape } from './rowShape';

/** An item of the flat product list. Its height is known before it renders. */
export type ListItem = { key: string; section: MenuSection; height: number } & (
  | { kind: 'header' }
  | { kind: 'row'; row: MenuProductRow; shape: RowShape }
  /** Button that unfolds the sold-out products. */
  | { kind: 'fold'; hidden: number; isOpen: boolean }
);

export interface ListLayout {
  items: ListItem[];
  /** Start of each item. The last entry is the end of the list. */
  offsets: number[];
}

interface Wish {
  products: readonly MenuSection[];
  soldOutList: Record<number, MenuProductRow[]>;
  /** Categories whose sold-out products are unfolded. */
  unfolded: ReadonlySet<number>;
  /** Height of the content above the first category. */
  headerHeight: number;
  setting: RowSetting;
}

/** Heights at the default text size. A row's height includes the gap below it. */
export const heights = { header: 30, ad: 90, gap: 14, fold: 48 };

/** Sold-out products come last in their category. While folded, only the first of them is shown. */
export function layOut(wish: Wish): ListLayout {
  const { products, soldOutList, unfolded, headerHeight, setting } = wish;
  const { textScale } = setting;
  const items = products.flatMap((section): ListItem[] => {
    const { id, data, categoryAds } = section;
    const soldOut = soldOutList[id] ?? [];
    const isOpen = unfolded.has(id);
    const rowItem = (row: MenuProductRow): ListItem => {
      const shape = rowShape(row, setting);
      const height = heights.gap + shape.height;
      return { kind: 'row', key: `row-${id}-${row.id}`, section, row, shape, height };
    };
    const header = textScale * heights.header + heights.ad * categoryAds.length;
    return [
      { kind: 'header', key: `category-${id}`, section, height: header },
      ...data.filter(({ has_stock }) => has_stock || isOpen).map(rowItem),
      ...(isOpen ? [] : soldOut.slice(0, 1).map(rowItem)),
      ...(soldOut.length > 1
        ? [
            {
              kind: 'fold' as const,
              key: `fold-${id}`,
              section,
              height: textScale * heights.fold,
              hidden: soldOut.length - 1,
              isOpen,
            },
          ]
        : []),
    ];
  });
  const offsets = [headerHeight];
  for (const { height } of items) offsets.push((offsets.at(-1) ?? 0) + height);
  return { items, offsets };
}

/** The index of the item at a distance from the top. */
function indexAt({ items, offsets }: ListLayout, distance: number) {
  let [low, high] = [0, items.length - 1];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if ((offsets[middle] ?? 0) <= distance) low = middle;
    else high = middle - 1;
  }
  return low;
}

export const itemAt = (layout: ListLayout, distance: number) =>
  layout.items[indexAt(layout, distance)];

/** Indexes of the rendered items. `to` is exclusive. */
export interface Span {
  from: number;
  to: number;
}

/** The visible part of the list, in units of the 375-wide screen. */
interface View {
  top: number;
  height: number;
}

const spanOf = (layout: ListLayout, { top, height }: View): Span => ({
  from: indexAt(layout, top),
  to: Math.min(indexAt(layout, top + height) + 1, layout.items.length),
});

/** Extends the span to everything in view. Returns the same object if nothing is missing. */
export function cover(layout: ListLayout, span: Span, view: View): Span {
  const seen = spanOf(layout, view);
  if (span.from <= seen.from && span.to >= seen.to) return span;
  if (span.from > seen.to || span.to < seen.from) return seen;
  return { from: Math.min(span.from, seen.from), to: Math.max(span.to, seen.to) };
}

/** Distance around the view that is kept rendered, in heights of the view. */
const margins = { moving: 1, resting: 9 };

/**
 * Items per step. While the list moves, a step must fit into a frame. At rest, smaller steps would
 * need more renders in a row, which React reports as an endless loop.
 */
const steps = { moving: 2, resting: 4 };

/**
 * Moves the span a step closer to the items that may soon be in view. While the list moves, it only
 * grows, by the next few items.
 */
export function grow(
  layout: ListLayout,
  span: Span,
  { top, height }: View,
  isMoving = false,
): Span {
  const pace = isMoving ? 'moving' : 'resting';
  const margin = height * margins[pace];
  const atOnce = steps[pace];
  const wanted = spanOf(layout, { top: top - margin, height: height + 2 * margin });
  const next = Math.min(wanted.to, span.to + atOnce);
  const to = isMoving ? Math.max(next, span.to) : next;
  const isUp = to <= span.to;
  const before = Math.max(wanted.from, span.from - (isUp ? atOnce : 0));
  const from = isMoving ? Math.min(before, span.from) : before;
  return from === span.from && to === span.to ? span : { from, to };
}

const productAnchor = 'p-index-list-pro-';
const categoryAnchor = 'p-index-list-c-';
export const adsAnchor = `${categoryAnchor}ads`;
export const anchorOf = (id: number, isProduct: boolean) =>
  (isProduct ? productAnchor : categoryAnchor) + id;

/** The index of the item that an anchor names, or -1. The ads are above the first item. */
export function findAnchor({ items }: ListLayout, anchor: string) {
  if (anchor === adsAnchor) return 0;
  const id = Number(anchor.split('-')[4]);
  return anchor.startsWith(productAnchor)
    ? items.findIndex((item) => item.kind === 'row' && item.row.id === id)
    : items.findIndex(({ kind, section }) => kind === 'header' && section.id === id);
}
