import { chance, type Point } from './plane';

/** Metres between two lanes. */
export const gap = 150;

/** From the widest to the narrowest: every how many lines there is one, and how wide it is in metres. */
export const ranks = [
  { every: 32, width: 38 },
  { every: 8, width: 27 },
  { every: 4, width: 19 },
  { every: 2, width: 13 },
  { every: 1, width: 8 },
] as const;

export const lane = ranks.length - 1;

/** Along x the streets run north, along y they run east. */
export type Axis = 0 | 1;

export const rankOf = (line: number) => ranks.findIndex(({ every }) => line % every === 0);

/** Streets don't lie in ranks like soldiers. */
export const placeOfLine = (axis: Axis, line: number) =>
  line * gap + (chance(line, axis, 11) - 0.5) * gap * 0.45;

/** Bends the straight grid into a town. */
const bend = ({ x, y }: Point): Point => ({
  x: 1100 * Math.sin(y / 3700 + 0.6) + 260 * Math.sin(x / 1900 + y / 1300),
  y: 900 * Math.sin(x / 3300 - 1) + 240 * Math.sin(x / 1500 - y / 2100),
});

/** Where a point of the grid lies on the map. */
export function toMap(grid: Point): Point {
  const { x, y } = bend(grid);
  return { x: grid.x + x, y: grid.y + y };
}

/** The way back, step by step: a bend is gentler than the distance that it covers. */
export function toGrid(point: Point): Point {
  let grid = point;
  for (let step = 0; step < 24; step += 1) {
    const { x, y } = bend(grid);
    grid = { x: point.x - x, y: point.y - y };
  }
  return grid;
}

/** The line before a place, which bounds its block. */
export function lineBefore(axis: Axis, at: number): number {
  const line = Math.floor(at / gap) + 1;
  return placeOfLine(axis, line) <= at
    ? line
    : placeOfLine(axis, line - 1) <= at
      ? line - 1
      : line - 2;
}

/** What lies between two lines has its share of the way. */
function placeAt(axis: Axis, at: number) {
  const line = Math.floor(at);
  const from = placeOfLine(axis, line);
  return from + (at - line) * (placeOfLine(axis, line + 1) - from);
}

/** Where a column and a row of the grid meet; 3.5 is half way from the third to the fourth. */
export const crossingAt = (column: number, row: number) =>
  toMap({ x: placeAt(0, column), y: placeAt(1, row) });

/** A point of a street, counted in the lines that cross it. */
export const onStreet = (axis: Axis, line: number, across: number) =>
  axis === 0 ? crossingAt(line, across) : crossingAt(across, line);

/** By rank: how much of such a street there is, and how many blocks long its pieces are. */
const pieces = [
  { share: 0.84, length: 64 },
  { share: 0.8, length: 32 },
  { share: 0.88, length: 8 },
  { share: 0.84, length: 4 },
  { share: 0.5, length: 2 },
];

/** Streets end here and there, always at a wider one. */
export function isThere(axis: Axis, line: number, across: number): boolean {
  const { share, length } = pieces[rankOf(line)] as (typeof pieces)[number];
  return chance(line * 2 + axis, Math.floor(across / length), 12) < share;
}
