import { chance, type Point } from './plane';

/** Average distance between two neighbouring grid lines, in metres. */
export const gap = 150;

/** Street ranks, widest first. Every `every`th grid line is such a street, `width` metres wide. */
export const ranks = [
  { every: 32, width: 38 },
  { every: 8, width: 27 },
  { every: 4, width: 19 },
  { every: 2, width: 13 },
  { every: 1, width: 8 },
] as const;

export const lane = ranks.length - 1;

/** Streets on axis 0 run north to south, on axis 1 east to west. */
export type Axis = 0 | 1;

export const rankOf = (line: number) => ranks.findIndex(({ every }) => line % every === 0);

/** Position of a grid line, shifted a little so that blocks differ in size. */
export const placeOfLine = (axis: Axis, line: number) =>
  line * gap + (chance(line, axis, 11) - 0.5) * gap * 0.45;

/** Offset that bends the straight grid, so that streets curve. */
const bend = ({ x, y }: Point): Point => ({
  x: 1100 * Math.sin(y / 3700 + 0.6) + 260 * Math.sin(x / 1900 + y / 1300),
  y: 900 * Math.sin(x / 3300 - 1) + 240 * Math.sin(x / 1500 - y / 2100),
});

/** Converts a point of the grid to a point on the map. */
export function toMap(grid: Point): Point {
  const { x, y } = bend(grid);
  return { x: grid.x + x, y: grid.y + y };
}

/** Inverts `toMap` by iteration. It converges because the bends are gentle. */
export function toGrid(point: Point): Point {
  let grid = point;
  for (let step = 0; step < 24; step += 1) {
    const { x, y } = bend(grid);
    grid = { x: point.x - x, y: point.y - y };
  }
  return grid;
}

/** Index of the last grid line before a position. */
export function lineBefore(axis: Axis, at: number): number {
  const line = Math.floor(at / gap) + 1;
  return placeOfLine(axis, line) <= at
    ? line
    : placeOfLine(axis, line - 1) <= at
      ? line - 1
      : line - 2;
}

/** Position of a fractional line index, between its two neighbours. */
function placeAt(axis: Axis, at: number) {
  const line = Math.floor(at);
  const from = placeOfLine(axis, line);
  return from + (at - line) * (placeOfLine(axis, line + 1) - from);
}

/** Point where a column meets a row. Fractions lie between two lines: 3.5 is half way to line 4. */
export const crossingAt = (column: number, row: number) =>
  toMap({ x: placeAt(0, column), y: placeAt(1, row) });

/** Point of a street where it meets the crossing line `across`, which may be a fraction. */
export const onStreet = (axis: Axis, line: number, across: number) =>
  axis === 0 ? crossingAt(line, across) : crossingAt(across, line);

/** By rank: the share of pieces that exist, and the length of a piece in blocks. */
const pieces = [
  { share: 0.84, length: 64 },
  { share: 0.8, length: 32 },
  { share: 0.88, length: 8 },
  { share: 0.84, length: 4 },
  { share: 0.5, length: 2 },
];

/** Whether a street exists where another one crosses. Its gaps begin and end at wider streets. */
export function isThere(axis: Axis, line: number, across: number): boolean {
  const { share, length } = pieces[rankOf(line)] as (typeof pieces)[number];
  return chance(line * 2 + axis, Math.floor(across / length), 12) < share;
}
